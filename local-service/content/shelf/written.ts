/*
 * Turns chapters stored as HTML files into drafts for the shelf. Titles, ids and picture names are
 * given by hand, while body and outline are read from disk when the page is called. The last
 * chapter differs: its text is generated, and its pictures are collected from that text.
 */
import { readFileSync } from 'node:fs';
import { longChapter } from '../long-chapter.ts';
import type { Draft } from './drafts.ts';

const read = (file: string) => readFileSync(new URL(`../chapters/${file}`, import.meta.url), 'utf8');

/** Chapters that were written by hand, each with everything its publisher's markup can hold. */
function written(file: string, contentId: string, title: string, fa: string, images: string[], pdf?: string): Draft {
  // The part after the dot is the language: hypertension.fa reads hypertension.fa.html and
  // hypertension.fa.outline.html, while sepsis reads sepsis.html and sepsis.outline.html. A second
  // dot in the name would lose what follows it in the outline's name.
  const [name, language] = file.split('.');
  const outlineFile = language ? `${name}.${language}.outline.html` : `${name}.outline.html`;
  return { contentId, title, fa, pdf, page: () => ({ html: read(`${file}.html`), outline: read(outlineFile), images }) };
}

export const anaemia = written('anaemia', '3001', 'Reading a Low Haemoglobin', 'خواندن هموگلوبین پایین', [
  'red-cells',
  'iron-stores',
]);
export const atrialFibrillation = written(
  'atrial-fibrillation',
  '3002',
  'Anticoagulation in Atrial Fibrillation',
  'ضدانعقاد در فیبریلاسیون دهلیزی',
  ['af-balance', 'af-rhythm'],
);
export const kidneyInjury = written('acute-kidney-injury', '3003', 'Acute Kidney Injury', 'آسیب حاد کلیه', ['aki-causes']);
export const kneeAspiration = written('knee-aspiration', '3004', 'Aspiration of the Knee', 'آسپیراسیون زانو', [
  'graphic-12.gif',
  'knee-approach',
  'knee-poster',
]);
export const pressureInPregnancy = written(
  'blood-pressure-in-pregnancy',
  '3005',
  'Drugs for High Blood Pressure in Pregnancy and Lactation',
  'داروهای فشار خون در بارداری و شیردهی',
  ['pregnancy-weeks'],
);
export const sepsisFirstHour = written(
  'sepsis',
  '3006',
  'The First Hour of Sepsis',
  'ساعت نخست سپسیس',
  ['sepsis-hour'],
  'sepsis-first-hour',
);
export const persianHypertension = written(
  'hypertension.fa',
  '3007',
  'فشار خون بالا در بزرگسالان',
  'فشار خون بالا در بزرگسالان',
  ['bp-follow-up'],
);

export const nightsOnCall: Draft = {
  contentId: '3008',
  title: 'Nights on Call',
  fa: 'شب‌های کشیک',
  page: () => {
    const html = longChapter();
    // The Set lists a picture used twice only once, in order of first use. An img is found only
    // when id is its first attribute.
    return { html, outline: '', images: [...new Set(Array.from(html.matchAll(/<img id="([^"]+)"/g), ([, id]) => id))] };
  },
};
