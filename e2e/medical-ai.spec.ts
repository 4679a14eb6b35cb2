/*
 * Takes the medical chat through asking, stopping, attaching, speaking, exporting and syncing, on
 * one device, in two windows and on a second device. Answers come as a stream that goWrong can
 * stall, cut or garble, and some tests replace it with frames of their own. What matters
 * throughout is where a conversation is kept: in the storage of the device, shared by its windows,
 * and on the server, tied to the person. A test therefore signs in first, opens the chat with
 * open, sends with ask and waits with isDone before it relies on a finished answer.
 */
import { readFile } from 'node:fs/promises';
import type { Browser, Page } from '@playwright/test';
import { medicalAiThreadsPrefix, sessionKey } from '../src/app/core/settings/storage-keys.ts';
import { expect, goWrong, lookOutFor, ownDigits, sentTo, signIn, test, workAgain } from './support/journey.ts';
import { microphoneState, plugInMicrophone } from './support/microphone.ts';

const stream = '/pwa/book/medicalAiChat/stream';
const gout = 'How is gout treated?';
const endOfGout = 'Uric acid each month, then twice a year, for life.';
const anaphylaxis = 'How is anaphylaxis treated?';

const box = (page: Page) => page.getByPlaceholder('پیام خود را بنویسید…');
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const answers = (page: Page) => page.locator('app-answer');
const questions = (page: Page) => page.locator('app-question');
/**
 * The send button gives way to a stop button while an answer is running, so seeing it again means
 * that the answer is over, whether complete or not.
 */
const isDone = (page: Page) => expect(button(page, 'Send message')).toBeVisible();

/**
 * A disabled box would not take the question, so callers get the page once it can be typed in.
 */
async function open(page: Page): Promise<void> {
  await page.goto('/ai');
  await expect(box(page)).toBeEnabled();
}

async function ask(page: Page, question: string): Promise<void> {
  await box(page).fill(question);
  await box(page).press('Enter');
}

/**
 * A new context has a storage of its own, so whatever this page shows of earlier chats has come
 * from the server. The caller has to close the context.
 */
async function secondDevice(browser: Browser, who: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 1100, height: 800 }, hasTouch: false });
  const page = await context.newPage();
  await signIn(page, who);
  await open(page);
  return page;
}

/** What this device keeps of the chat. */
const stored = (page: Page) =>
  page.evaluate(
    (prefix) =>
      Object.keys(localStorage)
        .filter((key) => key.startsWith(prefix))
        .map((key) => localStorage[key] as string)
        .join('\n'),
    medicalAiThreadsPrefix,
  );

/**
 * The wait for the file chooser begins together with the click, as the event could otherwise pass
 * before anyone listens. The way is matched exactly among the buttons of the newest action sheet.
 */
async function attach(page: Page, way: string, files: { name: string; mimeType: string; buffer: Buffer }[]): Promise<void> {
  await button(page, 'Attach file').click();
  const [picker] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.locator('ion-action-sheet').last().getByRole('button', { name: way, exact: true }).click(),
  ]);
  await picker.setFiles(files);
}

/** A photo as a phone takes it: too large to go out as it is. */
async function photo(page: Page): Promise<Buffer> {
  const data = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    canvas.width = 2400;
    canvas.height = 1200;
    const context = canvas.getContext('2d')!;
    // 300 stripes of 8 pixels fill the width of 2400.
    for (let line = 0; line < 300; line++) {
      context.fillStyle = `hsl(${line * 7} 80% 50%)`;
      context.fillRect(line * 8, 0, 8, 1200);
    }
    return canvas.toDataURL('image/png').split(',')[1];
  });
  return Buffer.from(data, 'base64');
}

