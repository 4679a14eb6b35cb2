/*
 * Compares the time the reader needs to show a chapter with what the browser needs for the same
 * HTML in a blank page. inReader follows the link, takes the time and returns the HTML, which
 * inBrowserAlone then puts into an empty document. The least time of each over all rounds makes
 * the ratio.
 */
import { followLink, leaveChapter, signedInPage } from '../reader-page.mjs';

const rounds = 15;

/** Milliseconds from the reply until the chapter can be read, and its HTML. */
async function inReader(page) {
  await page.bringToFront();
  await page.evaluate(() => watchForChapter());
  // Waiting begins before the link is followed, or a quick reply could be missed.
  const [reply] = await Promise.all([page.waitForResponse('**/pwa/book/loadContent/*'), followLink(page)]);
  await page.waitForFunction(() => globalThis.readableAt);
  const time = await page.evaluate(() => {
    const replies = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/loadContent/'));
    // Entries of earlier rounds may still be listed, so the last one is taken as this visit's
    // reply.
    return readableAt - replies.at(-1).responseEnd;
  });
  const { contentHtml } = await reply.json();
  await leaveChapter(page);
  return { time, html: contentHtml };
}

async function inBrowserAlone(page, html) {
  await page.bringToFront();
  await page.goto('about:blank');
  return page.evaluate(async (chapter) => {
    const begin = performance.now();
    document.body.innerHTML = chapter;
    // The timeout fires after the frame, so layout and painting are in the time.
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    return performance.now() - begin;
  }, html);
}

export default {
  name: 'opening a chapter of 1 MB, from the reply to readable',
  atMost: 1.5,
  unit: '× the browser alone',
  async measure({ browser, address }) {
    const reader = await signedInPage(browser, address);
    await reader.goto('/home');
    const empty = await browser.newPage();
    // The first visit loads the reader.
    await inReader(reader);
    const best = { reader: Infinity, alone: Infinity };
    for (let round = 0; round < rounds; round++) {
      const { time, html } = await inReader(reader);
      // Whatever else the machine does only adds to a time.
      best.reader = Math.min(best.reader, time);
      best.alone = Math.min(best.alone, await inBrowserAlone(empty, html));
    }
    await reader.close();
    await empty.close();
    return best.reader / best.alone;
  },
};
