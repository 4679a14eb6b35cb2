// The local service with the app, built first where it is stale.
import { register } from 'tsx/esm/api';
import { buildClient } from './build-client.mjs';

await buildClient();
register();
await import('../local-service/main.ts');
