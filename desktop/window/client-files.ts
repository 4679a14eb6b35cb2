/*
 * Answers GET requests from the folder of the built client. A page navigation gets the host page
 * whatever its path; other requests need a known extension and an existing file. When the result
 * is false the response is untouched, so the caller can still answer it in another way.
 */
import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';

const types: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.webmanifest': 'application/manifest+json',
};

/** The build names all files by their content but the host page, and the assets. */
const isHashed = /^(?!.*\bassets\b).*-[\w-]{8}\.\w+$/;

/** The built client. Every page address leads to its host page, which loads the bridge before anything else. */
export class ClientFiles {
  constructor(private readonly folder: string) {}

  answers(request: IncomingMessage, response: ServerResponse): boolean {
    if (request.method !== 'GET') return false;
    if (request.headers['sec-fetch-dest'] === 'document') {
      // Placed first in the head, the plain script runs before the scripts that follow it.
      const page = readFileSync(join(this.folder, 'index.html'), 'utf8').replace(
        '<head>',
        '<head><script src="/desktop/bridge.js"></script>',
      );
      response.writeHead(200, { 'content-type': types['.html'], 'cache-control': 'no-cache' }).end(page);
      return true;
    }
    const { pathname } = new URL(request.url ?? '/', 'http://window');
    // Decoding comes before normalizing, so that encoded slashes are resolved too: `/a/..%2Fb.js`
    // leads to `/b.js`.
    const file = join(this.folder, normalize(decodeURIComponent(pathname)));
    const type = types[extname(file)];
    if (!type || !file.startsWith(this.folder) || !existsSync(file) || !statSync(file).isFile()) return false;
    // A hashed name such as `/main-AB12CD34.js` may be kept for a year, since new content gets a
    // new name; `/assets/logo-AB12CD34.png` is checked again on each use.
    const cache = isHashed.test(pathname) ? 'public, max-age=31536000, immutable' : 'no-cache';
    response.writeHead(200, { 'content-type': type, 'cache-control': cache });
    createReadStream(file).pipe(response);
    return true;
  }
}
