import { defineConfig } from '@playwright/test';
import { ensureBrowser, freePort } from './tools/prepare.mjs';

// Every worker reads this file again and must find the same service.
const port = (process.env.JOURNEY_PORT ??= String(await freePort()));
// The desktop shell's journeys open it too.
const browser = (process.env.CHROME_BIN ??= ensureBrowser());
const address = `http://localhost:${port}`;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  workers: '75%',
  // A busy machine is slow, not wrong.
  timeout: 300_000,
  expect: { timeout: 60_000 },
  reporter: 'list',
  use: {
    baseURL: address,
    launchOptions: { executablePath: browser },
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'fa-IR',
    timezoneId: 'Asia/Tehran',
    screenshot: 'only-on-failure',
  },
  webServer: {
    command: 'node tools/serve.mjs',
    env: { PORT: port },
    // It may have to build the app first.
    timeout: 600_000,
    url: `${address}/api/__connectivity_probe__`,
    stderr: 'pipe',
  },
});
