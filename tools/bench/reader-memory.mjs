import { addressOf, followLink, leaveChapter, signedInPage } from '../reader-page.mjs';

const chapters = ['3008', '3004', '2001', '2002', '2003'];

/** Elements live outside the memory of the scripts, and a chapter that is kept by mistake has thousands. */
const bytesOfNode = 500;

async function visit(page, address) {
  await followLink(page, address);
  await page.locator('article.book-content-body h2').first().waitFor();
  await leaveChapter(page);
}

async function inUse(tools) {
  for (let round = 0; round < 3; round++) await tools.send('HeapProfiler.collectGarbage');
  const { metrics } = await tools.send('Performance.getMetrics');
  const read = (wanted) => metrics.find(({ name }) => name === wanted).value;
  return read('JSHeapUsedSize') + read('Nodes') * bytesOfNode;
}

export default {
  name: 'memory after opening and leaving 50 chapters',
  atMost: 1.2,
  unit: '× after 5',
  async measure({ browser, address }) {
    const page = await signedInPage(browser, address);
    const tools = await page.context().newCDPSession(page);
    await tools.send('Performance.enable');
    await page.goto('/home');
    const afterVisits = async (from, to) => {
      for (let count = from; count < to; count++) await visit(page, addressOf(chapters[count % chapters.length]));
      // What the page does a little later belongs to the visit.
      await page.waitForTimeout(1000);
      return inUse(tools);
    };
    const few = await afterVisits(0, 5);
    const many = await afterVisits(5, 50);
    await page.close();
    return many / few;
  },
};
