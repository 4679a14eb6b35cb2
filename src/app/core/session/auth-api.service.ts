import { inject, Injectable } from '@angular/core';
import { defer, delayWhen, from, lastValueFrom, map, of, switchMap, tap, type Observable } from 'rxjs';
import { appVersionNumber } from '../platform/runtime';
import { sessionChangedMessage } from '../texts';
import { ApiClient } from '../transport/api-client';
import type { ServerReply } from '../transport/server-reply';
import { withTimeLimitEverywhere } from '../transport/time-limit';
import { AuthService, isUserProfileComplete, type AuthSession } from './auth.service';
import { BeforeSignOutService } from './before-sign-out.service';
import { DeviceIdentityRecoveryService } from './device-identity-recovery.service';
import { DeviceService, type DeviceInfo } from './device.service';
import { loginIdentity, loginReplyErrorText, loginToken } from './login-messages';
import { PushNotificationService } from './push-notification.service';

export interface SignInUser {
  id?: string | number;
  username?: string;
  phone?: string;
  token?: string;
  sessionId?: unknown;
  firstName?: string;
  lastName?: string;
  expertiseId?: string | number;
  expertiseName?: string;
}

/** One of several accounts that share a phone number. */
export interface SignInAccount {
  userId: string;
  displayName?: string;
  label?: string;
  username?: string;
}

export interface SignInReply extends ServerReply {
  status?: string;
  accounts?: SignInAccount[];
  user?: SignInUser;
  loginToken?: string;
  supportJwt?: string;
}

/** The answer to asking for a code or for the password step. */
export interface SignInStartReply extends ServerReply {
  username?: string;
  pin?: unknown;
}

export type SignInResult = { type: 'session'; session: AuthSession } | { type: 'multiple'; accounts: SignInAccount[] };

/** A server that does not answer must not keep somebody signed in on a shared device. */
const signOutLimitMs = 3000;

/**
 * A slow answer is waited for, on phones and in the shell too: the code may be sent, or spent, before it comes. What stands
 * before the server gives up after a minute, so nothing comes later.
 */
const patiently = withTimeLimitEverywhere(90_000);

const accountsMissing = 'چند حساب مرتبط با این شماره یافت شد اما لیست حساب‌ها دریافت نشد.';

