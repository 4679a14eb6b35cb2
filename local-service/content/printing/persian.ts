/*
 * Prints a chapter as a right-to-left Persian article. The Typesetter hands plain numbers to the
 * house functions, which write them in Persian digits where they are read and in Latin digits in
 * ids and links, so that the anchors match. The outline reuses the ids and titles of the sections;
 * the lead has no heading and so no entry there.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

/**
 * Grouping is off so that a number stays one run of digits: 1200 becomes ۱۲۰۰, with no separator.
 */
const digits = (number: number) => number.toLocaleString('fa-IR', { useGrouping: false });

const house: House = {
  // The name gets its own left-to-right direction inside the right-to-left line, so that digits or
  // punctuation in it keep their order.
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#" dir="ltr">${name}</a>`,
  chapter: (contentId, words) => `<a data-content-id="${contentId}" href="#">${words}</a>`,
  figureLink: (number) => `<a href="#f${number}">شکل ${digits(number)}</a>`,
  tableLink: (number) => `<a href="#t${number}">جدول ${digits(number)}</a>`,
  note: (number) => `<sup><a href="#r${number}">${digits(number)}</a></sup>`,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;
  },
  table: ({ title, head, rows }, number) =>
    `<div id="t${number}"><table><caption>جدول ${digits(number)}. ${title}</caption>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table></div>`,
  // The drawing's name makes the image's id and file name; the number goes into the anchor and the
  // caption.
  figure: ({ figure, caption }, number) =>
    `<figure id="f${number}"><img id="${figure}" src="${figure}.png" alt="${escapeHtml(caption)}"><figcaption>شکل ${digits(number)}. ${escapeHtml(caption)}</figcaption></figure>`,
  reminder: (html) => `<blockquote>${html}</blockquote>`,
};

/** Books in Persian, read from right to left; names of medicines stay as they stand on the box. */
export const printPersian: Print = (manuscript, place) => {
  const type = new Typesetter(house, manuscript, place);
  const sections = manuscript.sections.map((section, index) => ({
    id: `s${index + 1}`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  return {
    html: `<article lang="fa" dir="rtl" class="chapter">
<h1>${escapeHtml(manuscript.title)}</h1>
<p>${type.text(manuscript.lead)}</p>
${sections.map(({ id, title, html }) => `<h2 id="${id}">${title}</h2>\n${html}`).join('\n')}
</article>`,
    outline: `<ul dir="rtl" lang="fa">${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul>`,
    images: imagesOf(manuscript),
  };
};
