// Measures the built app in a real browser. Each file of tools/bench/ holds one figure:
// `export default { name, atMost, unit, measure: async ({ browser, address }) => number }`.
import { spawn } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { createInterface } from 'node:readline';
import { ensureBrowser, installPackages, root } from './prepare.mjs';

installPackages();
const executablePath = ensureBrowser();
const { buildClient } = await import('./build.mjs');
const { chromium } = await import('playwright');
await buildClient();

const service = spawn('node', ['--import', 'tsx', 'local-service/main.ts'], {
  cwd: root,
  env: { ...process.env, PORT: '0' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
let address;
for await (const line of createInterface(service.stdout)) {
  address = /http:\/\/\S+/.exec(line)?.[0];
  if (address) break;
}

const browser = await chromium.launch({ executablePath });
const folder = new URL('bench/', import.meta.url);
let exceeded = 0;
try {
  for (const file of readdirSync(folder).sort()) {
    const { name, atMost, unit, measure } = (await import(new URL(file, folder))).default;
    const value = await measure({ browser, address });
    const isHeld = value <= atMost;
    if (!isHeld) exceeded++;
    console.log(`${isHeld ? 'ok      ' : 'EXCEEDED'} ${name}: ${value.toFixed(1)} ${unit}, at most ${atMost}`);
  }
} finally {
  await browser.close();
  service.kill();
}
process.exit(exceeded ? 1 : 0);
