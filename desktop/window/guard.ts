import { randomBytes, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';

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
  /** Browsers lead every name that ends so to this machine, and keep what the app stores apart from other local pages. */
  readonly host: string;
  readonly origin: string;

  constructor(port: number, name: string) {
    this.host = `${name}.localhost:${port}`;
    this.origin = `http://${this.host}`;
  }

  /** Opens the app once: whoever comes with it is the window. */
  get firstAddress(): string {
    return `${this.origin}/open?key=${this.key}`;
  }

  /** The cookie for whoever brings the key, if nobody has before. */
  admit(request: IncomingMessage): string | null {
    const { pathname, searchParams } = new URL(request.url ?? '/', this.origin);
    if (pathname !== '/open' || !this.key || !isSame(searchParams.get('key'), this.key)) return null;
    this.key = null;
    return `${cookieName}=${this.secret}; Path=/; HttpOnly; SameSite=Strict`;
  }

  isWindow({ headers, url = '' }: IncomingMessage): boolean {
    if (headers.host !== this.host) return false;
    if (url.startsWith(probe)) return true;
    const cookie = headers.cookie?.split('; ').find((part) => part.startsWith(`${cookieName}=`));
    return isSame(cookie?.slice(cookieName.length + 1), this.secret);
  }

  /** Calls of the bridge come from the app's own page, not from one that it shows. */
  isOwnPage(request: IncomingMessage): boolean {
    return this.isWindow(request) && request.headers.origin === this.origin;
  }
}

/** The window's cookies without the one that is for the shell alone. */
export const foreignCookies = (cookies = '') =>
  cookies
    .split('; ')
    .filter((part) => !part.startsWith(`${cookieName}=`))
    .join('; ');
