/*
 * Checks that visits to a chapter reach the server's history when its calls go wrong, and that
 * none is counted twice. One test loses the answers, the other has the calls refused. Both then
 * lift the fault and reload, which sends what was left on the device and also makes a visit of its
 * own.
 */
import { deflateSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';
import { article, openChapter } from './support/reader.ts';

const history = /\/pwa\/book\/saveHistory|\/app\/syncHistory/;

/** What the server knows of the user's visits to the book on the page. */
async function visitsOnServer(page: Page): Promise<string[]> {
  const bookId = new URL(page.url()).searchParams.get('bookId');
  const { user } = (await page.evaluate(() => JSON.parse(localStorage.getItem('talvora:session')!))) as { user: object };
  // The call takes the stored user's fields and the book's id as JSON, deflated and then written
  // as base64.
  const data = deflateSync(JSON.stringify({ ...user, bookId })).toString('base64');
  const answer = await page.request.post('/app/book/loadHistory', { data: { data } });
  const { histories } = (await answer.json()) as { histories: { clickedItemId: string }[] };
  return histories.map(({ clickedItemId }) => clickedItemId);
}

test('a visit is in the history once, also when the answers to the device got lost', async ({ page, phone }) => {
  await signIn(page, phone);
  const storedKeys = () => page.evaluate(() => Object.keys(localStorage).join());
  await goWrong(page, history, 'cut');
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  await expect.poll(storedKeys).toContain('talvora:pending-history');
  // The server has taken the visit, but the device does not know and keeps it as pending. Both
  // must hold before the reload, or sending it again would prove nothing.
  await expect.poll(() => visitsOnServer(page)).toEqual(['3003']);

  await workAgain(page, history);
  await page.reload();
  await expect.poll(storedKeys).not.toContain('talvora:pending-history');
  await expect(article(page)).toContainText('Acute Kidney Injury');
  // The second one is the reload's own.
  await expect.poll(() => visitsOnServer(page)).toEqual(['3003', '3003']);
});

test('a visit that the server did not take reaches it after the next start', async ({ page, phone }) => {
  await signIn(page, phone);
  await goWrong(page, history, 'status=503');
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  await expect(article(page)).toContainText('Acute Kidney Injury');
  // Nothing has arrived yet, so of the two visits found at the end one was kept on the device and
  // one is the reload's.
  expect(await visitsOnServer(page)).toEqual([]);
  await workAgain(page, history);
  await page.reload();
  await expect.poll(() => visitsOnServer(page)).toEqual(['3003', '3003']);
});
