// A shell without a window, in a process of its own, so that a test can kill it. Prints how to open the app.
import { startShell } from '../shell.ts';

const [home, apiServer = 'http://127.0.0.1:9'] = process.argv.slice(2);
const { firstAddress } = await startShell({ home, apiServer, clientFolder: home, browser: process.env.CHROME_BIN ?? 'chromium' });
console.log(firstAddress);
