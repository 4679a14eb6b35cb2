/*
 * Holds the pneumonia material in two shapes. Articles carry finished HTML: the topic reads its
 * HTML from the chapters folder, and the small panels wrap strings that stand in the code. The
 * chest film chapter is structured data instead, made of sections and blocks with marks in braces.
 * Articles do their work inside print, so importing this module reads no chapter.
 */
import { readFileSync } from 'node:fs';
import type { Article } from '../contents.ts';
import type { Manuscript } from '../writing/manuscript.ts';

/**
 * The path is resolved against this module, not the working directory. A file that is not there
 * throws when the article is printed, not when the module is loaded.
 */
const read = (file: string) => readFileSync(new URL(`../chapters/${file}`, import.meta.url), 'utf8');

/** Written by hand, with every kind of mark that topics of the clinical reference carry. */
export const pneumoniaTopic: Article = {
  contentId: '1001',
  title: 'Community-acquired pneumonia in adults: treatment',
  fa: 'درمان پنومونی اکتسابی از جامعه در بزرگسالان',
  readers: 'adult',
  // Body and outline are two files that have to be kept in step by hand: a heading renamed in one
  // does not change in the other. Both are read again on each print.
  print: () => ({ html: read('pneumonia.html'), outline: read('pneumonia.outline.html'), images: [] }),
};

/**
 * Title and html are put into the markup as they are, so a character such as < or & in a title has
 * to arrive already encoded. Pictures are not found in the html: the caller names them again in
 * images, as panel 5572 does for its one img.
 */
const panel = (contentId: string, title: string, html: string, images: string[] = []): Article => ({
  contentId,
  title,
  print: () => ({
    html: `<div class="figure"><div class="ttl">${title}</div><div class="cntnt">${html}</div></div>`,
    outline: '',
    images,
  }),
});

/**
 * Each row is contentId, title, text, in that order, because the map below takes them by position.
 * The first becomes panel 12, titled Grade 2C, with its text inside one paragraph. The ids have to
 * stay those that the topic's links use.
 */
const grades = [
  ['12', 'Grade 2C', 'A suggestion on weak evidence. Other choices may be as good, and the patient’s wish decides.'],
  ['13', 'Grade 2B', 'A suggestion on evidence of moderate quality. The best choice depends on circumstances.'],
  ['14', 'Grade 1B', 'A recommendation on evidence of moderate quality. Most informed patients would choose it.'],
] as const;

/** What the topic's links open. */
export const pneumoniaPanels: readonly Article[] = [
  panel(
    '5571',
    'CURB-65',
    `<table><thead><tr><th>Finding</th><th>Points</th></tr></thead><tbody>
<tr><td>New confusion</td><td>1</td></tr><tr><td>Urea above 7 mmol/L (blood urea nitrogen above 19 mg/dL)</td><td>1</td></tr>
<tr><td>30 or more breaths per minute</td><td>1</td></tr><tr><td>Systolic pressure below 90 mmHg, or diastolic 60 mmHg or less</td><td>1</td></tr>
<tr><td>65 years or more</td><td>1</td></tr></tbody></table>`,
  ),
  panel('5572', 'Where to treat pneumonia', '<img src="5572" alt="Algorithm by CURB-65 and saturation">', ['5572']),
  ...grades.map(([contentId, title, text]) => panel(contentId, title, `<p>${text}</p>`)),
];

/**
 * Marks in braces are still plain text here: {chapter 2103|Pneumonia} joins a chapter id to the
 * words shown, and {figure 1} counts figures by position, so a figure put before the film would
 * take its number. Each table row needs three cells, to match the three headings.
 */
export const chestRadiograph: Manuscript = {
  title: 'Chest radiograph in the breathless adult',
  lead: 'Look at every film in the same order, and at the place that you expect to be ill last. An old film beside the new one is worth more than a second opinion.',
  sections: [
    {
      title: 'Five looks',
      blocks: [
        'Name and date first, then the order of {figure 1}.',
        {
          list: [
            'Airway: in the middle, unless something pulls or pushes',
            'Heart: at most half as wide as the chest, on a film taken standing',
            'Lungs: compare left and right, from the top down, and look behind the heart',
            'Corners: sharp on both sides, or there is fluid',
            'Bones, and the air below the diaphragm',
          ],
          inOrder: true,
        },
        { figure: 'chest-film', caption: 'A chest film in five looks, with a shadow in the right lower lobe' },
      ],
    },
    {
      title: 'What the shadow says',
      blocks: [
        {
          table: 'Patterns on a chest film',
          head: ['What you see', 'What it often is', 'What to do next'],
          rows: [
            [
              'A white area with dark branches in it',
              '{chapter 2103|Pneumonia}',
              'Treat, and look again after six weeks above 50 years',
            ],
            [
              'White on both sides around the middle, thin lines at the edge',
              '{chapter 2001|Heart failure}',
              'NT-proBNP, echocardiogram',
            ],
            ['A black rim without vessels', 'Pneumothorax', 'A drain when the patient is very breathless'],
            ['A lost corner with a curved upper edge', 'Fluid', 'Ultrasound and a needle'],
            ['Shadows and holes in an upper lobe', '{chapter 2203|Tuberculosis}', 'Mask, sputum'],
            ['Nothing', '{chapter 2104|Pulmonary embolism} or {chapter 2101|asthma}', 'Do not stop here'],
          ],
        },
      ],
    },
    {
      title: 'When it misleads',
      blocks: [
        {
          list: [
            'Lying down the heart looks large and fluid hides behind the lung',
            'In the first hours of pneumonia, and in a dry patient, the film is clear',
            'One in ten cancers was there on the film before',
          ],
        },
        { remember: 'A clear film in a breathless patient is a reason to look further.' },
      ],
    },
  ],
  references: ['Reading group. How often do chest films miss pneumonia? Sample Journal of Radiology 2022; 8:71–79.'],
};
