/** What a pattern's first group finds in a text, each once. */
export const listed = (html: string, pattern: RegExp) => [...new Set([...html.matchAll(pattern)].map((match) => match[1]))];

/** Abstracts of the works that an article cites. */
export function abstractsIn(html: string) {
  const references = listed(html, /<li><a class="abstract_t"[^>]*>([^<]+)</g);
  return references.map((description, place) => ({
    citationInfo: { citationNumber: place + 1, description },
    abstractInfo: { title: description.split('. ')[0], authors: 'Rahimi L, Brandt J', source: description.split('. ').at(-2) ?? '', affiliation: 'Sample University Hospital', pmid: '' },
    abstractTexts: [
      { name: 'Background', text: 'This abstract was written to try the reader with. The study does not exist.' },
      { name: 'Conclusion', text: 'Follow the guidelines of your country.' },
    ],
    links: [],
  }));
}
