/*
 * Drives the search card of a hub: it keeps the typed text and its error, and follows HubBook for
 * whether searching is open. A submit checks the lock and the text and then opens the search page
 * with the book, the words and the mode. As soon as the search is locked, the field is emptied.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, signal } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { lockClosedOutline } from 'ionicons/icons';
import { isNativeOrDesktopBuild } from '../../core/platform/runtime';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { searchPlaceholder } from '../book-search/search-card/search-placeholder';
import { bookSearchTexts } from '../book-search/texts';
import { ChoiceComponent, type Choice } from '../../core/ui/lists/choice.component';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { openPage } from '../../article/ways/open-page';
import { hubTexts } from '../texts';
import { HubBook } from './hub-book';
import { HubContents } from './hub-contents';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: hubTexts.online },
  { value: 'offline', label: hubTexts.offline },
];
const languages: Choice<'en' | 'fa'>[] = [
  { value: 'fa', label: 'فارسی' },
  { value: 'en', label: 'EN' },
];

/** The card in which a book is searched and its reading mode chosen. */
@Component({
  selector: 'app-hub-search',
  imports: [ChoiceComponent, IonIcon, RouterLink, SearchFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', dir: 'ltr', '[class.locked]': '!hub.canSearch()' },
  templateUrl: './hub-search.component.html',
  styleUrl: './hub-search.component.css',
})
export class HubSearchComponent {
  private readonly router = inject(Router);
  protected readonly hub = inject(HubBook);
  protected readonly contents = inject(HubContents);

  /**
   * The sign-in text comes from the book search, so both places word it alike; it is spread last
   * and would win over a hub text of the same name.
   */
  protected readonly texts = { ...hubTexts, signInFirst: bookSearchTexts.signIn };
  protected readonly modes = modes;
  protected readonly languages = languages;
  /** A browser has no packages, so there is nothing to choose. */
  protected readonly showNetworkToggle = isNativeOrDesktopBuild();
  protected readonly searchQuery = signal('');
  protected readonly searchError = signal('');
  /**
   * Spaces alone do not count as a query.
   */
  protected readonly canSubmitBookSearch = computed(() => this.hub.canSearch() && !!this.searchQuery().trim());
  /** What is about to open is not called locked for a moment. */
  protected readonly isOpening = computed(() => this.hub.isSignedIn() && this.hub.missingRecord() === 'coming');
  /**
   * While the record is on its way the field already reads as open, which spares the reader a
   * change of text a moment later.
   */
  protected readonly searchPlaceholder = computed(() =>
    searchPlaceholder(this.hub.book(), this.hub.canSearch() || this.isOpening(), this.hub.offlineState()),
  );
  /**
   * Hands the sign-in the hub's address, so that it can lead back to this book.
   */
  protected readonly signInQuery = computed(() => ({ returnUrl: this.hub.returnUrl() }));

  constructor() {
    addIcons({ lockClosedOutline });
    // Runs again whenever canSearch changes. A lost connection during online reading may thus
    // empty the field, so no text is left behind a lock.
    effect(() => {
      if (!this.hub.canSearch()) this.clear();
    });
  }

  protected onInput(text: string): void {
    this.searchQuery.set(text);
    if (!text.trim()) this.searchError.set('');
  }

  protected clear(): void {
    this.searchQuery.set('');
    this.searchError.set('');
  }

  protected onSearchSubmit(): void {
    const book = this.hub.book();
    // Checked here again, because the lock may have closed since the text was typed. The check for
    // a book also narrows the type for the lines below.
    if (!this.hub.canSearch() || !book) return;
    const q = this.searchQuery().trim();
    // Each submit sets the error anew: blank text shows the hint and goes no further, while real
    // text removes an earlier one.
    this.searchError.set(q ? '' : bookSearchTexts.empty);
    if (!q) return;
    const offlineMode = this.hub.mode();
    const { id: bookId, title: bookTitle, type: bookType } = book;
    // The address marks only offline searches, with '1'; an online search leaves the value
    // undefined.
    const offline = offlineMode === 'offline' ? '1' : undefined;
    // The query holds the short values that fit an address, while the state carries the whole
    // record and the mode.
    void openPage(this.router, {
      path: '/book-search',
      query: { bookId, bookTitle, bookType, q, offline },
      state: { book, offlineMode },
    });
  }
}
