/*
 * Prints a chapter whose figure and table labels carry the chapter number and whose sections fold.
 * The house functions are made for the chapter by closing over that number; the Typesetter calls
 * them while it sets the sections. Ids and escaped titles are worked out once and used in both
 * article and outline. The markup calls openDrug and openTable by name, so the page that shows it
 * has to supply them.
 */
import type { Print } from './page.ts';
import { imagesOf } from './page.ts';
import { escapeHtml, headOf, rowsOf, Typesetter, type House } from './typeset.ts';

const houseOf = (chapter: number): House => ({
  drug: (name, number) => `<a class="drugLink" onclick="openDrug({drugId: '${number}', source: 'text'})">${name}</a>`,
  chapter: (contentId, words) => `<a class="ChapterRef" data-content-id="${contentId}" href="#">${words}</a>`,
  // Mentions of figures and tables are plain words here, and so are note numbers, which is why the
  // references carry no ids.
  figureLink: (number) => `Figure ${chapter}-${number}`,
  tableLink: (number) => `Table ${chapter}-${number}`,
  note: (number) => `<sup>${number}</sup>`,
  paragraph: (html) => `<p class="para">${html}</p>`,
  list: (items, inOrder) => {
    const tag = inOrder ? 'ol' : 'ul';
    return `<${tag} class="list">${items.map((item) => `<li><p class="para">${item}</p></li>`).join('')}</${tag}>`;
  },
  // The label is used twice, in the visible frame and in the hidden dialog that holds the table
  // itself. Table 2 of chapter 3 gets the id t302 and the anchor tbl3-2.
  table: ({ title, head, rows }, number) => {
    const label = `<span class="tableLabel">Table ${chapter}-${number}</span> <span class="tableCaption">${title}</span>`;
    return `<div class="tableSection" id="t${chapter}0${number}"><div class="inlineFigure"><a name="tbl${chapter}-${number}"></a>${label}
<div class="inlineFigureImage"><i class="iconfont-content-table"></i></div>
<div class="figureLinks"><a class="popUpTable" href="javascript:openTable(${number})">View Table</a></div></div>
<div class="tableDialog" style="display:none"><div class="tableContainer">${label}
<table>${headOf(head)}<tbody>${rowsOf(rows)}</tbody></table></div></div></div>`;
  },
  figure: (
    { figure, caption },
    number,
  ) => `<div class="figureSection"><div class="inlineFigure"><a name="fig${chapter}-${number}.png"></a><a name="fig${chapter}-${number}" class="rs_skip_always"></a><span class="figureLabel">Figure ${chapter}&ndash;${number}</span>
<div class="inlineFigureImageContainer"><img class="contentFigures" id="${figure}" name="fig${chapter}-${number}.png" src="/data/books/sample/fig${chapter}-${number}.png" alt="${escapeHtml(caption)}" width="300"></div>
<div class="figureCaption">${escapeHtml(caption)}</div></div></div>`,
  reminder: (html) => `<div class="boxedContent"><p class="para"><b>Key point.</b> ${html}</p></div>`,
});

export const printMcGrawHill: Print = (manuscript, place) => {
  const { contentId, chapter } = place;
  const type = new Typesetter(houseOf(chapter), manuscript, place);
  // With contentId 45 the first section is 45001 and the twelfth 45012. The references take 45900,
  // which stays free as long as there are fewer than 900 sections.
  const sections = manuscript.sections.map((section, index) => ({
    id: `${contentId}${String(index + 1).padStart(3, '0')}`,
    title: escapeHtml(section.title),
    html: type.section(section),
  }));
  const references = manuscript.references.map((text) => `<p class="para">${escapeHtml(text)}</p>`).join('\n');
  // The first section alone starts open: index 0 is falsy, so it gets no collapsed class and its
  // trigger is marked as expanded. Outline links aim at the heading's id, not at the wrapper's,
  // which has an s in front.
  return {
    html: `<h1 class="chapterTitle">Chapter ${chapter}: ${escapeHtml(manuscript.title)}</h1>
<div class="contentBody"><p class="para">${type.text(manuscript.lead)}</p></div>
${sections
  .map(
    ({ id, title, html }, index) => `<div class="contentSectionTab${index ? ' collapsed' : ''}" id="s${id}">
<h2 class="expand-collapse-heading" id="${id}" data-resource-id="${id}"><span class="expand-trigger" aria-expanded="${!index}"></span><span class="sec-title">${title}</span></h2>
<div class="contentBody">
${html}
</div></div>`,
  )
  .join('\n')}
${references && `<div class="contentSectionTab collapsed"><h2 class="expand-collapse-heading" id="${contentId}900"><span class="sec-title">References</span></h2><div class="contentBody">${references}</div></div>`}`,
    outline: `<div class="mhmedical-outline"><h1 class="mhmedical-outline__content-title">${escapeHtml(manuscript.title)}</h1>
<ul>${sections.map(({ id, title }) => `<li><a href="#${id}">${title}</a></li>`).join('')}</ul></div>`,
    images: imagesOf(manuscript),
  };
};
