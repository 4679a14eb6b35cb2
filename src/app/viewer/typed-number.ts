/**
 * Takes a number as people write it, before the browser does: that drops signs which it does not know without a word,
 * and a weight of 12/5 or 12,5 kg would become 125. The text of this function also runs in the frames of calculators:
 * it may use nothing from outside itself.
 */
export function takeTypedNumber(event: InputEvent): void {
  const field = event.target as HTMLInputElement;
  const { type, value, dataset } = field;
  if (type !== 'number' && type !== 'text') return;
  const typed = event.data ?? '';
  let taken = typed
    .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) & 0xf))
    .replace(/\u066b/g, '.')
    .replace(/\u066c/g, '')
    .replace(/\u060c/g, ',');
  if (type === 'text') {
    // It may also be a date, or words.
    if (!/\d/.test(taken)) return;
  } else if (/^\d$/.test(taken)) {
    // Three digits behind a comma make thousands of what looked like decimals, but 0,125 is no 125.
    if (dataset['comma'] && /^[1-9]\d*\.\d\d$/.test(value)) {
      field.select();
      taken = value.replace('.', '') + taken;
    }
  } else if (taken) {
    dataset['comma'] = taken === ',' ? 'typed' : '';
    const hasThousands = /^\s*[1-9]\d{0,2}(,\d{3})+(?![\d,])/.test(taken);
    taken = taken.replace(/,/g, hasThousands ? '' : '.').replace(/\//g, '.');
  }
  if (taken === typed) return;
  event.preventDefault();
  document.execCommand('insertText', false, taken);
}
