/*
 * Gathers four clinical pathways into one shelf book. Each is wrapped as a draft that keeps the
 * pathway and prints it only when its page is asked for. The list of pathways and the parts of the
 * book name them separately, so a new pathway has to be entered in both.
 */
import { strokeInAtrialFibrillation } from '../pathways/atrial-fibrillation.ts';
import { aldosteroneInHeartFailure } from '../pathways/heart-failure.ts';
import { highPotassium } from '../pathways/high-potassium.ts';
import { printPathway } from '../pathways/manifest.ts';
import type { Pathway } from '../pathways/pathway.ts';
import { pneumoniaAtHomeOrNot } from '../pathways/pneumonia.ts';
import type { Draft } from './drafts.ts';
import type { ShelfBook } from './shelf-book.ts';

export const pathways: readonly Pathway[] = [
  strokeInAtrialFibrillation,
  aldosteroneInHeartFailure,
  highPotassium,
  pneumoniaAtHomeOrNot,
];

const draftOf = (pathway: Pathway): Draft => ({
  contentId: pathway.contentId,
  title: pathway.title,
  fa: pathway.fa,
  // Printing waits until the page is called, and runs again on each call.
  page: () => printPathway(pathway),
});

export const pathwayBook: ShelfBook = {
  kind: 'uptodate-pathways',
  title: 'UpToDate Pathways',
  by: 'Clinical reference',
  look: ['pine', 'slant'],
  about: 'Decisions step by step, with the doses that fit the patient.',
  categories: ['Cardiology', 'Nephrology', 'Respiratory Medicine'],
  // High potassium stands with the heart pathways, so three categories are served by two parts.
  parts: () => [
    {
      title: 'Heart and kidney',
      fa: 'قلب و کلیه',
      entries: [strokeInAtrialFibrillation, aldosteroneInHeartFailure, highPotassium].map(draftOf),
    },
    { title: 'Lung', fa: 'ریه', entries: [draftOf(pneumoniaAtHomeOrNot)] },
  ],
};
