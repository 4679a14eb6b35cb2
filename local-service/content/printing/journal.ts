/*
 * Prints a manuscript as a journal article: kind, title, source line, an optional PDF link,
 * abstract, sections and references. journalPrint takes the journal's name and returns the printer
 * for it, which lets a Typesetter fill in the house's markup and then wraps the parts. The outline
 * lists the abstract and the sections, but not the references.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

/**
 * One constant is enough for all articles, since figures and tables are numbered without the
 * chapter.
 */
const house: House = {
  drug: (name, number) => `<a class="drugLink" data-mh-drug-id="${number}" href="#">${name}</a>`,
  chapter: (contentId, words) => `<a data-content-id="${contentId}" href="#">${words}</a>`,
  figureLink: (number) => `<a href="#figure-${number}">Figure ${number}</a>`,
  tableLink: (number) => `<a href="#table-${number}">Table ${number}</a>`,
  note: (number) => `<sup><a href="#reference-${number}">${number}</a></sup>`,
  paragraph: (html) => `<p>${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;
  },
  table: ({ title, head, rows }, number) =>
    `<table id="table-${number}"><caption>Table ${number}. ${title}</caption>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table>`,
  // The link target is the id of the figure element, built from the number as in `figureLink`. The
  // image inside carries the figure's name as its own id.
  figure: ({ figure, caption }, number) =>
    `<figure id="figure-${number}"><img id="${figure}" src="figure-${number}.png" alt="${escapeHtml(caption)}"><figcaption>Figure ${number}. ${escapeHtml(caption)}</figcaption></figure>`,
  reminder: (html) => `<blockquote><p>${html}</p></blockquote>`,
};

/**
 * Gives abstract, sections and references the same frame. The id must be the one that the outline
 * links to.
 */
const section = (id: string, title: string, html: string) => `<section id="${id}">\n<h2>${title}</h2>\n${html}\n</section>`;

/** A journal's articles open with what kind they are and where they stand, and with their PDF when there is one. */
export const journalPrint =
  (journal: string): Print =>
  (manuscript, place) => {
    const { chapter, pdf } = place;
    const type = new Typesetter(house, manuscript, place);
    // A manuscript without an issue is printed as an announcement of 2026, which the source line
    // shows as volume 32 (2026 - 1994).
    const { kind, year } = manuscript.issue ?? { kind: 'Announcement', year: 2026 };
    // Each article gets eight pages, so neighbours do not overlap: chapter 1 runs from 11 to 18
    // and chapter 2 from 19 to 26.
    const firstPage = 3 + chapter * 8;
    const sections = manuscript.sections.map((part, index) => ({
      id: `section-${index + 1}`,
      title: escapeHtml(part.title),
      html: type.section(part),
    }));
    // The ids count from 1, as the links of `note` do. An empty list gives an empty string, which
    // drops the References section below.
    const references = manuscript.references
      .map((text, index) => `<li id="reference-${index + 1}">${escapeHtml(text)}</li>`)
      .join('\n');
    const pdfBlock = pdf
      ? `<div class="journal-pdf-block"><a class="journal-pdf-link" data-pdf-id="${pdf}" href="#"><span class="journal-pdf-icon">PDF</span>&nbsp; As it was printed</a></div>`
      : '';
    return {
      html: `<article class="journal-article">
<p class="journal-article-type"><small><b>${escapeHtml(kind.toUpperCase())}</b></small></p>
<h1>${escapeHtml(manuscript.title)}</h1>
<p class="journal-article-source"><i>${escapeHtml(journal)}</i> ${year}; ${year - 1994}: ${firstPage}&ndash;${firstPage + 7}</p>
${pdfBlock}
${section('abstract', 'Abstract', `<p>${type.text(manuscript.lead)}</p>`)}
${sections.map(({ id, title, html }) => section(id, title, html)).join('\n')}
${references && section('references', 'References', `<ol class="reference-list">${references}</ol>`)}
</article>`,
      outline: `<ul><li><a href="#abstract">Abstract</a></li>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul>`,
      images: imagesOf(manuscript),
    };
  };
