import { existsSync } from 'node:fs';
import { join, relative } from 'node:path';
import files from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { apiFolders } from './api-folders.mjs';

/** Pages of the app have no file of their own: the host page answers for them, the app's router does the rest. */
function isAppPage(method: string, url: string): boolean {
  const path = url.split('?')[0];
  const [, folder] = path.split('/');
  return ['GET', 'HEAD'].includes(method) && !apiFolders.includes(folder) && !/\.\w+$/.test(path);
}

/** What the build names by its content: all but the host page, and the assets, which keep their names. */
function isNeverChanged(path: string, folder: string): boolean {
  return !relative(folder, path).startsWith('assets') && /-[\w-]{8}\.\w+(\.br)?$/.test(path);
}

/** Serves the built client, packed as `npm start` left it, with every page address leading to the app. */
export async function serveClient(app: FastifyInstance, folder: string): Promise<void> {
  const isBuilt = existsSync(join(folder, 'index.html'));
  if (isBuilt) {
    await app.register(files, {
      root: folder,
      preCompressed: true,
      cacheControl: false,
      setHeaders: (response, path) => {
        response.setHeader('cache-control', isNeverChanged(path, folder) ? 'public, max-age=31536000, immutable' : 'no-cache');
      },
    });
  }
  app.setNotFoundHandler((request, reply) => {
    if (isBuilt && isAppPage(request.method, request.url)) return reply.sendFile('index.html');
    return reply.status(404).send({ success: false, ok: false, message: 'Not found' });
  });
}
