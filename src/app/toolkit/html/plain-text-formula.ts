/** Signs around a part of a formula that needs brackets on the line unless it is one number or word. */
const [group, groupEnd] = ['\ufdd7', '\ufdd8'];
const [raised, raisedEnd] = [`\ufdd0^${group}`, `${groupEnd}\ufdd1`];
const [lowered, loweredEnd] = ['\ufdd2', '\ufdd3'];

type Signs = readonly [before: string, after: string];
const none: Signs = ['', ''];

/** What shows only as a place on the page, by the element of a formula and the number of its child. */
const places: Readonly<Record<string, readonly Signs[]>> = {
  MFRAC: [
    [group, groupEnd],
    [`/${group}`, groupEnd],
  ],
  MSUP: [none, [raised, raisedEnd]],
  MSUB: [none, [lowered, loweredEnd]],
  MSUBSUP: [none, [lowered, loweredEnd], [raised, raisedEnd]],
};
const root: Signs = [`√${group}`, groupEnd];

/** Writes the bars, heights and roots of a formula as signs on the line. */
export class FormulaSigns {
  private readonly open: { name: string; children: number; after: string }[] = [];

  begin(name: string): string {
    const parent = this.open.at(-1);
    if (!parent && name !== 'MATH') return '';
    const [before, after] = (parent && places[parent.name]?.[parent.children++]) ?? none;
    const [sign, end] = name === 'MSQRT' ? root : none;
    this.open.push({ name, children: 0, after: end + after });
    return before + sign;
  }

  end(name: string): string {
    return this.open.at(-1)?.name === name ? this.open.pop()!.after : '';
  }
}

/** Brackets around what is more than one number or word. */
export function writeGroups(text: string): string {
  let written = text;
  while (written.includes(group)) {
    const next = written.replace(/(\p{Nd}?)\ufdd7([^\ufdd7\ufdd8]*)\ufdd8/gu, (_, before: string, part: string) => {
      const text = part.trim();
      if (!/^[+−–-]?(?:[\p{Nd}.]+|\p{L}*)$/u.test(text)) return `${before}(${text})`;
      // The whole number before a fraction
      return before + (before && /^\p{Nd}/u.test(text) ? ' ' : '') + text;
    });
    if (next === written) break;
    written = next;
  }
  return written;
}
