import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, startWith, take } from 'rxjs';
import { pathSegments } from '../core/back/back-rules';
import { AuthService } from '../core/session/auth.service';
import { isSessionConflictReply, sessionEndedMessage } from '../core/transport/api-error-message';
import { DialogsService } from '../core/ui/dialogs.service';
import { whenIdle } from '../core/ui/when-idle';
import { SessionBootstrapService } from './session-bootstrap.service';
import { sessionTexts } from './texts';

/** Who is refused again so soon after the session was found to stand is refused for another reason. */
const pauseMs = 300_000;

/**
 * The server refuses the session while the app is in use. Its token for support and news may have run out: resuming the
 * session brings a new one. Or it has ended, which pages could only show as a connection that fails.
 */
@Injectable({ providedIn: 'root' })
export class SessionCheckService {
  private readonly auth = inject(AuthService);
  private readonly bootstrap = inject(SessionBootstrapService);
  private readonly dialogs = inject(DialogsService);
  private readonly router = inject(Router);
  private isChecking = false;
  private resumedAt = -pauseMs;
  private endedToken?: string;

  async check(reply: unknown): Promise<void> {
    const token = this.auth.session?.user.token;
    // Pages lead out of a conflict by themselves.
    if (!token || token === this.endedToken || isSessionConflictReply(reply)) return;
    if (this.isChecking || performance.now() - this.resumedAt < pauseMs) return;
    this.isChecking = true;
    const outcome = await this.bootstrap.tryResumeSession().finally(() => (this.isChecking = false));
    if (outcome === 'success') this.resumedAt = performance.now();
    if (outcome !== 'auth_failed') return;
    this.endedToken = token;
    this.endAtSignIn(token);
    await whenIdle();
    // Meanwhile the page, or another window, may have led to the sign-in.
    const isDue = () => this.auth.session?.user.token === token && !this.isAtSignIn();
    if (!isDue() || !(await this.dialogs.ask({ header: sessionEndedMessage, action: sessionTexts.signIn })) || !isDue()) return;
    // Whoever signs in next shall not find a picture or a note over the sign-in.
    await this.dialogs.closeAll();
    await this.router.navigate(['/login'], { queryParams: { returnUrl: this.router.url } });
  }

  /** Until then its person may go on reading. From there, Back shows nobody else what they read. */
  private endAtSignIn(token: string): void {
    const isThere = () => pathSegments(this.router, this.router.url)[0] === 'login';
    const arrivals = this.router.events.pipe(filter((event) => event instanceof NavigationEnd));
    arrivals.pipe(startWith(null), filter(isThere), take(1)).subscribe(() => this.auth.holds(token) && this.auth.end());
  }

  private isAtSignIn(): boolean {
    const { finalUrl } = this.router.currentNavigation() ?? {};
    return pathSegments(this.router, finalUrl?.toString() ?? this.router.url)[0] === 'login';
  }
}
