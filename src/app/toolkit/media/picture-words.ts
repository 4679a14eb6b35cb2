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
