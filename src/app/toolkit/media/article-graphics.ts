/*
 * Gathers the ids of the graphics an article refers to, and puts pictures in where a numeric id
 * stands as an image source. Each function parses the HTML string anew, so nothing is shared
 * between calls; the replacing one returns the changed body as a string.
 */
import { readHtml } from '../html/read-html';
import { classifyContentLink } from '../links/classify-link';
import { firstAttribute, linkElements, splitList } from '../links/link-attributes';

/** Every figure, table and algorithm that an article refers to, each once, at its first place. */
export function collectGraphicIds(html: string): string[] {
  const document = readHtml(html);
  const ids = new Set<string>();
  const add = (...found: (string | undefined)[]) => found.forEach((id) => id && ids.add(id));
  for (const anchor of document.querySelectorAll(linkElements)) {
    add(...splitList(anchor.getAttribute('data-graphic-ids') ?? ''), firstAttribute(anchor, 'data-grade-content-id'));
    for (const name of anchor.classList) add(/^graphicRef(\d+)$/i.exec(name)?.[1]);
    if (anchor.matches('.graphic, .grade')) add(firstAttribute(anchor, 'data-content-id'));
    const target = classifyContentLink(anchor);
    add(...(target.graphicIds ?? []), target.gradeContentId);
  }
  // Images are read after all links, so an image at the very top still comes last. An id that a
  // link has already given keeps its earlier place.
  for (const image of document.querySelectorAll('img')) add(onlyDigits(image.getAttribute('data-image-id')));
  return [...ids];
}

/** Ids that stand as image sources, waiting for their pictures. */
export function collectNumericImageIds(html: string): string[] {
  const sources = [...readHtml(html).querySelectorAll('img')].map((image) => onlyDigits(image.getAttribute('src')));
  return [...new Set(sources.filter((id) => id !== undefined))];
}

export function replaceNumericImageSources(html: string, urls: Record<string, string>): string {
  const document = readHtml(html);
  for (const image of document.querySelectorAll('img')) {
    const id = image.getAttribute('src') ?? '';
    // Looks at own keys alone, so a source that happens to be called "constructor" is not taken
    // for an id.
    if (!Object.hasOwn(urls, id)) continue;
    image.setAttribute('src', urls[id]);
    // The id would be lost with the old source; here collectGraphicIds can still find it.
    image.setAttribute('data-image-id', id);
    image.classList.add('graphic-zoomable');
  }
  return document.body.innerHTML;
}

function onlyDigits(text: string | null): string | undefined {
  return text && /^\d+$/.test(text) ? text : undefined;
}
