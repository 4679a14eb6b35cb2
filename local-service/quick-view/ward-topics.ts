/*
 * Builds five short ward articles as HTML from the shared conditions and drugs, joined with
 * sentences written here. Each article marks its headings differently: 1003 with bare heading
 * paragraphs, 1004 with ordinary paragraphs, 1005 and 1006 with anchored headings in levels, 1007
 * with blocks that carry ids. The helpers return pieces of markup, and `topic` puts them together
 * when the article is printed. The pieces themselves are made while the module loads, so the
 * conditions and drugs must be complete by then.
 */
import type { Article } from '../content/contents.ts';
import { conditions } from '../content/medicine/conditions.ts';
import { drugsByName } from '../content/medicine/drugs.ts';
import { dangerousPotassium, potassiumBeforeInsulin } from '../content/medicine/shared-facts.ts';
import { escapeHtml } from '../content/printing/typeset.ts';

/**
 * Finds by exact name. The `!` only quiets the compiler: after a condition is renamed this gives
 * undefined, and the import of this module fails as soon as a topic below reads a field such as
 * `potassium.urgent`.
 */
const conditionOf = (name: string) => conditions.find((condition) => condition.name === name)!;

/**
 * Takes plain text and escapes it, so a "<" in a finding stays a sign. Markup passed in would be
 * shown as text.
 */
const paragraph = (text: string) => `<p>${escapeHtml(text)}</p>`;
const list = (texts: readonly string[]) => `<ul>${texts.map((text) => `<li>${escapeHtml(text)}</li>`).join('')}</ul>`;
/**
 * A heading without an id, so nothing can link to it. The title goes in unescaped, here as in
 * `anchor` and `part`: pass only text that is valid HTML already.
 */
const loose = (title: string) => `<p><span class="h1">${title}</span></p>`;
/**
 * The id and the level are independent: in 1005 'H2' is a heading of level 2, but 'H4' is one of
 * level 1. Ids are numbered by hand and must be unique within one topic; 1005 and 1006 both start
 * at 'H1'.
 */
const anchor = (id: string, title: string, level = 1) =>
  `<p class="headingAnchor" id="${id}"><span class="h${level}">${title}</span></p>`;

/**
 * `parts` are finished markup and are not escaped again. Their order is the order on the page.
 */
const topic = (contentId: string, title: string, fa: string, readers: Article['readers'], ...parts: string[]): Article => ({
  contentId,
  title,
  fa,
  readers,
  // Makes a new object at each call, so a caller that changes the result does not change the
  // article. The outline is empty: headings can be found only in the HTML itself.
  print: () => ({
    html: `<div id="topicContent" class="topic" lang="en"><div id="topicText">${parts.join('\n')}</div></div>`,
    outline: '',
    images: [],
  }),
});

const potassium = conditionOf('Hyperkalaemia');
const croup = conditionOf('Croup');
const allergy = conditionOf('Anaphylaxis');
const ketoacidosis = conditionOf('Diabetic ketoacidosis');
/**
 * Looked up by its name in small letters. A missing entry fails on import too, when 1007 reads
 * `dabigatran.how`.
 */
const dabigatran = drugsByName.get('dabigatran')!;
/** Monographs name their parts by ids. */
const part = (id: string, title: string, ...texts: string[]) =>
  `<div id="lexi-content-ref-${id}"><h2 class="h1">${title}</h2>${texts.join('')}</div>`;

