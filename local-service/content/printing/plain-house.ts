import { headOf, rowsOf, type House } from './typeset.ts';

/** Of pages that stand apart from the library: their links would lead nowhere. */
export const plainHouse: House = {
  drug: (name) => name,
  chapter: (_id, words) => words,
  figureLink: String,
  tableLink: String,
  note: String,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items) => `<ul>${items.map((item) => `<li>${item}</li>`).join('')}</ul>`,
  table: ({ title, head, rows }) =>
    `<div class="wide"><table><caption>${title}</caption>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table></div>`,
  figure: () => '',
  reminder: (html) => `<p><strong>${html}</strong></p>`,
};
