/*
 * Holds the state of one book hub as signals and decides which parts of it are open. A book comes
 * in through open, either given by the page before, loaded by its id, or pieced together from the
 * address; adopt then puts it on show and fail leaves an error in its place. refreshRecord asks
 * the server again in the background. The flags are gathered in one set of facts, from which the
 * locks are computed. changes emits once the signals are set, so that listeners such as the
 * contents can read them at once.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { firstValueFrom, Subject } from 'rxjs';
import { bookUpdatingMessage, isBookUpdatingReply } from '../../core/transport/book-updating';
import { connectionOr, failureText } from '../../core/transport/failure-text';
import { noInternetMessage } from '../../core/texts';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { sameText } from '../../core/text/fold-text';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { drugPageOf } from '../../library/drug-references/drug-pages';
import { isNewerEdition } from '../../library/editions/newer-version';
import { toPackageVersion } from '../../library/editions/package-version';
import {
  canSearch,
  canShowContent,
  lockedSearchText,
  showEmbeddedToc,
  type BookFacts,
} from '../../library/reading-mode/book-locks';
import { BookReading } from '../../library/reading-mode/book-reading';
import { getBookId } from '../../library/records/book-id';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { addressOf } from '../../toolkit/links/reader-routes';
import { openPage } from '../../article/ways/open-page';
import { hubTexts } from '../texts';
import { withServerRecord } from './server-record';

/** What the address says of the book. */
export interface HubAddress {
  bookId: string;
  bookTitle: string;
  bookType: string;
}

/**
 * Gives an empty text for anything thrown that is not an Error.
 */
const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : '');

/** The book of a hub: what is known of it, how it is read, and what of it can be read now. */
@Injectable()
export class HubBook {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly router = inject(Router);
  private readonly reading = inject(BookReading);
  /**
   * Shared by open and refreshRecord: begin makes its caller the latest request, and the function
   * it returns tells after an await whether that still holds. A refresh therefore outdates a
   * running open, and the other way round.
   */
  private readonly requests = latestRequest();
  /**
   * The address opened last, kept for a later try and for piecing together a book when its record
   * cannot be read.
   */
  private address: HubAddress = { bookId: '', bookTitle: '', bookType: '' };

  readonly book = signal<MedicalBook | null>(null);
  /**
   * True from the start, so that pageError stays empty until the first open has come to an end.
   */
  readonly loadingBook = signal(true);
  readonly loadError = signal('');
  /**
   * Set only after a record was read while the server was within reach. It is taken back on every
   * open and on a change to online mode, so an earlier visit does not count.
   */
  readonly serverPackageReady = signal(false);
  private readonly readingRecord = signal(false);
  readonly mode = this.reading.mode;
  readonly offlineState = this.reading.offlineState;
  readonly tocLang = signal<'en' | 'fa'>('en');

  private readonly installedVersion = computed(() => {
    // Read only to make this computed depend on it: a new revision of the downloads makes the
    // installed version be looked up again.
    this.downloads.revision();
    return this.downloads.getInstalledPackageVersion(this.book()?.id);
  });
  /** Of the edition that is read. */
  readonly version = computed(() => (this.mode() === 'offline' && this.installedVersion()) || this.book()?.version);
  /**
   * The served edition if it is newer than the installed one, otherwise null.
   */
  readonly availableUpdateVersion = computed(() => {
    const served = toPackageVersion(this.book()?.version);
    return isNewerEdition(served, this.installedVersion()) ? served : null;
  });

