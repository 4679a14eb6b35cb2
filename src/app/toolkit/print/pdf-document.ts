/*
 * Assembles the printable page as one string: head with styles, title, outline, body, and an
 * appendix with an entry for each reference. The appendix entries carry the anchor ids to which
 * collectPdfReferences has pointed the links, so body and references must come from the same run.
 * Titles and labels are escaped here, while body, outline and panel HTML are inserted as markup.
 * Panels have not been through the preparation of the body, so their tables are fitted to the
 * paper here.
 */
import type { GraphicPanel } from '../../core/records/book-records';
import { escapeHtml } from '../html/escape-html';
import { keepMeasuresWhole, markEnglishIslands, mixedTextHtml } from '../html/english-islands';
import { releasePageLayout } from '../html/page-layout';
import { readHtml } from '../html/read-html';
import { countColumns } from '../tables/table-markup';
import { normalizeBookType } from './book-type';
import { fitColumns } from './fit-columns';
import { PdfReference, pdfReferenceLabels } from './pdf-references';
import { printStyles } from './print-styles';
import { repeatColumnNames } from './repeated-head';

export interface PdfDocumentOptions {
  /** Multiplies the article's text sizes. */
  fontScale?: number | string;
  /**
   * CSS text that is handed on to printStyles; a plain string given as options means the same.
   */
  extraStyles?: string;
  /** Ready-made HTML of the article's outline, between title and body. */
  outlineSectionHtml?: string;
  bookType?: string;
  /** The Persian variant. */
  rtl?: boolean;
}

const texts = {
  ltr: {
    appendix: 'Referenced Figures, Tables, Algorithms and Forms',
    unavailable: 'Content unavailable.',
  },
  rtl: {
    appendix: 'اشکال، جداول، الگوریتم‌ها و فرم‌های ارجاع‌شده',
    unavailable: 'محتوا در دسترس نیست.',
  },
} as const;

function normalizeFontScale(scale: unknown): number {
  // Text such as "1.3" is accepted. Zero, negative numbers and text that is no number end at 1, so
  // the styles always get a usable factor.
  const number = typeof scale === 'number' || typeof scale === 'string' ? Number(scale) : NaN;
  return Number.isFinite(number) && number > 0 ? number : 1;
}

/**
 * The complete printable document of an article, with the graphics that it refers to in an appendix. This file brings
 * its fonts along, so pages import it when somebody exports.
 */
export function buildPdfDocumentHtml(
  title: string,
  bodyHtml: string,
  references: PdfReference[],
  panels: ReadonlyMap<string, GraphicPanel>,
  options: PdfDocumentOptions | string = {},
): string {
  const given = typeof options === 'string' ? { extraStyles: options } : options;
  const bookType = normalizeBookType(given.bookType);
  const rtl = given.rtl === true;
  const styles = printStyles({
    fontScale: normalizeFontScale(given.fontScale),
    extraStyles: given.extraStyles ?? '',
    bookType,
    rtl,
  });
  const direction = rtl ? 'dir="rtl" lang="fa"' : 'dir="ltr"';
  const name = escapeHtml(title);
  // The left-to-right title marks its foreign parts itself. The Persian one is plain, because
  // withEnglishIslands goes over the whole content afterwards, title and appendix included.
  const content = `<article class="pdf-document" ${direction}>
${rtl ? `<h1 class="pdf-document-title">${name}</h1>` : mixedTextHtml('h1', 'pdf-document-title', title)}
${given.outlineSectionHtml ?? ''}
<div class="pdf-body content-viewer-body book-content-body" ${direction}>${bodyHtml}</div>
</article>
${appendix(references, panels, rtl)}`;
  return `<!DOCTYPE html>
<html lang="${rtl ? 'fa' : 'en'}" dir="${rtl ? 'rtl' : 'ltr'}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=794, initial-scale=1">
<title>${name}</title>
<style>
${styles}
</style>
</head>
<body class="pdf-export ${escapeHtml(bookType)} clinicalkey${rtl ? ' pdf-rtl' : ''}">
<div class="pdf-header">Talvora Medical Library</div>
${rtl ? withEnglishIslands(content) : content}
</body>
</html>`;
}

function appendix(references: PdfReference[], panels: ReadonlyMap<string, GraphicPanel>, rtl: boolean): string {
  if (!references.length) return '';
  // Panels are looked up by graphic id alone, so table-7 and figure-7 would show the same panel
  // under different headings.
  const items = references.map((reference) => appendixItem(reference, panels.get(reference.contentId), rtl));
  return `<section id="pdf-appendix" class="pdf-appendix">
<h1>${escapeHtml(texts[rtl ? 'rtl' : 'ltr'].appendix)}</h1>
${items.join('\n')}
</section>`;
}

function appendixItem({ anchorId, type, label, contentId }: PdfReference, panel: GraphicPanel | undefined, rtl: boolean): string {
  // The heading below takes the first text that is not empty: the panel's title, the link's label,
  // then the bare id.
  const typeLabel = pdfReferenceLabels[type][rtl ? 'fa' : 'en'];
  const anchor = escapeHtml(anchorId);
  return `<div class="pdf-appendix-item pdf-appendix-${type}">
<a class="pdf-appendix-anchor" name="${anchor}" id="${anchor}"></a>
<h2 class="pdf-appendix-heading">${escapeHtml(`${typeLabel}: ${panel?.title || label || contentId}`)}</h2>
<div class="pdf-appendix-body">${panelContent(panel, rtl)}</div>
</div>`;
}

function panelContent(panel: GraphicPanel | undefined, rtl: boolean): string {
  // HTML wins over an image when a panel has both; blank HTML counts as none.
  if (panel?.html?.trim()) return withOpenTables(panel.html);
  if (panel?.imageUrl) return `<img src="${escapeHtml(panel.imageUrl)}" alt="${escapeHtml(panel.title ?? '')}">`;
  // The Persian message appears only when the panel is missing altogether; a panel that is there
  // but empty gets the English one, even in the Persian variant.
  return `<p>${texts[rtl && !panel ? 'rtl' : 'ltr'].unavailable}</p>`;
}

function withEnglishIslands(html: string): string {
  // Only the content is parsed and written out again: the result is the inside of a body, so a
  // doctype and head would be lost.
  const page = readHtml(html);
  markEnglishIslands(page);
  return page.body.innerHTML;
}

/** Tables share the page's width instead of the publisher's; those with many columns get smaller type. */
function withOpenTables(html: string): string {
  const page = readHtml(html.trim());
  for (const table of page.querySelectorAll('table')) {
    const columns = countColumns(table);
    table.classList.add('pdf-graphic-table');
    // These classes and that of fitColumns have separate limits: a table of 6 columns is "wide"
    // and also has many columns, one of 5 is only "wide".
    if (columns >= 7) table.classList.add('pdf-graphic-table--extra-wide');
    else if (columns >= 5) table.classList.add('pdf-graphic-table--wide');
    fitColumns(table);
    repeatColumnNames(table);
  }
  releasePageLayout(page);
  // Comes after fitColumns, the same order as for the body of the article.
  keepMeasuresWhole(page.body);
  return page.body.innerHTML;
}
