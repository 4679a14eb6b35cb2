/*
 * Turns titles and sections into whole HTML pages that know each other by ids. pathOf makes a path
 * from a shelf and a title, uuidOf hashes it, and linkTo writes the hash into a link that the
 * script in the page reports to the frame around it. setSections prints the body with the house
 * rules of this guide, and printPage puts head, style, scripts and the sample notice around it.
 */
import { createHash } from 'node:crypto';
import { followTheme } from '../content/printing/follow-theme.ts';
import { heldMeasures, holdMeasures } from '../content/printing/hold-measures.ts';
import { plainHouse } from '../content/printing/plain-house.ts';
import { escapeHtml, Typesetter, type House } from '../content/printing/typeset.ts';
import type { Section } from '../content/writing/manuscript.ts';
import { sampleNotice } from '../content/writing/sample-notice.ts';
import { drugs } from '../content/medicine/drugs.ts';

/** By these the guide's pages name each other. */
export const pathOf = (shelf: string, title: string) =>
  `${shelf}/${title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')}`;
/**
 * The same path gives the same id on every run, so links can be written before the page they lead
 * to exists. SHA-1 has 40 hex digits, of which the first 32 are kept. A changed title changes the
 * path, and with it the id.
 */
export const uuidOf = (path: string) => createHash('sha1').update(path).digest('hex').slice(0, 32);

/**
 * Goes into every page, since each is a document of its own and inherits nothing from the app. A
 * form part that is hidden has to be left out of the grid rule, because a display value set here
 * would override the hidden attribute and show it.
 */
const style = `
:root { color-scheme: light dark; --ink: light-dark(#17211c, #e7eee9); --soft: light-dark(#526059, #a9b8b0); --line: light-dark(#e2e7e2, #2a3631); --brand: light-dark(#0f5c3a, #8fdcb5); --ground: light-dark(#fff, #0e1412); --band: light-dark(#f1f6f2, #171f1c); --warn: light-dark(#fdf1d8, #352a12); }
* { box-sizing: border-box; }
body { max-width: 46rem; margin: 0 auto; padding: 1.25rem 1.25rem 3rem; background: var(--ground); color: var(--ink); font: 1rem/1.6 system-ui, sans-serif; overflow-wrap: break-word; }
h1 { margin: 0 0 .25rem; font-size: 1.5rem; line-height: 1.3; } h2 { margin: 1.75rem 0 .5rem; font-size: 1.1rem; color: var(--brand); }
a { color: var(--brand); } .lead { margin: 0; color: var(--soft); } ul { padding-left: 1.25rem; } li + li { margin-top: .25rem; }
.wide { overflow-x: auto; } table { width: 100%; border-collapse: collapse; } caption { padding: .25rem 0; text-align: left; color: var(--soft); font-size: .85rem; }
th, td { min-width: 8.5rem; padding: .6rem .75rem; border-top: 1px solid var(--line); text-align: left; vertical-align: top; } th { background: var(--band); font-size: .85rem; }
th:first-child, td:first-child { min-width: 7rem; }
@media (max-width: 34rem) { th, td, th:first-child, td:first-child { min-width: 0; padding: .5rem .4rem; font-size: .85rem; overflow-wrap: break-word; } }
.mind { margin: 1rem 0; padding: .75rem 1rem; border-radius: .75rem; background: var(--warn); }
.jump { display: flex; flex-wrap: wrap; gap: .25rem 1rem; margin: .75rem 0 0; padding: 0; list-style: none; } .jump a { display: inline-block; padding: .4rem 0; } .jump li { margin: 0; }
.sample-notice { margin-top: 2.5rem; padding-top: .75rem; border-top: 1px solid var(--line); color: var(--soft); }
form, form > div:not([hidden]) { display: grid; gap: 1rem; } form { margin: 1.25rem 0; } label { display: grid; gap: .25rem; font-weight: 600; }
input, select { width: 100%; min-height: 2.75rem; padding: 0 .75rem; border: 1px solid var(--line); border-radius: .75rem; background: var(--band); color: var(--ink); font: inherit; }
output { display: block; padding: 1rem; border-radius: .75rem; background: var(--band); font-size: 1.1rem; }`;

