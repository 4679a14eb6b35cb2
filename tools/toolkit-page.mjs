// An empty page that holds the article toolkit and the sample library's longest chapter, for figures of the toolkit.
import { createRequire } from 'node:module';
import { root } from './prepare.mjs';

const require = createRequire(import.meta.url);
// The compiler of the app's own build.
const { build } = createRequire(require.resolve('@angular/build'))('esbuild');

const contents = `
  import { longChapter } from './local-service/content/long-chapter';
  import { prepareContentHtml } from './src/app/toolkit/html/prepare';
  import { sanitiseHtml } from './src/app/toolkit/html/sanitise';
  import { restoreHighlights } from './src/app/toolkit/highlights/highlight-engine';
  import { markSearchMatches } from './src/app/toolkit/search/in-article-search';
  const chapter = longChapter();
  globalThis.toolkit = { chapter, prepareContentHtml, sanitiseHtml, restoreHighlights, markSearchMatches };
`;

export async function openToolkitPage(browser) {
  const { outputFiles } = await build({ stdin: { contents, resolveDir: root }, bundle: true, write: false, target: 'es2022' });
  const page = await browser.newPage();
  await page.addScriptTag({ content: outputFiles[0].text });
  return page;
}

/**
 * How long some work on the prepared chapter takes, compared with preparing it. `work` runs in the page, gets the
 * chapter's element and what `before` made of it, and is repeated on a fresh chapter: the middle time counts.
 */
export async function timeAgainstPreparation(browser, work, before = () => null) {
  const page = await openToolkitPage(browser);
  const ratio = await page.evaluate(
    ([workSource, beforeSource]) => {
      const [work, before] = [workSource, beforeSource].map((source) => (0, eval)(`(${source})`));
      const middle = (times) => times.sort((one, other) => one - other)[times.length >> 1];
      const timed = (act) => {
        const begin = performance.now();
        const made = act();
        return { time: performance.now() - begin, made };
      };
      const rounds = Array.from({ length: 9 }, () => {
        const preparation = timed(() => toolkit.prepareContentHtml(toolkit.chapter));
        const article = document.createElement('div');
        article.className = 'book-content-body';
        article.innerHTML = preparation.made;
        document.body.replaceChildren(article);
        const given = before(article);
        return { preparation: preparation.time, work: timed(() => work(article, given)).time };
      });
      return middle(rounds.map((round) => round.work)) / middle(rounds.map((round) => round.preparation));
    },
    [String(work), String(before)],
  );
  await page.close();
  return ratio;
}
