const megabit = 125_000;

/** True once the home page stands in place of the host page's picture. */
const isHomeShown = () => !!document.querySelector('ion-router-outlet > .ion-page:not(.ion-page-invisible)');

const receivedBytes = () =>
  [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
    .filter((entry) => entry.responseEnd > 0)
    .reduce((sum, entry) => sum + entry.transferSize, 0);

export default {
  name: 'compressed bytes before the home page is usable',
  atMost: 215,
  unit: 'kB',
  async measure({ browser, address }) {
    const page = await browser.newPage();
    // On a link as slow as a phone's, pages loaded ahead of need do not slip into the sum.
    const link = await page.context().newCDPSession(page);
    const speed = { offline: false, latency: 60, downloadThroughput: 2 * megabit, uploadThroughput: megabit };
    await link.send('Network.emulateNetworkConditions', speed);
    await page.goto(`${address}/home`, { waitUntil: 'commit' });
    await page.waitForFunction(isHomeShown);
    const bytes = await page.evaluate(receivedBytes);
    await page.close();
    return bytes / 1000;
  },
};
