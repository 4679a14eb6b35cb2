import { expect, test as base, type Page, type Request, type Response, type Route } from '@playwright/test';
import { sessionKey, spotlightTourDonePrefix } from '../../src/app/core/settings/storage-keys.ts';

interface Journey {
  /** A mobile number that no other journey uses; its account has a complete profile. */
  phone: string;
  /** The welcome tour covers the home page on a device that never saw it; journeys begin after it. */
  sawTour: boolean;
  afterTour: void;
  patience: void;
  /** Fails the journey when the page threw an error that nobody caught. */
  noUncaughtErrors: void;
}

let journeys = 0;

/** Seven digits that are this journey's own: after "0912", "0914" … they make a person of that kind. */
export function ownDigits(): string {
  return String(base.info().workerIndex % 10_000).padStart(4, '0') + String(journeys++ % 1000).padStart(3, '0');
}

/** A busy machine is slow, not wrong: whoever uses this page waits for it, and the app for its service. */
export async function bePatient(page: Page): Promise<void> {
  // While one page takes the place of another, taps are missed, and two pages answer to one name.
  await page.addLocatorHandler(page.locator('app-root[aria-busy=true] ion-router-outlet'), async () => {});
  // The app gives up on a call after some silent seconds. The timer of such a limit is known by its function.
  await page.addInitScript(() => {
    const { setInterval } = window;
    const stretched = (handler: TimerHandler, ms = 0, ...values: unknown[]) => {
      const isLimit = ms >= 5000 && typeof handler === 'function' && handler.name === 'bound flush';
      return setInterval(handler, isLimit ? 20 * ms : ms, ...values);
    };
    Object.assign(window, { setInterval: stretched });
  });
  // Toasts go by themselves, maybe before anybody has looked.
  await page.addInitScript(() => {
    const toasts: string[] = [];
    Object.assign(window, { toasts });
    new MutationObserver((changes) => {
      for (const { addedNodes } of changes)
        for (const node of addedNodes)
          if (node.nodeName === 'ION-TOAST') toasts.push(String((node as { message?: unknown }).message));
    }).observe(document, { subtree: true, childList: true });
  });
  for (const step of ['goBack', 'goForward'] as const) {
    const take = page[step].bind(page);
    page[step] = async (options) => {
      const response = await take(options);
      // The app hears of the step one moment later.
      await page.evaluate(() => new Promise((heard) => setTimeout(heard))).catch(() => undefined);
      return response;
    };
  }
}