/** Short topics for the ward. Each is marked up in another way that topics of the clinical reference know. */
export const wardTopics: readonly Article[] = [
  topic(
    '1003',
    'Hyperkalaemia: the first hour',
    'هیپرکالمی: ساعت اول',
    'adult',
    loose('When it cannot wait'),
    paragraph(potassium.urgent),
    loose('Treatment'),
    list(potassium.treat),
    loose('Algorithm'),
    list([
      'Changed ECG: calcium gluconate first, then insulin with glucose, and salbutamol.',
      `Potassium from ${dangerousPotassium} with a normal ECG: insulin with glucose, and salbutamol, under a monitor.`,
      'Below that, with a normal ECG, when the blood was hard to draw: repeat the sample.',
    ]),
    loose('Pitfalls'),
    paragraph('Never send a patient with a changed ECG away for another blood sample.'),
    paragraph(potassium.trap),
    loose('Follow-up'),
    paragraph(potassium.follow),
  ),
  topic(
    '1004',
    'Croup on one page',
    'خروسک در یک صفحه',
    'pediatric',
    paragraph(croup.what),
    paragraph('Look for:'),
    list(croup.signs),
    paragraph('Treat:'),
    list(croup.treat),
    paragraph(croup.urgent),
  ),
  topic(
    '1005',
    'Anaphylaxis: doses for adults and children',
    'آنافیلاکسی: دوز بزرگسالان و کودکان',
    'adult',
    anchor('H1', 'TREATMENT OF ADULTS'),
    anchor('H2', 'Adrenaline', 2),
    paragraph('Give 0.5 mg into the outer thigh, now, and again after 5 minutes when it has not helped.'),
    anchor('H3', 'Fluid', 2),
    paragraph('In shock give 500 to 1000 mL by vein, with the patient flat and the legs raised.'),
    anchor('H4', 'TREATMENT OF CHILDREN'),
    anchor('H5', 'Adrenaline', 2),
    paragraph('Give 0.01 mg/kg into the outer thigh, at most 0.5 mg, and again after 5 minutes when it has not helped.'),
    anchor('H6', 'Fluid', 2),
    paragraph('In shock give 10 mL/kg by vein, with the child flat and the legs raised.'),
    anchor('H7', 'PITFALLS'),
    paragraph(allergy.trap),
    paragraph('Do not let the patient stand up or walk, also when the first injection has helped.'),
    anchor('H8', 'FOLLOW-UP'),
    paragraph(allergy.follow),
  ),
  topic(
    '1006',
    'Diabetic ketoacidosis in adults: doses by the hour',
    'کتواسیدوز دیابتی بزرگسالان: دوزها ساعت به ساعت',
    'adult',
    anchor('H1', 'SUMMARY'),
    paragraph(`Never start insulin while potassium is below ${potassiumBeforeInsulin}: replace it first.`),
    paragraph(ketoacidosis.trap),
    anchor('H2', 'DIAGNOSIS'),
    list(ketoacidosis.tests.map(([test, finding]) => `${test}: ${finding}`)),
    anchor('H3', 'DOSING'),
    `<table><thead><tr><th>What</th><th>Dose</th><th>Mind</th></tr></thead><tbody>
<tr><td>Saline</td><td>1 litre in the first hour, then 250 to 500 mL an hour</td><td>Less in heart or kidney failure</td></tr>
<tr><td>Potassium</td><td>20 to 40 mmol in each litre</td><td>While it stays below 5 mmol/L and urine flows</td></tr>
<tr><td>Insulin</td><td>0.1 units/kg an hour by vein</td><td>Not while potassium is below ${potassiumBeforeInsulin}</td></tr>
</tbody></table>`,
    anchor('H4', 'TREATMENT'),
    list(ketoacidosis.treat),
    anchor('H5', 'FOLLOW-UP'),
    paragraph(ketoacidosis.follow),
  ),
  topic(
    '1007',
    'Dabigatran on the ward: drug information',
    'دابیگاتران در بخش: اطلاعات دارویی',
    'adult',
    '<p><b>Boxed warning</b></p>',
    paragraph(
      'Stopping dabigatran early raises the risk of a stroke. When it must stop for another reason than bleeding, think of another anticoagulant for the gap.',
    ),
    paragraph(
      'A spinal or epidural puncture under dabigatran can bleed into the canal and leave the legs paralysed for good. Look for numb or weak legs again and again, and treat at once.',
    ),
    part('mechanism', 'How it works', paragraph(dabigatran.how)),
    part('dosing-adult', 'Dosing: adults', list(dabigatran.uses.map(([use, dose]) => `${use}: ${dose}`))),
    part('dosing-renal', 'Dosing: weak kidneys', paragraph(dabigatran.kidney)),
    part('contraindications', 'Contraindications', list(dabigatran.never)),
    part('adverse-reactions', 'Adverse reactions', list(dabigatran.harms)),
    part('monitoring', 'Monitoring', paragraph(dabigatran.check)),
  ),
];
