/*
 * Turns an analysis into one complete HTML document and hands it to the PDF export. The findings
 * come named and ordered from namedInteractions, the duplicate therapies come grouped, and each
 * becomes an article below a header with the regimen, the counts and the remarks. Plain text is
 * escaped where it enters the markup, while the HTML texts of a monograph go through the
 * sanitiser. The builder works on the analysis alone, so a filter set on the page has no effect
 * here.
 */
import { defaultInteractionsBook } from '../library/drug-references/drug-books';
import { escapeHtml as escapeReportText } from '../toolkit/html/escape-html';
import { sanitiseHtml } from '../toolkit/html/sanitise';
import { exportHtmlAsPdf } from '../toolkit/print/export-pdf';
import { printFontFaces } from '../toolkit/print/print-fonts';
import base from '../toolkit/print/styles/base.css' with { loader: 'text' };
import { duplicateTherapyGroups, type DuplicateTherapyGroup } from './duplicate-therapies';
import type { InteractionAnalysis } from './interaction-analysis';
import type { DrugInteraction } from './interaction-records';
import { attributesOf, interactingMembersHtml, sectionsOf, sectionTitles, type SectionName } from './interaction-sections';
import styles from './interaction-report.css' with { loader: 'text' };
import { includedDrugs, namedInteractions, type NamedInteraction } from './pair-lines';
import { remarksOn } from './reach';
import { badgeOf, riskRatingDisplay } from './risk-ratings';

/** Makes a PDF of a whole analysis, whatever the page shows of it. Loaded when somebody exports, since it brings its fonts along. */
export function exportInteractionReport(analysis: InteractionAnalysis): Promise<void> {
  const { folderName } = analysis;
  const title = interactionReportTitle(analysis);
  return exportHtmlAsPdf(buildInteractionReportHtml(analysis), title, 'clinicalkey', { folderName });
}

/**
 * Gives plain text, so it has to be escaped before it goes into markup. A title of blanks counts
 * as none: " " gives "Drug Interactions — Analysis Results".
 */
export const interactionReportTitle = ({ bookTitle }: InteractionAnalysis) =>
  `${bookTitle?.trim() || 'Drug Interactions'} — Analysis Results`;

export function buildInteractionReportHtml(analysis: InteractionAnalysis): string {
  const groups = duplicateTherapyGroups(analysis);
  const cards = namedInteractions(analysis).map(interactionReportArticle);
  const names = includedDrugs(analysis).map(({ name }) => name);
  // The first two numbers count what is printed below; a missing number of pairs is written as 0.
  const counts = `${cards.length} interaction(s) · ${groups.length} duplicate therapy · ${analysis.checkedPairs || 0} pair(s)`;
  // The report's own styles come after the base styles, so they win where two rules are equally
  // specific.
  return `<!DOCTYPE html>
<html lang="en" dir="ltr">
<head>
<meta charset="utf-8">
<title>${escapeReportText(interactionReportTitle(analysis))}</title>
<style>
${printFontFaces}
${base}
${styles}
</style>
</head>
<body>
<header>
<p class="kind">Drug Interaction Analysis</p>
<h1>${escapeReportText(analysis.bookTitle || defaultInteractionsBook.title)}</h1>
<p><b>Regimen:</b> ${escapeReportText(names.join(', ')) || '—'}</p>
<p class="counts">${counts}</p>
${analysis.edition ? `<p>${escapeReportText(analysis.edition.text)}</p>` : ''}
${remarksOn(analysis)
  .map((remark) => `<p class="remark">${escapeReportText(remark)}</p>`)
  .join('\n')}
${analysis.notice ? `<p>${escapeReportText(analysis.notice)}</p>` : ''}
</header>
${cards.length ? `<h2>Drugs</h2>\n${cards.join('\n')}` : ''}
${groups.length ? `<h2>Duplicate Therapies</h2>\n${groups.map(groupArticle).join('\n')}` : ''}
</body>
</html>`;
}

const groupArticle = ({ title, drugNames }: DuplicateTherapyGroup) =>
  `<article><h3 class="group">${escapeReportText(title)}</h3>
<ul>${drugNames.map((name) => `<li>${escapeReportText(name)}</li>`).join('')}</ul></article>`;

/**
 * The risk section is present for each record, so even a finding without texts gets a card with
 * some content.
 */
function interactionReportArticle({ record, line1, line2 }: NamedInteraction): string {
  const sections = sectionsOf(record).map((name) => reportSection(sectionTitles[name], contentOf(record, name)));
  return `<article>
<div class="head"><span class="badge">${escapeReportText(badgeOf(record))}</span>
<div><b>${escapeReportText(line1)}</b><b>${escapeReportText(line2)}</b></div></div>
${sections.join('\n')}
</article>`;
}

/**
 * The content must already be HTML, since only the title is escaped here. A section can have text
 * in its record and still lose it all in the sanitiser, for example a summary that is just a
 * script; the check drops it, heading included.
 */
const reportSection = (title: string, content: string) =>
  content.trim() && `<section><h3>${escapeReportText(title)}</h3><div>${content}</div></section>`;

function contentOf(record: DrugInteraction, section: SectionName): string {
  switch (section) {
    case 'risk':
      return escapeReportText(riskRatingDisplay(record, false));
    // These names are escaped where the list is built; escaping the result again would print its
    // tags as text.
    case 'members':
      return interactingMembersHtml(record);
    // Severity, reliability and onset are plain text, unlike the summary: "Major <5 %" must be
    // escaped to keep its "<". They follow the summary and may stand without one.
    case 'summary': {
      const attributes = attributesOf(record).map(
        ({ name, value }) => `<p><b>${escapeReportText(name)}</b> ${escapeReportText(value)}</p>`,
      );
      return sanitiseHtml(record.summary) + attributes.join('');
    }
    // The remaining section names are also field names of the record, so the name serves as the
    // key. A missing field becomes empty text instead of the word "undefined".
    default:
      // The document is printed beside the session, so nothing in it may run.
      return sanitiseHtml(String(record[section] ?? ''));
  }
}
