/*
 * Prints a topic whose tables, figures and films are opened from links, and also the panels those
 * links open. The printer and panelsOf work separately from the same manuscript and meet only in
 * the ids, which come from the topic's contentId, the kind of graphic and its place. Both must
 * therefore go through the graphics in the same order and count from 1. Panels are returned as
 * articles whose print function just wraps HTML that has already been set.
 */
import type { Article } from '../contents.ts';
import { figuresOf, tablesOf, type Manuscript } from '../writing/manuscript.ts';
import { pictureNumber } from '../pictures.ts';
import type { Page, Place, Print } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

/** The reference shows tables and figures in panels of their own: articles that only links lead to. */
const tableId = ({ contentId }: Place, number: number) => `${contentId}0${number}`;
/**
 * The digit after the topic's id keeps the kinds apart: for topic 120, table 2 is 12002, figure 2
 * is 12052 and film 2 is 12082.
 */
const filmId = ({ contentId }: Place, number: number) => `${contentId}8${number}`;
const figureId = ({ contentId }: Place, number: number) => `${contentId}5${number}`;

/**
 * The id goes into the script without quotes, so it has to read as a number there.
 */
const graphic = (id: string, words: string) =>
  `<a class="graphic graphicRef${id}" onclick="viewGraphic({contentIds: [${id}]})">${words}</a>`;

const houseAt = (place: Place): House => ({
  drug: (name, number) => `<a class="drug drug_general" data-topicid="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a onclick="doOperation('topic', ${contentId}, {contentId: '${contentId}'})">${words}</a>`,
  figureLink: (number) => graphic(figureId(place, number), `figure ${number}`),
  tableLink: (number) => graphic(tableId(place, number), `table ${number}`),
  note: (number) => `[<a class="abstract_t" onclick="viewAbstract({abstractNumbers: [${number}]})">${number}</a>]`,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items, inOrder) =>
    items
      .map(
        (item, index) =>
          `<p class="bulletIndent1"><span class="glyph">${inOrder ? `${index + 1}.` : '&#9679;'}</span>${item}</p>`,
      )
      .join('\n'),
  // Just the title and a link are printed in the text; the rows are left to the panel, which sets
  // them again.
  table: ({ title }, number) => `<p>${title} (${graphic(tableId(place, number), `table ${number}`)}).</p>`,
  figure: ({ caption }, number) => `<p>${escapeHtml(caption)} (${graphic(figureId(place, number), `figure ${number}`)}).</p>`,
  reminder: (html) => `<p><b>Remember</b> &ndash; ${html}</p>`,
});

const heading = (id: string, title: string) => `<p class="headingAnchor" id="${id}"><span class="h1">${title}</span></p>`;

export const printReference: Print = (manuscript, place) => {
  const type = new Typesetter(houseAt(place), manuscript, place);
  // The lead becomes a section of its own with the id H1, so the manuscript's first section is H2.
  // Capitals come before escaping, so that entities keep their small letters.
  const sections = [{ title: 'Introduction', blocks: [manuscript.lead] }, ...manuscript.sections].map((section, index) => ({
    id: `H${index + 1}`,
    title: escapeHtml(section.title.toUpperCase()),
    html: type.section(section),
  }));
  const references = manuscript.references.map(
    (text, index) => `<li><a class="abstract_t" href="#" data-abstract-numbers="${index + 1}">${escapeHtml(text)}</a></li>`,
  );
  const films = (manuscript.films ?? []).map(({ title }, index) => graphic(filmId(place, index + 1), escapeHtml(title)));
  // This list is for the outline, whose GRAPHICS heading is left out when it is empty. Films are
  // also linked at the end of the text, since no kind of block places them there.
  const graphics = [
    ...tablesOf(manuscript).map(({ table }, index) => graphic(tableId(place, index + 1), escapeHtml(table))),
    ...figuresOf(manuscript).map(({ caption }, index) => graphic(figureId(place, index + 1), escapeHtml(caption))),
    ...films,
  ];
  // The images stay empty because the drawings are shown by the panels.
  return {
    html: `<div id="topicContent" class="topic" lang="en"><div id="topicText">
${sections.map(({ id, title, html }) => `${heading(id, title)}\n${html}`).join('\n')}
${films.map((link) => `<p>Watch the film: ${link}</p>`).join('\n')}</div>${references.length ? `<div id="references"><h2 class="h1" id="H0">REFERENCES</h2><ol id="reference" class="reference-list">${references.join('')}</ol></div>` : ''}</div>`,
    outline: `<div><ul>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul>
${graphics.length ? `<h3>GRAPHICS</h3><ul>${graphics.map((link) => `<li>${link}</li>`).join('')}</ul>` : ''}</div>`,
    images: [],
  };
};

const panel = (id: string, title: string, html: string, images: string[] = []): Page => ({
  html: `<div class="figure"><div class="ttl">${title}</div><div class="cntnt">${html}</div><div id="graphicVersion">Graphic ${id} Version 2.0</div></div>`,
  outline: '',
  images,
});

/** The panels behind a topic's links. */
export function panelsOf(manuscript: Manuscript, place: Place): Article[] {
  // Only text is called on this Typesetter, never section, so its memory of linked drugs runs on
  // from table to table: a drug becomes a link once in all the panels together.
  const text = new Typesetter(houseAt(place), manuscript, place);
  const cells = (row: readonly string[]) => row.map((cell) => text.text(cell));
  const tables = tablesOf(manuscript).map(({ table, head, rows }, index): Article => {
    const contentId = tableId(place, index + 1);
    const html = `<table>${headOf(head.map(escapeHtml))}<tbody>${rowsOf(rows.map(cells))}</tbody></table>`;
    return { contentId, title: table, print: () => panel(contentId, escapeHtml(table), html) };
  });
  // The article's title stays raw and the panel's is escaped. The same picture number stands in
  // the image source and in images.
  const figures = figuresOf(manuscript).map(({ figure, caption }, index): Article => {
    const contentId = figureId(place, index + 1);
    const html = `<img src="${pictureNumber(figure)}" alt="${escapeHtml(caption)}">`;
    return { contentId, title: caption, print: () => panel(contentId, escapeHtml(caption), html, [pictureNumber(figure)]) };
  });
  // The panel shows the poster, so the poster is what images lists; the film is merely named in an
  // attribute.
  const films = (manuscript.films ?? []).map(({ film, title, poster }, index): Article => {
    const contentId = filmId(place, index + 1);
    const picture = pictureNumber(poster);
    const html = `<img src="${picture}" alt="${escapeHtml(title)}"><div class="videoplayer" data-video-file="${film}"></div>`;
    return { contentId, title, print: () => panel(contentId, escapeHtml(title), html, [picture]) };
  });
  return [...tables, ...figures, ...films];
}
