const megabit = 125_000;

/** Notes the bytes that came until the home page stood in place of the host page's picture. */
function watchForHome() {
  const watch = new MutationObserver(() => {
    if (!document.querySelector('ion-router-outlet > .ion-page:not(.ion-page-invisible)')) return;
    watch.disconnect();
    globalThis.bytesUntilHome = [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
      .filter((entry) => entry.responseEnd > 0)
      .reduce((sum, entry) => sum + entry.transferSize, 0);
  });
  watch.observe(document, { subtree: true, childList: true, attributeFilter: ['class'] });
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
    await page.addInitScript(watchForHome);
    await page.goto(`${address}/home`, { waitUntil: 'commit' });
    const bytes = await (await page.waitForFunction(() => globalThis.bytesUntilHome)).jsonValue();
    await page.close();
    return bytes / 1000;
  },
};