/**
 * A page in the app's frame tells that a link was tapped: the app alone can open another page under the right title. A page
 * that nobody has framed leaves its links as they are.
 */
const tellOfLinks = `
if (parent !== window) {
  addEventListener('click', function (event) {
    var link = event.target.closest && event.target.closest('a'), href = link && link.getAttribute('href') || '';
    if (!link) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    var uuid = link.getAttribute('data-sanford-uuid');
    // Followed as an address, a place in the page would be a step of the way back.
    var place = href[0] === '#' && document.getElementById(decodeURIComponent(href.slice(1)));
    if (place) place.scrollIntoView();
    else if (uuid) parent.postMessage({ type: 'sanford-navigate', uuid: uuid }, '*');
    else if (/^https?:/i.test(href)) parent.postMessage({ type: 'sanford-external', url: href }, '*');
    else if (href[0] !== '#' && !/^[a-z][a-z0-9+.-]*:/i.test(href)) parent.postMessage({ type: 'sanford-navigate', urlPath: href }, '*');
  }, true);
}`;

/**
 * The id stands twice: in the address, and in the attribute that the script reads within a frame.
 * The words are escaped here, so callers pass plain text.
 */
export const linkTo = (path: string, words: string) =>
  `<a href="/resolveuid/${uuidOf(path)}" data-sanford-uuid="${uuidOf(path)}">${escapeHtml(words)}</a>`;

/**
 * The same choice of medicines as antiInfectives in guide.ts, which imports this module. A number
 * that is here but has no page there would give a dead link.
 */
const inGuide = new Set(drugs.filter(({ atc }) => /^J0/.test(atc)).map(({ number }) => number));

/** Medicines against infection have pages of their own here. */
const guideHouse: House = {
  ...plainHouse,
  reminder: (html) => `<p class="mind">${html}</p>`,
  drug: (name, number) => {
    // Looked up for the record's own name. The page's address comes from that, while the link
    // shows the words of the text, which may be written differently.
    const drug = drugs.find((one) => one.number === number);
    return drug && inGuide.has(number) ? linkTo(pathOf('antiinfectives', drug.name), name) : name;
  },
};

/**
 * Prints the sections in order, each under a numbered heading, with a list of jumps in front when
 * there are many. What a caller appends afterwards, such as Usual germs, is not in that list.
 */
export const setSections = (title: string, sections: readonly Section[]): string => {
  const setter = new Typesetter(
    guideHouse,
    { title, lead: '', sections, references: [] },
    { contentId: '', chapter: 1, holds: () => false },
  );
  // The ids count from s1, and the links below count the same way. If one changes alone, the jumps
  // miss their headings.
  const heading = ({ title: name }: Section, place: number) => `<h2 id="s${place + 1}">${escapeHtml(name)}</h2>`;
  const ways = sections.map(
    ({ title: name }, place) => `<li><a href="#s${place + 1}" data-linktype="anchor">${escapeHtml(name)}</a></li>`,
  );
  // Four sections or more get the list. A syndrome has exactly four and shows it; the page of a
  // germ has one and does not.
  const jump = sections.length > 3 ? `<ul class="jump">${ways.join('')}</ul>` : '';
  return jump + sections.map((section, place) => `${heading(section, place)}\n${setter.section(section)}`).join('\n');
};

/** A whole document, as a frame shows it. */
export const printPage = (title: string, lead: string, body: string, script = '') =>
  `<!doctype html><html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${escapeHtml(title)}</title><style>${style}${heldMeasures}</style><script>${followTheme}${tellOfLinks}</script></head>
<body><main id="content"><h1>${escapeHtml(title)}</h1><p class="lead">${escapeHtml(lead)}</p>
${holdMeasures(body)}
${sampleNotice()}</main>${script && `<script>${script}</script>`}</body></html>`;
