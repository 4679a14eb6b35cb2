// A signed-in reader for figures of the book reader.
const book = 'ccf8707e33f1df149f5348c2';
const longChapter = '3008';

export async function signedInPage(browser, address, extraHTTPHeaders = {}) {
  const page = await browser.newPage({ baseURL: address, extraHTTPHeaders });
  const session = await (await page.request.get('/local/session/09120000000')).text();
  await page.addInitScript((value) => {
    localStorage.setItem('talvora:session', value);
    // When the chapter's text was first painted.
    globalThis.watchForChapter = () => {
      globalThis.readableAt = 0;
      const watch = new MutationObserver(() => {
        if (!document.querySelector('article.book-content-body h2')) return;
        watch.disconnect();
        requestAnimationFrame(() =>
          setTimeout(() => {
            globalThis.readableAt = performance.now();
            console.debug('readable');
          }),
        );
      });
      watch.observe(document, { childList: true, subtree: true });
    };
    watchForChapter();
  }, session);
  return page;
}

export const addressOf = (contentId = longChapter) =>
  `/book-content?${new URLSearchParams({ bookId: book, bookType: 'clinicalkey', contentId })}`;

/** Goes there within the running app, as links do. */
export function followLink(page, address = addressOf()) {
  return page.evaluate((to) => {
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate', { state: null }));
  }, address);
}

/** Back by the page's button, until the chapter is gone. */
export async function leaveChapter(page) {
  await page.getByRole('button', { name: 'Back' }).click();
  await page.locator('app-book-content').waitFor({ state: 'detached' });
}
