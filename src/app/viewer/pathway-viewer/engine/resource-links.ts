import { readHtml } from '../../../toolkit/html/read-html';

const marks = '[tf-resource-id], [data-tf-resource-id], .tf-info-popup, .tf-content-reference';

/** The element of a tap that opens a resource, if there is one. */
export const resourceLinkAt = (tapped: Element): Element | null => tapped.closest(marks);

export const resourceKeyOf = (link: Element): string =>
  (link.getAttribute('tf-resource-id') || link.getAttribute('data-tf-resource-id') || '').trim();

function changed(html: string, change: (link: Element) => void): string {
  if (!/tf-|pathway-utd-link/i.test(html)) return html;
  const { body } = readHtml(html);
  for (const link of body.querySelectorAll(`${marks}, .pathway-utd-link`)) change(link);
  return body.innerHTML;
}

/** Makes links to notes, topics and other pathways look and work as links, by keyboard too. */
export function decorateResourceLinks(html: string): string {
  return changed(html, (link) => {
    link.classList.add('pathway-utd-link');
    link.removeAttribute('href');
    link.setAttribute('role', 'button');
    link.setAttribute('tabindex', '0');
  });
}

/** The same text as plain prose. */
export const unlinkResourceReferences = (html: string): string => changed(html, (link) => link.replaceWith(...link.childNodes));

/** Links with the names that their resources give themselves. */
export const withResourceNames = (html: string, nameOf: (key: string) => string): string =>
  changed(html, (link) => {
    const name = nameOf(resourceKeyOf(link));
    if (name) link.textContent = name;
  });
