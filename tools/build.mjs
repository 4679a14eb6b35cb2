// Builds the client for the local service, unless the last build is newer than every source.
import { existsSync, readdirSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { build } from 'esbuild';
import { compressFolder } from './compress.mjs';
import { root, run } from './prepare.mjs';

const built = join(root, 'dist/app/index.html');
const inputs = ['src', 'angular.json', 'package-lock.json', 'tsconfig.json', 'tsconfig.app.json'];

function newest(path) {
  const stat = statSync(path);
  if (!stat.isDirectory()) return stat.mtimeMs;
  return Math.max(stat.mtimeMs, ...readdirSync(path).map((name) => newest(join(path, name))));
}

export async function buildClient() {
  const isFresh = existsSync(built) && statSync(built).mtimeMs > Math.max(...inputs.map((path) => newest(join(root, path))));
  if (!isFresh) {
    console.log('Building the app…');
    // Without it the first page takes dozens of tiny files, which cost 30 kB more.
    process.env.NG_BUILD_OPTIMIZE_CHUNKS = '1';
    if (run('npx', ['ng', 'build', '--configuration', 'local', '--progress=false'])) process.exit(1);
  }
  await compressFolder(dirname(built));
  // The shell writes the two names before it.
  await build({
    entryPoints: [join(root, 'desktop/window/page/bridge.ts')],
    outfile: join(root, 'dist/desktop/bridge.js'),
    bundle: true,
    target: 'es2022',
    logLevel: 'error',
  });
}
