// A reader on a ward's network, with a processor four times slower than this one.
import { randomBytes } from 'node:crypto';
import { createServer } from 'node:http';
import { addressOf, signedInPage } from './reader-page.mjs';

const line = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 1_600_000 / 8 };
const rounds = 5;

export async function slowDown(page) {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Network.emulateNetworkConditions', line);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

/** When the chapter can be read, and the bytes that came until then. */
async function openChapter(page) {
  await slowDown(page);
  // Whatever asks the page itself would take part of its time.
  const readable = page.waitForEvent('console', (message) => message.text() === 'readable');
  await page.goto(addressOf(), { waitUntil: 'commit' });
  await readable;
  const visit = await page.evaluate(() => {
    const answers = [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')];
    const before = answers.filter(({ responseEnd }) => responseEnd > 0 && responseEnd <= readableAt);
    return { time: readableAt, bytes: before.reduce((sum, { transferSize }) => sum + transferSize, 0) };
  });
  // The browser stores what came, and the app does what can wait.
  await page.waitForTimeout(2000);
  return visit;
}

/** How long so many bytes take on the same line when nothing else is to do. */
async function fetchAtOnce(browser, bytes) {
  const text = randomBytes(Math.ceil(bytes / 2)).toString('hex');
  const server = createServer((_, response) => response.setHeader('content-type', 'text/plain').end(text));
  await new Promise((listening) => server.listen(0, '127.0.0.1', listening));
  const page = await browser.newPage();
  await slowDown(page);
  await page.goto(`http://127.0.0.1:${server.address().port}/`);
  const time = await page.evaluate(() => performance.getEntriesByType('navigation')[0].responseEnd);
  await page.close();
  server.close();
  return time;
}

async function measure(browser, address) {
  const best = { first: Infinity, second: Infinity, atOnce: Infinity };
  for (let round = 0; round < rounds; round++) {
    const page = await signedInPage(browser, address, { 'x-talvora-length': '50000' });
    const first = await openChapter(page);
    const second = await openChapter(page);
    await page.context().close();
    const atOnce = await fetchAtOnce(browser, first.bytes);
    // Whatever else the machine does only adds to a time.
    best.first = Math.min(best.first, first.time);
    best.second = Math.min(best.second, second.time);
    best.atOnce = Math.min(best.atOnce, atOnce);
  }
  return best;
}

let measured;
/** The shortest times in ms of opening a chapter of 50 kB by its address: first visit, second, and its bytes alone. */
export const wardTimes = (browser, address) => (measured ??= measure(browser, address));
