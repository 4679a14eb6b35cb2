import { textOf } from '../../toolkit/html/element-text';
import { isTranslatableEnglishText } from './english-text';

/** Pictures and films with all that they hold: they travel as one marker. */
export const mediaSelector = [
  'img, video, iframe, svg, canvas, object, embed, audio, picture',
  '.videoplayer, .inlineFigureImage, .inlineFigureImageContainer, .graphic-video-player',
].join();

const graphicLinks = 'a.graphic, a[data-graphic-ids], a.springer-outline__figure-link, a.j-inline-video-link';

/** Links that are nothing but a picture get its English title as words, so that it is translated like any text. */
export function addGraphicLinkLabels(root: Element): void {
  for (const link of root.querySelectorAll(graphicLinks)) {
    if (isTranslatableEnglishText(textOf(link)) || link.querySelector('.graphic-link-label')) continue;
    const image = link.querySelector('img');
    const names = [link.getAttribute('title'), link.getAttribute('aria-label'), image?.alt, image?.title];
    const name = names.map((text) => text?.replace(/\s+/g, ' ').trim()).find(Boolean);
    if (!name || !isTranslatableEnglishText(name)) continue;
    const label = link.ownerDocument.createElement('span');
    label.className = 'graphic-link-label';
    label.textContent = name;
    link.append(label);
  }
}