/** The sign-in calls. Failures of a call pass unchanged; a reply that brings no session fails with its reason. */
@Injectable({ providedIn: 'root' })
export class AuthApiService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly device = inject(DeviceService);
  private readonly identityRecovery = inject(DeviceIdentityRecoveryService);
  private readonly push = inject(PushNotificationService);
  private readonly beforeSignOut = inject(BeforeSignOutService);

  /** Asks for a one-time code, or learns that the user name has a password. */
  sendPhoneOrUsername(identifier: string, options: { preferPassword?: boolean } = {}): Observable<SignInStartReply> {
    return this.attempt<SignInStartReply>('/cursor/sendPhoneOrUsername', () => ({
      identifier: identifier.trim(),
      version: appVersionNumber(),
      deviceInfo: this.buildDeviceInfo(),
      ...(options.preferPassword && { preferPassword: true }),
    }));
  }

  /** The answer signs nobody in before `isWanted` says something. */
  loginWithPassword(username: string, password: string, isWanted?: Observable<unknown>): Observable<SignInResult> {
    const read = (reply: SignInReply): SignInResult => ({ type: 'session', session: this.toSession(reply) });
    return this.signIn('/cursor/login', { username: username.trim(), password }, read, isWanted);
  }

  /** The account is named when the number belongs to several and one was chosen. */
  confirmPin(phone: string, pin: string, userId?: string, isWanted?: Observable<unknown>): Observable<SignInResult> {
    const account = userId?.trim();
    const who = { phone: phone.trim(), pin: pin.trim(), ...(account && { userId: account }) };
    const read = (reply: SignInReply) => this.toPinConfirmResultFromResponse(reply);
    return this.signIn('/cursor/confirmPin', who, read, isWanted);
  }

  /** The server sends a new password; the reply says whether it did. */
  forgetPassword(username: string): Observable<ServerReply> {
    return this.api.postPlain('/cursor/forgetPassword', { username: username.trim() }, patiently);
  }

  /** Tells the server and then forgets the session here. When the call fails, the session stays. */
  logout(): Observable<unknown> {
    return defer(() => {
      const token = this.auth.session?.user.token;
      void this.push.unregisterCurrentToken();
      return from(this.beforeSignOut.run()).pipe(
        switchMap(() => this.api.postPlain('/cursor/logout', { ...(token && { token }) })),
        // Whoever has signed in again meanwhile has another token, and stays.
        tap(() => this.auth.session?.user.token === token && this.auth.logout()),
      );
    });
  }

  /** Ends the session on this device within a moment, whether the server could be told or not. */
  async signOut(): Promise<void> {
    const token = this.auth.session?.user.token;
    // The call goes on when nobody waits for it any more, so that the server ends the session too.
    const told = lastValueFrom(this.logout(), { defaultValue: null }).catch(() => null);
    this.auth.beginSignOut();
    await Promise.race([told, new Promise((resolve) => setTimeout(resolve, signOutLimitMs))]);
    // Whoever has signed in again meanwhile has another token, and stays.
    if (token && this.auth.session?.user.token === token) this.auth.logout();
  }

  /** Takes over the session that a resume reply brings. */
  applyLoginResponse(reply: SignInReply): AuthSession {
    return this.toSession(reply);
  }

  buildDeviceInfo(): DeviceInfo {
    const fromBrowser = this.identityRecovery.usesRecoverableWebDeviceId() || this.device.hasWebId();
    return this.device.describe(fromBrowser ? 'web' : 'native');
  }

  /** An answer signs nobody in once somebody else has signed in, or out, since it was asked for. */
  private signIn(
    path: string,
    who: object,
    read: (reply: SignInReply) => SignInResult,
    isWanted: Observable<unknown> = of(true),
  ): Observable<SignInResult> {
    return defer(() => {
      const isSameUser = this.auth.whileSameUser();
      const body = () => ({ ...who, version: appVersionNumber(), sessionId: null, deviceInfo: this.buildDeviceInfo() });
      return this.attempt<SignInReply>(path, body).pipe(
        delayWhen(() => isWanted),
        map((reply) => {
          if (!isSameUser()) throw new Error(sessionChangedMessage);
          return read(reply ?? {});
        }),
      );
    });
  }

  private attempt<T>(path: string, body: () => object): Observable<T> {
    return defer(() => {
      this.identityRecovery.prepareForAuthAttempt();
      return this.api.postPlain<T>(path, body(), patiently);
    });
  }

  private toPinConfirmResultFromResponse(reply: SignInReply): SignInResult {
    if (reply.status !== 'multiple') return { type: 'session', session: this.toSession(reply) };
    if (!reply.accounts?.length) throw new Error(accountsMissing);
    return { type: 'multiple', accounts: reply.accounts };
  }

  private toSession(reply: SignInReply): AuthSession {
    const { user } = reply;
    const username = loginIdentity(user);
    const token = loginToken(reply);
    if (reply.error || reply.success !== true || !user || !username || !token) throw new Error(loginReplyErrorText(reply));

    const session = this.auth.setSession({
      user: {
        ...(user.id != null && { id: String(user.id) }),
        username,
        token,
        supportJwt: reply.supportJwt,
        sessionId: user.sessionId,
        firstName: user.firstName,
        lastName: user.lastName,
        phone: user.phone,
        ...(user.expertiseId && { expertiseId: String(user.expertiseId) }),
        expertiseName: user.expertiseName,
        isCompleteInfo: isUserProfileComplete(user),
      },
    });
    void this.push.syncForCurrentSession();
    return session;
  }
}