export const test = base.extend<Journey>({
  phone: async ({}, use) => use(`0912${ownDigits()}`),
  sawTour: [true, { option: true }],
  afterTour: [
    async ({ page, sawTour }, use) => {
      const key = `${spotlightTourDonePrefix}home-v1`;
      // Frames from elsewhere have no storage.
      if (sawTour) await page.addInitScript((done) => window === top && localStorage.setItem(done, '1'), key);
      await use();
    },
    { auto: true },
  ],
  patience: [
    async ({ page }, use) => {
      await bePatient(page);
      await use();
    },
    { auto: true },
  ],
  noUncaughtErrors: [
    async ({ page }, use) => {
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.message));
      await use();
      expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };

/** Signs in without the sign-in page. `who` is a phone number or user name as the service knows them. */
export async function signIn(page: Page, who: string): Promise<void> {
  await page.goto(`/local/session/${who}`);
  await page.evaluate((key) => localStorage.setItem(key, document.body.innerText), sessionKey);
}

/** The last code that the service "sent" to this number. */
export async function codeFor(page: Page, phone: string): Promise<string> {
  const messages = (await (await page.request.get('/local/messages', { params: { to: phone } })).json()) as { code?: string }[];
  return messages.at(-1)?.code ?? '';
}

/** Makes calls to matching addresses go wrong, as in `slow=3000`, `refuse`, `status=503`, `broken` or `cut`. */
export async function goWrong(page: Page, address: string | RegExp, fault: string): Promise<void> {
  await page.route(address, (route) => route.continue({ headers: { ...route.request().headers(), 'x-talvora-fault': fault } }));
}

export async function workAgain(page: Page, address: string | RegExp): Promise<void> {
  await page.unroute(address);
}

/**
 * Answers that are on their way until the journey lets them go. By the clock, a busy machine would take its next step only
 * after they have come.
 */
export async function holdAnswers(page: Page, address: string | RegExp, isMeant: (request: Request) => boolean = () => true) {
  let noteQuestion = () => {};
  const asked = new Promise<void>((resolve) => (noteQuestion = resolve));
  let release = () => {};
  const isDue = new Promise<void>((resolve) => (release = resolve));
  const answers: Promise<void>[] = [];
  const bring = async (route: Route) => {
    const response = await route.fetch();
    noteQuestion();
    await isDue;
    // Nobody may wait for it any more.
    await route.fulfill({ response }).catch(() => undefined);
  };
  const hold = (route: Route, request: Request) => {
    if (!isMeant(request)) return route.fallback();
    answers.push(bring(route));
    return answers.at(-1);
  };
  await page.route(address, hold);
  return {
    /** The first question has reached the service. */
    asked,
    /** Later questions are answered as ever. */
    holdNoMore: () => page.unroute(address, hold),
    /** Ends when the app has had the time to do something with them. */
    async letGo(): Promise<void> {
      release();
      await Promise.all(answers);
      await page.unroute(address, hold);
      await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 500))));
    },
  };
}

/** Waits until a toast has said this, however long ago it went. Each toast answers once. */
export const toastSays = (page: Page, words: string) =>
  expect
    .poll(() =>
      page.evaluate((wanted) => {
        const { toasts } = window as unknown as { toasts: string[] };
        const place = toasts.findIndex((toast) => toast.includes(wanted));
        return place < 0 ? toasts.join() : toasts.splice(place, 1)[0];
      }, words),
    )
    .toContain(words);

/** Looks out for words that the page shows for a moment only. To be called before they come; the answer waits for them. */
export async function lookOutFor(page: Page, words: string): Promise<() => Promise<void>> {
  const lookout = await page.evaluateHandle((wanted) => {
    const seen = new Promise<void>((resolve) => {
      const watch = new MutationObserver(() => {
        if (!document.body.textContent.includes(wanted)) return;
        watch.disconnect();
        resolve();
      });
      watch.observe(document.body, { subtree: true, childList: true, characterData: true });
    });
    return { seen };
  }, words);
  return () => lookout.evaluate(({ seen }) => seen);
}

/** Goes to another address as the app itself does when a notification is opened, without loading it anew. */
export async function openInApp(page: Page, address: string): Promise<void> {
  await page.evaluate((to) => {
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate', { state: null }));
    // The app hears of the step one moment later.
    return new Promise((heard) => setTimeout(heard));
  }, address);
}

/**
 * Takes the network away once the app has loaded what it keeps for such times: it begins with that a few seconds
 * after the part that needs it has come.
 */
export async function loseConnection(page: Page): Promise<void> {
  let lastLoaded = Date.now();
  const note = (response: Response) => {
    if (response.request().resourceType() === 'script') lastLoaded = Date.now();
  };
  page.on('response', note);
  await expect.poll(() => Date.now() - lastLoaded).toBeGreaterThan(4000);
  page.off('response', note);
  await page.context().setOffline(true);
  // The app waits a moment before it believes that a connection is gone.
  await page.waitForTimeout(4000);
}

/** Every page that loads from now on finds no network, until it is told of one. */
export async function beginWithoutNetwork(page: Page): Promise<void> {
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { configurable: true, value: false }));
}

/** The bodies that the page posts to a path from now on. */
export function sentTo(page: Page, path: string): unknown[] {
  const bodies: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && new URL(request.url()).pathname === path) bodies.push(request.postDataJSON());
  });
  return bodies;
}
