// A signed-in reader for figures of the book reader.
const book = 'ccf8707e33f1df149f5348c2';
const longChapter = '3008';

export async function signedInPage(browser, address) {
  const page = await browser.newPage({ baseURL: address });
  const session = await (await page.request.get('/local/session/09120000000')).text();
  await page.addInitScript((value) => {
    localStorage.setItem('talvora:session', value);
    // When the chapter's text was first painted.
    const watch = new MutationObserver(() => {
      if (!document.querySelector('article.book-content-body h2')) return;
      watch.disconnect();
      requestAnimationFrame(() => setTimeout(() => (globalThis.readableAt = performance.now())));
    });
    watch.observe(document, { childList: true, subtree: true });
  }, session);
  return page;
}

export const addressOf = (contentId = longChapter) =>
  `/book-content?${new URLSearchParams({ bookId: book, bookType: 'clinicalkey', contentId })}`;

export function openChapter(page) {
  return page.goto(addressOf());
}
