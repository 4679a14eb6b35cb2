/*
 * Loads the server only after the packages it imports are installed.
 */
import { installPackages } from './prepare.mjs';

installPackages();
await import('./serve.mjs');
