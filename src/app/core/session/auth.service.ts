import { inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { environment } from '../../../environments/environment';
import { sessionKey, signingOutKey } from '../settings/storage-keys';
import { Watched } from '../state/watched';
import { clearPersonalEntries, readJson, readText, removeText, tryWriteText, writeText } from '../storage/local-store';
import { notStoredMessage } from '../texts';
import { DeviceService, type DeviceInfo } from './device.service';

export interface SessionUser {
  id?: string;
  username: string;
  token: string;
  /** Bearer token of calls under "/api/". */
  supportJwt?: string;
  sessionId?: unknown;
  firstName?: string;
  lastName?: string;
  phone?: string;
  expertiseId?: string;
  expertiseName?: string;
  isCompleteInfo: boolean;
  /** Only in sessions that earlier versions of the app stored. */
  bookIds?: string[];
}

export interface AuthSession {
  user: SessionUser;
  deviceId: string;
  platform: string;
  manufacturer: string;
  osVersion: string;
}

export interface AuthenticatedPayload {
  username: string;
  token: string;
  phone: string;
  userId: string;
  deviceId: string;
  sessionId: unknown;
  platform: string;
  manufacturer: string;
  osVersion: string;
  appVersion: string;
  version: string;
  deviceInfo: DeviceInfo;
  [field: string]: unknown;
}

export interface GuestPayload {
  username: 'guest';
  deviceId: string;
  platform: string;
  [field: string]: unknown;
}

type ProfileFields = Partial<Pick<SessionUser, 'firstName' | 'lastName' | 'phone'>> & { expertiseId?: unknown };

export function isUserProfileComplete(user?: ProfileFields | null): boolean {
  if (!user) return false;
  const named = [user.firstName, user.lastName, user.phone].every((field) => String(field ?? '').trim());
  return named && !!user.expertiseId;
}

/** The bearer token of "/api/" calls, or null when nobody is signed in. */
export function supportBearerToken(session?: AuthSession | null): string | null {
  return session?.user.supportJwt?.trim() || session?.user.token?.trim() || null;
}

const samePerson = (one: AuthSession | null, other: AuthSession | null) =>
  one?.user.id && other?.user.id ? one.user.id === other.user.id : one?.user.username === other?.user.username;

/** The one holder of the signed-in session, and the maker of the bodies that content calls send. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly device = inject(DeviceService);
  private readonly current = new Watched<AuthSession | null>(this.startingSession());

  readonly session$ = this.current.stream;
  /** The session for templates and computed values. */
  readonly sessionSignal = this.current.signal;

  /** The session is no longer stored; only the last calls in its name still go on. */
  private isSigningOut = false;

  private readonly refusals = new Subject<unknown>();
  /** Replies in which the server refused the session that stands. */
  readonly refused$ = this.refusals.asObservable();

  constructor() {
    window.addEventListener('storage', ({ key }) => (key === sessionKey || key === null) && this.followOtherWindows());
    // A page that the browser kept aside and shows again may have heard of nothing.
    window.addEventListener('pageshow', ({ persisted }) => persisted && this.followOtherWindows());
  }

  get session(): AuthSession | null {
    return this.current.value;
  }

  get isAuthenticated(): boolean {
    return !!(this.session?.user.username && this.session.user.token);
  }

  get isProfileComplete(): boolean {
    return isUserProfileComplete(this.session?.user);
  }

  get username(): string {
    return this.session?.user.username ?? '';
  }

  get hasExpertise(): boolean {
    return !!String(this.session?.user.expertiseId ?? '').trim();
  }

  get bookIds(): string[] {
    return this.session?.user.bookIds ?? [];
  }

  /** Stores, announces and returns the session; fails, leaving the old one, when the device cannot store it. */
  setSession(session: Pick<AuthSession, 'user'>): AuthSession {
    const stamped = this.stamp(session);
    if (this.isSigningOut) this.clearSignedOut();
    this.store(stamped);
    if (!samePerson(this.session, stamped)) clearPersonalEntries('another person');
    this.current.set(stamped);
    return stamped;
  }

  /** Whether a session with this token still stands, so that an answer may renew it. */
  holds(token: string): boolean {
    return this.session?.user.token === token && !this.isSigningOut;
  }

  refreshSessionDeviceMetadata(): void {
    if (this.session) this.setSession(this.session);
  }

  updateSessionUser(fields: Partial<SessionUser>): void {
    if (!this.session || this.isSigningOut) return;
    const user = { ...this.session.user, ...fields };
    this.setSession({ user: { ...user, isCompleteInfo: isUserProfileComplete(user) } });
  }

  /**
   * Takes the session off the device at once, so that a reload finds nobody signed in. What its last calls still need
   * stays until `logout`, or until the next start.
   */
  beginSignOut(): void {
    if (!this.session) return;
    this.isSigningOut = true;
    removeText(sessionKey);
    tryWriteText(signingOutKey, '1');
  }

  /** Forgets the session on this device. The server is told by `AuthApiService.signOut`. */
  logout(): void {
    this.clearSignedOut();
    this.current.set(null);
  }

  /** The server has ended the session. What only its person finds again on this device waits for them. */
  end(): void {
    removeText(sessionKey);
    clearPersonalEntries('another person');
    this.current.set(null);
  }

  noteRefusal(reply: unknown): void {
    this.refusals.next(reply);
  }

  /**
   * Ties an answer to the person who asked: the returned test is false as soon as somebody else, or nobody,
   * is signed in. What such an answer brings is neither stored nor shown.
   */
  whileSameUser(): () => boolean {
    const asked = this.session;
    return () => (asked ? !!this.session && samePerson(asked, this.session) : !this.session);
  }

  buildAuthenticatedPayload(fields: Record<string, unknown> = {}): AuthenticatedPayload {
    const user = this.session?.user;
    // The server reads the members in this order.
    return {
      username: user?.username ?? '',
      token: user?.token ?? '',
      phone: user?.phone ?? '',
      userId: user?.id ?? '',
      deviceId: this.device.getDeviceId(),
      sessionId: user?.sessionId ?? null,
      platform: this.device.getPlatform(),
      manufacturer: this.device.getManufacturer(),
      osVersion: this.device.getOsVersion(),
      appVersion: environment.appVersion,
      version: environment.appVersion,
      deviceInfo: this.device.describe(),
      ...fields,
    };
  }

  /** The body for services that also serve guests. */
  buildApiPayload(fields: Record<string, unknown> = {}): AuthenticatedPayload | GuestPayload {
    if (this.isAuthenticated) return this.buildAuthenticatedPayload(fields);
    return {
      username: 'guest',
      deviceId: this.device.getDeviceId(),
      platform: this.device.getPlatform(),
      ...fields,
    } as GuestPayload;
  }

  /** Whoever signs out, or signs in, in one window of the app does so in all of them. */
  private followOtherWindows(): void {
    const stored = this.readStoredSession();
    if (JSON.stringify(stored?.user) === JSON.stringify(this.session?.user)) return;
    this.isSigningOut = false;
    this.current.set(stored);
  }

  private clearSignedOut(): void {
    this.isSigningOut = false;
    clearPersonalEntries('sign-out');
  }

  private store(session: AuthSession): void {
    try {
      writeText(sessionKey, JSON.stringify(session));
      removeText(signingOutKey);
    } catch {
      throw new Error(notStoredMessage);
    }
  }

  private stamp({ user }: Pick<AuthSession, 'user'>): AuthSession {
    return {
      user,
      deviceId: this.device.getDeviceId(),
      platform: this.device.getPlatform(),
      manufacturer: this.device.getManufacturer(),
      osVersion: this.device.getOsVersion(),
    };
  }

  private startingSession(): AuthSession | null {
    // The last sign-out was cut short.
    if (readText(signingOutKey)) clearPersonalEntries('sign-out');
    return this.readStoredSession();
  }

  private readStoredSession(): AuthSession | null {
    if (!readText(sessionKey)) return null;
    const stored = readJson<AuthSession>(sessionKey);
    if (!stored) return null;
    if (!stored.user?.username || !stored.user.token) {
      removeText(sessionKey);
      return null;
    }
    return this.stamp(stored);
  }
}
