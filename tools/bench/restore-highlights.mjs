/*
 * Times the restoring of 300 highlights against the chapter's preparation, and throws when fewer
 * than 290 come back.
 */
import { timeAgainstPreparation } from '../toolkit-page.mjs';

/** Highlights from a few words to a paragraph, all over the chapter. */
function chooseHighlights(article) {
  const words = article.textContent.trim().split(/\s+/);
  return Array.from({ length: 300 }, (_, index) => {
    const first = Math.floor((index * words.length) / 300);
    // Lengths run from 3 to 42 words: index 0 takes 3, index 1 takes 10, index 6 takes 5.
    return { highlightedText: words.slice(first, first + 3 + ((index * 7) % 40)).join(' '), colour: 'green' };
  });
}

function restore(article, records) {
  toolkit.restoreHighlights(article, records);
  // Marks that share a key count once, as one highlight.
  const restored = new Set([...article.querySelectorAll('mark')].map((mark) => mark.dataset.highlightKey)).size;
  if (restored < 290) throw new Error(`only ${restored} of 300 highlights came back`);
}

export default {
  name: 'restoring 300 highlights in a chapter of 1 MB',
  atMost: 0.5,
  unit: '× its preparation',
  measure: ({ browser }) => timeAgainstPreparation(browser, restore, chooseHighlights),
};
