import { installPackages, run } from './prepare.mjs';

installPackages();
const { buildClient } = await import('./build.mjs');
await buildClient();
process.exit(run('node', ['--import', 'tsx', 'local-service/main.ts', ...process.argv.slice(2)]));