test('an answer is read while it is written, stopped, asked for again, and found on the next device', async ({
  page,
  phone,
  browser,
}) => {
  await signIn(page, phone);
  await open(page);
  // The answer stops coming after its beginning, which leaves time to press stop while it is still
  // running.
  await goWrong(page, `**${stream}`, 'ai=stall');
  await ask(page, anaphylaxis);
  await expect(answers(page)).toContainText('A sudden allergy');
  await button(page, 'Stop generation').click();
  await isDone(page);
  await workAgain(page, `**${stream}`);
  // What came before the stop stays, and the rest of the answer must not follow later.
  await expect(answers(page)).not.toContainText('Afterwards');
  await ask(page, gout);
  await expect(answers(page).last()).toContainText(endOfGout);
  await isDone(page);

  await page.reload();
  await expect(answers(page)).toHaveCount(2);
  await expect(answers(page).last()).toContainText(endOfGout);
  const other = await secondDevice(browser, phone);
  await expect(other.getByRole('complementary').getByRole('button', { name: anaphylaxis })).toBeVisible();
  await expect(answers(other).last()).toContainText(endOfGout);

  // Both go on with the same conversation.
  await ask(other, anaphylaxis);
  await isDone(other);
  // Whoever wrote goes on writing.
  await expect(box(other)).toBeFocused();
  await ask(page, gout);
  await isDone(page);
  // This window has shown two questions and asked a third; the fourth comes from the other device
  // and has to be merged in, in the order of asking.
  await expect(questions(page)).toHaveCount(4);
  await expect(questions(page)).toHaveText([anaphylaxis, gout, anaphylaxis, gout]);
  await other.context().close();
});

test('a photo and a PDF go out with one question, and the server keeps only their names', async ({ page, phone }) => {
  await signIn(page, phone);
  await open(page);
  // Recording starts before anything is sent, so that no request is missed.
  const sent = sentTo(page, stream);
  const synced = sentTo(page, '/pwa/book/medicalAiThreads/sync');
  await attach(page, 'تصویر', [{ name: 'ECG bed 12.png', mimeType: 'image/png', buffer: await photo(page) }]);
  // The picture was given as PNG and is listed as .jpg: it has been converted before sending.
  await expect(page.getByText('ECG bed 12.jpg')).toBeVisible();
  await attach(page, 'PDF', [{ name: 'labs.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 secret') }]);
  await expect(page.getByText('labs.pdf')).toBeVisible();

  // Two files are attached already, so of these seven only six fit under the limit of 8.
  const many = Array.from({ length: 7 }, (_, place) => ({
    name: `${place}.txt`,
    mimeType: 'text/plain',
    buffer: Buffer.from('x'),
  }));
  await attach(page, 'فایل', many);
  await expect(page.getByRole('alert')).toHaveText('فقط 6 فایل دیگر قابل افزودن بود (سقف 8).');
  // Takes the six text files off again from the end, leaving the photo and the PDF.
  for (let file = 0; file < 6; file++) await button(page, 'Remove attachment').last().click();
  // One byte more than 15 MB.
  const tooLarge = { name: 'film.zip', mimeType: 'application/zip', buffer: Buffer.alloc(15 * 1024 * 1024 + 1) };
  await attach(page, 'فایل', [tooLarge]);
  await expect(page.getByRole('alert')).toHaveText('حجم فایل زیاد است. حداکثر ۱۵ مگابایت مجاز است.');

  // A send that fails gives the files back, but not to another patient's conversation.
  let fail = () => {};
  // The promise hands out its resolve as fail at once. The route below waits for it, so the
  // request fails at the moment the test chooses, after the new chat has been opened.
  const isDue = new Promise<void>((resolve) => (fail = resolve));
  await page.route(`**${stream}`, async (route) => {
    await isDue;
    await route.fulfill({ status: 503 });
  });
  await ask(page, 'این نوار چه می‌گوید؟');
  await button(page, 'New chat').click();
  fail();
  await expect(page.getByRole('alert')).toBeVisible();
  // The new chat is in front when the send fails, and must not receive the files.
  await expect(button(page, 'Remove attachment')).toHaveCount(0);
  await button(page, 'Open chat history').click();
  await page.getByRole('listitem').getByRole('button', { name: 'این نوار چه می‌گوید؟' }).click();
  // They are waiting in the conversation they were meant for.
  await expect(button(page, 'Remove attachment')).toHaveCount(2);
  await workAgain(page, `**${stream}`);
  await ask(page, 'این نوار چه می‌گوید؟');
  await isDone(page);
  await expect(button(page, 'Remove attachment')).toHaveCount(0);
  await expect(questions(page).last().getByRole('img', { name: 'ECG bed 12.jpg' })).toBeVisible();

  // The last request is the one that counts, because the same question has been sent before and
  // failed.
  const { files } = sent.at(-1) as { files: { filename: string; mimetype: string; data: string }[] };
  expect(files.map(({ filename, mimetype }) => [filename, mimetype])).toEqual([
    ['ECG bed 12.jpg', 'image/jpeg'],
    ['labs.pdf', 'application/pdf'],
  ]);
  const keptNow = () => JSON.stringify((synced.at(-1) as { threads: unknown } | undefined)?.threads ?? '');
  await expect.poll(keptNow).toContain('labs.pdf');
  const kept = keptNow();
  // The contents of both files must be absent from what was synced. On the device the photo's own
  // data is taken out before looking, so it may be kept there, but the PDF's may not.
  for (const { data } of files) expect(kept + (await stored(page)).replaceAll(files[0].data, '')).not.toContain(data);
});

