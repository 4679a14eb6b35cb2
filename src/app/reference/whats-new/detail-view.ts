import { prepareContentHtml } from '../../toolkit/html/prepare';
import { segmentUpdateText, textDirection, withDosesInOrder, type UpdateTextBlock } from './update-text';
import type { WhatsNewUpdateDetail } from './whats-new-records';
import { whatsNewDetailSections, type WhatsNewSection } from './whats-new-tables';

export interface DetailSectionView extends WhatsNewSection {
  segments: (UpdateTextBlock & { dir: string })[];
}

function laidOut(block: UpdateTextBlock): DetailSectionView['segments'][number] {
  if (block.type !== 'bullets') return { ...block, text: withDosesInOrder(block.text), dir: textDirection(block.text) };
  return { ...block, dir: textDirection(block.items.join(' ')) };
}

/** The parts of an update as they are read; its sources stand apart. */
export function buildSections(update: WhatsNewUpdateDetail | null): DetailSectionView[] {
  if (!update) return [];
  return whatsNewDetailSections
    .filter(({ key }) => key !== 'source')
    .map((section) => ({
      ...section,
      segments: segmentUpdateText(update[section.key]).map(laidOut),
    }));
}

/** The entry from which the update was written, as HTML ready for our pages or else in paragraphs. */
export function originalArticleOf(update: WhatsNewUpdateDetail | null): { html: string; paragraphs: string[] } | null {
  const html = update?.source_article_html?.trim();
  if (html) return { html: prepareContentHtml(html), paragraphs: [] };
  const pieces = (update?.source_article_text ?? '').trim().split(/\n{2,}/);
  const paragraphs = pieces.map((piece) => piece.trim()).filter(Boolean);
  return paragraphs.length ? { html: '', paragraphs: paragraphs.map(withDosesInOrder) } : null;
}
