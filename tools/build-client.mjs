// Builds the client, unless the last build is newer than every source.
import { existsSync, readdirSync, statSync } from 'node:fs';
import { cp, readFile, rm, utimes, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { build } from 'esbuild';
import { compressFolder } from './compress.mjs';
import { packHostPage } from './host-page.mjs';
import { packScripts } from './pack-scripts.mjs';
import { root, run } from './prepare.mjs';

/** The settings that a client can be built with: those of this machine's service, or those of the release. */
const settingsFiles = {
  local: 'src/environments/environment.local.ts',
  production: 'src/environments/environment.ts',
};
const hostPage = 'index.html';
const inputs = [
  'src',
  'angular.json',
  'package-lock.json',
  'tsconfig.json',
  'tsconfig.app.json',
  'tools/host-page.mjs',
  'tools/pack-scripts.mjs',
];

function newest(path) {
  const stat = statSync(path);
  if (!stat.isDirectory()) return stat.mtimeMs;
  return Math.max(stat.mtimeMs, ...readdirSync(path).map((name) => newest(join(path, name))));
}

function isFresh(built) {
  const page = join(built, hostPage);
  return existsSync(page) && statSync(page).mtimeMs > Math.max(...inputs.map((path) => newest(join(root, path))));
}

/** The host page comes last: with it the build is whole. */
async function packApp(settings, built) {
  const compiled = join(root, 'dist/compiled', settings);
  const files = join(compiled, 'browser');
  const api = /\bapiBaseUrl: '([^']*)'/.exec(await readFile(join(root, settingsFiles[settings]), 'utf8'))[1];
  const packed = await packScripts({
    outputs: JSON.parse(await readFile(join(compiled, 'stats.json'), 'utf8')).outputs,
    read: (file) => readFile(join(files, file), 'utf8'),
    routes: await readFile(join(root, 'src/app/start/routes.ts'), 'utf8'),
  });
  await rm(built, { recursive: true, force: true });
  const isKept = (path) => !path.endsWith('.js') && path !== join(files, hostPage);
  await cp(files, built, { recursive: true, filter: (path) => path.includes('/assets/') || isKept(path) });
  for (const [name, text] of packed.scripts) await writeFile(join(built, name), text);
  await writeFile(join(built, hostPage), packHostPage(await readFile(join(files, hostPage), 'utf8'), { ...packed, api }));
}

/** Leaves the whole client in `dist/local` or `dist/production`. */
export async function buildClient(settings = 'local') {
  const built = join(root, 'dist', settings);
  if (!isFresh(built)) {
    console.log('Building the app…');
    const begun = new Date();
    if (run('npx', ['ng', 'build', '--configuration', settings, '--progress=false', '--stats-json'])) process.exit(1);
    await packApp(settings, built);
    // What was changed meanwhile is not in it.
    await utimes(join(built, hostPage), begun, begun);
  }
  await compressFolder(built);
  await buildBridge();
}

/** What the shell puts on the window; it writes two names before it. */
export async function buildBridge() {
  await build({
    entryPoints: [join(root, 'desktop/window/page/bridge.ts')],
    outfile: join(root, 'dist/desktop/bridge.js'),
    bundle: true,
    target: 'es2022',
    logLevel: 'error',
  });
}
