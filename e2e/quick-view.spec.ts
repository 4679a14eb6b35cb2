/*
 * Follows a signed-in reader through the quick view of a topic: from a search or the contents to
 * the cards, by role and depth, on to graphics and links, and into an exam. `topic` builds the
 * address for tests that start at the topic itself, and `cards` counts what is shown. Several
 * tests change or break the answers of single calls with `goWrong` or a route, and call
 * `workAgain` before the next case, since all cases of a test share one page.
 */
import type { Page } from '@playwright/test';
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

const topic = (contentId: string, more = '') => `/zelvane/topic?contentId=${contentId}&title=Topic${more}`;
const cards = (page: Page) => front(page).locator('app-labelled-cards .card');
const role = (page: Page, name: string) => front(page).getByLabel('Role').selectOption(name);
const extractCall = '**/pwa/book/zelvaneExtract';

test.beforeEach(async ({ page, phone }) => {
  await signIn(page, phone);
});

test('a search leads to a quick answer in three taps; role and depth change it at once, and the role is kept', async ({
  page,
}) => {
  await page.goto('/zelvane');
  const field = front(page).getByRole('searchbox');
  await field.fill('ketoacidosis');
  await field.press('Enter');
  await press(page, /doses by the hour/);
  await press(page, 'Quick answer');
  await expect(cards(page).first()).toContainText('Do not miss');
  await expect(cards(page).first()).toContainText('Potassium');
  // Role and depth each change the number: five cards at first, three as GP, five again as GP with
  // "3 min", and none under "Full", which shows the text of the topic instead. The page is not
  // loaded again in between.
  await expect(cards(page)).toHaveCount(5);
  await role(page, 'GP');
  await expect(cards(page)).toHaveCount(3);
  await press(page, '3 min');
  await expect(cards(page)).toHaveCount(5);
  await press(page, 'Full');
  await expect(cards(page)).toHaveCount(0);
  await expect(front(page).locator('.panel')).toContainText('Never start insulin while potassium is below 3.5 mmol/L');
  // Only the reload shows that the role is stored and not just held by the page.
  await page.reload();
  await expect(front(page).getByLabel('Role')).toHaveValue('GP');

  // The reference's own search leads there as well, and back to its place in the contents.
  await page.goto(`/table-of-content?bookId=${uptodateBookId}`);
  await press(page, 'Endocrinology');
  await press(page, 'Quick view');
  await front(page).getByRole('searchbox').fill('ketoacidosis');
  await front(page).getByRole('searchbox').press('Enter');
  await press(page, /doses by the hour/);
  // `tocPath` carries the place in the contents along.
  await expect(page).toHaveURL(/\/zelvane\/topic\?contentId=1006&.*tocPath=\d/);
  await expect(button(page, 'Quick answer')).toBeVisible();
  await page.goBack();
  // Back must return to the contents with "Quick view" still switched on, not to their first
  // state.
  await expect(button(page, 'Quick view')).toHaveAttribute('aria-pressed', 'true');
  await page.goto('/reference');
  await front(page).getByRole('searchbox').fill('ketoacidosis');
  await front(page).getByRole('searchbox').press('Enter');
  await press(page, /doses by the hour/);
  await expect(page).toHaveURL(/\/zelvane\/topic\?contentId=1006/);
});

test('without an extract, with a thin one or without the topic the page says so and shows what there is', async ({ page }) => {
  // This topic has no extract. The page says so, but the quick answer still has cards to show.
  await page.goto(topic('2402'));
  await expect(front(page).getByText('Clinical cards unavailable')).toBeVisible();
  await press(page, 'Quick answer');
  await expect(cards(page).first()).toBeVisible();

  // Even with a thin extract the potassium card and the exam have to be there.
  await goWrong(page, extractCall, 'ai=thin');
  await page.goto(topic('1006'));
  await press(page, 'Quick answer');
  await expect(cards(page).first()).toContainText('Potassium');
  await press(page, 'Exam prep');
  await expect(button(page, /Start full exam/)).toBeVisible();
  await workAgain(page, extractCall);

  await page.route(extractCall, async (route) => {
    const response = await route.fetch();
    // The real answer is fetched and one dose in it is changed, from 3.5 to 35 mmol/L; `replace`
    // with a string touches the first occurrence only. The topic does not contain the new dose, so
    // the page has to name it as not found instead of showing it like the others.
    await route.fulfill({ response, body: (await response.text()).replace('3.5 mmol/L', '35 mmol/L') });
  });
  await page.goto(topic('1006'));
  await press(page, 'Quick answer');
  await expect(front(page).getByText('Not found in this topic: 35 mmol/L')).toBeVisible();
  await workAgain(page, extractCall);

  // An id without a topic and an address without an id are different cases: the first ends in an
  // alert, the second in a message of its own.
  await page.goto(topic('99999999'));
  await expect(front(page).getByRole('alert')).toBeVisible();
  await page.goto('/zelvane/topic');
  await expect(front(page).getByText('Missing topic id.')).toBeVisible();

  await goWrong(page, '**/pwa/book/loadContent/**', 'status=503');
  await page.goto(topic('1006'));
  await expect(front(page).getByRole('alert')).toBeVisible();
  await workAgain(page, '**/pwa/book/loadContent/**');
  // The fault has been lifted, so the button in the alert can load the topic without a new visit
  // to the address.
  await front(page).getByRole('alert').getByRole('button').click();
  await expect(button(page, 'Quick answer')).toBeVisible();
});

