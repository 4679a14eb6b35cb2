import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { chromium, type Browser, type Page } from '@playwright/test';

const run = (file: string, env: NodeJS.ProcessEnv) =>
  spawn(process.execPath, ['--import', 'tsx', file], { env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'inherit'] });

/** A local service that a journey may stop. */
export async function ownService(): Promise<{ address: string; stop: () => Promise<unknown> }> {
  const service = run('local-service/main.ts', { PORT: '0' });
  for await (const line of createInterface(service.stdout)) {
    const address = /http:\/\/\S+/.exec(line)?.[0];
    service.stdout.resume();
    if (address) return { address, stop: () => end(service) };
  }
  throw new Error('The service did not start');
}

function end(child: ChildProcess): Promise<unknown> {
  const ended = once(child, 'exit');
  child.kill('SIGKILL');
  return ended;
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
    const shell = run('desktop/main.ts', { TALVORA_HOME: home, TALVORA_API: apiServer, TALVORA_WINDOW: '--headless=new --remote-debugging-port=0' });
    while (!existsSync(portFile)) await pause(50);
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${readFileSync(portFile, 'utf8').split('\n')[0]}`);
    const [page] = browser.contexts()[0].pages();
    return new DesktopShell(shell, browser, page);
  }

  /** As when somebody ends it by force; the window goes with it. */
  async kill(): Promise<void> {
    await end(this.shell);
  }

  /** As a reader closes the window. Answers with the shell's exit code. */
  async close(): Promise<number> {
    const ended = once(this.shell, 'exit');
    const session = await this.browser.newBrowserCDPSession();
    await session.send('Browser.close');
    return (await ended)[0];
  }
}
