import { drugs, type NumberedDrug } from '../medicine/drugs.ts';
import { inSentence } from './in-sentence.ts';
import type { Manuscript } from './manuscript.ts';

const sentence = (text: string) => `${text[0].toUpperCase()}${text.slice(1)}.`;

/** What a medicine does with others, also where only their own pages tell it. */
export function interactions(drug: NumberedDrug): Manuscript {
  const own = drug.mixes.map(([other, effect]) => [other, sentence(effect)]);
  const named = new RegExp(`\\b${drug.name}\\b`, 'i');
  const ofOthers = drugs
    .filter((other) => other !== drug && !drug.mixes.some(([names]) => names.toLowerCase().includes(other.name.toLowerCase())))
    .flatMap((other) =>
      other.mixes
        .filter(([names]) => named.test(names))
        .map(([, effect]) => [other.name, sentence(`with ${inSentence(other.name)}: ${effect}`)]),
    );
  return {
    title: `${drug.name}: interactions`,
    lead: `${drug.name} is checked here against the medicines that the ward uses most. A pair that is missing may still be dangerous.`,
    sections: [
      { title: 'On its own page', blocks: [{ table: `${drug.name} with other medicines`, head: ['With', 'Effect'], rows: own }] },
      ...(ofOthers.length
        ? [
            {
              title: 'On the pages of others',
              blocks: [{ table: 'What others say of it', head: ['Medicine', 'Effect'], rows: ofOthers }],
            },
          ]
        : []),
      { title: 'What to check', blocks: [drug.check] },
    ],
    references: [],
  };
}
