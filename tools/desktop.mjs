// The app in a window of its own. TALVORA_API names another API server than this machine's.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { ensureBrowser, installPackages, root } from './prepare.mjs';

installPackages();
const browser = ensureBrowser();
/**
 * Imported only now, since it loads esbuild, which is there only once the packages are installed.
 */
const { buildClient } = await import('./build-client.mjs');
await buildClient();

const local = `http://localhost:${process.env.PORT ?? 4300}`;
const answers = () =>
  fetch(`${local}/api/__connectivity_probe__`).then(
    ({ status }) => status === 204,
    () => false,
  );
const start = (file, env = {}) =>
  spawn('node', ['--import', 'tsx', file], { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } });

/**
 * A service that already answers on this port is used and left running; only one started here is
 * killed at the end.
 */
const service = process.env.TALVORA_API || (await answers()) ? null : start('local-service/main.ts');
// Ends too when the service exits early. Without one, undefined is not null and nothing waits.
while (service?.exitCode === null && !(await answers())) await pause(100);
const shell = start('desktop/main.ts', { CHROME_BIN: browser, TALVORA_API: process.env.TALVORA_API ?? local });
const [status] = await once(shell, 'exit');
service?.kill();
// A shell ended by a signal has no status and counts as failed.
process.exit(status ?? 1);
