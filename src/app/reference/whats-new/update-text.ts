import { withIsolatedIslands } from '../../toolkit/html/english-islands';

export type UpdateTextBlock =
  { type: 'paragraph'; text: string } | { type: 'subhead'; text: string } | { type: 'bullets'; items: string[] };

/** Reads the light markup of updates: "*Subhead*", "- item", and paragraphs. */
export function segmentUpdateText(text?: string | null): UpdateTextBlock[] {
  const blocks: UpdateTextBlock[] = [];
  let items: string[] | null = null;
  for (const line of (text ?? '').split('\n').map((one) => one.trim())) {
    if (line.startsWith('- ')) {
      if (!items) blocks.push({ type: 'bullets', items: (items = []) });
      items.push(line.slice(2).trim());
      continue;
    }
    items = null;
    const subhead = /^\*(.+)\*$/.exec(line)?.[1];
    if (subhead) blocks.push({ type: 'subhead', text: subhead.trim() });
    else if (line) blocks.push({ type: 'paragraph', text: line });
  }
  return blocks;
}

const persianLetters = /[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff\ufb50-\ufdff\ufe70-\ufeff]/g;

/** A Persian text keeps its direction though it names drugs in Latin letters. */
export function textDirection(text?: string | null): 'ltr' | 'rtl' | 'auto' {
  const persian = (text ?? '').match(persianLetters)?.length ?? 0;
  const latin = (text ?? '').match(/[A-Za-z]/g)?.length ?? 0;
  if (!persian) return 'ltr';
  return persian >= 0.35 * latin ? 'rtl' : 'auto';
}

/** In a Persian text "5–10 mg" would turn round: doses keep the order in which they were written. */
export const withDosesInOrder = (text: string) => (textDirection(text) === 'ltr' ? text : withIsolatedIslands(text));

export const textDirectionClass = (text?: string | null) => `text-${textDirection(text)}`;
