/*
 * Turns the drugs of the library into finished HTML pages for three modules: drugref, ped and
 * neofax. Each drug becomes a manuscript, either its full monograph or one with the sections
 * replaced, and print sets that manuscript as a complete page. micromedexArticles sorts the drugs,
 * runs them through all three and returns one flat list of articles. A drug with no dose for
 * children gets no ped article.
 */
import type { StoredArticle } from '../../desktop/packages/micromedex/tables.ts';
import type { MicromedexModuleKey } from '../../src/app/micromedex/micromedex-records.ts';
import { drugs, type NumberedDrug } from '../content/medicine/drugs.ts';
import { followTheme } from '../content/printing/follow-theme.ts';
import { heldMeasures, holdMeasures } from '../content/printing/hold-measures.ts';
import { plainHouse } from '../content/printing/plain-house.ts';
import { escapeHtml, Typesetter } from '../content/printing/typeset.ts';
import { dosesInChildren } from '../content/writing/doses.ts';
import { drugMonograph } from '../content/writing/drug-monograph.ts';
import type { Manuscript, Section } from '../content/writing/manuscript.ts';
import { sampleNotice } from '../content/writing/sample-notice.ts';

/**
 * light-dark() takes its first colour in a light scheme and its second in a dark one. It works
 * only because color-scheme on :root allows both.
 */
const style = `
:root { color-scheme: light dark; --ink: light-dark(#17211c, #e7eee9); --soft: light-dark(#526059, #a9b8b0); --line: light-dark(#e2e7e2, #2a3631); --brand: light-dark(#0f5c3a, #8fdcb5); --ground: light-dark(#fff, #0e1412); }
body { max-width: 46rem; margin: 0 auto; padding: 1rem 1.25rem 3rem; background: var(--ground); color: var(--ink); font: 1rem/1.6 system-ui, sans-serif; }
h1 { margin: 0 0 .25rem; font-size: 1.6rem; } h2 { margin: 2rem 0 .5rem; font-size: 1.15rem; color: var(--brand); } a { color: var(--brand); }
.wide { overflow-x: auto; } table { width: 100%; border-collapse: collapse; } caption { padding: .25rem 0; text-align: left; color: var(--soft); font-size: .85rem; }
th, td { padding: .5rem .75rem .5rem 0; border-top: 1px solid var(--line); text-align: left; vertical-align: top; } li + li { margin-top: .25rem; }
.sample-notice { margin-top: 2.5rem; padding-top: .75rem; border-top: 1px solid var(--line); color: var(--soft); }`;

function print(manuscript: Manuscript): string {
  const { title, lead, sections, references } = manuscript;
  const setter = new Typesetter(plainHouse, manuscript, { contentId: '', chapter: 1, holds: () => false });
  // The ids count from 1, so the first section gets id="1". The title is escaped here, while the
  // typesetter returns markup that must not be escaped again.
  const body = sections.map(
    (section, place) => `<h2 id="${place + 1}">${escapeHtml(section.title)}</h2>\n${setter.section(section)}`,
  );
  const sources = references.map((reference) => `<p><small>${escapeHtml(reference)}</small></p>`).join('');
  // Title and lead are text and are escaped. The style and the script go in as they are, because
  // escaping would break them.
  return `<!doctype html><html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${escapeHtml(title)}</title><style>${style}${heldMeasures}</style><script>${followTheme}</script></head>
<body><h1>${escapeHtml(title)}</h1><p>${escapeHtml(lead)}</p>
${holdMeasures(body.join('\n'))}${sources}${sampleNotice()}</body></html>`;
}

/** What the library says of a medicine in children; nothing where it names no dose for them. */
function inChildren(drug: NumberedDrug): Manuscript | null {
  // Without rows the answer is null, which article turns into an empty list.
  const rows = dosesInChildren(drug.uses);
  if (!rows.length) return null;
  const head = ['For', 'Dose'];
  // The later sections key replaces the one from the monograph, while title, lead and references
  // stay. The filter keeps the order of the monograph, not that of the three titles listed.
  return {
    ...drugMonograph(drug),
    sections: [
      { title: 'Dose in children', blocks: [{ table: `${drug.name} in children`, head, rows }] },
      ...drugMonograph(drug).sections.filter(({ title }) => ['Contraindications', 'Harms', 'Check'].includes(title)),
    ],
  };
}

/**
 * Never returns null, so each drug has a neofax article. The section on contraindications appears
 * only if one of them mentions newborns.
 */
function forNewborns(drug: NumberedDrug): Manuscript {
  const never = drug.never.filter((text) => /newborn/i.test(text));
  const section = (title: string, ...blocks: Section['blocks']): Section => ({ title, blocks });
  return {
    ...drugMonograph(drug),
    sections: [
      ...(never.length ? [section('Contraindications in newborns', { list: never })] : []),
      section('Before birth', drug.pregnancy),
      section('Through the milk', drug.breastfeeding),
      section('Dose', 'This sample holds no doses for newborns.'),
    ],
  };
}

export function micromedexArticles(): StoredArticle[] {
  const sorted = [...drugs].sort((one, other) => one.name.localeCompare(other.name, 'en'));
  // Returns a list of one or none, so that flatMap can leave out a missing manuscript without a
  // separate filter.
  const article = (module: MicromedexModuleKey, drug: NumberedDrug, manuscript: Manuscript | null): StoredArticle[] =>
    manuscript ? [{ module, articleId: drug.number, title: drug.name, subtitle: drug.group, html: print(manuscript) }] : [];
  return sorted.flatMap((drug) => [
    ...article('drugref', drug, drugMonograph(drug)),
    ...article('ped', drug, inChildren(drug)),
    ...article('neofax', drug, forNewborns(drug)),
  ]);
}
