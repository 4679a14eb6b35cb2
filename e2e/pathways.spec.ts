/*
 * Walks through clinical pathways step by step and reads the plan that the answers lead to. Small
 * helpers find the parts of a step, `addressOf` and `openPathway` lead to a pathway, and the walk
 * helpers build on each other, so that both the browser tests and the desktop test can take the
 * same way. The tests in the `describe` block start signed in; the guest test and the desktop test
 * stand outside it because they sign in by their own means. The rest covers changed answers,
 * keyboard use, layout, links, failures and use without the server.
 */
import type { Page } from '@playwright/test';
import { signInOnDesktop, test as desktopTest } from './support/desktop-shell.ts';
import { front, press } from './support/front-page.ts';
import { codeFor, expect, goWrong, lookOutFor, signIn, test, workAgain } from './support/journey.ts';

const atrialFibrillation = 'Atrial fibrillation: preventing stroke';
const heartFailure = 'Heart failure: blocking aldosterone';
/**
 * Keyed by title, so that `openPathway` can find the page by the same words that it then expects
 * as its main heading.
 */
const ids: Readonly<Record<string, string>> = { [atrialFibrillation]: '7001', [heartFailure]: '7004' };
const articleCalls = /\/pwa\/book\/loadContent\//;

const heading = (page: Page, name: string) => front(page).getByRole('heading', { name, level: 2 });
/**
 * `exact` counts for a string only. A pattern such as /^Apixaban/ decides for itself and lets the
 * label go on after the name.
 */
const tick = (page: Page, name: string | RegExp) => front(page).getByLabel(name, { exact: true }).check();
const number = (page: Page, ask: string) => front(page).getByRole('spinbutton', { name: ask });
/**
 * Looked for in the whole page and not within `front`, unlike the parts of a step.
 */
const popup = (page: Page) => page.locator('ion-modal.pathway-popup');

/**
 * Takes the book's id and type from the first result of a search for its title, so no test has to
 * know them. A search without results makes the destructuring throw here, before any page is
 * opened. The request needs no sign-in, which the guest test relies on.
 */
async function addressOf(page: Page, contentId: string, bookTitle = 'UpToDate Pathways'): Promise<string> {
  const found = await page.request.get('/app/book/search', { params: { query: bookTitle } });
  const { result } = (await found.json()) as { result: { id: string; type: string }[] };
  const [{ id: bookId, type: bookType }] = result;
  return `/pathway-viewer?${new URLSearchParams({ bookId, bookType, contentId, title: 'Pathway' })}`;
}

const openPathway = async (page: Page, title: string) => {
  await page.goto(await addressOf(page, ids[title]));
  await expect(front(page).getByRole('heading', { name: title, level: 1 })).toBeVisible();
};

/** From the first page of the pathway on atrial fibrillation to its score. */
async function walkToScore(page: Page): Promise<void> {
  await press(page, 'Start Pathway');
  // `all()` does not wait: on a step that is not drawn yet it would return an empty list and
  // nothing would be ticked. Hence the first box must be visible before the loop.
  await expect(front(page).getByLabel('None of these').first()).toBeVisible();
  for (const none of await front(page).getByLabel('None of these').all()) await none.check();
  await press(page, 'Next');
  await press(page, 'No');
  await expect(heading(page, 'Risk of stroke')).toBeVisible();
}

/**
 * Goes on from the score to the choice of apixaban, after which the plan can be reviewed. The
 * answers decide what the first test finds in the plan: 2 points for an age from 75 and 1 for
 * hypertension make 3, and the clearance is (140 − 78) × 80 / (72 × 1.1) = 62.6 mL/min. Whoever
 * changes a number here has to change those expectations too.
 */
async function walkToMedicine(page: Page): Promise<void> {
  await walkToScore(page);
  await number(page, 'Age in years').fill('78');
  await tick(page, 'Hypertension');
  await press(page, 'Next');
  await number(page, 'Weight').fill('80');
  await number(page, 'creatinine').fill('1.1');
  await tick(page, 'Man');
  await press(page, 'Next');
  await tick(page, /^Apixaban/);
  await press(page, 'Next');
}

/**
 * Needs a step that offers the review button, and leaves the popup open, so a caller that goes on
 * with the pathway must close it first. `innerText` gives the text as it is laid out, with its
 * line breaks.
 */
