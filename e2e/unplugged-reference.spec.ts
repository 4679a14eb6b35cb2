/*
 * Drives the desktop shell through one journey: download the reference package, open an article
 * and three lists while connected, then cut the cable and ask for the same again. The shell is
 * opened on the address that the cable lays, so pulling the cable takes the server away while the
 * window goes on. The connected half has to come first, because it leaves behind the visits and
 * lists that the second half expects to find.
 */
import { signInOnDesktop, tellOfNetwork, test } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect } from './support/journey.ts';
import { NetworkCable } from './support/network-cable.ts';

test('with the server gone the downloaded reference is searched and read, and lists show what was seen before', async ({
  service,
  openShell,
}) => {
  test.slow();
  const cable = new NetworkCable(service.address);
  const { page } = await openShell(await cable.lay());
  await signInOnDesktop(page, {}, '09125550008');
  await press(page, /^UpToDate — /);
  await press(page, 'Offline');
  await expect(front(page)).toContainText('Go Online or download the package.');
  await press(page, 'Download');
  await expect(front(page).getByText('Offline package ready')).toBeVisible();
  await press(page, 'Cardiology');
  await press(page, 'Rhythm');
  await press(page, /^Atrial fibrillation/);
  await expect(page).toHaveURL(/content-(outline|viewer)/);
  await press(page, /^(Back|بازگشت)/);
  const lists = ['History', 'Most views', 'Bookmarks'];
  for (const list of lists) {
    await press(page, list);
    // The bookmark list is recognised by an entry other than the article, since this journey opens
    // the article but bookmarks nothing.
    await expect(front(page).locator('app-kept-items')).toContainText(
      list === 'Bookmarks' ? 'No graphic' : 'Atrial fibrillation',
    );
    await press(page, 'Back');
  }

  cable.pull();
  await tellOfNetwork(page, false);
  await expect(front(page).getByText('Offline', { exact: true }).first()).toBeVisible();
  for (const list of lists) {
    await press(page, list);
    await expect(front(page).locator('app-kept-items')).toContainText(
      list === 'Bookmarks' ? 'No graphic' : 'Atrial fibrillation',
    );
    await press(page, 'Back');
  }
  await press(page, 'Highlights');
  await expect(front(page)).toContainText('اتصال اینترنت برقرار نیست.');
  await press(page, 'Back');
  await front(page).getByRole('searchbox', { name: 'Search UpToDate' }).fill('asthma');
  await page.keyboard.press('Enter');
  await press(page, /^Asthma: diagnosis/);
  // The parameter has to follow the route in the address, so an article opened without offline=1
  // fails here.
  await expect(page).toHaveURL(/content-(outline|viewer).*offline=1/);
  await expect(button(page, /^(Back|بازگشت)/)).toBeVisible();
  cable.remove();
});
