import { readHtml } from './read-html';

const unseen = 'script, style';
const seen = 'img, svg, math, video, audio, .videoplayer';

/** No page of empty boxes is as long as this. */
const surelyFull = 20_000;

/** Whether HTML holds anything to read or to see: an answer may consist of empty boxes or of scripts alone. */
export function hasContent(html: string): boolean {
  if (html.length > surelyFull) return true;
  const { body } = readHtml(html);
  for (const element of body.querySelectorAll(unseen)) element.remove();
  return !!body.textContent.trim() || !!body.querySelector(seen);
}
