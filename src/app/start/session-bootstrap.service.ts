import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { environment } from '../../environments/environment';
import { talvoraRuntime } from '../core/platform/desktop-bridge';
import { appVersionNumber, isDesktopShell } from '../core/platform/runtime';
import { raceStart } from '../core/platform/startup-timeout';
import { AuthApiService, type SignInReply } from '../core/session/auth-api.service';
import { AuthService } from '../core/session/auth.service';
import { DeviceIdentityRecoveryService } from '../core/session/device-identity-recovery.service';
import { DeviceService } from '../core/session/device.service';
import { lastLaunchedVersionKey } from '../core/settings/storage-keys';
import { readText, tryWriteText } from '../core/storage/local-store';
import { ApiClient } from '../core/transport/api-client';
import { browserIsOnline } from '../core/transport/link-state';

export type ResumeSessionOutcome = 'success' | 'auth_failed' | 'network_error';

/**
 * Looks at the stored session once per start. The server is asked only after an update of the app, or when the
 * session lacks the server's id; only its clear refusal signs the user out.
 */
@Injectable({ providedIn: 'root' })
export class SessionBootstrapService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly authApi = inject(AuthApiService);
  private readonly device = inject(DeviceService);
  private readonly identityRecovery = inject(DeviceIdentityRecoveryService);

  async bootstrapOnStartup(): Promise<void> {
    const lastLaunched = (readText(lastLaunchedVersionKey) ?? '').trim();
    const mustStartSignedOut = isDesktopShell() && !!talvoraRuntime()?.resetLocalAuthOnStartup;
    // A desktop installation that never completed a check may hold a session copied from elsewhere.
    const isUnknownInstallation = isDesktopShell() && this.auth.isAuthenticated && !lastLaunched;
    if (mustStartSignedOut || isUnknownInstallation) this.identityRecovery.resetLocalIdentity();

    if (this.auth.isAuthenticated) {
      this.auth.refreshSessionDeviceMetadata();
      const isKnown = lastLaunched === environment.appVersion.trim() && !!this.auth.session?.user.sessionId;
      if (!isKnown) return this.checkWithServer();
    }
    this.noteCheck();
  }

  async tryResumeSession(): Promise<ResumeSessionOutcome> {
    const token = this.auth.session?.user.token;
    if (!token) return 'auth_failed';
    // The answer to an old token says nothing about a session that began meanwhile, here or in another window.
    const isSameSession = () => this.auth.holds(token);
    try {
      const body = { token, version: appVersionNumber(), deviceInfo: { ...this.device.describe(), type: undefined } };
      const reply = await firstValueFrom(this.api.postPlain<SignInReply | null>('/cursor/resumeSession', body));
      if (!reply || !isSameSession()) return 'network_error';
      if (reply.success !== true || reply.error) return 'auth_failed';
      this.authApi.applyLoginResponse(reply);
      return 'success';
    } catch (error) {
      if (this.isAuthFailure(error) && isSameSession()) return 'auth_failed';
      // An HTTP error may hold the reply, and with it a token.
      const reason = error instanceof HttpErrorResponse ? error.message : error;
      console.warn('[SessionBootstrapService] resumeSession failed; keeping local session', reason);
      return 'network_error';
    }
  }

  isAuthFailure(error: unknown): boolean {
    if (!(error instanceof HttpErrorResponse)) return false;
    return error.status === 401 || error.status === 403 || error.error?.error === 'login';
  }

  /**
   * Ends without an answer when the server is slow: the app goes on with the stored session, and a late answer still
   * counts. Until the check is complete, every start asks again.
   */
  private async checkWithServer(): Promise<void> {
    if (!browserIsOnline()) return;
    let isLate = false;
    const checked = this.tryResumeSession().then((outcome) => {
      if (outcome === 'network_error') return;
      // Somebody may be reading or writing by now, and is told before they have to sign in.
      if (outcome === 'auth_failed' && isLate) return this.auth.noteRefusal(null);
      if (outcome === 'auth_failed') this.identityRecovery.resetLocalIdentity();
      this.noteCheck();
    });
    await raceStart(checked, () => {
      console.warn('[SessionBootstrapService] resumeSession is slow; going on with the local session');
      isLate = true;
    });
  }

  private noteCheck(): void {
    tryWriteText(lastLaunchedVersionKey, environment.appVersion.trim());
  }
}
