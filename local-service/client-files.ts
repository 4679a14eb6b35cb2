import { existsSync } from 'node:fs';
import { join } from 'node:path';
import files from '@fastify/static';
import type { FastifyInstance } from 'fastify';

const apiFolders = ['app', 'pwa', 'cursor', 'api', 'admin', 'files', 'local'];

/** Pages of the app have no file of their own: the host page answers for them, the app's router does the rest. */
function isAppPage(method: string, url: string): boolean {
  const path = url.split('?')[0];
  const [, folder] = path.split('/');
  return ['GET', 'HEAD'].includes(method) && !apiFolders.includes(folder) && !/\.\w+$/.test(path);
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
        const isHashed = /-[A-Z0-9]{8}\.\w+(\.br)?$/.test(path);
        response.setHeader('cache-control', isHashed ? 'public, max-age=31536000, immutable' : 'no-cache');
      },
    });
  }
  app.setNotFoundHandler((request, reply) => {
    if (isBuilt && isAppPage(request.method, request.url)) return reply.sendFile('index.html');
    return reply.status(404).send({ success: false, ok: false, message: 'Not found' });
  });
}
