// Makes the release in dist/production; `npm run build -- local` makes what `npm start` serves, in dist/local.
import { installPackages } from './prepare.mjs';

installPackages();
const { buildClient } = await import('./build-client.mjs');
await buildClient(process.argv[2] ?? 'production');
