/*
 * Walks through the page of clinical updates: its lists by specialty and category, single updates
 * with their sources, sharing, and what is shown when the server fails. Failures are made by
 * goWrong for one address pattern and taken back by workAgain, so one request can fail while the
 * rest of the page works. Where the timing or content of an answer matters, the test puts its own
 * route in between. The expected counts and titles are those of the content that the service
 * brings along.
 */
import { tellOfNetwork } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { beginWithoutNetwork, expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

const cards = 'app-whats-new-update-card';

test('updates come with the connection, by specialty, forty by forty, and by category', async ({ page, phone }) => {
  await signIn(page, phone);
  await beginWithoutNetwork(page);
  await page.goto('/whats-new');
  await expect(front(page)).toContainText('اتصال اینترنت برقرار نیست');
  // No reload follows: the page itself has to fetch the updates once it hears of the network.
  await tellOfNetwork(page, true);
  await press(page, /^89\s*General Medicine$/);
  const shown = front(page).locator(cards);
  await expect(shown).toHaveCount(40);
  // The fault is laid after the first forty cards are there, so it is the request for the next
  // forty, set off by scrolling, that fails.
  await goWrong(page, '**/api/whats-new/filter**', 'status=503');
  await shown.last().scrollIntoViewIfNeeded();
  await expect(front(page).getByRole('alert')).toBeVisible();
  // A failed continuation must not cost the reader the cards already loaded.
  await expect(shown).toHaveCount(40);
  await workAgain(page, '**/api/whats-new/filter**');
  await press(page, 'تلاش مجدد');
  // The retry goes on after the first forty: 40 + 40 = 80, and the next scroll brings the
  // remaining 9 of the 89 that the specialty announced.
  await expect(shown).toHaveCount(80);
  await expect(front(page).getByRole('alert')).toHaveCount(0);
  await shown.last().scrollIntoViewIfNeeded();
  await expect(shown).toHaveCount(89);
  await press(page, /By Category/);
  await press(page, 'Prevention');
  await expect(shown).toHaveCount(1);
  await press(page, 'Back');
  await expect(page).toHaveURL('/whats-new');
});

test('a count that could not be loaded is no zero', async ({ page, phone }) => {
  await signIn(page, phone);
  // Only the counts fail here. The lists behind the specialties still answer, so a specialty must
  // stay open to a press although its number is unknown.
  await goWrong(page, '**/api/whats-new/specialty-counts', 'status=503');
  await page.goto('/whats-new');
  await expect(front(page).getByRole('alert')).toBeVisible();
  await press(page, 'Cardiology');
  await expect(front(page).locator(cards).first()).toBeVisible();
  await workAgain(page, '**/api/whats-new/specialty-counts');
  await press(page, 'Back');
  // Coming back asks for the counts again, and now the 7 appears without a reload.
  await expect(button(page, /7\s*Cardiology/)).toBeVisible();
  await press(page, 'Radiology');
  await expect(page.getByText('بدون به‌روزرسانی')).toBeVisible();
});

test('each source opens where it belongs, and the update is shared as text', async ({ page, phone, context }) => {
  await context.route('https://safety.example.org/**', (route) => route.fulfill({ body: 'notice' }));
  // Runs before the page's own scripts, so the app finds this share function instead of opening a
  // dialog of the system. What is shared is laid on window, where the test can read it.
  await page.addInitScript(() => {
    Object.assign(navigator, { share: async (shared: object) => void Object.assign(window, { shared }) });
  });
  await signIn(page, phone);
  const update = '/whats-new/colchicine-and-clarithromycin';
  await page.goto(update);
  await press(page, 'Share update');
  await expect
    .poll(() => page.evaluate(() => (window as { shared?: { text: string } }).shared?.text))
    .toMatch(/^What's New via Talvora Medical Library: Colchicine.* - Bottom Line: .* - Read more in the app\.$/);
  // A notification opens another one, which is still on its way.
  const detail = '**/api/whats-new/detail/micrograms-in-full';
  // The promise runs its function at once, so answer is already the resolver when the route is
  // laid. Until it is called, the request for the detail hangs and the page stays in its loading
  // state.
  let answer = () => {};
  const isDue = new Promise<void>((resolve) => (answer = resolve));
  await page.route(detail, (route) => isDue.then(() => route.continue()));
  const link = '/whats-new/micrograms-in-full';
  await page.evaluate((to) => dispatchEvent(new CustomEvent('talvora-open-whats-new', { detail: { link: to } })), link);
  await expect(button(page, 'Share update')).toBeDisabled();
  // While the new update loads, the old one must be gone, or its text would stand under the new
  // address.
  await expect(front(page)).not.toContainText('Colchicine');
  answer();
  await expect(button(page, 'Share update')).toBeEnabled();
  await press(page, "Back to What's New");
  // The way back leads to the update that was open when the notification came, not to the list.
  await expect(page).toHaveURL(update);
  // Listening starts before the press, as the new tab could otherwise open unnoticed.
  const outside = context.waitForEvent('page');
  await press(page, /^Two drugs that must not meet/);
  await expect(await outside).toHaveURL('https://safety.example.org/notices/colchicine');
  await press(page, /^Familial Mediterranean fever/);
  await expect(page).toHaveURL(/\/content-(outline|viewer)\?.*contentId=4104/);
  await page.goto(update);
  await press(page, /^Colchicine, and what/);
  await expect(page).toHaveURL(/\/content-(outline|viewer)\?.*title=Colchicine/);
  await page.goto(update);
  await front(page).locator('.update-entry').getByText('gout', { exact: true }).click();
  await expect(page).toHaveURL(/\/content-(outline|viewer)\?.*contentId=4101/);
});

test('an outage is not told as an update that does not exist, and sponsors run nothing', async ({ page, phone }) => {
  await signIn(page, phone);
  await goWrong(page, '**/api/whats-new/detail/**', 'status=503');
  await page.goto('/whats-new/micrograms-in-full');
  await expect(front(page).getByText('بارگذاری به‌روزرسانی‌ها انجام نشد')).toBeVisible();
  await workAgain(page, '**/api/whats-new/detail/**');
  const takeOver = "document.title='taken over'";
  // The real answer is fetched and passed on with its status and headers; only ad_content_html is
  // exchanged, so the page meets an otherwise ordinary update.
  await page.route('**/api/whats-new/detail/**', async (route) => {
    const response = await route.fetch();
    const { item, ...reply } = await response.json();
    // Three ways in which markup could run a script: a picture that fails to load, a script
    // element and a link with a javascript: address. Each would change the title, which is
    // compared after the link was tapped.
    const advert = `<img src="x" onerror="${takeOver}"><script>${takeOver}</script><a href="javascript:${takeOver}">Tap here</a>`;
    await route.fulfill({ response, json: { ...reply, item: { ...item, ad_content_html: advert } } });
  });
  await press(page, 'تلاش مجدد');
  const advert = front(page).getByRole('complementary', { name: 'Sponsored content' });
  await expect(advert).toContainText('Sponsored · Elsewhere Media');
  await advert.getByText('Tap here').click();
  await expect(advert.locator('img')).toBeHidden();
  expect(await page.title()).not.toBe('taken over');
  await page.goto('/whats-new/no-such-update');
  await expect(front(page).getByText('این به‌روزرسانی بالینی یافت نشد.')).toBeVisible();
});
