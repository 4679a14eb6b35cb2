/*
 * Lets a reader browse journals and narrow them by typed words, publisher and specialty. The
 * choices live in signals: the words are handed to the paged list with each search, while its load
 * callback reads the two chosen names when it runs. The handlers therefore set their signals first
 * and search afterwards. Both a filter change and a pause in typing end in onSearchSubmit, whereas
 * followConnection works through reload, which also fetches the names offered in the filters.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { addIcons } from 'ionicons';
import { alertCircleOutline, checkmarkCircleOutline, cloudOfflineOutline, newspaperOutline } from 'ionicons/icons';
import { PageMainDirective } from '../../core/ui/page-main.directive';
import { noInternetMessage } from '../../core/texts';
import { latestRequest } from '../../core/state/latest-request';
import { SearchHeadComponent } from '../../account/top-nav/search-head.component';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { BookService } from '../../library/books/book.service';
import { LocalIconsService } from '../../library/icons/local-icons.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { goBackOrHome } from '../../toolkit/back/reader-back-navigation';
import { BookCoverComponent } from '../../library/shelves/book-cover.component';
import { EndOfListComponent } from '../../core/ui/lists/end-of-list.component';
import { followConnection } from '../../library/shelves/follow-connection';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PagedBooks } from '../../library/shelves/paged-books';
import { openPage } from '../../article/ways/open-page';
import { booksTexts, journalsTexts, listTexts } from '../texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/**
 * Each key restarts this wait: three letters typed 100 ms apart lead to one search, 300 ms after
 * the last.
 */
const typingPauseMs = 300;

/** A chosen name stays when a new list of names lacks it, and so must be seen there: it still narrows the list. */
const withChosen = (names: string[], chosen: string) => (!chosen || names.includes(chosen) ? names : [chosen, ...names]);

