import { spawn, type ChildProcess } from 'node:child_process';

/** Makes a browser end with the shell, also when that is killed: it watches the pipe between them. */
export const endsWithShell = '--remote-debugging-pipe';

/** A Chromium that keeps its own data in `profile`. */
export function startBrowser(program: string, profile: string, ...switches: string[]): ChildProcess {
  const isRoot = process.getuid?.() === 0;
  const always = [
    `--user-data-dir=${profile}`,
    '--no-first-run',
    '--no-default-browser-check',
    '--disable-component-update',
    '--disable-features=Translate',
  ];
  // Chromium refuses to start its sandbox for root.
  return spawn(program, [...always, ...(isRoot ? ['--no-sandbox'] : []), ...switches], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
  });
}

export const ended = (browser: ChildProcess): Promise<void> =>
  new Promise((resolve, reject) => {
    browser.once('error', reject);
    browser.once('exit', () => resolve());
  });
