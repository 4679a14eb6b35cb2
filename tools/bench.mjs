// Measures the built app in a real browser. Each file of tools/bench/ holds one figure:
// `export default { name, atMost, unit, measure: async ({ browser, address }) => number }`, or `{ value, where }`.
// Words after the command choose the files whose names hold one of them: `npm run bench -- ward chapter`.
import { spawn } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { createInterface } from 'node:readline';
import { ensureBrowser, installPackages, root } from './prepare.mjs';

installPackages();
const executablePath = ensureBrowser();
const { buildClient } = await import('./build-client.mjs');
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
const chosen = process.argv.slice(2);
const files = readdirSync(folder).filter((file) => !chosen.length || chosen.some((word) => file.includes(word)));
let exceeded = 0;
try {
  for (const file of files.sort()) {
    const figure = (await import(new URL(file, folder))).default;
    const { name, atMost, unit } = figure;
    const measured = await figure.measure({ browser, address });
    const { value, where } = typeof measured === 'number' ? { value: measured } : measured;
    const isHeld = value <= atMost;
    if (!isHeld) exceeded++;
    console.log(
      `${isHeld ? 'ok      ' : 'EXCEEDED'} ${name}: ${value.toFixed(2)} ${unit}, at most ${atMost}${where ? ` (${where})` : ''}`,
    );
  }
} finally {
  await browser.close();
  service.kill();
}
process.exit(exceeded ? 1 : 0);
