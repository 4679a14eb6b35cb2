import { playwright } from '@vitest/browser-playwright';
import { ensureBrowser } from './tools/prepare.mjs';

/**
 * Each test file gets a page of its own: services and mocks of one never meet those of another. A busy machine is slow,
 * not wrong: the browser has time to start and a test to run, and each ends as soon as what it waits for has happened.
 */
export default {
  resolve: { conditions: ['browser'] },
  test: {
    isolate: true,
    testTimeout: 60_000,
    hookTimeout: 60_000,
    browser: {
      enabled: true,
      headless: true,
      connectTimeout: 300_000,
      provider: playwright({ contextOptions: { colorScheme: null }, launchOptions: { executablePath: ensureBrowser() } }),
      instances: [{ browser: 'chromium' }],
    },
  },
};