  /**
   * One snapshot for all the lock functions, so that they judge by the same state. A package that
   * reading reports as readable counts as 'ready', whatever its offline state says.
   */
  private readonly facts = computed((): BookFacts => {
    const user = this.auth.sessionSignal()?.user;
    return {
      isSignedIn: !!(user?.username && user.token),
      hasBook: !!this.book(),
      loadingBook: this.loadingBook(),
      loadError: this.loadError(),
      mode: this.mode(),
      isApiAvailable: this.connectivity.onlineSignal(),
      serverPackageReady: this.serverPackageReady(),
      offlineState: this.reading.isPackageReadable() ? 'ready' : this.offlineState(),
    };
  });
  readonly isSignedIn = computed(() => this.facts().isSignedIn);
  readonly canSearch = computed(() => canSearch(this.facts()));
  readonly canShowContent = computed(() => canShowContent(this.facts()));
  readonly showEmbeddedToc = computed(() => showEmbeddedToc(this.facts()));
  readonly lockedSearchText = computed(() => lockedSearchText(this.facts()));
  /** Why an online book shows no contents although the server is there: its record is being read, or could not be. */
  readonly missingRecord = computed((): 'coming' | 'failed' | null => {
    const { hasBook, mode, isApiAvailable, serverPackageReady } = this.facts();
    // No reason is given where there is no book, where the package is read, where the server is
    // away or where the record has already come.
    if (!hasBook || mode === 'offline' || !isApiAvailable || serverPackageReady) return null;
    return this.readingRecord() ? 'coming' : 'failed';
  });
  /** Why its record could not be read. */
  readonly whyMissing = signal<string>(hubTexts.loadFailed);
  readonly onlineUnavailable = computed(() => this.mode() === 'online' && !this.connectivity.onlineSignal());

  /** The way back to the hub from a sign-in. */
  readonly returnUrl = computed(() => {
    // Without a book the fallback object leaves every part undefined, and the way back is the bare
    // hub.
    const { id: bookId, title: bookTitle, type: bookType } = this.book() ?? {};
    return bookId ? addressOf('/bookhub', { bookId, bookTitle, bookType }) : '/bookhub';
  });

  /** Emits after everything that may change what can be shown of the book. */
  readonly changes = new Subject<void>();