async function readPlan(page: Page): Promise<string> {
  await press(page, 'Review Assessment & Plan');
  await expect(popup(page).getByRole('heading', { name: 'Assessment & Plan' })).toBeVisible();
  return popup(page).locator('.t-sheet-body').innerText();
}

test.describe('a pathway', () => {
  test.beforeEach(async ({ page, phone }) => signIn(page, phone));

  test('plans for the way now taken, and for nothing of the one before', async ({ page, context }) => {
    await openPathway(page, atrialFibrillation);
    await walkToMedicine(page);
    // After the last choice the focus has to be on the button for the plan, so that a keyboard
    // user can go straight on.
    await expect(page.getByRole('button', { name: 'Review Assessment & Plan' })).toBeFocused();
    const treated = await readPlan(page);
    expect(treated).toMatch(/Medications\s+Apixaban 5 mg by mouth twice daily/);
    // The `s` flag lets `.+` run over line breaks, so this also demands that the score stands
    // before the clearance.
    expect(treated).toMatch(/at the age of 78, points: 3.+Creatinine clearance 62\.6 mL\/min/s);
    expect(treated).not.toMatch(/rivaroxaban|edoxaban/i);
    // Back closes the plan first.
    await page.goBack();
    await expect(popup(page)).toHaveCount(0);

    await press(page, 'Previous step');
    await press(page, 'Back');
    await expect(heading(page, 'Risk of stroke')).toBeVisible();
    await expect(number(page, 'Age in years')).toHaveValue('78');
    await number(page, 'Age in years').fill('50');
    await tick(page, 'None of these');
    // "None of these" and the other boxes exclude each other. If the tick from the first way
    // stayed, hypertension would still count and the score below could not be 0.
    await expect(front(page).getByLabel('Hypertension')).not.toBeChecked();
    await press(page, 'Next');
    await expect(heading(page, 'No anticoagulant')).toBeVisible();
    const untreated = await readPlan(page);
    expect(untreated).toMatch(/at the age of 50, points: 0.+No anticoagulant now/s);
    // Each word belongs to the first way only: its medicine, its clearance and the unit of that,
    // the old age of 78 and the heading over medicines. One of them here would mean that answers
    // from steps no longer on the way still reach the plan.
    expect(untreated).not.toMatch(/apixaban|clearance|mL|78|Medications/i);

    // Without this permission the page's `readText` below could be refused.
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    // The line break, the angle brackets and the tag are there to show that notes are copied just
    // as typed, neither escaped nor taken for markup.
    await popup(page).getByLabel('Clinician Notes').fill('Na <130, K >5.5\n<b>again</b> on Monday');
    // The watch is set up before the click and asked after it, so a message that shows only
    // briefly is not missed.
    const isCopied = await lookOutFor(page, 'Copied to clipboard');
    await popup(page).getByRole('button', { name: 'Copy Assessment & Plan to Clipboard' }).click();
    await isCopied();
    const copied = await page.evaluate(() => navigator.clipboard.readText());
    // Anchored at both ends: the copy begins with the summary, and nothing may follow the notes.
    expect(copied).toMatch(/^Summary\nRisk of stroke.+\n\nClinician Notes\nNa <130, K >5\.5\n<b>again<\/b> on Monday$/s);
    await expect(popup(page).getByRole('status')).toHaveText('');
  });

  test('is filled in by keyboard, keeps what is typed, and keeps Next in sight', async ({ page }) => {
    await openPathway(page, heartFailure);
    await press(page, 'Start Pathway');
    const next = front(page).getByRole('button', { name: 'Next', exact: true });
    // The step is longer than the screen.
    await expect(next).toBeInViewport({ ratio: 1 });
    // The list with "None of these" is not there at the start; it comes only once earlier
    // questions of the step have been answered.
    await expect(front(page).getByLabel('None of these')).toHaveCount(0);
    await front(page).getByRole('combobox').selectOption('40% or less');
    const potassium = number(page, 'Potassium');
    await potassium.focus();
    // Typed without its point, 45 brings up the warning. One step left and a point then make it
    // 4.5. This works only if the field keeps its focus, its text and the place of the caret while
    // the warning comes and goes.
    await page.keyboard.type('45');
    await expect(front(page).getByText('Check this number.')).toBeVisible();
    await page.keyboard.press('ArrowLeft');
    await page.keyboard.type('.');
    await expect(potassium).toBeFocused();
    await expect(potassium).toHaveValue('4.5');
    await page.keyboard.press('Tab');
    // Persian digits have to be taken as numbers: this is the eGFR of 60 that is corrected to 65
    // further down.
    await page.keyboard.type('۶۰');
    await front(page).getByLabel('None of these').focus();
    await page.keyboard.press('Space');
    await expect(next).toBeInViewport({ ratio: 1 });
    // Another digit on the way, and one tap.
    await number(page, 'eGFR').focus();
    // From 60, Backspace at the end leaves 6, and the next digit makes 65. The field still has the
    // focus when "Next" is clicked, so the last digit must count without the field being left
    // first.
    await page.keyboard.press('End');
    await page.keyboard.press('Backspace');
    await page.keyboard.type('5');
    // The wheel scrolls the page, and the number stays.
    await number(page, 'eGFR').hover();
    const top = front(page).getByText('Step 2', { exact: true });
    // In a focused number field the wheel can change the number instead of scrolling. The line
    // "Step 2" coming into sight and leaving it again shows that the page moved both ways, while
    // the field still holds 65.
    await page.mouse.wheel(0, -500);
    await expect(top).toBeInViewport({ ratio: 1 });
    await page.mouse.wheel(0, 500);
    await expect(top).not.toBeInViewport({ ratio: 1 });
    await expect(number(page, 'eGFR')).toHaveValue('65');
    await next.click();
    await press(page, 'No');
    await expect(heading(page, 'The aldosterone blocker')).toBeVisible();

    await tick(page, /^Eplerenone/);
    await tick(page, 'Here');
    // Text that looks like a tag must appear as text, both in the step and in the plan; treated as
    // markup, "<b and c>" would vanish from the sentence.
    await front(page).getByRole('textbox').fill('a <b and c> d');
    await expect(front(page).getByText('To be called: a <b and c> d.')).toBeVisible();
    await press(page, 'Next');
    const plan = await readPlan(page);
    expect(plan).toMatch(/Medications\s+Eplerenone 25 mg.+eGFR 65 mL.+call a <b and c> d\..+Blood is taken here/s);
    // The plan may name the chosen medicine only, not the other option of the same step.
    expect(plan).not.toContain('Spironolactone');
  });

  test('keeps its date off the way back where letters are large', async ({ page }) => {
    // A narrow screen leaves as little room for the line as large letters do.
    await page.setViewportSize({ width: 330, height: 700 });
    await openPathway(page, atrialFibrillation);
    await press(page, 'Start Pathway');
    const back = (await front(page).getByRole('button', { name: 'Previous step' }).boundingBox())!;
    const date = (await front(page).getByText('Last updated').boundingBox())!;
    // The two boxes are apart if the date begins to the right of the button's right edge or not
    // above its lower edge. One of the two is enough, so the date may also wrap to a line below.
    expect(date.x > back.x + back.width || date.y >= back.y + back.height).toBe(true);
  });

  test('opens its notes, and other pathways from which Back returns', async ({ page }) => {
    await openPathway(page, heartFailure);
    const lastColumn = front(page).getByRole('columnheader', { name: 'Dose' });
    await front(page)
      .locator('.pathway-text')
      .first()
      .evaluate((text) => {
        // Six columns that ask for 300 pixels each come to 1800, so "Dose", the last one, lies
        // outside a narrow screen until the table is scrolled.
        const columns = ['Medicine', 'Indication', 'Contraindication', 'Creatinine clearance', 'Interval', 'Dose'];
        const cells = columns.map((column) => `<th style="min-width: 300px; color: #010203">${column}</th>`);
        text.insertAdjacentHTML('beforeend', `<table><tr>${cells.join('')}</tr></table>`);
      });
    // A wide table can be read to its end.
    await lastColumn.scrollIntoViewIfNeeded();
    await expect(lastColumn).toBeInViewport({ ratio: 0.9 });
    // In the dark theme an author's black would be black on black.
    await expect(lastColumn).not.toHaveCSS('color', 'rgb(1, 2, 3)');
    await press(page, 'Disclaimer');
    await expect(popup(page)).toContainText('limited summary');
    await popup(page).getByRole('button', { name: 'OK' }).click();
    await expect(popup(page)).toHaveCount(0);
    await press(page, 'Start Pathway');
    await front(page).getByRole('combobox').selectOption('40% or less');
    await number(page, 'Potassium').fill('4.5');
    await number(page, 'eGFR').fill('60');
    // A link within an option leaves the option alone.
    await front(page).getByRole('button', { name: 'salt substitute' }).click();
    await expect(popup(page)).toContainText('potassium chloride');
    await popup(page).getByRole('button', { name: 'Close' }).click();
    // The button for the link stands inside the option's label, so a click on it could also tick
    // the box.
    await expect(front(page).getByLabel(/salt substitute/)).not.toBeChecked();
    await tick(page, 'Addison disease');
    await press(page, 'Next');
    await press(page, 'Related Content');
    await popup(page).getByRole('button', { name: 'High potassium in adults' }).click();
    await expect(front(page).getByRole('heading', { name: 'High potassium in adults', level: 1 })).toBeVisible();
    // The related pathway has to begin at its own first step, not at the step reached in the one
    // before.
    await expect(front(page).getByText('Step 1', { exact: true })).toBeVisible();
    await page.goBack();
    await expect(front(page).getByRole('heading', { name: heartFailure, level: 1 })).toBeVisible();
    await press(page, 'Table of contents');
    await expect(page).toHaveURL(/bookhub/);
  });

  test('says what went wrong, and tries again', async ({ page }) => {
    const address = await addressOf(page, '7001');
    const faults = [
      ['refuse=Not in your subscription', 'Not in your subscription'],
      ['cut=500', /اتصال اینترنت|Could not load/],
      ['status=503', 'Service unavailable'],
    ] as const;
    // Each fault is set before the page is opened and lifted only after its message was seen, so
    // the three do not mix. The page is not loaded again after the last one: its message still
    // stands, and the press after the loop has to bring the pathway from there.
    for (const [fault, words] of faults) {
      await goWrong(page, articleCalls, fault);
      await page.goto(address);
      await expect(front(page).locator('app-page-state')).toContainText(words);
      await workAgain(page, articleCalls);
    }
    await press(page, 'تلاش مجدد');
    await expect(front(page).getByRole('button', { name: 'Start Pathway' })).toBeVisible();

    // From here the server works and the address is at fault: first an article that holds no
    // pathway, then an id that no article has, then no id at all. Each has its own message.
    await page.goto(await addressOf(page, '3003', 'Handbook of the Medical Ward'));
    await expect(front(page).locator('app-page-state')).toContainText('Pathway data is missing from this article.');
    await page.goto(await addressOf(page, '999999'));
    await expect(front(page).locator('app-page-state')).toContainText('Content not found');
    await page.goto(address.replace(/contentId=\d+/, ''));
    await expect(front(page).locator('app-page-state')).toContainText('Missing book or pathway id.');
  });
});

