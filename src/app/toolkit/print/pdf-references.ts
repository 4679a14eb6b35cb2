import type { Pieces } from '../../core/ui/in-pieces';
import { textOf } from '../html/element-text';
import { readLongHtml } from '../html/read-html';
import { classifyContentLink, type ContentLinkTarget } from '../links/classify-link';

export type PdfReferenceType = 'figure' | 'table' | 'algorithm' | 'form';

/** One entry of the appendix. */
export interface PdfReference {
  /** Type and graphic id: links with the same key share an entry. */
  key: string;
  anchorId: string;
  type: PdfReferenceType;
  contentId: string;
  label: string;
}

export const pdfReferenceLabels: Record<PdfReferenceType, { en: string; fa: string }> = {
  figure: { en: 'Figure', fa: 'شکل' },
  table: { en: 'Table', fa: 'جدول' },
  algorithm: { en: 'Algorithm', fa: 'الگوریتم' },
  form: { en: 'Form', fa: 'فرم' },
};

/** Words in a link's text that tell what it leads to; translated articles name it in Persian. */
const typeWords: [PdfReferenceType, RegExp][] = [
  ['table', /\b(table|tbl)\b|(?<!\p{L})جدول(?!\p{L})/u],
  ['form', /\b(calculator|form)\b|(?<!\p{L})فرم(?!\p{L})/u],
];

const isCalculator = (anchor: Element) => /medcalc/i.test(anchor.getAttribute('class') ?? '');

/** The graphics that a link names, from its surest sign to its weakest. */
function graphicIdsOf(anchor: Element, target: ContentLinkTarget): string[] {
  const { gradeContentId, graphicIds, contentId } = target;
  if (gradeContentId) return [gradeContentId];
  if (graphicIds?.length) return graphicIds;
  for (const name of anchor.classList) {
    const id = /^graphicRef(\d+)$/i.exec(name)?.[1];
    if (id) return [id];
  }
  const marked = anchor.getAttribute('data-content-id') || contentId;
  const isGrade = anchor.classList.contains('grade');
  const id = isGrade ? anchor.getAttribute('data-grade-content-id') || marked : marked;
  return id && (isGrade || anchor.classList.contains('graphic') || isCalculator(anchor)) ? [id] : [];
}

function typeOf(anchor: Element, target: ContentLinkTarget, text: string): PdfReferenceType {
  if (target.gradeContentId || anchor.classList.contains('grade')) return 'algorithm';
  if (isCalculator(anchor)) return 'form';
  return typeWords.find(([, words]) => words.test(text.toLowerCase()))?.[0] ?? 'figure';
}

/** Finds the graphics that an article links to and points each link at its entry of the appendix. */
export function* collectPdfReferences(bodyHtml: string): Pieces<{ html: string; references: PdfReference[] }> {
  const page = yield* readLongHtml(bodyHtml);
  const byKey = new Map<string, PdfReference>();
  for (const anchor of page.querySelectorAll('a')) {
    yield;
    const target = classifyContentLink(anchor);
    const text = textOf(anchor);
    const type = typeOf(anchor, target, text);
    const entries = graphicIdsOf(anchor, target).map((contentId) => {
      const key = `${type}-${contentId}`;
      const label = text || `${pdfReferenceLabels[type].en} ${contentId}`;
      const entry = byKey.get(key) ?? { key, anchorId: `pdf-ref-${byKey.size}`, type, contentId, label };
      byKey.set(key, entry);
      return entry;
    });
    if (!entries.length) continue;
    anchor.setAttribute('href', `#${entries[0].anchorId}`);
    for (const name of ['target', 'rel', 'data-external-url']) anchor.removeAttribute(name);
  }
  return { html: page.body.innerHTML, references: [...byKey.values()] };
}
