import { addressOf, signedInPage } from '../reader-page.mjs';

const rounds = 3;
const library = { 'x-talvora-books': '5000' };

/** Each search field, on the page where it has most to look through. */
const searches = [
  ['/books', 'cardio'],
  ['/journals', 'cardio'],
  ['/calculators', 'risk'],
  ['/reference', 'sepsis'],
  ['/pharmasuite', 'warf'],
  ['/pharmasuite/quenzari', 'warf'],
  ['/pharmasuite/sanford', 'pneu'],
  ['/pharmasuite/micromedex/browse', 'warf'],
  ['/pharmasuite/interactions', 'warf'],
  ['/zelvane', 'sepsis'],
];

/** The work of one task on the page's own thread; what else the machine does is not in it. */
async function longestTask(browser, page, act) {
  await browser.startTracing(page, { categories: ['toplevel'] });
  await act();
  await page.waitForTimeout(600);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing()));
  const threads = traceEvents.filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const isOfPage = ({ pid, tid }) => threads.some((thread) => thread.pid === pid && thread.tid === tid);
  // What awaits something goes on right after a task, as part of it, and stands beside it in the trace.
  const work = traceEvents.filter(({ name, tdur }) => tdur && /RunTask$|PerformMicrotaskCheckpoint$/.test(name)).filter(isOfPage);
  let [longest, task, end] = [0, 0, 0];
  for (const { name, ts, dur, tdur } of work.sort((a, b) => a.ts - b.ts || b.dur - a.dur)) {
    if (ts < end) continue;
    task = (name.endsWith('RunTask') ? 0 : task) + tdur / 1000;
    longest = Math.max(longest, task);
    end = ts + dur;
  }
  return longest;
}

const front = (page) => page.locator('.ion-page:not(.ion-page-hidden, .ion-page-invisible)');

async function type(page, text) {
  const field = front(page).getByRole('searchbox').first();
  await field.fill('');
  await page.waitForTimeout(1000);
  await field.focus();
  return () => page.keyboard.type(text, { delay: 150 });
}

const toolsOf = (page) => front(page).locator('app-reader-bar button');

/** With the mouse alone: what a test looks up in the page before it taps would count as the page's own work. */
async function tapOn(page, button) {
  await button.waitFor();
  await page.waitForTimeout(800);
  const { x, y, width, height } = await button.boundingBox();
  return () => page.mouse.click(x + width / 2, y + height / 2);
}

/** Closes what an earlier tap opened over the page. */
async function uncover(page) {
  const cover = page.locator('ion-action-sheet, ion-popover, ion-modal, ion-alert');
  while (await cover.count()) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(1000);
  }
}

/** What can be done on a page, by name: each step prepares itself and answers with its act. */
async function searchSteps(page, [address, text]) {
  await page.goto(address);
  await front(page).getByRole('searchbox').first().waitFor();
  await page.waitForTimeout(3000);
  return [[`a key in the search of ${address}`, () => type(page, text)]];
}

async function openChapter(page) {
  // What one round translates would spare the next its work.
  await page.route('**/getCachedContentTranslation', (route) => route.fulfill({ json: { cached: false } }));
  await page.goto(addressOf());
  await front(page).locator('article h2').first().waitFor();
  await page.waitForTimeout(5000);
}

/** The same text as a topic of the clinical reference. */
async function openTopic(page) {
  const reply = page.waitForResponse('**/loadContent/*');
  await openChapter(page);
  const { contentHtml } = await (await reply).json();
  await page.route('**/loadContent/*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), contentHtml } });
  });
  await page.goto('/content-viewer?contentId=8004&title=Clearance');
  await front(page).locator('.content-viewer-body h2').first().waitFor();
  await page.waitForTimeout(5000);
}

async function findSteps(page) {
  await openChapter(page);
  await front(page).getByRole('button', { name: 'Search in article' }).click();
  return [['a key in the search of the chapter', () => type(page, 'patient')]];
}

async function toolSteps(page, open, kind) {
  await open(page);
  const names = await toolsOf(page).evaluateAll((buttons) => buttons.map((button) => button.getAttribute('aria-label')));
  const taps = names.map((name, place) => [
    `a tap on "${name}" over a ${kind}`,
    async () => {
      await uncover(page);
      return tapOn(page, toolsOf(page).nth(place));
    },
  ]);
  return taps.filter((_, place) => names[place] && names[place] !== 'Back');
}

async function menuSteps(page) {
  // Without a window of the system that nobody would close.
  await page.addInitScript(() => (window.print = () => setTimeout(() => dispatchEvent(new Event('afterprint')))));
  await openChapter(page);
  return ['Save as PDF', 'Notes', 'Summarize in Persian', 'Translate to Persian'].map((name) => [
    `a tap on "${name}"`,
    async () => {
      await uncover(page);
      await toolsOf(page).last().click();
      const tap = await tapOn(page, page.getByRole('button', { name }).last());
      return async () => {
        await tap();
        // The document is put together first and then loaded.
        if (name === 'Save as PDF') await page.waitForTimeout(4000);
        // It would cover the next tap.
        if (name === 'Summarize in Persian') await page.locator('ion-alert.content-ai-result').waitFor();
      };
    },
  ]);
}

/** Selects the text of so many cases, each time of later ones. */
async function selectionSteps(page) {
  await openChapter(page);
  const cases = 10;
  let first = 0;
  const select = () =>
    front(page)
      .locator('.book-content-body')
      .evaluate(
        (article, [from, to]) => {
          const headings = article.querySelectorAll('h2');
          document.getSelection().setBaseAndExtent(headings[from], 0, headings[to], 0);
        },
        [first, (first += cases)],
      );
  return ['سبز', 'Copy'].map((name) => [
    `a tap on "${name}" with ${cases} sections selected`,
    async () => {
      await select();
      return tapOn(page, page.locator('app-selection-menu').getByRole('button', { name }));
    },
  ]);
}

export default {
  name: 'the longest task after a key in a search field or a tap on a tool',
  atMost: 50,
  unit: 'ms',
  async measure({ browser, address }) {
    const page = await signedInPage(browser, address, library);
    const steps = [];
    const pages = [
      ...searches.map((search) => () => searchSteps(page, search)),
      () => findSteps(page),
      () => toolSteps(page, openChapter, 'chapter'),
      () => menuSteps(page),
      () => selectionSteps(page),
      () => toolSteps(page, openTopic, 'topic'),
    ];
    for (const open of pages) {
      for (const [where, prepare] of await open()) {
        const times = [];
        for (let round = 0; round < rounds; round++) times.push(await longestTask(browser, page, await prepare()));
        steps.push({ where, value: Math.min(...times) });
      }
    }
    await page.close();
    const over = steps.filter(({ value }) => value > this.atMost);
    return {
      value: Math.max(...steps.map(({ value }) => value)),
      where: over.map(({ where, value }) => `${value.toFixed()} ms: ${where}`).join(', '),
    };
  },
};