test('a spoken question goes out alone as soon as it ends, and then nothing listens', async ({ page, phone }) => {
  await signIn(page, phone);
  // Comes before the page is opened, so that the app meets this microphone from the start.
  await plugInMicrophone(page);
  await open(page);
  const sent = sentTo(page, stream);
  await attach(page, 'فایل', [{ name: 'note.txt', mimeType: 'text/plain', buffer: Buffer.from('x') }]);
  await expect(page.getByText('note.txt')).toBeVisible();
  await button(page, 'Record voice').click();
  // Waits for a digit other than 0, so that something has been recorded before it is stopped.
  await expect(page.getByText(/در حال ضبط… [1-9]/)).toBeVisible();
  await button(page, 'توقف').click();
  await expect(questions(page)).toContainText(/voice-\d+\.webm/);
  await expect(page.locator('app-composer').getByText('note.txt')).toBeVisible();
  await expect.poll(() => sent.length).toBe(1);
  const [{ files }] = sent as { files: { mimetype: string; size: number }[] }[];
  // The list has exactly one entry: the note attached earlier is not sent along and stays in the
  // composer.
  expect(files).toEqual([expect.objectContaining({ mimetype: 'audio/webm' })]);
  expect(files[0].size).toBeGreaterThan(500);
  await expect.poll(() => microphoneState(page)).toBe('ended');

  await isDone(page);
  // The second recording is not stopped but left by going back, and that has to release the
  // microphone as well.
  await button(page, 'Record voice').click();
  await expect(page.getByText('در حال ضبط…')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/home');
  await expect.poll(() => microphoneState(page)).toBe('ended');
});

test('nothing of one person reaches the next, not even from a running answer', async ({ page, phone }) => {
  await signIn(page, phone);
  await open(page);
  await ask(page, gout);
  // The answer has begun and is not waited for, so the sign-out below happens while it is still
  // running.
  await expect(answers(page)).toContainText('Uric acid forms');
  await button(page, 'منوی کاربر').click();
  await page.getByRole('menuitem', { name: 'خروج' }).click();
  await expect(page.getByRole('link', { name: 'Login / Register' })).toBeVisible();
  expect(await stored(page)).not.toContain('gout');
  await page.goto('/ai');
  await expect(page.getByText('برای چت با هوش مصنوعی پزشکی وارد حساب کاربری شوید.')).toBeVisible();

  const synced = sentTo(page, '/pwa/book/medicalAiThreads/sync');
  // The session of another person, fetched as text so that it can be put into storage as it is.
  const next = await (await page.request.get(`/local/session/0912${ownDigits()}`)).text();
  // As when signing in within another window.
  await page.evaluate(
    ([key, session]) => {
      // A window gets no storage event for what it writes itself, so the event is sent by hand
      // after the write.
      localStorage.setItem(key, session);
      window.dispatchEvent(new StorageEvent('storage', { key }));
    },
    [sessionKey, next],
  );
  await open(page);
  // Gives a late sync or a late piece of the old answer time to show up; their absence cannot be
  // waited for otherwise.
  await page.waitForTimeout(3000);
  await expect(answers(page)).toHaveCount(0);
  expect(JSON.stringify(synced) + (await stored(page))).not.toContain('gout');
  await ask(page, anaphylaxis);
  await isDone(page);

  await signIn(page, phone);
  await open(page);
  // The first person finds their own question again, and not the one that the next person asked on
  // this device.
  await expect(questions(page)).toHaveText([gout]);
});

test('a lost connection and a left page end an answer visibly, and lose no message', async ({ page, phone }) => {
  await signIn(page, phone);
  await open(page);
  await goWrong(page, `**${stream}`, 'cut=2400');
  await ask(page, gout);
  await expect(answers(page)).toContainText('⚠️ ارتباط با سرویس AI برقرار نشد.');
  // The part that had arrived stays beside the message about the lost connection.
  await expect(answers(page)).toContainText('Gout');
  await workAgain(page, `**${stream}`);
  await goWrong(page, `**${stream}`, 'ai=garble');
  await ask(page, gout);
  // Garbled frames in the stream do not keep the answer from reaching its end.
  await expect(answers(page).last()).toContainText(endOfGout);
  await workAgain(page, `**${stream}`);
  await isDone(page);

  // Neither answer comes to its end, however long the page takes to leave.
  await goWrong(page, `**${stream}`, 'ai=stall');
  await ask(page, anaphylaxis);
  await expect(answers(page).last()).toContainText('A sudden allergy');
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/home');
  await page.goto('/ai');
  // Three so far: the cut one, the garbled one and the one left behind, which has kept its
  // beginning and got a mark that it was stopped.
  await expect(answers(page)).toHaveCount(3);
  await expect(answers(page).last()).toContainText('⏹ پاسخ متوقف شد.');
  await expect(answers(page).last()).toContainText('A sudden allergy');

  await expect(box(page)).toBeEnabled();
  await ask(page, gout);
  await expect(answers(page).last()).toContainText('Uric acid forms');
  // This time the page goes away by a reload, without passing through the Back button, and the
  // unfinished answer must be kept all the same.
  await page.reload();
  await expect(answers(page)).toHaveCount(4);
  await expect(answers(page).last()).toContainText('Uric acid forms');
  await expect(answers(page).last()).toContainText('⏹ پاسخ متوقف شد.');
});

test('two windows write into one list, and a deleted conversation stays deleted in both', async ({ page, phone, context }) => {
  await signIn(page, phone);
  await open(page);
  await ask(page, gout);
  await isDone(page);
  // As a duplicated tab it begins with everything that the first one's session holds.
  const [other] = await Promise.all([context.waitForEvent('page'), page.evaluate(() => void window.open('/ai'))]);
  await expect(box(other)).toBeEnabled();
  await ask(other, anaphylaxis);
  await isDone(other);
  // The first window has not been touched since; the second question has reached it from the other
  // one.
  await expect(questions(page)).toHaveText([gout, anaphylaxis]);

  await button(other, 'New chat').click();
  await ask(other, 'How is hyperkalaemia treated?');
  await isDone(other);
  await button(other, 'Open chat history').click();
  // Opening the history moves the focus into it and Escape gives it back to the button, so that
  // Enter can open it again.
  await expect(other.getByRole('complementary')).toBeFocused();
  await other.keyboard.press('Escape');
  await expect(button(other, 'Open chat history')).toBeFocused();
  await other.keyboard.press('Enter');
  const row = (window: Page, name: string) => window.getByRole('listitem').filter({ hasText: name });
  await row(other, gout).getByRole('button', { name: 'حذف گفتگو' }).click();
  // Matched exactly, because the delete buttons of the rows have names that begin with the same
  // word.
  await other.getByRole('button', { name: 'حذف', exact: true }).click();
  await expect(row(other, gout)).toHaveCount(0);
  // The first window was showing the deleted conversation and goes on to the one that is left.
  await expect(questions(page)).toHaveText(['How is hyperkalaemia treated?']);
  await ask(page, anaphylaxis);
  await isDone(page);
  await page.reload();
  await button(page, 'Open chat history').click();
  await expect(row(page, 'hyperkalaemia')).toBeVisible();
  // The first window has written and reloaded since, and neither may bring the deleted
  // conversation back.
  await expect(row(page, gout)).toHaveCount(0);

  // They may show two patients: what is written in one window stays there, and with its conversation.
  await page.keyboard.press('Escape');
  await box(page).fill('for this patient');
  await button(other, 'New chat').click();
  await ask(other, gout);
  await isDone(other);
  await box(other).fill('for the other');
  await page.reload();
  // A draft outlasts the reload, and it is this window's own, not the one typed later in the other
  // window.
  await expect(box(page)).toHaveValue('for this patient');
  await expect(questions(page)).toHaveText(['How is hyperkalaemia treated?', anaphylaxis]);
  await button(other, 'Open chat history').click();
  await row(other, 'hyperkalaemia').getByRole('button', { name: 'حذف گفتگو' }).click();
  await other.getByRole('button', { name: 'حذف', exact: true }).click();
  await expect(page.getByRole('alert')).toBeVisible();
  // The open conversation has been deleted from the other window: its questions go and a message
  // says so, but the text not yet sent stays.
  await expect(questions(page)).toHaveCount(0);
  await expect(box(page)).toHaveValue('for this patient');
  await expect(box(other)).toHaveValue('for the other');
});

test('two windows that ask at once lose no word, on the device or on the server', async ({ page, phone, context }) => {
  await signIn(page, phone);
  const { user } = JSON.parse((await page.evaluate((key) => localStorage.getItem(key), sessionKey))!) as { user: object };
  // Twenty old conversations of about 20,000 characters each, some 400,000 in all, put a load on
  // the storage before the two windows begin to write.
  const older = Array.from({ length: 20 }, (_, place) => {
    const message = { role: 'user', createdAt: place + 1, content: `older ${place} ${'x'.repeat(20_000)}` };
    return {
      id: `older-${place}`,
      title: `older ${place}`,
      lastActivity: place + 1,
      messages: [{ ...message, id: `m${place}` }],
    };
  });
  await page.request.post('/pwa/book/medicalAiThreads/sync', { data: { ...user, threads: older } });
  // Each answer repeats its question, so a lost or misplaced answer can be told from its text. The
  // route is set on the context and so holds for both windows.
  await context.route(`**${stream}`, async (route) => {
    const { messages } = route.request().postDataJSON() as { messages: { content: string }[] };
    const body = `event: delta\ndata: ${JSON.stringify({ delta: `answer to ${messages.at(-1)!.content}` })}\n\n`;
    await route.fulfill({ contentType: 'text/event-stream', body });
  });
  const other = await context.newPage();
  const windows = [page, other];
  for (const window of windows) {
    await open(window);
    await button(window, 'New chat').click();
  }
  const asked = (place: number) => Array.from({ length: 6 }, (_, count) => `question ${count} of patient ${place}`);
  // Both windows go through their questions at the same time, while each waits for its own answer
  // before asking again.
  await Promise.all(
    windows.map(async (window, place) => {
      for (const question of asked(place)) {
        await ask(window, question);
        await expect(answers(window).last()).toContainText(`answer to ${question}`);
        await isDone(window);
      }
    }),
  );
  const all = windows.flatMap((_, place) => asked(place)).flatMap((question) => [question, `answer to ${question}`]);
  // Looks for the words between quotes, as they stand in JSON, so a longer text that merely
  // contains them does not count. There are 24 to find: 2 windows, 6 questions each, and as many
  // answers.
  const lostIn = (kept: string) => all.filter((words) => !kept.includes(`"${words}"`));
  const onServer = async () => (await page.request.post('/pwa/book/medicalAiThreads', { data: user })).text();
  await expect.poll(async () => lostIn(await onServer())).toEqual([]);
  // The last window is closed, and what the next one finds is whole.
  await other.close();
  await page.reload();
  await expect.poll(async () => lostIn(await stored(page))).toEqual([]);
  // No answer may have been marked as stopped through the other window's writing or the reload.
  await expect(page.getByText('⏹')).toHaveCount(0);
  // The old conversations have to survive on the server too, not just the new ones.
  expect(await onServer()).toContain('older 0 ');
});

test('an answer that is still being written says so in every window, and one stopped unseen says that it broke off', async ({
  page,
  phone,
  context,
}) => {
  await signIn(page, phone);
  await open(page);
  await goWrong(page, `**${stream}`, 'ai=stall');
  await box(page).fill(gout);
  // The second click is not meant for "stop", which has taken the place of "send".
  await button(page, 'Send message').dblclick();
  await expect(answers(page)).toContainText('Uric acid forms');
  const other = await context.newPage();
  await open(other);
  // The second window has no stream of its own here; it shows that an answer is being written from
  // what the first one has stored.
  await expect(answers(other)).toContainText('در حال نوشتن پاسخ…');
  await button(page, 'New chat').click();
  // The stop button is still there in the new chat, although the running answer belongs to the
  // conversation just left.
  await button(page, 'Stop generation').click();
  await expect(answers(other)).toContainText('Uric acid forms');
  await expect(answers(other)).toContainText('⏹ پاسخ متوقف شد.');

  await ask(page, anaphylaxis);
  await expect(answers(page)).toContainText('A sudden allergy');
  await button(page, 'Stop generation').click();
  await isDone(page);
  // Whoever stopped the answer while looking at it is not told so. The copy and the file made
  // after the reload do carry the mark, as they may be read without knowing of the stop.
  await expect(answers(page)).not.toContainText('⏹');
  await page.reload();
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'ساخت HTML از این پاسخ').click()]);
  expect(await readFile(await download.path(), 'utf8')).toContain('⏹ پاسخ متوقف شد.');
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await button(page, 'کپی').last().click();
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toContain('⏹ پاسخ متوقف شد.');
});

