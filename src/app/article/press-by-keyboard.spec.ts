/*
 * Sends one keydown from the first child of a small article and counts the clicks that bubble back
 * up to it.
 */
import { pressByKeyboard } from './press-by-keyboard';

it.each([
  ['a figure', '<img tabindex="0">', 'Enter', 1],
  ['a film', '<div role="button" tabindex="0"></div>', ' ', 1],
  ['a film, by another key', '<div role="button" tabindex="0"></div>', 'a', 0],
  ['a link, which the browser presses itself', '<a href="#" role="button">x</a>', 'Enter', 0],
])('presses %s', (_, html, key, times) => {
  document.body.innerHTML = `<article>${html}</article>`;
  const article = document.querySelector('article')!;
  let presses = 0;
  article.addEventListener('click', () => presses++);
  // The article holds this listener too, so the key event must bubble; the handler finds the
  // pressed element in `target`.
  article.addEventListener('keydown', pressByKeyboard);
  article.firstElementChild!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  expect(presses).toBe(times);
});
