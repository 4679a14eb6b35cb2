/*
 * Shows one drug, found by the number in the address and checked against the name kept in the
 * history entry. load settles which edition to read, passes it to the service, looks the drug up,
 * and then fills the detail and picks the first tab. A failure ends in one error text, which a
 * retry or a returning connection clears by loading again. The edition is worked out afresh for
 * each load and for going back, because an installed one can replace the one in the address.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { alertCircleOutline, arrowBackOutline } from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { noteOfPackage, type EditionNote } from '../../article/edition-note';
import { EditionNoteComponent } from '../../article/edition-note.component';
import { navigateBack } from '../../core/back/back-stack';
import { commonTexts } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { failureText } from '../../core/transport/failure-text';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { isSafeFolderName } from '../../library/downloads/folder-names';
import { quenzariRoutePath } from '../../library/drug-references/drug-routes';
import type { QuenzariDrugDetail } from '../../library/drug-references/quenzari-records';
import { QuenzariEditions } from '../../library/drug-references/quenzari-editions.service';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { keepWithHistoryEntry } from '../../library/reading-mode/page-mode';
import type { ReaderNavigationState } from '../../library/records/reader-navigation';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { addressOf } from '../../toolkit/links/reader-routes';
import { collapseDuplicateIranProducts, pickDefaultTab, type SourceTab } from './drug-detail';
import { IranBrandsComponent } from './iran-brands.component';
import { ReferenceDocsComponent } from './reference-docs.component';
import { findDrug, lastingNameOf } from './same-drug';
import { drugTexts as texts } from './texts';

/**
 * The order here is the order in which the arrow keys go through the tabs.
 */
const tabs: readonly { id: SourceTab; mark: string; name: string; about: string }[] = [
  { id: 'iran', mark: '', name: texts.iran, about: '' },
  { id: 'utd', mark: 'U', name: 'UpToDate', about: 'Clinical' },
  { id: 'lexi', mark: 'L', name: 'Lexicomp', about: 'Interactions' },
  { id: 'mmx', mark: 'M', name: 'Micromedex', about: 'Monograph' },
];

