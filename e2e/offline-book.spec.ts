import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from '@playwright/test';
import { sessionKey, spotlightTourDonePrefix } from '../src/app/core/settings/storage-keys.ts';
import { DesktopShell, ownService } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';

let home: string;
test.beforeEach(() => (home = mkdtempSync(join(tmpdir(), 'talvora-hub-'))));
test.afterEach(() => rmSync(home, { recursive: true, force: true, maxRetries: 5 }));

test('a book downloaded from its hub opens there by itself, and can be read and searched without the server', async () => {
  const service = await ownService();
  const shell = await DesktopShell.open(home, service.address);
  const { page } = shell;
  await expect(page.getByText('Login / Register')).toBeVisible();
  await page.evaluate(
    async ([session, tour]) => {
      localStorage.setItem(session, await (await fetch('/local/session/09125550002')).text());
      localStorage.setItem(tour, '1');
    },
    [sessionKey, `${spotlightTourDonePrefix}home-v1`],
  );
  await page.reload();
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('procedures');
  await press(page, 'Procedures, One at a Time');
  await press(page, 'Offline');
  await press(page, 'Download');
  const contents = front(page).locator('app-hub-contents');
  await expect(contents.getByRole('button').first()).toBeVisible({ timeout: 20_000 });

  await service.stop();
  await contents.getByRole('button').first().click();
  await expect(contents.getByRole('button').nth(1)).toBeVisible();
  await front(page).getByRole('searchbox').fill('knee');
  await page.keyboard.press('Enter');
  await press(page, /^باز کردن: /);
  await expect(front(page).getByRole('article').first()).toContainText(/knee/i);
  await press(page, /^(Back|بازگشت)$/);
  await press(page, 'Back');
  await press(page, 'Back');
  await expect(button(page, 'Procedures, One at a Time')).toBeVisible();
  await shell.close();
});
