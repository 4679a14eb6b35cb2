/*
 * Prints a chapter in nested section wrappers, with an outline of two tabs, one for sections and
 * one for figures. The lead, the sections and the references are first gathered into one list, and
 * both the article and the sections tab are made from it, so they hold the same entries. Figures
 * are numbered by manuscript order in the article, in the figures tab and in figureImages, and the
 * three have to agree.
 */
import { figuresOf } from '../writing/manuscript.ts';
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

/**
 * Also handed to headOf and rowsOf as their cell function, so table cells are wrapped like
 * paragraphs.
 */
const inParagraph = (html: string) => `<p>${html}</p>`;

const house: House = {
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a data-content-id="${contentId}" href="#">${words}</a>`,
  // The number alone is the link. For figure 2 it aims at Fig2, the id of the caption, not at
  // figure-2, the id of the wrapper.
  figureLink: (number) => `Fig. <a data-track="click" href="#Fig${number}">${number}</a>`,
  tableLink: (number) => `Table <a data-track="click" href="#Tab${number}">${number}</a>`,
  note: (number) => `[<a href="#ref-CR${number}" title="Reference ${number}">${number}</a>]`,
  paragraph: inParagraph,
  list: (items, inOrder) =>
    inOrder
      ? `<ol class="u-list-style-none">${items.map((item, index) => `<li><span class="u-custom-list-number">${index + 1}.</span>${inParagraph(item)}</li>`).join('')}</ol>`
      : `<ul class="u-list-style-bullet">${items.map((item) => `<li>${inParagraph(item)}</li>`).join('')}</ul>`,
  table: ({ title, head, rows }, number) => `<div class="c-article-table" id="table-${number}"><figure>
<figcaption class="c-article-table__figcaption"><b id="Tab${number}" data-test="table-caption">Table ${number} ${title}</b></figcaption>
<div class="c-article-table-container"><table class="data last-table">${headOf(head, inParagraph)}<tbody>${rowsOf(rows, inParagraph)}</tbody></table></div></figure></div>`,
  figure: (
    { figure, caption },
    number,
  ) => `<div class="c-article-section__figure js-c-reading-companion-figures-item" data-test="figure" data-container-section="figure" id="figure-${number}" data-title="${escapeHtml(caption)}"><figure>
<figcaption><b id="Fig${number}" class="c-article-section__figure-caption" data-test="figure-caption-text">Fig. ${number}</b></figcaption>
<div class="c-article-section__figure-content"><picture><img id="${figure}" aria-describedby="Fig${number}" src="//media.example/${figure}.png" alt="${escapeHtml(caption)}" loading="lazy"></picture>
<div class="c-article-section__figure-description"><p>${escapeHtml(caption)}</p></div></div></figure></div>`,
  reminder: (html) => `<div class="c-article-box"><p><b>Remember.</b> ${html}</p></div>`,
};

/**
 * The title goes into an attribute as well as the heading, so it has to be escaped before it gets
 * here. One id gives three: Sec2-section, Sec2 and Sec2-content; outline links use the plain one.
 */
const section = (
  id: string,
  title: string,
  html: string,
) => `<section data-title="${title}"><div class="c-article-section" id="${id}-section">
<h2 class="c-article-section__title js-section-title" id="${id}">${title}</h2>
<div class="c-article-section__content" id="${id}-content">
${html}
</div></div></section>`;

export const printSpringer: Print = (manuscript, place) => {
  const type = new Typesetter(house, manuscript, place);
  const sections = manuscript.sections.map((part, index) => ({
    id: `Sec${index + 1}`,
    title: escapeHtml(part.title),
    html: type.section(part),
  }));
  const references = manuscript.references
    .map(
      (text, index) =>
        `<li class="c-article-references__item" data-counter="${index + 1}."><p class="c-article-references__text" id="ref-CR${index + 1}">${escapeHtml(text)}</p></li>`,
    )
    .join('\n');
  // An empty reference string adds no entry, so neither a bare heading nor an outline link to it
  // appears.
  const all = [
    { id: 'Abs1', title: 'Abstract', html: inParagraph(type.text(manuscript.lead)) },
    ...sections,
    ...(references ? [{ id: 'Bib1', title: 'References', html: `<ol class="c-article-references">${references}</ol>` }] : []),
  ];
  const entries = all.map(({ id, title }) => `<li class="c-reading-companion__section-item"><a href="#${id}">${title}</a></li>`);
  // The outline's copy of a caption is marked rc-Fig1, because Fig1 is the id in the article,
  // where the link leads.
  const figures = figuresOf(manuscript).map(({ caption }, index) => {
    const title = `Fig. ${index + 1} ${escapeHtml(caption)}`;
    return `<li class="c-reading-companion__figure-item"><figure><figcaption><b class="c-reading-companion__figure-title u-h4" id="rc-Fig${index + 1}">${title}</b></figcaption><p class="c-reading-companion__figure-links"><a href="#Fig${index + 1}">View in article</a></p></figure></li>`;
  });
  // The drawings come in the order of figuresOf, so index 0 belongs to Fig1. For two drawings a
  // and b, figureImages is Fig1 to a and Fig2 to b.
  const images = imagesOf(manuscript);
  return {
    html: `<div class="c-article-body">\n${all.map(({ id, title, html }) => section(id, title, html)).join('\n')}\n</div>`,
    outline: `<div class="springer-outline"><h1 class="springer-outline__content-title">${escapeHtml(manuscript.title)}</h1>
<div class="springer-outline__tab" data-outline-tab="sections"><ol class="c-reading-companion__sections-list">${entries.join('\n')}</ol></div>
<div class="springer-outline__tab" data-outline-tab="figures"><ol class="c-reading-companion__figures-list">${figures.join('\n')}</ol></div></div>`,
    images,
    figureImages: Object.fromEntries(images.map((image, index) => [`Fig${index + 1}`, image])),
  };
};
