/*
 * Prints a manuscript as an HTML article with a linked outline. One Typesetter sets the sections
 * and calls the house functions back for the markup of their blocks; the ids and escaped titles
 * that come out feed both article and outline, so the two agree. Figures, tables and references
 * meet their mentions by number alone: the id a block carries must be the one its link function
 * builds.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

const house: House = {
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a data-content-id="${contentId}" href="#">${words}</a>`,
  figureLink: (number) => `<a href="#lww-fig-${number}">Figure ${number}</a>`,
  tableLink: (number) => `<a href="#lww-tab-${number}">Table ${number}</a>`,
  note: (number) => `<sup><a href="#lww-ref-${number}">${number}</a></sup>`,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;
  },
  table: ({ title, head, rows }, number) =>
    `<table class="lww-table" id="lww-tab-${number}"><caption>Table ${number}. ${title}</caption>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table>`,
  // The caption arrives as raw text and is escaped here, while a table's title has already been
  // escaped by the Typesetter; escaping that again would show the reader the letters of an entity.
  figure: ({ figure, caption }, number) =>
    `<div class="lww-figure-block" id="lww-fig-${number}"><img id="${figure}" src="f${number}.jpg" alt="${escapeHtml(caption)}"><p class="figure-caption">Figure ${number}. ${escapeHtml(caption)}</p></div>`,
  reminder: (html) => `<div class="content-box"><p><b>${html}</b></p></div>`,
};

export const printLww: Print = (manuscript, place) => {
  const { contentId } = place;
  const type = new Typesetter(house, manuscript, place);
  // A section with a drug value takes its id from that value, the others from their place: with
  // contentId 12 the first section becomes 12001.
  const sections = manuscript.sections.map((section, index) => ({
    id: section.drug ? `3077${section.drug}` : `${contentId}${String(index + 1).padStart(3, '0')}`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  // With no references this is an empty string, and the && in the article then leaves out the
  // heading too.
  const references = manuscript.references
    .map((text, index) => `<p id="lww-ref-${index + 1}">${index + 1}. ${escapeHtml(text)}</p>`)
    .join('\n');
  return {
    html: `<div class="lww-content">
<h1 class="content-title">${escapeHtml(manuscript.title)}</h1>
<p>${type.text(manuscript.lead)}</p>
${sections.map(({ id, title, html }) => `<h2 class="content-section-header" data-magellan-destination="${id}" id="${id}">${title}</h2>\n<div class="content-section">\n${html}\n</div>`).join('\n')}
${references && `<h2 class="content-section-header" id="${contentId}900">References</h2><div class="content-section">${references}</div>`}
</div>`,
    outline: `<div class="lww-outline"><h1 class="lww-outline__content-title">${escapeHtml(manuscript.title)}</h1>
<ul>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul></div>`,
    images: imagesOf(manuscript),
  };
};
