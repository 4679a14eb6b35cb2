/**
 * Measures how much slower the app starts, lists and searches with a large library than with a
 * small one. openLibrary gives each size a browser context of its own, with a signed-in reader,
 * pinned books and storage filled as if by long use. Each round takes both pages through
 * measureOnce with the service in reach, then through measureOffline with its calls aborted. The
 * least time of each step is kept, and the worst ratio of large to small is the result.
 */
const libraries = {
  large: { books: 5000, packages: 200, reader: '09120000101' },
  small: { books: 50, packages: 50, reader: '09120000102' },
};
const rounds = 5;
const icon = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="3" height="4"/>')}`;

/** The shelf as the service lists it. */
async function booksOf(page) {
  const books = [];
  // Asks for page after page until a reply has no hasMore, so the books keep the service's order;
  // pinning and installing both take the first ones.
  for (let number = 0; ; number++) {
    const reply = await (await page.request.get('/app/book/library', { params: { page: number } })).json();
    books.push(...reply.result);
    if (!reply.hasMore) return books;
  }
}

/** Every downloaded book is among the reader's pinned ones. */
async function pin(page, session, books) {
  const { user, deviceId } = JSON.parse(session);
  for (const { id: bookId } of books) await page.request.post('/pwa/library/pin', { data: { ...user, deviceId, bookId } });
}

/** What an app that has run for years finds stored: every book once seen, and its installed packages. */
function storedBy(session, books, packages) {
  const username = JSON.parse(session).user.username;
  const installed = books.slice(0, packages);
  const downloadedAt = new Date().toISOString();
  const records = installed.map(({ id: bookId, title, type, version, folderName }) => ({
    bookId,
    title,
    type,
    version,
    folderName,
    downloadedAt,
  }));
  return {
    'talvora:session': session,
    'talvora:last-launched-app-version': '7.1.238',
    'spotlight-tour-done:home-v1': '1',
    'talvora:offline-packages': JSON.stringify(records),
    [`talvora.pinnedLibrary.v1.${username}`]: JSON.stringify({ ids: installed.map(({ id }) => id), books }),
  };
}

/** A reader's page in a desktop shell whose folder holds the packages. */
async function openLibrary(browser, address, { books: length, packages, reader }) {
  const context = await browser.newContext({ baseURL: address, extraHTTPHeaders: { 'x-talvora-books': String(length) } });
  const page = await context.newPage();
  const session = await (await page.request.get(`/local/session/${reader}`)).text();
  const books = await booksOf(page);
  // The same first books that storedBy records as installed: 200 of 5,000 in the large library,
  // all 50 in the small one.
  await pin(page, session, books.slice(0, packages));
  const stored = storedBy(session, books, packages);
  await page.addInitScript(
    ([entries, dataUrl]) => {
      // An init script runs at every load. Only the first load fills the storage, so what the app
      // writes later outlasts the reloads in measureOnce.
      if (!localStorage.getItem('talvora:session'))
        Object.entries(entries).forEach(([key, text]) => localStorage.setItem(key, text));
      const folders = new Set(JSON.parse(localStorage.getItem('talvora:offline-packages')).map(({ folderName }) => folderName));
      const nothing = () => () => {};
      Object.assign(window, {
        process: { type: 'renderer' },
        talvoraRuntime: { apiBaseUrl: location.origin, platform: 'linux', resetLocalAuthOnStartup: false },
        talvoraDownload: {
          onProgress: nothing,
          onError: nothing,
          onNetworkStatus: nothing,
          isBookOffline: async (folder) => folders.has(folder),
          resolveLocalBookIcon: async () => ({ ok: true, dataUrl }),
          getBooksStoragePath: async () => ({ path: '/books', isCustom: false, defaultPath: '/books' }),
          scanLegacyBooksDirectory: async () => ({ ok: true, folders: [] }),
          getDefaultLegacyScanPaths: async () => ({ paths: [] }),
        },
      });
    },
    [stored, icon],
  );
  return page;
}

/** Milliseconds from an act until another book than before stands first and is painted. */
async function timed(page, begins, act) {
  // Not awaited before the act, because the listener must be in the page when the event comes. The
  // clock starts at that event, so the time the test takes to find and reach the button is left
  // out.
  const painted = page.evaluate(
    (event) =>
      new Promise((resolve) => {
        const first = () => document.querySelector('app-library-book .title')?.textContent;
        const before = first();
        const look = (begun) => {
          // A list that is empty for a moment does not count, since some title must stand there.
          // The check runs before its frame is painted, and the timeout resolves after it.
          if (first() && first() !== before) setTimeout(() => resolve(performance.now() - begun));
          else requestAnimationFrame(() => look(begun));
        };
        addEventListener(event, () => look(performance.now()), { once: true, capture: true });
      }),
    begins,
  );
  await act();
  return painted;
}

/** Everything but the app's own files. */
const server = /\/(app|pwa|cursor|api)\//;

async function measureOnce(page) {
  await page.goto('/#/home');
  // A change of the hash alone loads no new document. The reload does, and performance.now() then
  // counts from the start of that load.
  await page.reload();
  const isHomeShown = () => !!document.querySelector('app-home ion-content') && performance.now();
  const start = await (await page.waitForFunction(isHomeShown)).jsonValue();
  // What the app loads ahead of need would be measured with the list.
  await page.waitForTimeout(1500);
  const list = await timed(page, 'click', () => page.getByRole('button', { name: /^Books — / }).click());
  await page.waitForTimeout(500);
  const search = await timed(page, 'input', () => page.getByRole('searchbox').fill('cardio'));
  return { start, list, search };
}

/** The same from what is on the device. */
async function measureOffline(page) {
  await page.route(server, (route) => route.abort());
  // Init scripts stay with the page, so this one acts only while the flag is set. sessionStorage
  // outlives the reload in measureOnce; clearing it afterwards lets the next round start online.
  await page.addInitScript(() => {
    if (sessionStorage.getItem('isOffline')) Object.defineProperty(navigator, 'onLine', { value: false });
  });
  await page.evaluate(() => sessionStorage.setItem('isOffline', '1'));
  const { start, list, search } = await measureOnce(page);
  await page.evaluate(() => sessionStorage.clear());
  await page.unroute(server);
  return { startOffline: start, listOffline: list, searchOffline: search };
}

export default {
  name: 'start, list and search with 5,000 books and 200 packages',
  atMost: 2,
  unit: '× with 50',
  async measure({ browser, address }) {
    const pages = {};
    for (const [size, library] of Object.entries(libraries)) pages[size] = await openLibrary(browser, address, library);
    const best = { large: {}, small: {} };
    for (let round = 0; round < rounds; round++) {
      for (const [size, page] of Object.entries(pages)) {
        const figures = { ...(await measureOnce(page)), ...(await measureOffline(page)) };
        for (const [what, ms] of Object.entries(figures)) best[size][what] = Math.min(ms, best[size][what] ?? Infinity);
      }
    }
    // The worst of six ratios counts: if the list takes 300 ms against 200 (1.5) and the search 90
    // against 50 (1.8), the result is at least 1.8.
    return Math.max(...Object.keys(best.large).map((what) => best.large[what] / best.small[what]));
  },
};
