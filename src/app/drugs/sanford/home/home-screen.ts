/*
 * Loads the guide's tiles and works out whether the guide can be used, and if not, which message
 * to show. `load` takes the source from GuideBook, asks for the tiles and then for the
 * availability; the page calls it again whenever that source changes. A newer `load` makes the
 * replies of an older one count for nothing. The computed signals combine this state with the
 * book's own loading, error and mode.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../../core/session/auth.service';
import { isPlainWebBuild } from '../../../core/platform/runtime';
import { latestRequest } from '../../../core/state/latest-request';
import type { SanfordTile } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { homeTexts as texts } from '../texts';
import { GuideBook } from './guide-book';

/** The guide's tiles, and whether it can be used now. */
@Injectable()
export class HomeScreen {
  private readonly auth = inject(AuthService);
  private readonly guide = inject(GuideBook);
  private readonly sanford = inject(SanfordService);
  private readonly requests = latestRequest();
  private readonly homeError = signal('');

  readonly loading = signal(false);
  readonly primaryTiles = signal<readonly SanfordTile[]>([]);
  readonly secondaryTiles = signal<readonly SanfordTile[]>([]);
  /** Why the guide cannot be asked. */
  readonly unavailableMessage = signal('');
  /**
   * An error of the book goes first, since without a book there are no tiles to load.
   */
  readonly loadError = computed(() => this.guide.error() || this.homeError());
  /**
   * Offline, only a readable package counts, and `unavailableMessage` is ignored; online, that
   * message alone locks the guide.
   */
  readonly canUseGuide = computed(() => {
    if (this.guide.loading() || !this.guide.book() || !this.auth.sessionSignal() || this.loadError()) return false;
    return this.guide.mode() === 'offline' ? this.guide.isReady() : !this.unavailableMessage();
  });
  readonly showUnavailableError = computed(() => {
    const message = this.unavailableMessage();
    const isLocked = this.guide.mode() === 'offline' && !this.guide.isReady();
    return !!message && message !== this.loadError() && !isLocked;
  });

  async load(): Promise<void> {
    const source = this.guide.source();
    // Begun before the check for a source, so that losing the source also outdates a load still
    // under way.
    const isCurrent = this.requests.begin();
    this.homeError.set('');
    this.unavailableMessage.set('');
    this.loading.set(!!source);
    if (!source) return;
    const isLocked = source.mode === 'offline' && !source.isReady;
    // Without its package the guide still shows what it has, from the server.
    const reply = await this.sanford.getHomeScreen({ ...source, mode: isLocked ? 'online' : source.mode });
    if (!isCurrent()) return;
    this.loading.set(false);
    if (reply.success && reply.result) {
      this.primaryTiles.set(reply.result.primary ?? []);
      this.secondaryTiles.set(reply.result.secondary ?? []);
    } else if (!isLocked) this.homeError.set(reply.error || texts.homeFailed);
    // Runs after failed tiles too, so a missing database can be named beside the error.
    await this.refreshAvailability(isCurrent, isLocked);
  }

  private async refreshAvailability(isCurrent: () => boolean, isLocked: boolean): Promise<void> {
    if (!this.sanford.isAvailable()) return this.unavailableMessage.set(texts.notHere);
    // Read anew, because the source may have changed or gone while the tiles were on their way.
    const source = this.guide.source();
    if (isLocked || !source) return;
    const { available, error } = await this.sanford.getStatus(source);
    if (!isCurrent() || available === true) return;
    // A plain web build counts as online in either mode. Elsewhere, offline with a ready package,
    // a status that is not available sets no message.
    const isOnline = isPlainWebBuild() || source.mode === 'online';
    if (isOnline || !source.isReady)
      this.unavailableMessage.set(error || (isOnline ? texts.noDatabaseOnServer : texts.noDatabase));
  }
}