  constructor() {
    // Both package and connection events end in changes, so a listener needs only that one stream.
    this.reading.packageChanges.subscribe(() => this.changes.next());
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => this.followConnection(isOnline));
  }

  /** Shows the book of an address; `given` is its record where the page before knew it. */
  async open(address: HubAddress, given?: MedicalBook | null): Promise<void> {
    this.address = address;
    // Begun before anything else, so that an answer still on its way for the former book is
    // dropped.
    const isCurrent = this.requests.begin();
    this.readingRecord.set(false);
    const { bookId } = address;
    // Another book is taken off at once. The same book stays on show while it is read again.
    if (getBookId(this.book()) !== bookId) this.book.set(null);
    if (!bookId) return this.fail(hubTexts.notFound);
    this.serverPackageReady.set(false);
    // A known record is shown without waiting. The server is still asked, because online contents
    // wait for serverPackageReady.
    if (given) {
      this.adopt(given);
      return this.refreshRecord();
    }
    this.loadingBook.set(true);
    this.loadError.set('');
    try {
      // A failure is swallowed only if the address has a title to show and the book is not being
      // updated. It then becomes null and the reason goes to whyMissing; any other failure goes on
      // to the outer catch.
      const found = await firstValueFrom(this.books.loadBookById(bookId)).catch((failure: unknown) => {
        if (!this.bookFromAddress() || isBookUpdatingReply({ error: messageOf(failure) })) throw failure;
        this.whyMissing.set(connectionOr(failure, hubTexts.loadFailed));
        return null;
      });
      if (!isCurrent()) return;
      // A record that came while the server is out of reach does not count as the server's word.
      if (found) this.serverPackageReady.set(this.connectivity.isApiAvailable);
      const book = found ?? this.bookFromAddress();
      if (book) this.adopt(book);
      else this.fail(this.whyUnknown());
    } catch (failure) {
      if (!isCurrent()) return;
      const message = messageOf(failure);
      const why = this.connectivity.isApiAvailable ? failureText(failure, hubTexts.loadFailed) : this.whyUnknown();
      // The message that a book is being updated is shown as it came and wins over the other
      // reasons.
      this.fail(isBookUpdatingReply({ error: message }) ? message : why);
    }
  }

  /** The hub is in front again: other pages may have read another book, or this one in another mode. */
  resume(): void {
    const mode = this.reading.resume();
    // No mode from resume means that nothing is switched and nothing is asked again.
    if (mode) this.onModeChange(mode);
  }

  /**
   * Going offline drops an online error and returns the contents to English, since Persian
   * contents are shown only online. Going online makes the server confirm the book anew. Listeners
   * hear of the change at once, and again when a refresh succeeds.
   */
  onModeChange(mode: OfflineMode): void {
    this.reading.setMode(mode);
    if (mode === 'offline') {
      this.loadError.set('');
      this.tocLang.set('en');
    } else {
      this.serverPackageReady.set(false);
      void this.refreshRecord();
    }
    this.changes.next();
  }

  /**
   * Needs a title, otherwise null. With id 'b1', title 'Heart' and no type it gives { id: 'b1',
   * title: 'Heart', type: 'clinicalkey' }.
   */
  private bookFromAddress(): MedicalBook | null {
    const { bookId: id, bookTitle: title, bookType } = this.address;
    return title ? { id, title, type: bookType || 'clinicalkey' } : null;
  }

  /** A book that should be on the device is missing; any other may only be out of reach. */
  private whyUnknown(): string {
    const { bookId } = this.address;
    // Either sign is enough: the book is read offline, or its package is ready. Such a book is
    // reported as not found even without a connection, because going online is not what it lacks.
    const isOnDevice = this.reading.modeOf(bookId) === 'offline' || this.downloads.getOfflineState(bookId) === 'ready';
    return !isOnDevice && !this.connectivity.isApiAvailable ? noInternetMessage : hubTexts.notFound;
  }

  private fail(text: string): void {
    this.book.set(null);
    this.reading.close();
    this.loadingBook.set(false);
    this.loadError.set(text);
  }

  private adopt(book: MedicalBook): void {
    const drugPage = drugPageOf(book);
    // A book with a drug page of its own is sent there, with its record in the state, and is not
    // put on show here.
    if (drugPage) {
      const { id: bookId, title: bookTitle, folderName } = book;
      void openPage(this.router, { path: drugPage, query: { bookId, bookTitle, folderName }, state: { book }, replaces: true });
      return;
    }
    this.tocLang.set('en');
    this.book.set(book);
    this.loadingBook.set(false);
    this.loadError.set('');
    // Reading is opened before changes emits: a Subject calls its listeners at once, and they read
    // the mode as well as the book.
    this.reading.open(book);
    this.changes.next();
  }

  /** Online reading needs the server's word that the book is there. */
  private async refreshRecord(): Promise<void> {
    const asked = this.book();
    if (!asked) return;
    const isCurrent = this.requests.begin();
    this.readingRecord.set(true);
    try {
      const reply = await firstValueFrom(this.books.loadBookById(asked.id));
      const book = this.book();
      // The reply is dropped if a newer request has begun, if nothing came, or if another book is
      // on show by now. The book is read again after the await for this reason.
      if (!isCurrent() || !reply || !book || getBookId(reply) !== getBookId(book)) return;
      this.serverPackageReady.set(this.connectivity.isApiAvailable);
      // Only the message of an update is cleared by a good reply; a different error stays.
      if (this.mode() === 'online' && sameText(this.loadError(), bookUpdatingMessage)) this.loadError.set('');
      const whole = withServerRecord(book, reply);
      this.book.set(whole);
      this.reading.update(whole);
      this.changes.next();
    } catch (failure) {
      const message = messageOf(failure);
      this.whyMissing.set(connectionOr(failure, hubTexts.loadFailed));
      // Any failure other than a running update leaves the page as it is and is told only through
      // missingRecord and whyMissing. An update locks the online book again.
      if (!isCurrent() || this.mode() !== 'online' || !isBookUpdatingReply({ error: message })) return;
      this.serverPackageReady.set(false);
      this.loadError.set(message);
      this.changes.next();
    } finally {
      // Also runs after the early returns above. An outdated request must not clear the flag,
      // because the newer one may still be waiting.
      if (isCurrent()) this.readingRecord.set(false);
    }
  }

  private followConnection(isOnline: boolean): void {
    // A book read from its package does not depend on the connection.
    if (this.mode() !== 'online') return;
    this.changes.next();
    // The hub was opened while the server was away.
    if (isOnline && !this.serverPackageReady() && !this.loadingBook()) this.tryAgain();
  }

  tryAgain(): void {
    // With a book on show only its record is read again; without one the whole opening is
    // repeated, provided the address has an id.
    if (this.book()) void this.refreshRecord();
    else if (this.address.bookId) void this.open(this.address);
  }

  /** What the page says above everything else. Browsers have no switch that would tell of a lost connection. */
  readonly pageError = computed(() => {
    // Silent while the book loads and in offline mode. A load error comes before the missing
    // connection, which is told only in a plain web build.
    if (this.loadingBook() || this.mode() !== 'online') return '';
    return this.loadError() || (isPlainWebBuild() && this.onlineUnavailable() ? noInternetMessage : '');
  });
}