/** One drug: who sells it in Iran in which doses, and what three references say of it. */
@Component({
  selector: 'app-quenzari-drug',
  imports: [
    EditionNoteComponent,
    IranBrandsComponent,
    MixedTextDirective,
    PageStateComponent,
    ReferenceDocsComponent,
    SharedModule,
    TopNavComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './quenzari-drug.page.html',
  styleUrl: './quenzari-drug.page.css',
})
export class QuenzariDrugPage {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly quenzari = inject(QuenzariService);
  private readonly editions = inject(QuenzariEditions);
  private readonly connectivity = inject(ConnectivityService);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly content = viewChild.required(IonContent);
  /**
   * Made in a field because takeUntilDestroyed needs the injection context, which is gone when
   * load is called again from a retry.
   */
  private readonly untilDestroyed = takeUntilDestroyed<QuenzariDrugDetail | null>();

  protected readonly texts = { ...texts, retry: commonTexts.retry };
  protected readonly tabs = tabs;
  protected readonly showOfflineBadge = computed(() => !this.connectivity.onlineSignal());
  /** An old list of brands must not pass for today's. */
  protected readonly edition = signal<EditionNote | null>(null);
  protected readonly detail = signal<QuenzariDrugDetail | null>(null);
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly sourceTab = signal<SourceTab>('iran');
  private readonly drugId = Number(this.route.paramMap.get('id'));
  /**
   * A missing id becomes 0 and a text such as "abc" NaN; both are falsy, and trying again could
   * not help.
   */
  protected readonly canRetry = !!this.drugId;
  /**
   * The browser's own location, not the injected one; it is remembered to tell later whether this
   * page is still in front.
   */
  private readonly address = location.href;
  /** As the drug was called when this history entry first showed it. */
  private name = String((history.state as ReaderNavigationState | null)?.['drugName'] ?? '');

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline });
    if (this.canRetry) this.load();
    else this.fail(texts.badId);
    // Only a page that stands on an error loads again. load clears the error first, so a second
    // return during that load starts nothing.
    this.connectivity.returns$.pipe(takeUntilDestroyed()).subscribe(() => this.canRetry && this.error() && this.load());
  }

  protected onBack(): void {
    const { bookId, folderName, mode } = this.reference();
    const search = addressOf(quenzariRoutePath, { bookId, folderName, offlineMode: mode === 'offline' && mode });
    navigateBack(this.location, this.router, search);
  }

  protected load(): void {
    this.loading.set(true);
    this.error.set('');
    const reference = this.reference();
    // Only an installed edition brings a version, so reading by the address shows no note.
    this.edition.set('version' in reference ? noteOfPackage(reference.version) : null);
    // The context must be set before the lookup, which reads through the same service.
    this.quenzari.setContext(reference);
    findDrug(this.quenzari, this.drugId, this.name)
      .pipe(this.untilDestroyed)
      .subscribe({
        next: (found) => {
          // Null means that the search worked but this edition has no such drug; failed calls come
          // through the error branch.
          if (!found) return this.fail(texts.notInEdition(this.name));
          this.keepName(lastingNameOf(found));
          // Merged before the tab is chosen, so the page and the choice work on the same detail.
          const detail = { ...found, iranBrands: collapseDuplicateIranProducts(found.iranBrands) };
          this.detail.set(detail);
          this.sourceTab.set(pickDefaultTab(detail));
          this.loading.set(false);
        },
        error: (failure: unknown) => this.fail(failureText(failure, texts.loadFailed)),
      });
  }

  /** Arrows move between the tabs as the eye does, from right to left. */
  protected moveTab(event: Event, step: number): void {
    const place = tabs.findIndex(({ id }) => id === this.sourceTab());
    // The length is added because % keeps the sign in JavaScript: from the first tab, step -1
    // gives (0 - 1 + 4) % 4 = 3, the last one.
    const next = (place + step + tabs.length) % tabs.length;
    this.sourceTab.set(tabs[next].id);
    const buttons = (event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>('[role=tab]');
    // Focus follows the choice. This relies on the handler sitting on the element that holds the
    // tab buttons, in the order of the tabs array.
    buttons[next].focus();
  }

  /** Below a long filter the reader would not see that the list has changed. */
  protected async scrollToIranResults(list: HTMLElement): Promise<void> {
    const scroller = await this.content().getScrollElement();
    const below = list.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
    // In a view 800 pixels high, a list that starts 300 below the top stays where it is; one at
    // 500, or above the top edge, is scrolled to.
    if (below >= 0 && below < scroller.clientHeight / 2) return;
    // Leaves 12 pixels above the list: scrolled by 200 with the list 500 below, it goes to 688.
    // The lower bound keeps the target from becoming negative.
    await this.content().scrollToPoint(0, Math.max(0, scroller.scrollTop + below - 12), 320);
  }

  /** An update may give the number in the address to another drug. */
  private keepName(drugName: string): void {
    // Kept in the field too, so that a later load on this page looks for the same drug even if the
    // history entry was not written.
    this.name = drugName;
    // The page may lie behind a newer one by now.
    if (location.href === this.address) keepWithHistoryEntry({ drugName });
  }

  private reference() {
    // A parameter that is missing becomes an empty string, so the rest need not deal with null.
    const [bookId, folder, mode] = ['bookId', 'folderName', 'offlineMode'].map(
      (name) => this.route.queryParamMap.get(name)?.trim() ?? '',
    );
    // An update may have taken the place of the edition that the address names.
    const installed = mode === 'offline' ? this.editions.installed() : null;
    // All three values come from the installed edition together; the id of one with the folder of
    // another would not match.
    if (installed) return { bookId: installed.id, folderName: installed.folderName, version: installed.version, mode };
    // The folder name comes from the address, so one that does not pass the check is dropped. Any
    // mode other than "offline" counts as online.
    return { bookId, folderName: isSafeFolderName(folder) ? folder : '', mode: mode === 'offline' ? mode : 'online' };
  }

  /**
   * Also ends the loading state, which starts as true, so a bad number does not leave the page
   * waiting.
   */
  private fail(text: string): void {
    this.error.set(text);
    this.loading.set(false);
  }
}
