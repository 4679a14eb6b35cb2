import { wordsOfPicture } from '../html/plain-text-writer';
import { mediaTexts } from '../texts';

const label = 'picture-words';

/**
 * Writes words in the place of a picture that is not there, or takes them away. They are no part of the text, by which
 * highlights and translations are found, and stand without the browser's sign for broken pictures.
 */
export function setPictureWords(picture: Element, words: string): void {
  const next = picture.nextElementSibling;
  const shown = next?.className === label ? (next as HTMLElement) : null;
  if (!words) {
    shown?.remove();
    return;
  }
  const place = shown ?? document.createElement('span');
  place.className = label;
  place.dataset['words'] = words;
  if (!shown) picture.after(place);
}

/** A picture of one dot, which only kept another page in shape. */
export const isSpacer = (picture: Element) => picture.matches('[width="1"], [height="1"]');

/** For a picture that failed where no reader looks after it. */
export function tellMissing(picture: HTMLImageElement): void {
  if (isSpacer(picture)) return picture.remove();
  const sign = wordsOfPicture(picture.alt, picture.className);
  picture.removeAttribute('src');
  picture.classList.toggle('inline-callout-icon', !!sign);
  setPictureWords(picture, sign || mediaTexts.pictureMissing(picture.alt));
}
