import type { NumberedDrug } from '../medicine/drugs.ts';
import { inSentence } from './in-sentence.ts';
import type { Manuscript } from './manuscript.ts';

/** The medicines of one group, each weighed for mother and child. */
export const pregnancyChapter = (group: string, drugs: readonly NumberedDrug[]): Manuscript => ({
  title: `${group} in pregnancy and breastfeeding`,
  lead: `This chapter weighs ${drugs.length === 1 ? 'one medicine' : `${drugs.length} medicines`} under the heading “${inSentence(group)}”. An untreated illness harms a child as well, so no medicine is stopped before another plan stands. Doses are left out on purpose: pregnancy changes many of them.`,
  sections: [
    ...drugs.map(({ name, number, pregnancy, breastfeeding, check }) => ({
      title: name,
      drug: number,
      blocks: [`Pregnancy summary. ${pregnancy}`, `Breastfeeding summary. ${breastfeeding}`, `Check. ${check}`],
    })),
    {
      title: 'All at a glance',
      blocks: [
        {
          table: group,
          head: ['Medicine', 'Pregnancy', 'Breastfeeding'],
          rows: drugs.map(({ name, pregnancy, breastfeeding }) => [name, pregnancy, breastfeeding]),
        },
      ],
    },
  ],
  references: [`Pregnancy register group. ${group}: outcomes of exposed children. Sample Journal of Obstetrics 2025; 12:88–101.`],
});
