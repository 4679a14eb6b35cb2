// What every command needs before it can run: the packages, and for tests a Chromium.
import { execFileSync, spawn, spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { createServer } from 'node:net';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/**
 * Blocks until the command ends. One that cannot start or dies by a signal has no status and
 * returns 1, so callers need only test for non-zero.
 */
export function run(command, args, options = {}) {
  return spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options }).status ?? 1;
}

/** Keeps what the command prints, so that others can run beside it. */
export function runQuietly(command, args) {
  // Never rejects: a command that cannot start resolves with status 1 and the reason as its
  // output.
  return new Promise((resolve) => {
    let output = '';
    const child = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'] });
    // Decoding in the stream keeps a character whole when its bytes are split between two chunks.
    for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text));
    child.on('error', ({ message }) => resolve({ status: 1, output: `${message}\n` }));
    child.on('close', (status) => resolve({ status: status ?? 1, output }));
  });
}

/** Several trees may run side by side on one machine. */
export function freePort(wanted = 0) {
  return new Promise((resolve, reject) => {
    // A wanted port that is taken gives way to one the system picks, as 0 asks for; only when that
    // fails too does the promise reject.
    const probe = createServer().once('error', () => (wanted ? resolve(freePort()) : reject(new Error('No port is free.'))));
    probe.listen(wanted, 'localhost', () => {
      const { port } = probe.address();
      // The port is handed over only once the probe has let go of it, so the caller can listen
      // there.
      probe.close(() => resolve(port));
    });
  });
}

export function installPackages() {
  // npm writes this file when it installs, so a package-lock.json newer than it means that the
  // packages are behind.
  const installed = join(root, 'node_modules/.package-lock.json');
  const lock = join(root, 'package-lock.json');
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs) return;
  console.log('Installing packages…');
  if (run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) {
    console.error('The packages could not be installed; see the lines above.');
    process.exit(1);
  }
}

const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function findBrowser() {
  if (process.env.CHROME_BIN) return process.env.CHROME_BIN;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    // The order of the folders in PATH counts before that of the names.
    const found = browserNames.map((name) => join(folder, name)).find(existsSync);
    if (found) return found;
  }
  return null;
}

/** Path of a Chromium, installed from Debian's packages where that is possible. */
export function ensureBrowser() {
  const found = findBrowser();
  if (found) return found;
  // Windows has no getuid, hence the optional call. Whoever is not root gets the message below
  // instead.
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    const quiet = { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
    // Unlike run, this throws when the command fails, so the install is not tried after a failed
    // update.
    execFileSync('apt-get', ['update', '-qq'], quiet);
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium'], quiet);
  }
  const installed = findBrowser();
  if (installed) return installed;
  console.error('The tests need Chromium: install it, or name one in CHROME_BIN.');
  process.exit(1);
}