test('a failed search is not told as one that found nothing', async ({ page }) => {
  await page.goto('/zelvane');
  const field = front(page).getByRole('searchbox');
  await goWrong(page, '**/pwa/book/uptodateSearch', 'status=503');
  await field.fill('sepsis');
  await field.press('Enter');
  await expect(front(page).getByRole('alert')).toContainText('Could not search');
  await workAgain(page, '**/pwa/book/uptodateSearch');
  // Now the search works and has no match, which is the case that must not look like the failure
  // above.
  await field.fill('qqqqzz');
  await field.press('Enter');
  await expect(front(page).getByText('No topics found.')).toBeVisible();
});

test('contents, graphics and links: each Back takes one step', async ({ page }) => {
  await page.goto('/home');
  await page.goto('/zelvane');
  await press(page, 'Respiratory Medicine');
  await press(page, /adults: treatment/);
  await press(page, 'Where To Treat');
  await press(page, '3 min');
  await front(page).getByRole('link', { name: 'Full article' }).click();
  await expect(page.locator('app-content-viewer #topicText')).toBeVisible();
  // The full article was a page of its own, so Back returns to the topic, where the table can be
  // opened.
  await page.goBack();
  await press(page, /table 1/);
  await expect(page.locator('app-topic-gallery table')).toBeVisible();
  // The gallery lies over the topic but takes a Back of its own; the topic beneath must stay, as
  // the next press uses it.
  await page.goBack();
  await expect(page.locator('app-topic-gallery')).toHaveCount(0);
  await press(page, 'Full');
  await press(page, 'Treatment At Home');
  await front(page)
    .locator('a.drug', { hasText: /^amoxicillin$/ })
    .click();
  await expect(front(page).getByRole('heading', { name: 'Amoxicillin: drug information' })).toBeVisible();
  await press(page, 'Back');
  await expect(front(page).getByRole('heading', { name: /pneumonia in adults/ })).toBeVisible();
  // Two presses undo two steps: from the drug to the topic, and from the topic to the contents
  // from which it was opened.
  await press(page, 'Back');
  await expect(button(page, /adults: treatment/)).toBeVisible();
});

test('an exam is built, taken, scored, reviewed and taken again without a request', async ({ page }) => {
  let requests = 0;
  // Adds 1 for each request whose address ends in the exam call and 0 for others. It is set up
  // before the page opens, so no request escapes the count.
  page.on('request', (request) => (requests += Number(request.url().endsWith('/zelvaneExam'))));
  await goWrong(page, '**/pwa/book/zelvaneExam', 'ai=thin');
  await page.goto(topic('1005'));
  await press(page, 'Exam');
  await press(page, /Start full exam/);
  await press(page, 'Start exam');
  await press(page, /0\.5 mg/);
  await press(page, 'Next');
  // After "Next" the focus moves to the main part, so that a keyboard or screen reader user starts
  // at the new question.
  await expect(front(page).locator('main')).toBeFocused();
  await press(page, /0\.2 mg/);
  await press(page, 'Next');
  // The last question is still open, and an exam with an unanswered question cannot be submitted.
  await expect(button(page, 'Submit exam')).toBeDisabled();
  await press(page, /True/);
  // The second click of two on "Next" meets "Submit exam", which is not meant.
  await press(page, 'Previous');
  // Both clicks are made inside the page, with no more than a frame between seeing "Submit exam"
  // and clicking it, which is faster than separate steps of the test could be. The parent is
  // remembered before the first click because the button itself may be replaced by then.
  await button(page, 'Next').evaluate(async (next: HTMLElement) => {
    const place = next.parentElement!;
    next.click();
    while (!place.textContent.includes('Submit exam')) await new Promise(requestAnimationFrame);
    place.querySelector<HTMLElement>('button:last-child')!.click();
  });
  // This question can still be answered, so the fast second click did not end the exam.
  await press(page, /True/);
  await press(page, 'Submit exam');
  // Two right answers out of three are 66.7 percent, shown rounded as 67%.
  await expect(front(page).getByText('67%')).toBeVisible();
  await expect(front(page).getByText('2 of 3 correct')).toBeVisible();
  await press(page, /Review answers/);
  await expect(front(page).getByText('Question 3 · Incorrect')).toBeVisible();
  await press(page, 'Retake exam');
  await expect(button(page, 'Start exam')).toBeVisible();
  // Building, scoring, reviewing and starting over together made one request; the retake uses the
  // questions already there.
  expect(requests).toBe(1);
  await press(page, 'Back');
  await expect(button(page, 'Quick answer')).toBeVisible();
});