test('an answer reads from the right side block by block, and says the same as text, page and PDF', async ({
  page,
  phone,
  context,
}) => {
  const answer = [
    '## درمان pneumonia در بیمار 65 ساله',
    'Amoxicillin را با دوز 1 g سه بار در روز بدهید.',
    '- دوز: 0.5 * 70 = 35 mg',
    '- Ceftriaxone در بیمار بستری',
    '3. کراتینین < 1.5 mg/dL',
    'Take it with food.',
    '`CrCl = 60` و https://example.org/a?b=1',
    '| دارو | dose |\n|---|--:|\n| Amoxicillin | 1 g |',
  ].join('\n\n');
  // One event with the whole answer; the blank line at its end is what closes an event in such a
  // stream.
  const frames = `event: delta\ndata: ${JSON.stringify({ delta: answer })}\n\n`;
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await signIn(page, phone);
  // Keeps the PDF export from opening a print dialog.
  await page.addInitScript(() => (window.print = () => undefined));
  await open(page);
  await page.route(`**${stream}`, (route) => route.fulfill({ contentType: 'text/event-stream', body: frames }));
  await ask(page, 'پنومونی');
  await isDone(page);

  const shown = answers(page);
  // Finds the words and reads the direction of the paragraph, item, cell or heading around them,
  // or of the element itself if there is none.
  const directionOf = (words: string) =>
    shown
      .getByText(words)
      .last()
      .evaluate((element) => getComputedStyle(element.closest('p, li, td, h3') ?? element).direction);
  // This paragraph and the next item begin with a Latin word, so a direction taken from the first
  // letter would be wrong for both.
  expect(await directionOf('را با دوز')).toBe('rtl');
  expect(await directionOf('در بیمار بستری')).toBe('rtl');
  expect(await directionOf('Take it with food.')).toBe('ltr');
  // A list that begins at 3 keeps its number, and the "<" comes through as text.
  await expect(shown.locator('li[value="3"]')).toContainText('< 1.5 mg/dL');

  // The watch is set up before the click and awaited after it, so that a notice which soon
  // disappears is still seen.
  const isCopied = await lookOutFor(page, 'کپی شد');
  await button(page, 'کپی').last().click();
  await isCopied();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // The asterisk of a product is not taken for emphasis, and the dash of the list becomes a
  // bullet.
  expect(copied).toContain('• دوز: 0.5 * 70 = 35 mg');
  // As text, a table keeps its cells divided by bars and loses the row of dashes.
  expect(copied).toContain('دارو | dose\nAmoxicillin | 1 g');

  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'ساخت HTML از این پاسخ').click()]);
  expect(download.suggestedFilename()).toBe('درمان pneumonia در بیمار 65 ساله.html');
  const document = await readFile(await download.path(), 'utf8');
  // Takes out what differs by form alone: spaces, bullets, bars, backticks and the number before
  // the one numbered item, which the page draws as a marker and so does not give as text. "3.
  // کراتینین < 1.5" becomes "کراتینین<1.5".
  const squeeze = (text: string) => text.replace(/[\s•|`]+|\d+\. (?=ک)/g, '');
  const reader = await context.newPage();
  await reader.setContent(document);
  const printed = await reader.locator('.pdf-content').innerText();
  expect(squeeze(printed)).toBe(squeeze(copied));

  await button(page, 'ساخت PDF از این پاسخ').click();
  const frame = page.frameLocator('iframe[title^="درمان"]');
  await expect(frame.locator('.pdf-content')).toContainText('Take it with food.');
});

test('files are made, shown, saved and spoken, and are there after a reload', async ({ page, phone }) => {
  await signIn(page, phone);
  await open(page);
  // Clicks and catches the download together, and gives back the file name offered.
  const save = async (name: string) => {
    const [download] = await Promise.all([page.waitForEvent('download'), button(page, name).click()]);
    return download.suggestedFilename();
  };
  // Watched from before the question, as the notice stands there only while the picture is being
  // made.
  const isMaking = await lookOutFor(page, 'در حال ساخت تصویر…');
  await ask(page, 'تصویر بساز');
  await isMaking();
  await isDone(page);
  await button(page, 'نمایش ریتم فیبریلاسیون دهلیزی').click();
  await expect(page.getByRole('toolbar', { name: 'نمایش تصویر' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('toolbar', { name: 'نمایش تصویر' })).toHaveCount(0);
  expect(await save('دانلود ریتم فیبریلاسیون دهلیزی')).toBe('sample-rhythm.svg');

  await ask(page, 'پاورپوینت بساز');
  await isDone(page);
  expect(await save('دانلود ارائهٔ نمونه')).toBe('slides.pptx');

  await ask(page, gout);
  await isDone(page);
  // A draft is left in the box to show that making the audio neither sends it nor clears it.
  await box(page).fill('نیمه‌کاره');
  await button(page, 'ساخت خروجی صوتی از این پاسخ').last().click();
  await expect(answers(page).last().locator('audio')).toBeVisible();
  await expect(box(page)).toHaveValue('نیمه‌کاره');
  // Still the three questions asked above: the audio belongs to the answer and adds no message of
  // the reader's.
  await expect(questions(page)).toHaveCount(3);

  await page.reload();
  await expect(box(page)).toHaveValue('نیمه‌کاره');
  await expect(answers(page).last().locator('audio')).toBeVisible();
  await expect(answers(page).first().getByRole('img', { name: 'ریتم فیبریلاسیون دهلیزی' })).toBeVisible();
});
