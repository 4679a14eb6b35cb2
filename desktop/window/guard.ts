import { randomBytes, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';

/** The app's own host name. Only the window that the shell opened finds the shell under it. */
export const windowHost = 'talvora.localhost';
export const windowOrigin = `http://${windowHost}`;

const cookieName = 'talvora-window';
/** The app asks without cookies whether the API server is there. */
const probe = '/api/__connectivity_probe__';
const newSecret = () => randomBytes(32).toString('base64url');

function isSame(one: string | undefined | null, other: string): boolean {
  const [given, wanted] = [Buffer.from(one ?? ''), Buffer.from(other)];
  return given.length === wanted.length && timingSafeEqual(given, wanted);
}

/** Tells the shell's own window from every other program and page on this machine. */
export class WindowGuard {
  private readonly secret = newSecret();
  private key: string | null = newSecret();

  /** Opens the app once: whoever comes with it is the window. */
  get firstAddress(): string {
    return `${windowOrigin}/open?key=${this.key}`;
  }

  /** The cookie for whoever brings the key, if nobody has before. */
  admit(request: IncomingMessage): string | null {
    const { pathname, searchParams } = new URL(request.url ?? '/', windowOrigin);
    if (pathname !== '/open' || !this.key || !isSame(searchParams.get('key'), this.key)) return null;
    this.key = null;
    return `${cookieName}=${this.secret}; Path=/; HttpOnly; SameSite=Strict`;
  }

  isWindow({ headers, url = '' }: IncomingMessage): boolean {
    if (headers.host !== windowHost) return false;
    if (url.startsWith(probe)) return true;
    const cookie = headers.cookie?.split('; ').find((part) => part.startsWith(`${cookieName}=`));
    return isSame(cookie?.slice(cookieName.length + 1), this.secret);
  }

  /** Calls of the bridge come from the app's own page, not from one that it shows. */
  isOwnPage(request: IncomingMessage): boolean {
    return this.isWindow(request) && request.headers.origin === windowOrigin;
  }
}

/** The window's cookies without the one that is for the shell alone. */
export const foreignCookies = (cookies = '') =>
  cookies.split('; ').filter((part) => !part.startsWith(`${cookieName}=`)).join('; ');
