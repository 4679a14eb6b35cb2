/*
 * Shows a finished analysis, lets the reader filter, search and open its findings, and exports it
 * as a PDF. Each entry to the page takes the analysis from the store or, failing that, from the
 * navigation state, and puts it into one signal. The cards, counts, remarks and title are computed
 * from that signal and the risk filter, so they are not set by hand. Without an analysis the page
 * gives way to the interactions page. A sign-in check runs after loading, because it needs the
 * book of the analysis.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  signal,
  viewChild,
  type OnDestroy,
} from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  checkmarkCircleOutline,
  chevronDownOutline,
  chevronUpOutline,
  copyOutline,
  documentTextOutline,
  eyeOffOutline,
  informationCircleOutline,
  searchOutline,
} from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../account/top-nav/top-nav.component';
import { EditionNoteComponent } from '../article/edition-note.component';
import { FindBarComponent } from '../article/find/find-bar.component';
import { ReadingLook } from '../article/reading-look';
import { openPage, signInFirst } from '../article/ways/open-page';
import { goingBack, resetBackStack } from '../core/back/back-stack';
import { AuthService } from '../core/session/auth.service';
import { bookContentFontScaleKey } from '../core/settings/storage-keys';
import { latestRequest } from '../core/state/latest-request';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { errorText } from '../core/transport/failure-text';
import { loadAhead } from '../core/ui/load-ahead';
import { SharedModule } from '../core/ui/shared.module';
import { ToolButtonComponent } from '../core/ui/tool-button.component';
import { BookService } from '../library/books/book.service';
import { buildInteractionsRoute, interactionsRoutePath } from '../library/drug-references/drug-routes';
import { OpenedBookService } from '../library/reading-mode/opened-book.service';
import { isPharmaSuiteBook } from '../library/records/book-kinds';
import { duplicateTherapyGroups } from './duplicate-therapies';
import { InteractionAnalysisStore, type InteractionAnalysis } from './interaction-analysis';
import { InteractionDetailsComponent } from './interaction-details.component';
import { includedDrugs, namedInteractions } from './pair-lines';
import { countLine, emptyResult, hasChanged, hiddenByFilter, remarksOn } from './reach';
import { RegimenStore } from './regimen.store';
import { badgeOf, hasRating, interactionCounts, riskRatings, type RiskFilter } from './risk-ratings';
import { resultTexts as texts } from './texts';

/**
 * The dynamic import keeps the report and its fonts out of the code needed to show the page. A
 * module is evaluated once, so loading it ahead and exporting later share the same copy.
 */
const report = () => import('./interaction-report');

