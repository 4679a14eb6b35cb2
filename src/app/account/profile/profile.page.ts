/*
 * Lists the signed-in user's details as labelled rows and goes to the sign-in page when the
 * session is gone. The rows are computed from the session signal and follow it, while the redirect
 * hangs on a separate session$ subscription that lives between Ionic's enter and leave events.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, type OnDestroy } from '@angular/core';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { arrowBackOutline, personOutline } from 'ionicons/icons';
import type { Subscription } from 'rxjs';
import { navigateBack } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { SharedModule } from '../../core/ui/shared.module';
import { TopNavComponent } from '../top-nav/top-nav.component';

/** What the signed-in user told about themselves, to read. */
@Component({
  selector: 'app-profile',
  imports: [SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile.page.html',
  styleUrl: './profile.page.css',
})
export class ProfilePage implements ViewWillEnter, ViewWillLeave, OnDestroy {
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private sessions?: Subscription;

  protected readonly rows = computed(() => {
    const user = this.auth.sessionSignal()?.user;
    if (!user) return null;
    // The dash replaces an empty string as well as a missing value, because || tests for falsy;
    // the username is shown as it comes.
    return [
      { label: 'نام', value: user.firstName || '—', dir: 'ltr' },
      { label: 'نام خانوادگی', value: user.lastName || '—', dir: 'ltr' },
      { label: 'تخصص', value: user.expertiseName || '—', dir: 'rtl' },
      { label: 'شماره موبایل', value: user.phone || '—', dir: 'ltr' },
      { label: 'نام کاربری', value: user.username, dir: 'ltr' },
    ];
  });

  constructor() {
    addIcons({ arrowBackOutline, personOutline });
  }

  /** Only while the page is in sight: a sign-out elsewhere leads where that page says. */
  ionViewWillEnter(): void {
    this.sessions = this.auth.session$.subscribe(() => {
      // The emitted value is ignored and the service asked instead. replaceUrl takes the profile's
      // place in the history, so going back from sign-in does not land here again.
      if (!this.auth.isAuthenticated) void this.router.navigateByUrl('/login', { replaceUrl: true });
    });
  }

  ionViewWillLeave(): void {
    this.sessions?.unsubscribe();
  }

  /**
   * Covers a page destroyed without a leave event; unsubscribing a second time does nothing.
   */
  ngOnDestroy(): void {
    this.sessions?.unsubscribe();
  }

  protected back(): void {
    navigateBack(this.location, this.router);
  }
}
