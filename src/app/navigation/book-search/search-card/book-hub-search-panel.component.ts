/*
 * Takes the words for a search in one book and hands them to the search page; nothing is searched
 * here. The book and the mode come in as inputs, and together with the session and the installed
 * package they decide whether the field is open and what its placeholder says. A submit sends a
 * guest to the sign-in and others to the search page, with the words in the address and the book
 * in the navigation state.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { AuthService } from '../../../core/session/auth.service';
import { DownloadManagerService } from '../../../library/downloads/download-manager.service';
import { OfflineContextService } from '../../../library/reading-mode/offline-context.service';
import type { MedicalBook } from '../../../library/records/medical-book';
import type { OfflineMode } from '../../../library/records/reader-navigation';
import { openPage, signInFirst } from '../../../article/ways/open-page';
import { addressOf } from '../../../toolkit/links/reader-routes';
import { SearchFieldComponent } from '../../../core/ui/lists/search-field.component';
import { bookSearchTexts } from '../texts';
import { searchPlaceholder } from './search-placeholder';

/** Starts a search inside one book, or says why it cannot be searched now. */
@Component({
  selector: 'app-book-hub-search-panel',
  imports: [SearchFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr', '[class.sticky]': 'sticky()' },
  template: `
    <app-search-field
      [query]="searchQuery()"
      [label]="searchPlaceholder()"
      [placeholder]="searchPlaceholder()"
      [disabled]="!canSearch()"
      [canSubmit]="canSubmitBookSearch() || isGuest()"
      (queryChange)="onSearchQueryChange($event)"
      (cleared)="clearSearch()"
      (submitted)="onSearchSubmit()"
    />
    @if (searchError()) {
      <p class="t-error" role="alert" dir="rtl">{{ searchError() }}</p>
    }
  `,
  styleUrl: './book-hub-search-panel.component.css',
})
export class BookHubSearchPanelComponent {
  private readonly auth = inject(AuthService);
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly router = inject(Router);
  /**
   * Undefined until the stream gives its first value, which counts as not signed in.
   */
  private readonly session = toSignal(this.auth.session$);

  readonly book = input<MedicalBook | null>(null);
  readonly mode = input<OfflineMode>('online');
  /** Stays at the top while the page scrolls below it. */
  readonly sticky = input(false);
  /** Where a sign-in leads back to. */
  readonly returnUrl = input<string | null>(null);

  readonly searchQuery = signal('');
  readonly searchError = signal('');
  readonly offlineState = computed(() => {
    // Read for the dependency alone: a new revision makes the state be looked up again.
    this.downloads.revision();
    const id = this.book()?.id;
    return id ? this.downloads.getOfflineState(id) : 'none';
  });
  private readonly isInstalled = computed(() => {
    this.downloads.revision();
    return this.downloads.isBookReady(this.book()?.id);
  });
  /**
   * Without a book nobody counts as a guest, so no sign-in is offered before there is something to
   * search.
   */
  readonly isGuest = computed(() => !!this.book() && !this.session()?.user.token);
  /**
   * Online a signed-in reader needs only a book; offline the package must be installed as well.
   */
  readonly canSearch = computed(() => !this.isGuest() && !!this.book() && (this.mode() === 'online' || this.isInstalled()));
  readonly canSubmitBookSearch = computed(() => this.canSearch() && !!this.searchQuery().trim());
  readonly searchPlaceholder = computed(() => searchPlaceholder(this.book(), this.canSearch(), this.offlineState()));

  constructor() {
    effect(() => {
      // Both inputs are read outside untracked, so they alone make this effect run again.
      const [book, mode] = [this.book(), this.mode()];
      if (!book?.id) return;
      // Signals that the services read must not become dependencies of this effect.
      untracked(() => {
        this.context.setActiveBook(book, mode);
        // A failure ends here without a message, and the panel goes on with the state it has.
        void this.downloads.hydrateBookState(book).catch(() => {});
      });
    });
    // What was typed for a package that is gone says nothing any more.
    effect(() => {
      if (!this.canSearch()) untracked(() => this.clearSearch());
    });
  }

  onSearchQueryChange(query: string): void {
    this.searchQuery.set(query);
    if (!query.trim()) this.searchError.set('');
  }

  clearSearch(): void {
    this.searchQuery.set('');
    this.searchError.set('');
  }

  onSearchSubmit(): void {
    const book = this.book();
    // Comes before the check of canSearch, which is false for a guest and would end the submit
    // without a word.
    if (this.isGuest()) {
      void openPage(this.router, signInFirst(this.resolveReturnUrl()));
      return;
    }
    if (!this.canSearch() || !book) return;
    const q = this.searchQuery().trim();
    // Blanks alone are trimmed to nothing, so they show the error and the page stays.
    this.searchError.set(q ? '' : bookSearchTexts.empty);
    if (!q) return;
    const offlineMode = this.mode();
    const query = { bookId: book.id, bookTitle: book.title, bookType: book.type, q, offline: offlineMode === 'offline' };
    void openPage(this.router, { path: '/book-search', query, state: { book, offlineMode } });
  }

  resolveReturnUrl(): string {
    // A missing book is read as an empty object, which leads to the plain hub address unless a
    // return address was given.
    const { id: bookId, title: bookTitle, type: bookType } = this.book() ?? {};
    return this.returnUrl() || (bookId ? addressOf('/bookhub', { bookId, bookTitle, bookType }) : '/bookhub');
  }
}
