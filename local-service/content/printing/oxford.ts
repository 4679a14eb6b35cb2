/*
 * Prints a chapter as an article with an outline beside it. One prefix made from the chapter
 * number runs through the ids of the article, its sections, tables and references. The house
 * functions and the printer both build on it, so it is worked out before the Typesetter is made.
 * The chapter's title stands only in the outline; the article begins with the lead.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

const houseOf = (chapter: number, book: string): House => ({
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a class="related-object" data-content-id="${contentId}" href="#">${words}</a>`,
  // The href does nothing. The figure is named in data-modal-source-id, which equals the data-id
  // of the figure block; the block's id differs, with jumplink- in front.
  figureLink: (number) =>
    `<a class="link xref-fig" data-modal-source-id="figureGroup-${chapter}-${number}" href="javascript:;">Fig. ${chapter}.${number}</a>`,
  tableLink: (number) => `<a class="xref-sec" href="#${book}-tableGroup-${number}">Table ${chapter}.${number}</a>`,
  note: (number) => `<sup><a class="xref-sec" href="#${book}-ref-${number}">${number}</a></sup>`,
  paragraph: (html) => `<p>${html}</p>`,
  // Rows made of divs number nothing themselves, so the label is written out: 1., 2. and so on, or
  // a bullet when order does not matter.
  list: (items, inOrder) => {
    const rows = items.map(
      (item, index) =>
        `<div class="list-row"><div class="list-col list-col-label">${inOrder ? `${index + 1}.` : '&bull;'}</div><div class="list-col"><p>${item}</p></div></div>`,
    );
    return `<div class="book-list-simple">${rows.join('\n')}</div>`;
  },
  table: ({ title, head, rows }, number) => `<table class="oxford-table" id="${book}-tableGroup-${number}">
<caption>Table ${chapter}.${number} ${title}</caption>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table>`,
  // Figure 2 of chapter 7 has the data-id figureGroup-7-2 and the file med-7-graphic-002.gif. The
  // two zeros are fixed text, not padding.
  figure: (
    { figure, caption },
    number,
  ) => `<div class="figureGroup" id="jumplink-figureGroup-${chapter}-${number}" data-id="figureGroup-${chapter}-${number}">
<figure><img id="${figure}" src="med-${chapter}-graphic-00${number}.gif" alt="${escapeHtml(caption)}"><figcaption><span class="figure-caption">Fig. ${chapter}.${number} ${escapeHtml(caption)}</span></figcaption></figure></div>`,
  reminder: (html) => `<div class="boxed-text"><p><b>${html}</b></p></div>`,
});

export const printOxford: Print = (manuscript, place) => {
  const { chapter } = place;
  const book = `med-9780000000042-chapter-${chapter}`;
  const type = new Typesetter(houseOf(chapter, book), manuscript, place);
  const sections = manuscript.sections.map((section, index) => ({
    id: `${book}-div1-${index + 1}`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  // Counted from 1 in manuscript order, because a note carries only a number and its link is built
  // from that. An empty list leaves out the whole closing section.
  const references = manuscript.references
    .map((text, index) => `<p class="reference" id="${book}-ref-${index + 1}">${index + 1}. ${escapeHtml(text)}</p>`)
    .join('\n');
  return {
    html: `<article class="oxford-section chapter" id="${book}">
<p class="oxford-lead">${type.text(manuscript.lead)}</p>
${sections.map(({ id, title, html }) => `<section class="div1" id="${id}">\n<h2 class="oxford-section-title">${title}</h2>\n${html}\n</section>`).join('\n')}
${references && `<section class="div1" id="${book}-references"><h2 class="oxford-section-title">Further reading</h2>${references}</section>`}
</article>`,
    outline: `<div class="oxford-outline"><h1 class="oxford-outline__title">${escapeHtml(manuscript.title)}</h1>
<ul>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul></div>`,
    images: imagesOf(manuscript),
  };
};
