import { computed, inject, Injectable, signal } from '@angular/core';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { opensQuickViewKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';

/** Whether topics that were found open whole or as short cards. */
@Injectable({ providedIn: 'root' })
export class ChosenView {
  private readonly auth = inject(AuthService);
  private readonly chosen = signal(readText(opensQuickViewKey) === 'yes' ? 'quick' : 'full');

  readonly view = this.chosen.asReadonly();
  /** The quick view is part of the browser's app, and for those who signed in. */
  readonly isOffered = computed(() => isPlainWebBuild() && !!this.auth.sessionSignal() && this.auth.isAuthenticated);
  readonly isQuick = computed(() => this.isOffered() && this.view() === 'quick');

  choose(view: string): void {
    this.chosen.set(view);
    tryWriteText(opensQuickViewKey, view === 'quick' ? 'yes' : 'no');
  }
}
