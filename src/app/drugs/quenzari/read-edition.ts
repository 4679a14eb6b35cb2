/*
 * Keeps a record of the server's edition beside the installed one and derives from these and the
 * mode what is read, what can be downloaded and what closes the search. followAddress comes first:
 * it fills the served record from the navigation or the address, opens a mode and starts
 * checkForUpdate, which puts the server's answer in its place. An effect asks for the status of
 * the server whenever the connection, the mode or the served record changes. Both kinds of request
 * drop an answer that a later request has overtaken.
 */
import { computed, DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { Router, type ParamMap } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { isNativeOrDesktopBuild } from '../../core/platform/runtime';
import { latestRequest } from '../../core/state/latest-request';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { connectionOr } from '../../core/transport/failure-text';
import { answered } from '../../core/transport/refused-call';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { isSafeFolderName } from '../../library/downloads/folder-names';
import { QuenzariEditions, quenzariTitle } from '../../library/drug-references/quenzari-editions.service';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { editionOf, isNewerEdition } from '../../library/editions/newer-version';
import { toPackageVersion } from '../../library/editions/package-version';
import { isPackageArriving } from '../../library/reading-mode/book-locks';
import { BookReading } from '../../library/reading-mode/book-reading';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { getBookId } from '../../library/records/book-id';
import { isQuenzariBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { gateTexts } from './texts';
import { QuenzariUpdateAlertService } from './update-alert.service';

/** Of the reference while nobody has told which edition the server has; the catalogue does not know it. */
const unknownId = 'quenzari';

/**
 * Pause before the server is asked again, used while packageBook has nothing to name.
 */
const askAgainMs = 5000;

/** What keeps the search closed, and whether asking again may open it. */
interface Gate {
  text: string;
  /**
   * 'waits' while the status is unknown, 'failed' without a connection or a usable database,
   * 'package' when offline reading lacks its package.
   */
  kind: 'waits' | 'failed' | 'package';
}

/**
 * Which edition of the drug reference the page reads: online the one that the server has active, offline the newest on
 * the device, whatever the server has.
 */
@Injectable()
export class ReadEdition {
  private readonly alerts = inject(QuenzariUpdateAlertService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly editions = inject(QuenzariEditions);
  private readonly opened = inject(OpenedBookService);
  private readonly quenzari = inject(QuenzariService);
  private readonly reading = inject(BookReading);
  private readonly router = inject(Router);
  /**
   * Two separate guards, so that asking for the status does not make a running update check
   * outdated, nor the other way round.
   */
  private readonly checks = latestRequest();
  private readonly statusRequests = latestRequest();

  /**
   * The bookId that was followed last. It starts undefined, so an address without a bookId, which
   * is read as '', is still followed once.
   */
  private address?: string;
  private timer?: ReturnType<typeof setTimeout>;

  readonly showNetworkToggle = isNativeOrDesktopBuild();
  readonly mode = this.reading.mode;
  private readonly served = signal<MedicalBook | null>(null);
  private readonly installed = computed(() => this.editions.installed());
  /** Why the server's database cannot be searched: empty when it can be, null while that is not known. */
  private readonly onlineFailure = signal<string | null>(null);
  /** The server has the drugs without all that belongs to them. */
  readonly isPartial = signal(false);

  private readonly isUpdateOffered = computed(() => {
    const [served, installed] = [this.served(), this.installed()];
    return !!served && !!installed && isNewerEdition(editionOf(served), editionOf(installed));
  });
  /**
   * An update is offered only when there is a served record, so the assertion holds.
   */
  readonly availableUpdateVersion = computed(() => (this.isUpdateOffered() ? editionOf(this.served()!) : null));
  /** The edition whose package can be loaded, followed and removed. */
  readonly packageBook = computed(() => {
    const [served, installed] = [this.served(), this.installed()];
    // The placeholder id names no real edition, so there is nothing to load until the server or
    // the catalogue has told of one.
    if (!installed && getBookId(served) === unknownId) return null;
    const canBeLoaded = this.isUpdateOffered() && !!served?.url?.trim();
    // With 20260601 installed and 20270101 served under another id, the served edition is taken if
    // it has a url, otherwise the installed one. Without an installed package the served edition
    // is taken even when it has no url, and the gate then says so.
    return !installed || canBeLoaded || getBookId(served) === getBookId(installed) ? served : installed;
  });
  /** The edition that stays readable while another one is offered. */
  readonly keptEdition = computed(() => {
    const installed = this.installed();
    // Gives 20260601 when that is installed and packageBook has moved on to 20270101; null when
    // both are the same edition or nothing is installed.
    return installed && getBookId(this.packageBook()) !== getBookId(installed) ? editionOf(installed) : null;
  });
  /** The edition that is read. */
  private readonly book = computed(() => (this.mode() === 'offline' && this.installed()) || this.served());
  readonly versionLabel = computed(() => {
    // Unlike book, this does not fall back to the served edition: offline without a package there
    // is no version to show.
    const read = this.mode() === 'offline' ? this.installed() : this.served();
    return read && editionOf(read);
  });

  readonly gate = computed<Gate | null>(() => {
    if (this.mode() === 'online') {
      // Has to come before the look at onlineFailure. refreshStatus sets that to null when there
      // is no connection, which would show as a check that is still running.
      if (!this.connectivity.onlineSignal()) return { text: noInternetMessage, kind: 'failed' };
      const failure = this.onlineFailure();
      if (failure === null) return { text: gateTexts.checking, kind: 'waits' };
      return failure ? { text: failure, kind: 'failed' } : null;
    }
    if (this.installed()) return null;
    // Read only to depend on it: the gate is worked out again whenever the revision changes.
    this.downloads.revision();
    const book = this.packageBook();
    if (isPackageArriving(this.downloads.getOfflineState(getBookId(book)))) return { text: gateTexts.arriving, kind: 'package' };
    return { text: book?.url?.trim() ? gateTexts.downloadFirst : gateTexts.noAddress, kind: 'package' };
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
    effect(() => {
      const isOnline = this.connectivity.onlineSignal() && this.mode() === 'online';
      // Read for the dependency alone, so that a new served record is followed by a new question.
      // untracked keeps the signals that refreshStatus reads from setting off the effect as well.
      this.served();
      untracked(() => void this.refreshStatus(isOnline));
    });
  }

  followAddress(query: ParamMap): void {
    const [bookId, bookTitle, folder] = ['bookId', 'bookTitle', 'folderName'].map((name) => query.get(name)?.trim() ?? '');
    // The page itself writes the mode into its address.
    if (this.address === bookId) return;
    this.address = bookId;
    const states = this.opened.navigationStates();
    const handedOver = states
      .map(({ book }) => book)
      .find((book) => isQuenzariBook(book) && (!bookId || getBookId(book) === bookId));
    // A book handed over by the navigation goes before the words of the address. What the address
    // says is a first guess that the check may replace, and its folder name is dropped unless
    // isSafeFolderName accepts it.
    this.served.set(
      handedOver ?? {
        id: bookId || unknownId,
        title: bookTitle || quenzariTitle,
        type: 'quenzari',
        folderName: isSafeFolderName(folder) ? folder : undefined,
        version: toPackageVersion(query.get('version')) ?? undefined,
      },
    );
    // An installed edition decides the mode even when the address names another one. The served
    // record was set just above, so the assertion holds.
    const book = this.installed() ?? this.served()!;
    // The mode is opened before the check starts, because the check reads it to decide on the
    // alert or the clean-up.
    this.open(this.opened.resolveToolMode(book, query.get('offlineMode') === 'offline'));
    void this.checkForUpdate();
  }

  /** What the next questions are asked of, and what names it in the address of a drug. */
  context() {
    const { id: bookId = '', title: bookTitle = '', folderName = '' } = this.book() ?? {};
    return { bookId, bookTitle, folderName, mode: this.mode() };
  }

  async onModeChange(mode: OfflineMode): Promise<void> {
    if (mode === this.mode()) return;
    // Null makes the gate say that it is checking, instead of showing the failure of an earlier
    // question.
    this.onlineFailure.set(null);
    this.open(mode);
    this.reading.setMode(mode);
    const { id: bookId, title: bookTitle, folderName } = this.served() ?? {};
    // Set before navigating, so that followAddress knows its own address again and does not start
    // over. A null offlineMode takes the parameter out of the address, and replaceUrl keeps the
    // change of mode out of the browser history.
    this.address = bookId;
    void this.router.navigate([], {
      queryParams: { bookId, bookTitle, folderName, offlineMode: mode === 'offline' ? mode : null },
      queryParamsHandling: 'merge',
      replaceUrl: true,
      state: { book: this.served(), offlineMode: mode },
    });
    // Awaited first, since checkForUpdate gives up at once while isApiAvailable is false.
    if (mode === 'online') await this.connectivity.refresh();
    await this.checkForUpdate();
  }

  /** A package came or went: what is read offline may be another edition now. */
  onOfflinePackageStateChange(): void {
    if (this.mode() === 'offline') {
      // Read before the mode is opened again and restored afterwards, so that a mode nobody chose
      // does not become a choice.
      const isChosen = this.reading.isChosen();
      this.open('offline');
      if (isChosen) this.reading.setMode('offline');
    }
    void this.checkForUpdate();
  }

  async retry(): Promise<void> {
    this.onlineFailure.set(null);
    await this.connectivity.refresh();
    void this.checkForUpdate();
    // Asked here directly, because the effect runs only when one of its signals has changed, and a
    // retry may change none.
    await this.refreshStatus(this.connectivity.isApiAvailable && this.mode() === 'online');
  }

  private open(mode: OfflineMode): void {
    const book = (mode === 'offline' && this.installed()) || this.served();
    if (book) this.reading.open(book, mode);
  }

  private async checkForUpdate(): Promise<void> {
    // Comes before the test of the connection, so that even a check that ends there outdates the
    // earlier ones and clears their timer.
    const isCurrent = this.checks.begin();
    clearTimeout(this.timer);
    if (!this.connectivity.isApiAvailable) return;
    const served = await this.editions.served();
    if (!isCurrent()) return;
    if (!served) {
      await this.loadRecord(isCurrent);
      // Asks again only while nothing is installed and the id is still unknown. An installed
      // package or a record from the catalogue ends the repetition.
      if (isCurrent() && !this.packageBook()) this.timer = setTimeout(() => void this.checkForUpdate(), askAgainMs);
      return;
    }
    this.served.set(served);
    const installed = this.installed();
    const [offered, own] = [editionOf(served), installed && editionOf(installed)];
    // Alert and clean-up concern offline reading alone and need both versions. If either is null
    // they cannot be compared, and nothing is removed.
    if (this.mode() !== 'offline' || !installed || offered === null || own === null) return;
    // Offered 20270101 against own 20260601 raises the alert. Offered 20260601 against the same
    // goes to the clean-up, which is told to keep the installed edition.
    if (isNewerEdition(offered, own)) {
      const update = { updateAvailable: true, serverVersion: offered, installedVersion: own };
      void this.alerts.presentIfNeeded(update, served).catch((error) => console.error('[Quenzari] update alert', error));
    } else {
      const kept = { ...installed, bookId: installed.id, version: own };
      void this.downloads.cleanupStaleQuenzariPackages(kept).catch((error) => console.error('[Quenzari] old editions', error));
    }
  }

  /** The server did not say which edition is active; the catalogue may know the one that the address names. */
  private async loadRecord(isCurrent: () => boolean): Promise<void> {
    const id = getBookId(this.served());
    // A failed request counts as no record, just like an id that the catalogue does not know.
    const record = await firstValueFrom(this.books.loadBookById(id)).catch(() => null);
    // Fields of the record win; those it does not have stay as they were.
    if (record && isCurrent()) this.served.update((book) => ({ ...book, ...record }));
  }

  private async refreshStatus(isOnline: boolean): Promise<void> {
    const isCurrent = this.statusRequests.begin();
    // begin() has already run, so an answer still on its way from online reading is dropped and
    // cannot set a failure afterwards.
    if (!isOnline) return this.onlineFailure.set(null);
    // Must come before the question, which is asked of the edition in this context.
    this.quenzari.setContext(this.context());
    try {
      const status = await firstValueFrom(this.quenzari.status().pipe(answered()));
      if (!isCurrent()) return;
      const isReady = !!status.enabled && status.dbExists;
      // Only an explicit false makes the edition partial; a status without selfContained does not.
      this.isPartial.set(isReady && status.selfContained === false);
      this.onlineFailure.set(isReady ? '' : gateTexts.notLoaded);
    } catch (failure) {
      if (isCurrent()) this.onlineFailure.set(connectionOr(failure, gateTexts.notLoaded));
    }
  }
}
