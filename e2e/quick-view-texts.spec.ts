/*
 * Holds the quick view of every topic in the reference against the topic itself. The articles are
 * read straight from the library, and `readQuickView` gives back what the cards show, what they
 * say without source and what got lost. Doses in the extracts are checked as well.
 */
import { Library } from '../local-service/content/library.ts';
import { extracts } from '../local-service/quick-view/extracts.ts';
import { openQuickViewPage } from './support/quick-view-page.ts';
import { expect, test } from './support/journey.ts';

/**
 * Longer units stand before shorter ones because the first that fits wins: "5 mg/kg" would
 * otherwise be found as "5 mg". A range such as "1 to 2 mg" is one match.
 */
const measure =
  /\d[\d.,]*(?: to \d[\d.,]*)? ?(?:%|percent|mg\/kg|mg\/dL|mg|mL\/kg|mL|mmol\/L|mmol|units\/kg|units|litre|minutes|hours|g\b)/g;

test('every card says what its topic says, and every text of a topic stands in a section', async ({ page }) => {
  test.slow();
  const readQuickView = await openQuickViewPage(page);
  const reference = new Library().books.find(({ kind }) => kind === 'uptodate2')!;
  const pages = new Map(reference.contents.allArticles.map(({ contentId, print }) => [contentId, print]));
  /** The tables that the topic leads to. */
  const tablesOf = (html: string) =>
    [...html.matchAll(/graphicRef(\d+)/g)].map(([, id]) => pages.get(id)?.().html ?? '').join(' ');
  const topics = reference.contents.articles
    .map(({ contentId, title, print }) => ({ contentId, title, html: print().html }))
    .filter(({ html }) => html.includes('topicText'));
  // With few or no topics found, the loop below would pass without having checked much.
  expect(topics.length).toBeGreaterThan(240);
  // Findings are collected and compared at the end, so one run names every topic at fault.
  const wrong: string[] = [];
  for (const topic of topics) {
    const { shown, cards, strange, lost } = await readQuickView(topic);
    const { contentId, title } = topic;
    if (!cards) wrong.push(`${contentId} ${title}: no cards`);
    wrong.push(...strange.map((text) => `${contentId} says "${text}"`), ...lost.map((text) => `${contentId} lost "${text}"`));
    const told = JSON.stringify(extracts[contentId] ?? {}).match(measure) ?? [];
    // A dose counts as known if the topic or one of its tables has it in exactly the same writing.
    const known = shown + tablesOf(topic.html);
    wrong.push(...told.filter((dose) => !known.includes(dose)).map((dose) => `${contentId} extract gives ${dose}`));
  }
  expect(wrong).toEqual([]);
});
