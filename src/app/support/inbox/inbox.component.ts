/*
 * Draws the inbox or the results of a search, and says why when there is nobody to list. The list,
 * the query and the loading states live in the injected Inbox; this class derives sections and
 * messages from its signals. Scrolling near the end and retrying go back to Inbox, whose signals
 * then bring the change to the screen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { callOutline, chatbubblesOutline, cloudOfflineOutline, searchOutline } from 'ionicons/icons';
import { toPersianDigits } from '../../core/text/persian-time';
import { drawnInSteps } from '../../core/ui/lists/drawn-in-steps';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SearchBar } from '../../core/ui/search-bar';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { formatUnreadBadge } from '../client/inbox-row';
import type { SupportInboxThread } from '../client/support-records';
import { inboxTexts, pageTexts } from '../texts';
import { Inbox } from './inbox';

const nearEndPx = 140;
const rowsOnScreen = 12;

/** The support staff's list of people who wrote, with its search. */
@Component({
  selector: 'app-support-inbox',
  imports: [IonIcon, SearchBar, IonSpinner, ListSkeletonComponent, MixedTextDirective, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './inbox.component.html',
  styleUrl: './inbox.component.css',
})
export class InboxComponent {
  /**
   * Must stay above the fields that read it, since initialisers run in order. Inbox is not
   * provided here, so an injector above has to supply it.
   */
  protected readonly inbox = inject(Inbox);
  readonly pick = output<string>();
  readonly callUser = output<SupportInboxThread>();

  protected readonly texts = { ...inboxTexts, call: pageTexts.call, callTo: pageTexts.callTo, retry: pageTexts.retry };
  protected readonly badge = formatUnreadBadge;
  protected readonly digits = toPersianDigits;
  private readonly drawn = drawnInSteps(this.inbox.rows, { first: rowsOnScreen, list: this.inbox.found });
  /**
   * The inbox is one section without a title. Results are parted by nameMatch, keeping their
   * order: rows d, c, b, a with only d found by name give [d] and [c, b, a]. A part without rows
   * loses its title too.
   */
  protected readonly sections = computed(() => {
    const rows = this.drawn();
    if (!this.inbox.showsResults()) return [{ title: '', rows }];
    return [
      { title: inboxTexts.inTitles, rows: rows.filter(({ nameMatch }) => nameMatch) },
      { title: inboxTexts.inMessages, rows: rows.filter(({ nameMatch }) => !nameMatch) },
    ].filter((section) => section.rows.length);
  });
  /** What stands where nobody is listed. */
  protected readonly nobody = computed(() => {
    const { inbox } = this;
    if (inbox.rows().length) return null;
    // Comes before the isSearching check, because a failed search still has its query and would
    // otherwise read as nothing found.
    if (inbox.searchState() === 'failed')
      return { icon: 'cloud-offline-outline', text: inboxTexts.searchFailed, isFailure: true };
    if (inbox.isSearching()) {
      const text = inbox.searchState() === 'searching' ? inboxTexts.searching : inboxTexts.nothingFound;
      return { icon: 'search-outline', text, isFailure: false };
    }
    if (inbox.state() === 'failed') return { icon: 'cloud-offline-outline', text: pageTexts.notConnected, isFailure: true };
    // Null while the first page is loading, so an inbox not yet known is not called empty.
    return inbox.state() === 'ready' ? { icon: 'chatbubbles-outline', text: inboxTexts.empty, isFailure: false } : null;
  });

  constructor() {
    addIcons({ callOutline, chatbubblesOutline, cloudOfflineOutline, searchOutline });
  }

  protected onInboxScroll({ target }: Event): void {
    const { scrollHeight, scrollTop, clientHeight } = target as HTMLElement;
    // With a height of 2000 and a window of 600, loading starts from scrollTop 1260. Scroll events
    // come in bursts; loadMoreInbox turns away calls while a page is under way.
    if (scrollHeight - scrollTop - clientHeight <= nearEndPx) void this.inbox.loadMoreInbox();
  }

  protected retry(): void {
    if (this.inbox.isSearching()) return this.inbox.search(this.inbox.query());
    // A load that fails leaves "failed" standing, so the message is taken away here before the new
    // attempt.
    this.inbox.state.set('loading');
    void this.inbox.load();
  }
}
