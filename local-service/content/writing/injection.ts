import type { Injectable } from '../medicine/injectables.ts';
import { dosedPeople, dosesOf, injectedUses, soldForInjection, weakOrgans } from './doses.ts';
import type { Manuscript } from './manuscript.ts';

/** What is read beside the drip stand. It names no dose that is swallowed. */
export const injection = ({ drug, make, give, apart, watch }: Injectable): Manuscript => ({
  title: drug.name,
  lead: drug.how,
  sections: [
    {
      title: 'At a glance',
      blocks: [
        {
          table: `${drug.name} by injection`,
          head: ['Step', 'How'],
          rows: [
            ['Prepare', make],
            ['Give', give],
            ['Keep apart from', apart],
          ],
        },
      ],
    },
    { title: 'What goes wrong', blocks: [{ remember: watch }, { list: drug.harms }] },
    {
      title: 'Doses',
      blocks: [
        {
          table: `Usual doses by injection in ${dosedPeople(injectedUses(drug))}`,
          head: ['For', 'Dose'],
          rows: dosesOf(injectedUses(drug)),
        },
        ...weakOrgans({
          ...drug,
          uses: injectedUses(drug),
          kidney: drug.kidneyInjected ?? drug.kidney,
          kidneyInjected: undefined,
        }).map(([organ, text]) => `${organ}: ${text}`),
      ],
    },
    { title: 'Contraindications', blocks: [{ list: drug.never }] },
    {
      title: 'What is sold',
      blocks: [
        { list: soldForInjection(drug).map(([form, route, strengths]) => `${form} (${route.toLowerCase()}): ${strengths}`) },
      ],
    },
  ],
  references: [`${drug.name}, product information. Sample Pharmaceuticals; 2025.`],
});
