import type { Locator, Page } from '@playwright/test';
import { expect } from './journey.ts';

/** The screen kit keeps pages that were left, and shows two while they change places. */
const pages = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');

/** The page in front. */
export const front = (page: Page): Locator => pages(page).last();

export const button = (page: Page, name: string | RegExp): Locator =>
  front(page).getByRole('button', { name, exact: typeof name === 'string' });

/** Waits until a page that comes in stands still: what is tapped before that is missed. */
export const settled = (page: Page) => expect(pages(page)).toHaveCount(1);

/** A pause by the page's own clock, after what it draws next: a busy machine holds up both the app's timers and this one. */
export const pauseOfPage = (page: Page, ms: number) =>
  page.evaluate((pause) => new Promise((done) => requestAnimationFrame(() => setTimeout(done, pause))), ms);

/** Clicks a button of the page in front, once it stands there alone. */
export async function press(page: Page, name: string | RegExp): Promise<void> {
  await settled(page);
  await button(page, name).first().click();
}
