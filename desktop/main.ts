/*
 * Starts the shell with settings from the environment or defaults, opens its window, and ends the
 * process once openWindow has resolved.
 */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { startShell } from './shell.ts';

const { env } = process;

/** Where programs of this system keep their data. */
const dataFolders: Partial<Record<NodeJS.Platform, string>> = {
  darwin: join(homedir(), 'Library/Application Support'),
  win32: env.APPDATA ?? join(homedir(), 'AppData/Roaming'),
};

/**
 * TALVORA_HOME is taken as it stands; to the other folders "talvora" is added.
 */
const shell = await startShell({
  home:
    env.TALVORA_HOME ?? join(dataFolders[process.platform] ?? env.XDG_DATA_HOME ?? join(homedir(), '.local/share'), 'talvora'),
  apiServer: env.TALVORA_API ?? 'http://localhost:4300',
  clientFolder: fileURLToPath(new URL('../dist/local', import.meta.url)),
  browser: env.CHROME_BIN ?? 'chromium',
  switches: env.TALVORA_WINDOW?.split(' '),
}).catch((error) => {
  // Only a port in use gets a plain line and exit code 1; other failures are thrown on.
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Talvora is open already, or another program uses its port ${error.port}.`);
  process.exit(1);
});

await shell.openWindow();
shell.close();
process.exit();
