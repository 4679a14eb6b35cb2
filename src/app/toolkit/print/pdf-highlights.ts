/*
 * Turns saved highlights into a list and passes it to buildPdfDocumentHtml as the body. There are
 * no references, so no appendix follows, and the list's own styles go in as a plain string.
 */
import { passageOf, type ListedHighlight } from '../../core/records/book-records';
import { parseHighlightColour } from '../highlights/highlight-colours';
import { mixedTextHtml } from '../html/english-islands';
import { buildPdfDocumentHtml } from './pdf-document';
import highlightStyles from './styles/highlights.css' with { loader: 'text' };

/** The printable list of an article's saved highlights. */
export function buildHighlightsPdfHtml(title: string, highlights: ListedHighlight[]): string {
  const items = highlights
    .filter(({ highlightedText }) => highlightedText?.trim())
    .map((highlight) => {
      // A highlight without a colour is parsed as an empty string, so it still gets a class with a
      // base colour.
      const { base } = parseHighlightColour(highlight.colour ?? '');
      return mixedTextHtml('div', `highlights-pdf-item highlights-pdf-item--${base}`, passageOf(highlight).trim());
    });
  const list = items.join('\n') || '<p class="highlights-pdf-empty">No highlights available.</p>';
  const body = `<h2 class="highlights-pdf-section">Saved Highlights</h2>\n${list}`;
  return buildPdfDocumentHtml(`${title} — Highlights`, body, [], new Map(), highlightStyles);
}
