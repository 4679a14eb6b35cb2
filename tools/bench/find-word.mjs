/*
 * Times the marking of a frequent word against the chapter's preparation, and throws below 2,000
 * hits, which would be too little work.
 */
import { timeAgainstPreparation } from '../toolkit-page.mjs';

function find(article) {
  const { length } = toolkit.markSearchMatches(article, 'patient');
  if (length < 2000) throw new Error(`the word has only ${length} hits`);
}

export default {
  name: 'finding a word with 2,000 hits in a chapter of 1 MB',
  atMost: 0.4,
  unit: '× its preparation',
  measure: ({ browser }) => timeAgainstPreparation(browser, find),
};
