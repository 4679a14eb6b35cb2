import { createHash, randomBytes } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { guidePagePolicy } from '../packages/sanford/page-policy.ts';

/** Pages that are shown one after the other; the oldest goes when there are more. */
const mostDocuments = 50;

/**
 * Serves pages and tools of the antimicrobial guide under a host name of their own: their scripts must reach neither what
 * the app has stored nor the bridge. Nobody can guess the name, and to browsers it is another site than the app, so that
 * the window's cookie does not come along.
 */
export class GuideFrames {
  private readonly host: string;
  private readonly documents = new Map<string, string>();
  private files: (path: string) => string | null = () => null;

  constructor(port: number) {
    this.host = `guide-${randomBytes(16).toString('hex')}.localhost:${port}`;
  }

  get origin(): string {
    return `http://${this.host}`;
  }

  /** Where tools come from: their documents by their place in the package. */
  serve(files: (path: string) => string | null): void {
    this.files = files;
  }

  /** A document under an address; the same key gives the same one. */
  register(html: string, key: string): string {
    const path = `/page/${createHash('sha256').update(key).digest('hex').slice(0, 32)}`;
    this.documents.delete(path);
    this.documents.set(path, html);
    if (this.documents.size > mostDocuments) this.documents.delete(this.documents.keys().next().value!);
    return this.origin + path;
  }

  /** False for requests to any other host. */
  answers({ headers, method, url = '/' }: IncomingMessage, response: ServerResponse): boolean {
    if (headers.host !== this.host) return false;
    const { pathname } = new URL(url, this.origin);
    const html = method === 'GET' ? (this.documents.get(pathname) ?? this.files(decodeURIComponent(pathname.slice(1)))) : null;
    const type = { 'content-type': 'text/html; charset=utf-8', 'x-content-type-options': 'nosniff', 'cache-control': 'no-store' };
    response.writeHead(html === null ? 404 : 200, { ...type, 'content-security-policy': guidePagePolicy }).end(html ?? '');
    return true;
  }
}
