/**
 * How numbers are read that people type or paste, in Persian, Arabic or Latin digits and signs. The text of this function
 * also runs in the frames of calculators: it may use nothing from outside itself.
 */
export function typedNumbers() {
  const latin = (text: string) =>
    text
      .replace(/[\u200e\u200f\u061c\u202a-\u202e\u2066-\u2069]/g, '')
      .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) & 0xf))
      .replace(/\u066b/g, '.');
  const withCommas = (text: string) => latin(text).replace(/[\u060c\u066c]/g, ',');

  /** The number that a text is, as formulas read it; empty for any other text, be it a pressure of 120/80 or a date. */
  const readNumber = (text: string): string => {
    const [, sign, digits] = /^([-+\u2212]?)(.+)$/.exec(withCommas(text).trim()) ?? [];
    const [, whole, part] = /^(0|[1-9]\d{0,2})\/(\d+)$/.exec(digits) ?? [];
    if (whole && whole.length > 1 && part.length > 1 && Number(whole) > Number(part)) return '';
    const isThousands = /^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/.test(digits);
    const number = whole ? `${whole}.${part}` : digits?.replace(isThousands ? /,/g : ',', isThousands ? '' : '.');
    return /^(\d+\.?\d*|\.\d+)(e[-+]?\d+)?$/i.test(number) ? (sign && sign !== '+' ? '-' : '') + number : '';
  };

  /** The one number of a text that may also name it and its unit; empty where a person would ask which one is meant. */
  const numberIn = (text: string): string => {
    // Units have digits of their own: 62 mL/min/1.73 m², 5 cmH2O.
    const plain = withCommas(text)
      .replace(/\/\s*1\.73\s*m/gi, '/m')
      .replace(/([a-z])\u207b?[\u00b9\u00b2\u00b3]|([hmo])[23](?![\d.,/])/gi, '$1$2');
    const isMoreOrLess =
      /[<>\u2264\u2265\u2248~\u00b1\u00d7^*\u00b2\u00b3\u00b9\u00bc-\u00be\u2070\u2074-\u2079\u2150-\u215f]|\dk\b|\b(hundred|thousand|[mb]illion|half|minus|negative)\b|هزار|میلیون|میلیارد|نیم|منفی/i;
    const [, words, sign, digits] =
      /^(\D*?)([-+\u2212]?)([.,]?\d(?:[\d.,/]*\d)?(?:e[-+]?\d+)?)(?![-+\u2010-\u2015\u2212])\D*$/i.exec(plain) ?? [];
    // "B12", and dashes that may be signs or part words.
    const isJoined = sign ? /\p{L}/u.test(words) : /\p{L}$|[-\u2010-\u2015\u2212]\s*$/u.test(words);
    return readNumber(text) || (digits && !isJoined && !isMoreOrLess.test(plain) ? readNumber(sign + digits) : '');
  };

  /**
   * Takes a number as people write it, before the browser does: that drops signs which it does not know without a word,
   * and a weight of 12/5 or 12,5 kg would become 125.
   */
  const takeTypedNumber = (event: InputEvent): void => {
    const field = event.target as HTMLInputElement;
    const { type, value, dataset } = field;
    const isNumber = type === 'number';
    if (!isNumber && type !== 'text' && type !== 'tel') return;
    const insert = (text: string) => document.execCommand('insertText', false, text);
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
    // Another number has begun in the same field.
    if (dataset['comma'] === 'thousands' && value.length < 4) dataset['comma'] = '';
    let taken = latin(typed);
    // The "E" of "6.2 mEq/L" is no power of ten, which stands at the digits: the browser would then read no number at all.
    if (isNumber && /^e$/i.test(typed) && !dataset['digit']) taken = '';
    dataset['digit'] = /^\d$/.test(taken) ? 'typed' : '';
    const sign = withCommas(typed);
    if (typed.length > 1) {
      dataset['comma'] = '';
      // Calculators read a text up to the first sign that they do not know, and lists are none of theirs.
      if (isNumber) taken = numberIn(typed);
      else if (/^\s*[-+\u2212]?[\d.]/.test(taken))
        taken = taken.replace(/^\s*\u2212/, '-').replace(/\d[\d.,\u060c\u066c]*\d/g, (digits) => readNumber(digits) || digits);
    } else if (/^\d$/.test(taken)) {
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
    } else if (!isNumber && dataset['comma'] && /^\d+\.(\s|\d+,)$/.test(value + sign)) {
      // A blank behind the comma, or a second one, tells that it is a list.
      field.select();
      taken = value.replace('.', ',') + sign;
    } else if (taken) {
      const isInNumber = isNumber || /^\d+$/.test(value);
      const mayBeThousands = sign === ',' && isInNumber && (value.length <= 3 || dataset['comma'] === 'thousands');
      dataset['comma'] = mayBeThousands ? 'typed' : '';
      field.addEventListener('blur', () => (dataset['comma'] = ''), { once: true });
      if (sign === ',' && isInNumber) taken = '.';
      if (taken === '/' && isNumber) taken = '.';
      if (taken === '\u2212' && (isNumber || !value)) taken = '-';
    }
    if (taken === typed) return;
    event.preventDefault();
    if (taken) insert(taken);
  };

  return { readNumber, numberIn, takeTypedNumber };
}

/** A text that is a number alone, as formulas read it; else the empty text. */
export const { readNumber, takeTypedNumber } = typedNumbers();
