import { escapeHtml } from '../../toolkit/html/escape-html';
import { prepareOutlineHtml } from '../../toolkit/html/prepare';
import { readHtml } from '../../toolkit/html/read-html';
import { classifyOutlineLink } from '../../toolkit/links/classify-outline-link';
import { DocumentPlaces } from '../../toolkit/print/document-places';
import type { PdfReference } from '../../toolkit/print/pdf-references';

export { default as outlineSectionStyles } from './outline-section.css' with { loader: 'text' };

const texts = {
  ltr: { heading: 'Article Outline', label: 'Article outline', direction: 'dir="ltr"' },
  rtl: { heading: 'فهرست مطالب', label: 'فهرست مطالب مقاله', direction: 'dir="rtl" lang="fa"' },
};

export interface OutlinedArticle {
  bodyHtml: string;
  /** Empty when there is no outline to show. */
  outlineSectionHtml: string;
}

interface Article {
  outlineHtml: string;
  bodyHtml: string;
  contentId: string;
  references: readonly PdfReference[];
  rtl: boolean;
}

/** The outline as the first part of a printed article. Its links lead to places in the document, or nowhere. */
export function buildPdfOutlineSection({ outlineHtml, bodyHtml, contentId, references, rtl }: Article): OutlinedArticle {
  const outline = readHtml(prepareOutlineHtml(outlineHtml.trim(), contentId)).body;
  if (!outline.innerHTML.trim()) return { bodyHtml, outlineSectionHtml: '' };
  const body = readHtml(bodyHtml).body;
  const places = new DocumentPlaces(body, 'pdf-outline', outline);
  for (const link of outline.querySelectorAll('a')) {
    const { graphicIds, sectionName, fragmentId, contentId: article } = classifyOutlineLink(link, contentId);
    const place = sectionName ?? fragmentId;
    for (const name of ['onclick', 'target', 'rel']) link.removeAttribute(name);
    link.classList.add('pdf-outline-link');
    if (graphicIds?.length) leadTo(link, entryOf(graphicIds, references));
    else if (place) leadTo(link, places.idOf(place));
    else if ((article && article !== contentId) || isEmptyAddress(link)) link.removeAttribute('href');
  }
  if (rtl) turnRightToLeft(outline);
  const { heading, label, direction } = texts[rtl ? 'rtl' : 'ltr'];
  const outlineSectionHtml = `<section class="pdf-outline-section" id="pdf-article-outline" ${direction}>
<h2 class="pdf-outline-heading">${heading}</h2>
<nav class="pdf-outline-body" aria-label="${escapeHtml(label)}">${outline.innerHTML.trim()}</nav>
</section>`;
  return { bodyHtml: body.innerHTML, outlineSectionHtml };
}

function leadTo(link: Element, id: string | undefined): void {
  if (id) link.setAttribute('href', `#${id}`);
  else link.removeAttribute('href');
}

const isEmptyAddress = (link: Element) => ['', '#'].includes(link.getAttribute('href')?.trim() ?? '');

/** The first of the graphics that stands in the appendix. */
function entryOf(graphicIds: string[], references: readonly PdfReference[]): string | undefined {
  const entries = graphicIds.map((id) => references.find(({ contentId }) => contentId === id));
  return entries.find(Boolean)?.anchorId;
}

/** A translated outline carries the directions of its English original. */
function turnRightToLeft(outline: Element): void {
  outline.querySelectorAll('[dir]').forEach((element) => element.setAttribute('dir', 'rtl'));
  for (const element of outline.querySelectorAll('[style*="direction"]')) {
    const style = element.getAttribute('style') ?? '';
    element.setAttribute('style', style.replace(/(^|;)\s*direction\s*:[^;]*;?/gi, '$1 direction: rtl;').trim());
  }
}