/** What an analysis found, and what it did not look at. */
@Component({
  selector: 'app-interaction-results',
  imports: [
    EditionNoteComponent,
    FindBarComponent,
    InteractionDetailsComponent,
    SharedModule,
    ToolButtonComponent,
    TopNavComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './interaction-results.page.html',
  styleUrl: './interaction-results.page.css',
})
export class InteractionResultsPage implements OnDestroy {
  private readonly analysisStore = inject(InteractionAnalysisStore);
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly opened = inject(OpenedBookService);
  private readonly regimenStore = inject(RegimenStore);
  private readonly router = inject(Router);
  private readonly requests = latestRequest();
  private findTimer?: ReturnType<typeof setTimeout>;

  protected readonly scroller = viewChild.required(IonContent);
  protected readonly searchArea = viewChild<ElementRef<HTMLElement>>('searchArea');
  private readonly findBar = viewChild(FindBarComponent);

  protected readonly texts = texts;
  protected readonly riskRatings = riskRatings;
  protected readonly badgeOf = badgeOf;
  protected readonly look = new ReadingLook(bookContentFontScaleKey);
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());

  protected readonly analysis = signal<InteractionAnalysis | null>(null);
  /**
   * Worked out on entry and not computed, so a regimen that changes while the page is open does
   * not alter it.
   */
  protected readonly isOutdated = signal(false);
  protected readonly activeRiskFilter = signal<RiskFilter>('all');
  /**
   * Holds the key of a named interaction, not the id of its record, since several findings may
   * share a monograph. With a single value, opening one card closes the other.
   */
  protected readonly expandedInteractionId = signal<string | null>(null);
  protected readonly searchOpen = signal(false);
  protected readonly searchQuery = signal('');
  protected readonly pdfGenerating = signal(false);
  protected readonly pdfError = signal('');

  /** Everything that does not change while an analysis is on show. */
  protected readonly shown = computed(() => {
    const analysis = this.analysis();
    return (
      analysis && {
        analysis,
        drugs: includedDrugs(analysis),
        interactions: namedInteractions(analysis),
        groups: duplicateTherapyGroups(analysis),
        counts: interactionCounts(analysis.interactions),
        remarks: remarksOn(analysis),
      }
    );
  });
  /**
   * Filters the named list without naming or sorting it again, so keys stay the same under each
   * filter. Without an analysis the list is empty.
   */
  protected readonly filteredInteractions = computed(() => {
    const isAsked = hasRating(this.activeRiskFilter());
    return this.shown()?.interactions.filter(({ record }) => isAsked(record)) ?? [];
  });
  /**
   * Only the number of interactions follows the filter; duplicate therapies and pairs are those of
   * the whole analysis. With 2 of 5 findings shown, the line begins with "2 interaction".
   */
  protected readonly countLine = computed(() => {
    const analysis = this.analysis();
    return analysis ? countLine(analysis, this.filteredInteractions().length) : '';
  });
  protected readonly empty = computed(() => {
    const analysis = this.analysis();
    return analysis && emptyResult(analysis, this.activeRiskFilter());
  });
  /** Beside cards; without them the empty state tells it. */
  protected readonly hidden = computed(() => {
    const analysis = this.analysis();
    return analysis && !this.empty() ? hiddenByFilter(analysis, this.activeRiskFilter()) : '';
  });
  /**
   * Looks at the whole analysis, as the report does: a filter that hides each card does not
   * prevent an export, and duplicate therapies alone are enough for one.
   */
  protected readonly canExportPdf = computed(() => !!this.shown()?.interactions.length || !!this.shown()?.groups.length);
  protected readonly headerTitle = computed(() => {
    // The defaults let this run before an analysis is there; the title is then the general one.
    const { singleDrugAnalysis, selectedDrugs: [drug] = [], bookTitle } = this.analysis() ?? {};
    if (singleDrugAnalysis && drug?.name) return texts.titleOfDrug(drug.name);
    return bookTitle ? texts.titleOf(bookTitle) : texts.title;
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      checkmarkCircleOutline,
      chevronDownOutline,
      chevronUpOutline,
      copyOutline,
      documentTextOutline,
      eyeOffOutline,
      informationCircleOutline,
      searchOutline,
    });
    loadAhead(report);
  }

  /**
   * Ionic can keep a page alive and show it again without constructing it anew, so the loading
   * belongs here and not in the constructor. The order matters: the sign-in check reads the
   * analysis that the first call sets.
   */
  ionViewWillEnter(): void {
    this.loadAnalysisFromNavigation();
    void this.ensurePharmaSuiteAuthenticated();
  }

  ionViewWillLeave(): void {
    // A book that is still loading must not send the reader to sign in after they have left this
    // page.
    this.requests.cancel();
    this.closeFind();
  }

  ngOnDestroy(): void {
    clearTimeout(this.findTimer);
  }

  private loadAnalysisFromNavigation(): void {
    const states = this.opened.navigationStates() as { analysis?: InteractionAnalysis; person?: string }[];
    // A kept analysis counts only if it was stored under the name of whoever is signed in now, so
    // one person's results do not appear for another on the same device.
    const kept = states.find(({ analysis, person }) => analysis && person === this.auth.username)?.analysis;
    // The store goes first; the navigation state serves when the store is empty, as after a
    // reload.
    const analysis = this.analysisStore.peek() ?? kept ?? null;
    this.analysis.set(analysis);
    // Replaces this entry, so that going back does not lead to a results page with nothing to
    // show.
    if (!analysis) return void openPage(this.router, { path: interactionsRoutePath, query: {}, replaces: true });
    // An analysis found in the navigation state goes back into the store, where the next look
    // finds it first. The view is then reset, because a reused page still has the filter, open
    // card and error of its last visit.
    this.analysisStore.set(analysis);
    this.look.read();
    this.closeFind();
    this.activeRiskFilter.set('all');
    this.expandedInteractionId.set(null);
    this.pdfError.set('');
    const { regimenStore } = this;
    // As long as the store does not know its regimen there is nothing to compare with, and the
    // results are not marked as outdated.
    this.isOutdated.set(regimenStore.isKnown() && hasChanged(analysis, regimenStore.getSelectedDrugs()));
  }

  /** Books of the drug suite are read by those who are signed in. */
  private async ensurePharmaSuiteAuthenticated(): Promise<void> {
    const { bookId, bookTitle, folderName } = this.analysis() ?? {};
    if (!bookId || this.auth.isAuthenticated) return;
    // Begun before the wait, so that leaving the page or a later check makes this one stale.
    const isCurrent = this.requests.begin();
    // A failed load becomes null. The caller does not wait for this method, so an error would
    // otherwise end as an unhandled rejection.
    const book = await firstValueFrom(this.books.loadBookById(bookId)).catch(() => null);
    if (!isCurrent() || !isPharmaSuiteBook(book)) return;
    await openPage(this.router, { ...signInFirst(buildInteractionsRoute({ bookId, bookTitle, folderName })), replaces: true });
  }

  protected setRiskFilter(filter: RiskFilter): void {
    this.activeRiskFilter.set(filter);
    // The open card may be among those the new filter hides, so it is closed.
    this.expandedInteractionId.set(null);
    this.findAgain();
  }

  protected toggleInteractionDetails(key: string): void {
    this.expandedInteractionId.update((open) => (open === key ? null : key));
    this.findAgain();
  }

  /** Only what is drawn can be found. */
  protected findAgain(): void {
    clearTimeout(this.findTimer);
    // The timeout lets Angular draw the changed cards before they are searched, and clearing the
    // old one merges quick changes into one search. The find bar is looked up only then, as it may
    // have gone by that time.
    this.findTimer = setTimeout(() => this.findBar()?.searchAgain());
  }

  protected toggleFind(): void {
    if (this.searchOpen()) this.closeFind();
    else this.searchOpen.set(true);
  }

  private closeFind(): void {
    this.searchOpen.set(false);
    this.searchQuery.set('');
  }

  protected async exportPdf(): Promise<void> {
    const analysis = this.analysis();
    // A second press while a PDF is being made does nothing.
    if (!analysis || this.pdfGenerating() || !this.canExportPdf()) return;
    this.pdfGenerating.set(true);
    this.pdfError.set('');
    try {
      // The import is awaited inside the try, so a module that cannot be loaded is reported in the
      // same way as a failed export.
      await (await report()).exportInteractionReport(analysis);
    } catch (failure) {
      this.pdfError.set(errorText(failure, texts.pdfFailed));
    } finally {
      this.pdfGenerating.set(false);
    }
  }

  /**
   * Goes to the interactions page of the analysed book, not to whatever page came before. The
   * address replaces this one in the history, and a book already known travels along as navigation
   * state; without one no state is passed.
   */
  protected onBack(): void {
    const { bookId, bookTitle, folderName } = this.analysis() ?? {};
    const target = buildInteractionsRoute({ bookId, bookTitle, folderName });
    const book = this.regimenStore.getBook() ?? this.opened.navigationStates().find((state) => state.book)?.book;
    resetBackStack(target);
    void this.router.navigateByUrl(target, { replaceUrl: true, info: goingBack, ...(book && { state: { book } }) });
  }
}
