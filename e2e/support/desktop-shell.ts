import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { chromium, expect, test as base, type Browser, type Page } from '@playwright/test';
import { sessionKey, spotlightTourDonePrefix } from '../../src/app/core/settings/storage-keys.ts';
import { bePatient } from './journey.ts';

const run = (file: string, env: NodeJS.ProcessEnv) =>
  spawn(process.execPath, ['--import', 'tsx', file], { env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'inherit'] });

async function end(child: ChildProcess): Promise<void> {
  if (child.exitCode !== null || child.signalCode) return;
  const ended = once(child, 'exit');
  child.kill('SIGKILL');
  await ended;
}

/** A local service that a journey may stop. */
export class OwnService {
  private constructor(
    private readonly process: ChildProcess,
    readonly address: string,
  ) {}

  static async start(): Promise<OwnService> {
    const service = run('local-service/main.ts', { PORT: '0' });
    for await (const line of createInterface(service.stdout)) {
      const address = /http:\/\/\S+/.exec(line)?.[0];
      service.stdout.resume();
      if (address) return new OwnService(service, address);
    }
    throw new Error('The service did not start');
  }

  stop = () => end(this.process);
}

/** The desktop shell with a window that nobody sees. */
export class DesktopShell {
  private constructor(
    private readonly shell: ChildProcess,
    private readonly browser: Browser,
    readonly page: Page,
  ) {}

  static async open(home: string, apiServer: string): Promise<DesktopShell> {
    const portFile = join(home, 'window/DevToolsActivePort');
    rmSync(portFile, { force: true });
    const shell = run('desktop/main.ts', {
      TALVORA_HOME: home,
      TALVORA_API: apiServer,
      TALVORA_WINDOW: '--headless=new --remote-debugging-port=0',
    });
    // The browser makes the file first and writes its port a moment later.
    const port = () => (existsSync(portFile) ? readFileSync(portFile, 'utf8').split('\n')[0] : '');
    while (!port()) await pause(50);
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port()}`, { timeout: 0 });
    const [context] = browser.contexts();
    const page = context.pages()[0] ?? (await context.waitForEvent('page'));
    await bePatient(page);
    return new DesktopShell(shell, browser, page);
  }

  /** As when somebody ends it by force; the window goes with it. */
  async kill(): Promise<void> {
    await end(this.shell);
    while (this.browser.isConnected()) await pause(20);
  }

  /** As a reader closes the window. Answers with the shell's exit code. */
  async close(): Promise<number> {
    const ended = once(this.shell, 'exit');
    const session = await this.browser.newBrowserCDPSession();
    await session.send('Browser.close');
    return (await ended)[0];
  }
}

interface DesktopJourney {
  /** Data folder of the shells, gone after the journey. */
  home: string;
  service: OwnService;
  /** Its server is the journey's own service unless another address is given. */
  openShell: (apiServer?: string) => Promise<DesktopShell>;
}

export const test = base.extend<DesktopJourney>({
  home: async ({}, use) => {
    const home = mkdtempSync(join(tmpdir(), 'talvora-desktop-'));
    await use(home);
    // A window that was killed with its shell still writes for a moment.
    await rm(home, { recursive: true, force: true, maxRetries: 10, retryDelay: 200 });
  },
  service: async ({}, use) => {
    const service = await OwnService.start();
    await use(service);
    await service.stop();
  },
  openShell: async ({ home, service }, use) => {
    const shells: DesktopShell[] = [];
    await use(async (apiServer = service.address) => {
      const shell = await DesktopShell.open(home, apiServer);
      shells.push(shell);
      return shell;
    });
    for (const shell of shells) await shell.kill();
  },
});

/** Signs in on a device that has seen the tour, with more that the app should find stored there at its start. */
export async function signInOnDesktop(page: Page, stored: Record<string, string> = {}, phone = '09125550001'): Promise<void> {
  // The first start on a device forgets whoever was signed in before.
  await expect(page.getByText('Login / Register')).toBeVisible();
  const session = await page.evaluate(async (who) => (await fetch(`/local/session/${who}`)).text(), phone);
  const entries = { [sessionKey]: session, [`${spotlightTourDonePrefix}home-v1`]: '1', ...stored };
  await page.evaluate((all) => Object.entries(all).forEach(([key, text]) => localStorage.setItem(key, text)), entries);
  await page.reload();
}

/** What the system tells the window of its network; the window itself comes from the shell and needs none. */
export async function tellOfNetwork(page: Page, isUp: boolean): Promise<void> {
  await page.evaluate((onLine) => {
    Object.defineProperty(navigator, 'onLine', { configurable: true, value: onLine });
    dispatchEvent(new Event(onLine ? 'online' : 'offline'));
  }, isUp);
}
