import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';
import type { Page } from '@playwright/test';
import type { build as Build } from 'esbuild';

const root = fileURLToPath(new URL('../..', import.meta.url));
const require = createRequire(import.meta.url);
// The compiler of the app's own build.
const { build } = createRequire(require.resolve('@angular/build'))('esbuild') as { build: typeof Build };

/** The app's way from a topic to its sections and cards, beside the topic as the page shows it. */
const contents = `
  import { buildTopicModel } from './src/app/quickview/topic/topic-model';
  import { prepareContentHtml } from './src/app/toolkit/html/prepare';

  const fold = (text) => text.replace(/[\\s:;●•]+/g, ' ').trim();
  const show = (html) => {
    document.body.innerHTML = prepareContentHtml(html);
    return document.body.querySelector('#topicText') ?? document.body;
  };
  globalThis.readQuickView = ({ title, html }) => {
    const model = buildTopicModel(title, html);
    const sections = fold(model.tabs.map((tab) => show(tab.html).innerText).join(' '));
    const topic = show(html);
    const shown = fold(topic.innerText);
    const stands = (text) => shown.includes(fold(text));
    const bullets = model.tabs.flatMap((tab) => tab.bullets.map(({ text }) => text));
    const blocks = [...topic.querySelectorAll('p, li, td')].filter((block) => !block.matches('.headingAnchor') && !block.querySelector('.h1, .h2, p, li'));
    return {
      shown,
      cards: bullets.length,
      // What leads to a list stands before its first entry only.
      strange: bullets.filter((text) => !stands(text) && !text.split(/(?<=[:.;]) /).every(stands)),
      lost: blocks.map((block) => fold(block.innerText)).filter((text) => !sections.includes(text)),
    };
  };
`;

interface QuickView {
  /** The topic's text on the page. */
  shown: string;
  cards: number;
  /** Cards with words that do not stand in the topic like that. */
  strange: string[];
  /** Texts of the topic that no section holds. */
  lost: string[];
}

export async function openQuickViewPage(page: Page): Promise<(topic: { title: string; html: string }) => Promise<QuickView>> {
  const { outputFiles } = await build({ stdin: { contents, resolveDir: root }, bundle: true, write: false, target: 'es2022' });
  await page.addScriptTag({ content: outputFiles[0].text });
  return (topic) =>
    page.evaluate((source) => {
      const { readQuickView } = globalThis as unknown as { readQuickView(topic: typeof source): QuickView };
      return readQuickView(source);
    }, topic);
}
