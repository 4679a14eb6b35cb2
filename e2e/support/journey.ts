import { expect, test as base, type Page, type Response } from '@playwright/test';
import { sessionKey, spotlightTourDonePrefix } from '../../src/app/core/settings/storage-keys.ts';

interface Journey {
  /** A mobile number that no other journey uses; its account has a complete profile. */
  phone: string;
  /** The welcome tour covers the home page on a device that never saw it; journeys begin after it. */
  sawTour: boolean;
  afterTour: void;
  /** Fails the journey when the page threw an error that nobody caught. */
  noUncaughtErrors: void;
}

let journeys = 0;

/** Seven digits that are this journey's own: after "0912", "0914" … they make a person of that kind. */
export function ownDigits(): string {
  return String(base.info().workerIndex % 10_000).padStart(4, '0') + String(journeys++ % 1000).padStart(3, '0');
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
 * Takes the network away once the app has loaded what it keeps for such times: it begins with that a few seconds
 * after the part that needs it has come.
 */
export async function loseConnection(page: Page): Promise<void> {
  let lastLoaded = Date.now();
  const note = (response: Response) => {
    if (response.request().resourceType() === 'script') lastLoaded = Date.now();
  };
  page.on('response', note);
  await expect.poll(() => Date.now() - lastLoaded, { timeout: 30_000 }).toBeGreaterThan(4000);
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
