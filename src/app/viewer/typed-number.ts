/**
 * Takes a number as people write it, before the browser does: that drops signs which it does not know without a word,
 * and a weight of 12/5 or 12,5 kg would become 125. The text of this function also runs in the frames of calculators:
 * it may use nothing from outside itself.
 */
export function takeTypedNumber(event: InputEvent): void {
  const field = event.target as HTMLInputElement;
  const { type, value, dataset } = field;
  const isNumber = type === 'number';
  if (!isNumber && type !== 'text' && type !== 'tel') return;
  const insert = (text: string) => document.execCommand('insertText', false, text);
  const latin = (text: string) =>
    text
      .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) & 0xf))
      .replace(/\u066b/g, '.')
      .replace(/\u066c/g, '');
  const typed = event.data ?? '';
  if (!event.cancelable) {
    // Keyboards that suggest words let nobody change a word before it is whole.
    const takeWhole = () => {
      const whole = latin(field.value);
      if (isNumber || whole === field.value) return;
      field.value = whole;
      field.dispatchEvent(new Event('input', { bubbles: true }));
    };
    field.addEventListener('compositionend', takeWhole, { once: true });
    return;
  }
  let taken = latin(typed);
  const withComma = taken.replace(/\u060c/g, ',');
  // A text may also be a date, a pressure, a list or words: only a comma within one number is a sign of it.
  const isInNumber =
    isNumber || (withComma === ',' ? /^\d+$/.test(value) : /^\s*\d+(,\d+|(,\d{3})+(\.\d+)?)\s*$/.test(withComma));
  if (/^\d$/.test(taken)) {
    // Three digits behind a comma make thousands of what looked like decimals, but 0,125 is no 125.
    if (dataset['comma'] && /^[1-9]\d*\.\d\d$/.test(value)) {
      event.preventDefault();
      insert(taken);
      // Not if the digit stands elsewhere, or in place of the number.
      if (field.value !== value + taken) return;
      field.select();
      insert(value.replace('.', '') + taken);
      dataset['comma'] = 'thousands';
      return;
    }
  } else if (!isNumber && dataset['comma'] && /^\d+\.(\s|\d+,)$/.test(value + withComma)) {
    // A blank behind the comma, or a second one, tells that it is a list.
    field.select();
    taken = value.replace('.', ',') + withComma;
  } else if (taken) {
    const mayBeThousands = withComma === ',' && isInNumber && (value.length <= 3 || dataset['comma'] === 'thousands');
    dataset['comma'] = mayBeThousands ? 'typed' : '';
    field.addEventListener('blur', () => (dataset['comma'] = ''), { once: true });
    if (isInNumber) {
      const hasThousands = /^\s*[1-9]\d{0,2}(,\d{3})+(?![\d,])/.test(withComma);
      taken = withComma.replace(/,/g, hasThousands ? '' : '.');
    }
    if (isNumber) taken = taken.replace(/\//g, '.');
  }
  if (taken === typed) return;
  event.preventDefault();
  insert(taken);
}
