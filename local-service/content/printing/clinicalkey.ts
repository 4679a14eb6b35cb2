/*
 * Prints a manuscript as a chapter of a book, with an outline and its images. The house supplies
 * the markup for each kind of element, the Typesetter applies it to the lead and the sections, and
 * printClinicalKey puts the frame around them. Links work only as long as the anchors written here
 * and the ids they point to are built alike.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

/**
 * A function of the chapter, because the number is part of each figure and table label: figure 2
 * of chapter 5 is "Fig. 5.2".
 */
const houseOf = (chapter: number): House => ({
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a data-content-id="${contentId}" href="#">${words}</a>`,
  // Must match the id that `figure` writes below: figure 2 gives f0020 in both places. Tables do
  // the same with a leading t.
  figureLink: (number) => `<a class="figure-link" href="#f00${number}0">Fig. ${chapter}.${number}</a>`,
  tableLink: (number) => `<a href="#t00${number}0">Table ${chapter}.${number}</a>`,
  note: (number) => `<sup><a href="#bib${number}">${number}</a></sup>`,
  paragraph: (html) => `<p class="chapter-para">${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;
  },
  table: ({ title, head, rows }, number) => `<div class="table-wrapper" id="t00${number}0">
<p class="table-title"><b>Table ${chapter}.${number}</b> ${title}</p>
<table class="table-responsive">${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table></div>`,
  figure: ({ figure, caption }, number) => `<div class="figure" id="f00${number}0">
<span class="ttl">Fig. ${chapter}.${number} ${escapeHtml(caption)}</span>
<figure><img id="${figure}" name="${figure}" src="/content/figures/${figure}.jpg" alt="${escapeHtml(caption)}"></figure></div>`,
  reminder: (html) => `<div class="callout"><p class="chapter-para">${html}</p></div>`,
});

export const printClinicalKey: Print = (manuscript, place) => {
  const { contentId, chapter } = place;
  // One Typesetter serves the whole chapter. It sets the sections first and the lead afterwards,
  // although the lead is printed above them.
  const type = new Typesetter(houseOf(chapter), manuscript, place);
  // The ids, s0010 for the first section, are used again by the outline.
  const sections = manuscript.sections.map((section, index) => ({
    id: `s00${index + 1}0`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  // Counts from 1 to meet the #bib links of `note`. With no references this is an empty string,
  // and the whole References section is left out.
  const references = manuscript.references.map((text, index) => `<li id="bib${index + 1}">${escapeHtml(text)}</li>`).join('\n');
  return {
    html: `<article class="chapter" id="c${contentId}">
<h1 class="chapter-title">${escapeHtml(manuscript.title)}</h1>
<p class="chapter-para">${type.text(manuscript.lead)}</p>
${sections.map(({ id, title, html }) => `<section id="${id}">\n<h2 class="section-title">${title}</h2>\n${html}\n</section>`).join('\n')}
${references && `<section id="references"><h2 class="section-title">References</h2><ol class="reference-list">${references}</ol></section>`}
</article>`,
    outline: `<ul class="outline">${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul>`,
    images: imagesOf(manuscript),
  };
};
