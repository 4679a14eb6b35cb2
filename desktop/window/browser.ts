import { spawn, type ChildProcess } from 'node:child_process';
import { windowHost } from './guard.ts';

export interface BrowserOptions {
  /** Path of a Chromium. */
  program: string;
  /** Where the shell listens. */
  port: number;
  /** More switches for it, as in "--headless=new". */
  switches?: readonly string[];
}

/** Makes a browser end with the shell, also when that is killed: it watches the pipe between them. */
export const endsWithShell = '--remote-debugging-pipe';

/**
 * A Chromium that finds the shell under the app's own name, whatever port it got: what the app stores in the browser
 * belongs to that name.
 */
export function startBrowser({ program, port, switches = [] }: BrowserOptions, profile: string, ...more: string[]): ChildProcess {
  const isRoot = process.getuid?.() === 0;
  return spawn(
    program,
    [
      `--user-data-dir=${profile}`,
      `--host-resolver-rules=MAP ${windowHost}:80 127.0.0.1:${port}`,
      '--no-first-run',
      '--no-default-browser-check',
      '--disable-component-update',
      ...(isRoot ? ['--no-sandbox'] : []),
      ...switches,
      ...more,
    ],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] },
  );
}

export const ended = (browser: ChildProcess): Promise<void> =>
  new Promise((resolve, reject) => {
    browser.once('error', reject);
    browser.once('exit', () => resolve());
  });
