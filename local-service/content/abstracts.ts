import { conditions } from './medicine/conditions.ts';
import { drugs } from './medicine/drugs.ts';

/** What a pattern's first group finds in a text, each once. */
export const listed = (html: string, pattern: RegExp) => [...new Set([...html.matchAll(pattern)].map((match) => match[1]))];

type Text = Record<'name' | 'text', string>;

const sample: Text = { name: 'Note', text: 'A sample, written to try the reader with. The study does not exist.' };

/** What the works on an illness or a medicine would have said, in the order in which its topic cites them. */
function textsFor(contentId: string): Text[][] {
  const condition = conditions.find(({ number }) => String(number) === contentId);
  if (condition) {
    const { what, who, treat, follow, trap } = condition;
    return [
      [
        { name: 'Background', text: `${what} ${who}` },
        { name: 'Recommendations', text: treat.join(' ') },
      ],
      [
        { name: 'Aim', text: 'To weigh what is done against what has been shown to help.' },
        { name: 'Conclusion', text: `${trap} ${follow}` },
      ],
    ];
  }
  const drug = drugs.find(({ number }) => String(number) === contentId);
  return drug
    ? [
        [
          { name: 'Mechanism', text: drug.how },
          { name: 'Contraindications', text: `${drug.never.join('. ')}.` },
        ],
      ]
    : [];
}

/** Abstracts of the works that an article cites: "Authors. Title. Journal." */
export function abstractsIn(contentId: string, html: string) {
  const references = listed(html, /<li><a class="abstract_t"[^>]*>([^<]+)</g);
  const texts = textsFor(contentId);
  return references.map((description, place) => {
    const parts = description.split('. ');
    const source = parts.pop() ?? '';
    const authors = parts.length > 1 ? (parts.shift() ?? '') : 'Rahimi L, Brandt J';
    return {
      citationInfo: { citationNumber: place + 1, description },
      abstractInfo: {
        title: parts.join('. ') || description,
        authors,
        source,
        affiliation: 'Sample University Hospital',
        pmid: '',
      },
      abstractTexts: [...(texts[place] ?? []), sample],
      links: [{ label: 'Full text', url: `https://example.org/sample/${contentId}/${place + 1}` }],
    };
  });
}
