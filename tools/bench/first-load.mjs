const megabit = 125_000;

/** The bytes received when the home page stands in place of the host page's picture; what comes later is not in it. */
function bytesOnceHomeIsShown() {
  if (!document.querySelector('ion-router-outlet > .ion-page:not(.ion-page-invisible)')) return 0;
  return [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
    .filter((entry) => entry.responseEnd > 0)
    .reduce((sum, entry) => sum + entry.transferSize, 0);
}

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
    const bytes = await (await page.waitForFunction(bytesOnceHomeIsShown)).jsonValue();
    await page.close();
    return bytes / 1000;
  },
};