test('a guest is asked to sign in before a pathway, which then opens', async ({ page, phone }) => {
  await page.goto(await addressOf(page, '7001'));
  await expect(page).toHaveURL(/\/login\?returnUrl=/);
  await page.getByLabel('شماره موبایل').fill(phone);
  await page.getByRole('button', { name: 'دریافت کد تأیید' }).click();
  // The code is typed at the keyboard and goes to whatever has the focus, so the field must have
  // it first.
  await expect(page.getByLabel('کد تأیید ۵ رقمی')).toBeFocused();
  await page.keyboard.type(await codeFor(page, phone));
  // The visitor comes back to the pathway through `returnUrl`, without opening the address again.
  await expect(front(page).getByRole('button', { name: 'Start Pathway' })).toBeVisible();
});

desktopTest('a downloaded pathway is walked without the server', async ({ service, openShell }) => {
  desktopTest.slow();
  const { page } = await openShell();
  await signInOnDesktop(page);
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('pathways');
  // A tap on the list before would come to nothing.
  await expect(front(page).getByRole('button', { name: 'Cardiology in Questions', exact: true })).toHaveCount(0);
  await press(page, 'UpToDate Pathways');
  await press(page, 'Offline');
  await press(page, 'Download');
  const contents = front(page).locator('app-hub-contents');
  // The contents show that the download is done; stopping the service earlier could cut it off.
  await expect(contents.getByRole('button').first()).toBeVisible();
  await service.stop();
  await contents.getByRole('button').first().click();
  await contents.getByRole('button', { name: atrialFibrillation }).click();
  await walkToMedicine(page);
  expect(await readPlan(page)).toContain('Apixaban 5 mg by mouth twice daily');
});
