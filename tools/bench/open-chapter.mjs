import { followLink, leaveChapter, signedInPage } from '../reader-page.mjs';

const rounds = 5;
const middle = (times) => times.sort((one, other) => one - other)[times.length >> 1];

async function inReader(browser, address) {
  const page = await signedInPage(browser, address);
  await page.goto('/home');
  const times = [];
  let html = '';
  // The first visit loads the reader.
  for (let round = 0; round <= rounds; round++) {
    await page.evaluate(() => watchForChapter());
    const [reply] = await Promise.all([page.waitForResponse('**/pwa/book/loadContent/*'), followLink(page)]);
    await page.waitForFunction(() => globalThis.readableAt);
    const replied = () =>
      performance
        .getEntriesByType('resource')
        .filter(({ name }) => name.includes('/loadContent/'))
        .at(-1).responseEnd;
    if (round) times.push(await page.evaluate(`readableAt - (${replied})()`));
    html = (await reply.json()).contentHtml;
    await leaveChapter(page);
  }
  await page.close();
  return { time: middle(times), html };
}

async function inBrowserAlone(browser, html) {
  const page = await browser.newPage();
  const times = [];
  for (let round = 0; round < rounds; round++) {
    await page.goto('about:blank');
    times.push(
      await page.evaluate(async (chapter) => {
        const begin = performance.now();
        document.body.innerHTML = chapter;
        await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
        return performance.now() - begin;
      }, html),
    );
  }
  await page.close();
  return middle(times);
}

export default {
  name: 'opening a chapter of 1 MB, from the reply to readable',
  atMost: 1.5,
  unit: '× the browser alone',
  async measure({ browser, address }) {
    const { time, html } = await inReader(browser, address);
    return time / (await inBrowserAlone(browser, html));
  },
};