/** The journals of the catalogue, by publisher, specialty and words. */
@Component({
  selector: 'app-journals-hub',
  imports: [
    MixedTextDirective,
    BookCoverComponent,
    EndOfListComponent,
    IonContent,
    IonIcon,
    IonSelect,
    IonSelectOption,
    ListSkeletonComponent,
    PageMainDirective,
    PageStateComponent,
    SearchHeadComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './journals-hub.page.html',
  styleUrl: './journals-hub.page.css',
})
export class JournalsHubPage {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly icons = inject(LocalIconsService);
  /**
   * Publishers and specialties have a tracker each, because choosing a publisher begins a new
   * specialty request and must not outdate a publisher request still under way.
   */
  private readonly publisherRequest = latestRequest();
  private readonly specialtyRequest = latestRequest();

  protected readonly texts = { ...listTexts, ...journalsTexts, ready: booksTexts.ready, offline: noInternetMessage };
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly searchQuery = signal('');
  private readonly publishers = signal<string[]>([]);
  private readonly specialties = signal<string[]>([]);
  /** Empty for all. */
  protected readonly selectedPublisher = signal('');
  /**
   * Empty for all, and emptied whenever another publisher is chosen.
   */
  protected readonly selectedSpecialty = signal('');
  /**
   * With A and B loaded and C chosen, the choices are C, A, B; with A chosen they stay A, B.
   */
  protected readonly publisherChoices = computed(() => withChosen(this.publishers(), this.selectedPublisher()));
  protected readonly specialtyChoices = computed(() => withChosen(this.specialties(), this.selectedSpecialty()));
  protected readonly list = new PagedBooks({
    // The filters are read at call time and are not part of the query, so a change to them has no
    // effect on the list until it is searched again.
    load: (query, page) =>
      this.books.loadJournalsLibrary(query, page, { publisher: this.selectedPublisher(), specialty: this.selectedSpecialty() }),
    // Builds a new array in order of arrival and does not look for duplicates: a journal in both
    // parts stays in twice.
    merge: (journals, further) => [...journals, ...further],
    arrived: (journals) => this.icons.prefetch(journals),
    loadFailed: journalsTexts.loadFailed,
  });

  /**
   * Goes by the query the list has applied, not by searchQuery, which changes with each key while
   * the search itself still waits.
   */
  protected readonly isNarrowed = computed(
    () => !!(this.list.appliedQuery() || this.selectedPublisher() || this.selectedSpecialty()),
  );

  protected readonly retry: () => void;
  private searchTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    addIcons({ alertCircleOutline, checkmarkCircleOutline, cloudOfflineOutline, newspaperOutline });
    // What followConnection returns becomes the page's retry, so connection handling and retrying
    // share the reload and the test for an empty list given here.
    this.retry = followConnection({
      begin: (ready) => this.reload(ready),
      isEmpty: () => !this.list.books().length,
    });
    // A search still waiting for the typing pause must not run once the page is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.searchTimer));
  }

  protected onBack(): void {
    goBackOrHome(this.location, this.router);
  }

  /**
   * Stores the text at once but searches only after the pause; the previous timer is cleared
   * first, or each key would lead to its own search.
   */
  protected onSearchInput(text: string): void {
    this.searchQuery.set(text);
    clearTimeout(this.searchTimer);
    this.searchTimer = setTimeout(() => this.onSearchSubmit(), typingPauseMs);
  }

  /**
   * Clears the timer too, so that a search sent early, by hand or by a filter, is not followed by
   * a second one when the pause ends. It takes the newest text, even if that was still waiting.
   */
  protected onSearchSubmit(): void {
    clearTimeout(this.searchTimer);
    void this.list.search(this.searchQuery());
  }

  /**
   * Searches with the text as it stands now, which makes a waiting search needless. The chosen
   * publisher and specialty are kept, and ready is handed to both the list and the filters.
   */
  private reload(ready?: Promise<unknown>): void {
    clearTimeout(this.searchTimer);
    void this.list.search(this.searchQuery(), ready);
    void this.reloadFilters(ready);
  }

  /**
   * The specialties offered depend on the publisher, so the old choice is dropped. Both signals
   * must be set before the two loads, which read them: otherwise the list would be asked for the
   * new publisher with a specialty of the former one.
   */
  protected onPublisherChange(publisher: string): void {
    this.selectedPublisher.set(publisher);
    this.selectedSpecialty.set('');
    this.loadSpecialties();
    this.onSearchSubmit();
  }

  protected onSpecialtyChange(specialty: string): void {
    this.selectedSpecialty.set(specialty);
    this.onSearchSubmit();
  }

  /**
   * A journal without an id opens nothing, and one without a type is opened as 'abstract'. The
   * journal itself travels along as navigation state, beside the few fields in the query.
   */
  protected openJournal(journal: MedicalBook): void {
    const { id: bookId, title: bookTitle, type } = journal;
    if (bookId)
      void openPage(this.router, {
        path: '/bookhub',
        query: { bookId, bookTitle, bookType: type || 'abstract' },
        state: { book: journal },
      });
  }

  /**
   * Publisher A and specialty B give "A · B"; if one is missing the other stands without a dot,
   * and with neither the text is empty.
   */
  protected sourceOf({ publisher, specialty }: MedicalBook): string {
    return [publisher, specialty].filter(Boolean).join(' · ');
  }

  /**
   * The request is begun before the wait, so that a later reload can outdate this one while it
   * still waits. It is checked after the wait, before anything is loaded, and again when the names
   * arrive.
   */
  private async reloadFilters(ready?: Promise<unknown>): Promise<void> {
    const isCurrent = this.publisherRequest.begin();
    if (ready) await ready;
    if (!isCurrent()) return;
    this.books.loadJournalPublishers().subscribe((names) => isCurrent() && this.publishers.set(names));
    this.loadSpecialties();
  }

  /**
   * Passes an empty name when no publisher is chosen. The check on arrival keeps a slow answer for
   * an earlier publisher from replacing the names of the present one.
   */
  private loadSpecialties(): void {
    const isCurrent = this.specialtyRequest.begin();
    this.books.loadJournalSpecialties(this.selectedPublisher()).subscribe((names) => isCurrent() && this.specialties.set(names));
  }
}
