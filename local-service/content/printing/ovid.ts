/*
 * Prints a manuscript as one article that opens with the lead under its own heading, followed by
 * the sections and the references. A single Typesetter sets the text, numbers figures and tables,
 * and calls the house functions for their markup. Links to figures, tables and notes run through
 * scrollToAnchor, so the name passed there has to match the anchor in the target to the letter.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, rowsOf, Typesetter, type House } from './typeset.ts';

const house: House = {
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a data-topic-id="${contentId}" href="#">${words}</a>`,
  figureLink: (number) => `<a class="LK" onclick="scrollToAnchor('FF${number}')">Fig. ${number}</a>`,
  tableLink: (number) => `<a class="LK" onclick="scrollToAnchor('TT${number}')">Table ${number}</a>`,
  note: (number) => `<sup><a class="LK" onclick="scrollToAnchor('R${number}-1-1')">${number}</a></sup>`,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;
  },
  // The head goes in as an ordinary row, without a thead, which is why headOf is not used.
  table: ({ title, head, rows }, number) => `<table class="TABLE" id="TT${number}"><caption>TABLE ${number}. ${title}</caption>
<tr>${head.map((cell) => `<th>${cell}</th>`).join('')}</tr>
${rowsOf(rows)}</table>`,
  // Figure links aim at the FF anchor inside the cell, not at the FIG id of the table around it.
  figure: ({ figure, caption }, number) =>
    `<table class="FIGURE" id="FIG${number}"><tr><td class="FIGURE-COL1"><a name="FF${number}"></a><img id="${figure}" src="/ovidweb/graphics/${number}.gif" alt="${escapeHtml(caption)}"></td></tr><tr><td class="FIGURE-COL2"><b>Figure ${number}.</b> ${escapeHtml(caption)}</td></tr></table>`,
  reminder: (html) => `<blockquote><p>${html}</p></blockquote>`,
};

export const printOvid: Print = (manuscript, place) => {
  const type = new Typesetter(house, manuscript, place);
  // Counting starts at 2 because H1-1-1 belongs to the lead, so the third section is H1-4-1. The
  // references hold H1-99-1, which leaves room for 97 sections.
  const sections = manuscript.sections.map((section, index) => ({
    id: `H1-${index + 2}-1`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  // The ordered list supplies the visible number; the id repeats it for the links of the notes.
  const references = manuscript.references.map((text, index) => `<li id="R${index + 1}-1-1">${escapeHtml(text)}</li>`).join('\n');
  return {
    html: `<div class="ovid-article" id="FullText">
<h1 class="article-title">${escapeHtml(manuscript.title)}</h1>
<h2 class="section-title" id="H1-1-1">In brief</h2>
<p>${type.text(manuscript.lead)}</p>
${sections.map(({ id, title, html }) => `<h2 class="section-title" id="${id}">${title}</h2>\n${html}`).join('\n')}
${references && `<h2 class="section-title" id="H1-99-1">References</h2><ol class="reference-list" id="references">${references}</ol>`}
</div>`,
    outline: `<div class="ovid-outline"><h1 class="ovid-outline__content-title">${escapeHtml(manuscript.title)}</h1>
<ul><li><a href="#H1-1-1">In brief</a></li>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul></div>`,
    images: imagesOf(manuscript),
  };
};
