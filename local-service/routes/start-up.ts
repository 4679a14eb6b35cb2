import { readFileSync } from 'node:fs';
import type { Area } from '../service.ts';

const { version: latestVersion } = JSON.parse(readFileSync(new URL('../../package.json', import.meta.url), 'utf8'));
const oldestUsable = '7.0.0';

/** Versions compare number by number: 7.10 is newer than 7.9. */
function isOlder(version: string, than: string): boolean {
  return version.localeCompare(than, 'en', { numeric: true }) < 0;
}

/** What the app asks before its first page: settings, whether the service is there, whether it is up to date. */
export default ((app) => {
  app.get('/pwa/app/config', (request) => ({
    downloadServer: `${request.protocol}://${request.host}/files`,
    medicalAiMaxAttachmentsPerMessage: 8,
  }));

  app.get('/api/__connectivity_probe__', (_request, reply) => reply.status(204).send());

  app.post<{ Body: { currentVersion?: string } }>('/api/v1/version/check', ({ body }) => {
    const current = String(body?.currentVersion ?? '');
    return {
      forceUpdate: isOlder(current, oldestUsable),
      suggestUpdate: isOlder(current, latestVersion),
      latestVersion,
      downloadUrl: 'https://www.talvora.example/download',
      releaseNotes: '',
      message: '',
    };
  });
}) satisfies Area;
