/*
 * Checks the outline that is put before a printed article: where its links lead, how it turns for
 * a translation, and that it vanishes when empty. A helper builds the section, parses both
 * resulting texts again and follows each link into the body, so the tests compare elements rather
 * than strings.
 */
import { readHtml } from '../../toolkit/html/read-html';
import type { PdfReference } from '../../toolkit/print/pdf-references';
import { buildPdfOutlineSection } from './outline-section';

const reference = (contentId: string): PdfReference => ({
  key: `figure-${contentId}`,
  anchorId: `pdf-ref-${contentId}`,
  type: 'figure',
  contentId,
  label: '',
});

/**
 * The article's own id is 5, and graphic 8 is the only one in the appendix.
 */
function build(outlineHtml: string, bodyHtml: string, rtl = false) {
  const made = buildPdfOutlineSection({ outlineHtml, bodyHtml, contentId: '5', references: [reference('8')], rtl });
  const body = readHtml(made.bodyHtml).body;
  const section = readHtml(made.outlineSectionHtml).querySelector('section');
  const targets = [...(section?.querySelectorAll('a') ?? [])].map((link) => {
    const href = link.getAttribute('href');
    // A link into the body gives the name of the element it reaches. The appendix is not part of
    // this body, so its address comes back as it is.
    return href?.startsWith('#') ? (body.querySelector(href)?.localName ?? href) : href;
  });
  return { body, section, targets };
}

describe('the outline of a printed article', () => {
  it('leads to places in the document, or nowhere', () => {
    const { body, targets, section } = build(
      `<ul>
        <li><a href="#DOSE">Dose</a></li>
        <li><a href="#دوز">دوز</a></li>
        <li><a href="#cell">Table 1</a></li>
        <li><a href="#missing">Missing</a></li>
        <li><a data-graphic-ids="7,8" href="#">Figure</a></li>
        <li><a data-graphic-ids="7" href="#">Figure elsewhere</a></li>
        <li><a data-content-id="99" href="#">Another article</a></li>
        <li><a href="https://who.int">WHO</a></li>
      </ul>`,
      `<h2 id="DOSE">Dose</h2><h3>دوز</h3>
       <div class="frame"><table><tbody><tr><td id="cell">x</td></tr></tbody></table></div>`,
    );
    expect(targets).toEqual(['h2', 'h3', 'div', null, '#pdf-ref-8', null, null, 'https://who.int']);
    // The first heading keeps its own id. The one without an id gets a numbered one, and the
    // cell's link is led to the frame around its table.
    expect([...body.querySelectorAll('[id^=pdf-outline]')].map(({ id }) => id)).toEqual(['pdf-outline-1', 'pdf-outline-cell']);
    expect([section?.dir, section?.querySelector('h2')?.textContent]).toEqual(['ltr', 'Article Outline']);
  });

  it('reads from right to left in a translation', () => {
    const { section } = build(
      '<ul dir="ltr" style="direction: ltr; margin: 0"><li><a href="#a">الف</a></li></ul>',
      '<p id="a">x</p>',
      true,
    );
    expect([section?.dir, section?.lang, section?.querySelector('h2')?.textContent]).toEqual(['rtl', 'fa', 'فهرست مطالب']);
    const list = section?.querySelector('ul');
    // Only the direction is replaced in the style; the margin must survive.
    expect([list?.dir, list?.style.direction, list?.style.margin]).toEqual(['rtl', 'rtl', '0px']);
  });

  it('is left out when there is none', () => {
    const { section, body } = build(' ', '<p>x</p>');
    expect([section, body.innerHTML]).toEqual([null, '<p>x</p>']);
  });
});
