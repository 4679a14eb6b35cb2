const digit = '[0-9۰-۹]';
const sign = '[.,٫/]';
const goesOnWithNumber = new RegExp(`^${sign}?${digit}`);
const numberAtEnd = new RegExp(`${digit}+(?:${sign}${digit}*)*$`);
const endsWithNumber = new RegExp(`${digit}${sign}?$`);
const numberAtStart = new RegExp(`^${sign}?${digit}+(?:${sign}${digit}+)*`);

/** A part of a text that holds no part of a number, nor half an emoji: of "500 mg" neither "50" nor "00 mg" may stay. */
export function cutText(text: string, start: number, end: number): string {
  let part = text.slice(start, end);
  if (goesOnWithNumber.test(text.slice(end))) part = part.replace(numberAtEnd, '');
  if (endsWithNumber.test(text.slice(0, start))) part = part.replace(numberAtStart, '');
  return part.replace(/^[\udc00-\udfff]|[\ud800-\udbff]$/g, '');
}
