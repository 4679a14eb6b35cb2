import { openToolkitPage } from '../toolkit-page.mjs';

/** Run in turn, so that a busy moment of the machine meets both. */
function comparePreparation() {
  const timed = (clean) => {
    const begin = performance.now();
    clean(toolkit.chapter);
    return performance.now() - begin;
  };
  const rounds = Array.from({ length: 25 }, () => [timed(toolkit.prepareContentHtml), timed(toolkit.sanitiseHtml)]);
  // Whatever else the machine does only adds to a time.
  return Math.min(...rounds.map(([whole]) => whole)) / Math.min(...rounds.map(([, sanitiser]) => sanitiser));
}

export default {
  name: 'preparing a chapter of 1 MB',
  atMost: 1.8,
  unit: '× the sanitiser alone',
  async measure({ browser }) {
    const page = await openToolkitPage(browser);
    const ratio = await page.evaluate(comparePreparation);
    await page.close();
    return ratio;
  },
};
