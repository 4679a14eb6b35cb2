/*
 * Follows one downloaded book through a lost and regained network: the download itself, visits and
 * marks made while cut off, a change of reader, and a package damaged on disk. Before each test
 * the shell is opened through a fresh cable, the reader signs in and the book is left at its
 * Offline page, from where the tests start. The helpers work on the cable and page of the running
 * test, which are kept in module variables. What the window shows is compared with what the server
 * answers when asked from within the page.
 */
import { readdirSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { pendingHistoryPrefix } from '../src/app/core/settings/storage-keys.ts';
import { signInOnDesktop, tellOfNetwork, test } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, toastSays } from './support/journey.ts';
import { NetworkCable } from './support/network-cable.ts';
import { article, selectWords } from './support/reader.ts';

const title = 'Procedures, One at a Time';
const reader = '09125550003';

/**
 * Both are set anew before each test and read by the helpers below, so two tests of this file
 * cannot share a process at the same time.
 */
let cable: NetworkCable;
let page: Page;

test.beforeEach(async ({ service, openShell }) => {
  test.slow();
  cable = new NetworkCable(service.address);
  ({ page } = await openShell(await cable.lay()));
  await signInOnDesktop(page, {}, reader);
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('procedures');
  // A tap on the list before would come to nothing.
  await expect(front(page).getByRole('button', { name: 'Cardiology in Questions', exact: true })).toHaveCount(0);
  await press(page, title);
  await press(page, 'Offline');
});
test.afterEach(() => cable.remove());

/** The cable leads to the server only; what the system tells the window of its network is told here. */
async function plug(isIn: boolean): Promise<void> {
  // The cable comes first, so that whatever the window starts on hearing of its network already
  // meets the new state.
  if (isIn) cable.plugIn();
  else cable.pull();
  await tellOfNetwork(page, isIn);
}

const shown = (text: string) => expect(front(page).getByText(text, { exact: true })).toBeVisible();

async function downloadBook(): Promise<void> {
  await press(page, 'Download');
  await shown('Offline package ready');
}

test('a download waits for the reader and for the network, goes on by itself, and the book has its cover', async () => {
  // At 30,000 bytes a second the download lasts long enough to be paused by hand and then cut off;
  // at full speed it could be over before the first press.
  cable.bytesPerSecond = 30_000;
  await press(page, 'Download');
  await press(page, 'Pause download');
  await shown('Paused');
  await press(page, 'Resume download');
  await shown('Downloading…');
  await plug(false);
  await expect(page.getByText('دانلود به‌صورت خودکار متوقف شد.')).toBeVisible();
  await page.getByRole('button', { name: 'متوجه شدم' }).click();
  await shown('Paused');
  // The brake comes off before the cable goes back in, so the rest of the package arrives while
  // the next check is still waiting.
  cable.bytesPerSecond = Infinity;
  await plug(true);
  await shown('Offline package ready');
  await plug(false);
  // A cover with a data: address carries its picture in the page itself and needs no request,
  // which the pulled cable would not let through.
  await expect(front(page).locator('app-book-cover img[src^="data:"]')).toBeVisible();
});

/** What the server keeps of the book for its reader. */
const onServer = (call: string, bookId: string) =>
  page.evaluate(
    async ([path, id]) => {
      // This function runs inside the page: it reaches the session in localStorage but no variable
      // of this file, hence path and id come in as arguments. The request body is the user, device
      // and book as JSON, deflated and then written as Base64.
      const { user, deviceId } = JSON.parse(localStorage.getItem('talvora:session')!);
      const packed = new Response(
        new Blob([JSON.stringify({ ...user, deviceId, bookId: id })]).stream().pipeThrough(new CompressionStream('deflate')),
      );
      // btoa takes one character per byte, so the packed bytes become characters 0 to 255 first.
      const data = btoa(String.fromCharCode(...new Uint8Array(await packed.arrayBuffer())));
      const answer = await fetch(path, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ data }),
      });
      return answer.json();
    },
    [call, bookId],
  );

test('without the network visits wait, marks are refused, and the next person finds nothing of it', async () => {
  await downloadBook();
  await plug(false);
  await shown('Offline');
  await front(page)
    .getByPlaceholder(/^Search in/)
    .fill('synovial fluid');
  await page.keyboard.press('Enter');
  await press(page, /Aspiration of the Knee/);
  await selectWords(page, 'septic arthritis');
  await page.getByRole('button', { name: 'زرد', exact: true }).click();
  await toastSays(page, 'برای هایلایت کردن باید به اینترنت وصل باشید');
  await expect(article(page).locator('mark[data-colour]')).toHaveCount(0);
  await press(page, 'Bookmark');
  // Waiting for the button to be enabled comes first, so that its pressed state is not read while
  // the press is still being dealt with.
  await expect(button(page, 'Bookmark')).toBeEnabled();
  await expect(button(page, 'Bookmark')).toHaveAttribute('aria-pressed', 'false');

  // A missing key counts as an empty list, so the wait for [] ends whether the entry is emptied or
  // removed.
  const waiting = () =>
    page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]'), `${pendingHistoryPrefix}:${reader}`);
  const visits = await waiting();
  // With no visit waiting, the comparison below would hold for two empty lists and there would be
  // no bookId to ask for.
  expect(visits.length).toBeGreaterThan(0);
  await plug(true);
  await expect.poll(waiting).toEqual([]);
  const { bookId } = visits[0];
  // Sorted, because the server may list the visits in another order than they waited in.
  const times = (entries: { dateAndTime: string }[]) => entries.map(({ dateAndTime }) => dateAndTime).sort();
  expect(times((await onServer('/app/book/loadHistory', bookId)).histories)).toEqual(times(visits));
  expect((await onServer('/app/book/loadBookmark', bookId)).bookmarks).toEqual([]);

  await page.getByRole('button', { name: 'منوی کاربر' }).last().click();
  await page.getByRole('menuitem', { name: 'خروج' }).click();
  await expect(button(page, /^Books — /)).toBeVisible();
  await signInOnDesktop(page, {}, '09125550004');
  await plug(false);
  await press(page, /^Books — /);
  await press(page, title);
  await press(page, 'History');
  // Nobody can tell yet what this person has read.
  await expect(page.locator('app-hub-panel')).toContainText('اتصال اینترنت برقرار نیست');
});

test('a damaged package says so instead of showing an empty chapter', async ({ home }) => {
  await downloadBook();
  const [folder] = readdirSync(join(home, 'books')).filter((name) => !name.startsWith('.'));
  const file = join(home, 'books', folder, 'content.db');
  // The flag r+ writes over the file from its start without shortening it. A file of 100,000 bytes
  // gets 95,904 times "Z" and keeps its last 4,096 bytes, so its size gives nothing away.
  writeFileSync(file, Buffer.alloc(statSync(file).size - 4096, 'Z'), { flag: 'r+' });
  await press(page, 'About this book');
  await press(page, 'Imprint');
  await shown('خطا در خواندن اطلاعات محلی');
});
