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
  const tasks = traceEvents.filter(({ name, tdur }) => tdur && name.endsWith('RunTask'));
  return Math.max(0, ...tasks.filter(isOfPage).map(({ tdur }) => tdur / 1000));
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

/** What can be done on a page, by name: each step prepares itself and answers with its act. */
async function searchSteps(page, [address, text]) {
  await page.goto(address);
  await front(page).getByRole('searchbox').first().waitFor();
  await page.waitForTimeout(3000);
  return [[`a key in the search of ${address}`, () => type(page, text)]];
}

async function openChapter(page) {
  await page.goto(addressOf());
  await front(page).locator('article h2').first().waitFor();
  await page.waitForTimeout(5000);
}

async function findSteps(page) {
  await openChapter(page);
  await front(page).getByRole('button', { name: 'Search in article' }).click();
  return [['a key in the search of the chapter', () => type(page, 'patient')]];
}

async function toolSteps(page) {
  await openChapter(page);
  const names = await toolsOf(page).evaluateAll((buttons) => buttons.map((button) => button.getAttribute('aria-label')));
  const taps = names.map((name, place) => [
    `a tap on "${name}"`,
    async () => {
      // What an earlier tap opened is gone: a menu, or the translation, which is a page of its own.
      const tool = toolsOf(page).nth(place);
      if (!(await tool.isVisible())) await page.goBack();
      if (await page.locator('ion-action-sheet, ion-popover, ion-modal').count()) await page.keyboard.press('Escape');
      await page.waitForTimeout(1000);
      return () => tool.click();
    },
  ]);
  return taps.filter((_, place) => names[place] && names[place] !== 'Back');
}

export default {
  name: 'the longest task after a key in a search field or a tap on a tool',
  atMost: 50,
  unit: 'ms',
  async measure({ browser, address }) {
    const page = await signedInPage(browser, address, library);
    const steps = [];
    const pages = searches.map((search) => () => searchSteps(page, search));
    for (const open of [...pages, () => findSteps(page), () => toolSteps(page)]) {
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
