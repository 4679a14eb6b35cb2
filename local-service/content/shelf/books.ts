import { atrialFibrillation, anaemia, kidneyInjury, kneeAspiration, nightsOnCall, sepsisFirstHour } from './written.ts';
import type { ShelfBook } from './shelf-book.ts';

/** Books of the publishers. */
export const books: readonly ShelfBook[] = [
  {
    kind: 'clinicalkey', title: 'Bedside Cardiology: From Symptom to Decision', by: 'Hartwell', look: ['wine', 'heart'],
    about: 'What to ask, hear and order at the bedside, and when to call for help.',
    voice: 'textbook', fields: ['cardiology'], also: ['medicines', 'leaflets'],
  },
  {
    kind: 'springer', title: 'Cardiology in Questions', by: 'Okafor', look: ['rose', 'dots'],
    about: 'Questions with answers for the week before an examination.', hasNoIcon: true,
    voice: 'questions', fields: ['cardiology'], opens: [anaemia],
  },
  {
    kind: 'access-medicine', title: 'Essentials of Internal Medicine, 4th Edition', by: 'Moreau', look: ['navy', 'rings'], id: 'access_medicine_3541',
    about: 'The whole of internal medicine in chapters of one evening each.',
    voice: 'textbook', fields: ['cardiology'], opens: [atrialFibrillation],
  },
  {
    kind: 'oxford', title: 'Handbook of the Medical Ward', by: 'Varga', look: ['sky', 'slant'],
    about: 'For the white coat’s pocket: what to do first stands first.',
    voice: 'bedside', fields: ['cardiology'], opens: [kidneyInjury],
  },
  {
    kind: 'ovid', title: 'Twelve Patients a Night', by: 'Brandt', look: ['coal', 'bars'],
    about: 'Cases from the emergency department, told in the order in which they happened.',
    voice: 'caseStory', fields: ['cardiology'], opens: [sepsisFirstHour],
  },
  {
    kind: 'clinicalkey', title: 'Procedures, One at a Time', by: 'Lindqvist', look: ['amber', 'joint'],
    about: 'Needles, drains and films, with the mistakes that others have made for you.',
    voice: 'bedside', fields: ['cardiology'], opens: [kneeAspiration, nightsOnCall],
  },
  {
    kind: 'clinicalkey', title: 'Emergency Surgery by Night', by: 'Sørensen', look: ['rust', 'stitches'], state: 'updating',
    about: 'A new edition is being prepared just now.',
    voice: 'bedside', fields: ['gastroenterology'],
  },
  {
    kind: 'springer', title: 'The Collector’s Atlas of Skin', by: 'Castellanos', look: ['lilac', 'layers'], state: 'closed',
    about: 'Belongs to another subscription.',
    voice: 'textbook', fields: ['infection'],
  },
];
