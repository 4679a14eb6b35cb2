/*
 * Bundles the app's translation code in memory, puts it into a page and hands back a function that
 * translates articles there. In the page an article is prepared, planned as blocks and sent in
 * batches; each prompt goes out to Node for its answer, and the replies are written back into the
 * article before its measures are checked. The page must not navigate between opening and use,
 * since the added script would be lost.
 */
import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';
import type { Page } from '@playwright/test';
import type { build as Build } from 'esbuild';
import { answerPrompt } from '../../local-service/ai/answer-prompt.ts';

/**
 * Two folders up from here; the imports in the bundled source are resolved from this place.
 */
const root = fileURLToPath(new URL('../..', import.meta.url));
const require = createRequire(import.meta.url);
// The compiler of the app's own build.
const { build } = createRequire(require.resolve('@angular/build'))('esbuild') as { build: typeof Build };

/** The app's way of an article to the translator and back, without its screens. */
const contents = `
  import { translatedTexts } from './src/app/content_ai/markup/block-answer';
  import { MarkedArticle } from './src/app/content_ai/markup/marked-article';
  import { buildTranslationPlan } from './src/app/content_ai/markup/translation-plan';
  import { buildBatchTranslationPrompt, buildTranslationBatches, splitBatchReply } from './src/app/content_ai/markup/translation-prompts';
  import { atOnce } from './src/app/core/ui/in-pieces';
  import { misreadMeasures } from './e2e/support/misread-measures';
  import { prepareContentHtml } from './src/app/toolkit/html/prepare';

  const textOf = (html) => {
    const texts = document.createTreeWalker(new DOMParser().parseFromString(html, 'text/html').body, NodeFilter.SHOW_TEXT);
    const found = [];
    while (texts.nextNode()) found.push(texts.currentNode.data);
    return found.join(' ');
  };
  globalThis.translateArticle = async (source) => {
    const english = prepareContentHtml(source);
    const plan = buildTranslationPlan(english);
    const article = atOnce(MarkedArticle.read(plan));
    let isWhole = true;
    for (const batch of buildTranslationBatches(plan.blocks)) {
      const answers = splitBatchReply(await answerPrompt(buildBatchTranslationPrompt(batch)), batch.blocks);
      for (const block of batch.blocks) {
        const texts = translatedTexts(block, answers.get(block.id) ?? '');
        isWhole &&= !!texts && article.applyBlockTranslation(block, texts);
      }
    }
    return { english: textOf(english), persian: textOf(article.html), isWhole, ...misreadMeasures(article.html) };
  };
`;

interface TranslatedArticle {
  /**
   * Taken from the prepared article, not from the raw source. Text nodes are joined with blanks,
   * so a word split by inline tags has a blank in it.
   */
  english: string;
  persian: string;
  /**
   * False once a single block has no usable texts or cannot be applied. Later blocks are then no
   * longer applied, so the Persian text is incomplete.
   */
  isWhole: boolean;
  /** Measures that were looked at on the page, and those that a reader would take for others. */
  checked: number;
  misread: string[];
}

export async function openTranslatorPage(page: Page): Promise<(articles: string[]) => Promise<TranslatedArticle[]>> {
  const { outputFiles } = await build({ stdin: { contents, resolveDir: root }, bundle: true, write: false, target: 'es2022' });
  // The bundle calls this as a global and awaits it. Playwright refuses to register a name twice,
  // so open each page only once.
  await page.exposeFunction('answerPrompt', answerPrompt);
  await page.addScriptTag({ content: outputFiles[0].text });
  return (articles) =>
    page.evaluate(async (sources) => {
      const { translateArticle } = globalThis as unknown as { translateArticle(source: string): Promise<TranslatedArticle> };
      // Articles take turns while they wait for answers, but the results keep the order of the
      // sources. Measuring uses the shared body without awaiting anything, so no article can
      // disturb another's layout. One failure rejects them all.
      return Promise.all(sources.map(translateArticle));
    }, articles);
}
