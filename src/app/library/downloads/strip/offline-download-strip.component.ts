/*
 * Shows the offline package of one book and turns the reader's taps into calls to the download
 * manager. Queue items arrive through a subscription into follow, which sets the item and state
 * signals; percent, sizes and labels are computed from those. On a change of book and on each
 * return to the app, refresh has the manager compare its state with the device. Most actions run
 * through doOnce, which blocks a second run of the same deed and puts a refusal in the failure
 * signal. The error on show is the queue item's own, or else that refusal.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { checkmarkCircle, cloudDownloadOutline, pause, play, stop, trashOutline } from 'ionicons/icons';
import { defer, filter, firstValueFrom, retry, skip } from 'rxjs';
import { AppActivityService } from '../../../core/platform/app-activity.service';
import { ConnectivityService } from '../../../core/transport/connectivity.service';
import { errorText } from '../../../core/transport/failure-text';
import { DialogsService } from '../../../core/ui/dialogs.service';
import { BookService } from '../../books/book.service';
import { formatPackageVersionLabel } from '../../editions/package-version';
import { getBookId } from '../../records/book-id';
import type { MedicalBook } from '../../records/medical-book';
import type { DownloadQueueItem, OfflinePackageState } from '../../records/package-records';
import type { OfflineMode } from '../../records/reader-navigation';
import { formatBytes } from '../byte-text';
import { DownloadManagerService } from '../download-manager.service';
import { errorOf, isNetworkLoss, PackageError } from '../package-error';
import { isQueueDownloadInFlight } from '../queue-items';
import { stripTexts } from '../texts';
import { looksStuck, noticeTitleOf, progressLabelOf, progressOf, sizeLabelOf, tellsOfMissingFolder } from './strip-view';

/** Of a silent server for the place of a package. */
const furtherTries = 5;
/**
 * With five further tries the pauses add up to 15 seconds, besides the time the requests
 * themselves take.
 */
const tryAgainMs = 3000;

/**
 * Different deeds may overlap; only a repeat of the same one is held back. Stopping is not among
 * them and calls the manager directly.
 */
type Deed = 'find' | 'pause' | 'cleanUp' | 'update' | 'remove';

/** A pause changes none of the strip's controls. */
const controlsIn = (state: OfflinePackageState) => (state === 'paused' ? 'downloading' : state);

/** A book's package under the page's Online/Offline switch: to load, to follow, to update and to remove. */
@Component({
  selector: 'app-offline-download-strip',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { tabindex: '-1' },
  templateUrl: './offline-download-strip.component.html',
  styleUrl: './offline-download-strip.component.css',
})
export class OfflineDownloadStripComponent {
  private readonly downloads = inject(DownloadManagerService);
  private readonly dialogs = inject(DialogsService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * Kept because inject() does not work after construction, and findAddress looks up its services
   * only when a tap needs them.
   */
  private readonly injector = inject(Injector);

  /**
   * A required input cannot be read during construction, so the constructor reads it only inside
   * the effect and the callback.
   */
  readonly book = input.required<MedicalBook>();
  /** The strip shows itself in "offline" only, but always tells of the package's state. */
  readonly mode = input<OfflineMode>('online');
  /** Of a newer package on the server, where the page knows of one. */
  readonly availableUpdateVersion = input<number | string | null>(null);
  /**
   * Sent from follow when the state differs from the last one; the initial "none" is not
   * announced.
   */
  readonly offlineStateChange = output<OfflinePackageState>();

  protected readonly texts = stripTexts;
  protected readonly state = signal<OfflinePackageState>('none');
  /**
   * No value counts as equal to the last, so every set wakes the computed signals, even when the
   * same object or null arrives again.
   */
  protected readonly item = signal<DownloadQueueItem | null>(null, { equal: () => false });
  /** What the strip itself was refused; it stays until the next deed. */
  private readonly failure = linkedSignal<string, Error | null>({
    // Another book resets the refusal to null, so it does not show under a book it does not belong
    // to.
    source: () => getBookId(this.book()),
    computation: () => null,
  });
  /** What is being done just now, each at most once at a time. */
  protected readonly busy = signal<ReadonlySet<Deed>>(new Set());

  private readonly archiveBytes = computed(() => {
    // The value is dropped on purpose: reading it makes the size be worked out again whenever an
    // item arrives.
    this.item();
    return this.downloads.resolveDisplayZipBytes(this.book());
  });
  protected readonly archiveSize = computed(() => formatBytes(this.archiveBytes()));
  protected readonly progress = computed(() => progressOf(this.item(), this.state(), this.archiveBytes()));
  protected readonly progressLabel = computed(() => progressLabelOf(this.state()));
  protected readonly sizeLabel = computed(() => sizeLabelOf(this.progress(), this.state()));
  protected readonly isPaused = computed(() => this.item()?.status === 'paused');
  protected readonly isLoading = computed(() => ['downloading', 'paused', 'extracting'].includes(this.state()));
  protected readonly hasAddress = computed(() => !!this.book().url?.trim());
  protected readonly downloadError = computed(() => {
    const error = errorOf(this.item()) ?? this.failure();
    // A lost network gives an empty string, as does a paused item that waits for the network, so
    // neither shows as an error.
    return error && !this.item()?.autoPausedByNetwork && !isNetworkLoss(error) ? error.message.trim() : '';
  });
  /**
   * An error takes precedence, so the strip does not show both at once.
   */
  protected readonly isStuck = computed(() => !this.downloadError() && looksStuck(this.item(), this.progress()));
  protected readonly updateLabel = computed(() => {
    const version = formatPackageVersionLabel(this.availableUpdateVersion());
    return version && stripTexts.update(version);
  });

  constructor() {
    addIcons({ checkmarkCircle, cloudDownloadOutline, pause, play, stop, trashOutline });
    // Only the book should restart this effect. follow reads and sets the state, and refresh reads
    // the failure before its first await; without untracked, changes to these could resubscribe
    // and ask the device again.
    effect((onCleanup) => {
      const book = this.book();
      const watching = this.downloads.watchBook(getBookId(book)).subscribe((item) => untracked(() => this.follow(book, item)));
      // Runs before the effect starts over and on destruction, so items of the previous book stop
      // arriving.
      onCleanup(() => watching.unsubscribe());
      void untracked(() => this.refresh(book));
    });
    // The first value is skipped because the effect already refreshes on opening.
    // takeUntilDestroyed without an argument needs the injection context, so this must stay in the
    // constructor.
    const returned = inject(AppActivityService).isActive$.pipe(skip(1), filter(Boolean), takeUntilDestroyed());
    returned.subscribe(() => void this.refresh(this.book()));
  }

  protected async startDownload(): Promise<void> {
    this.failure.set(null);
    let book = this.book();
    if (!this.hasAddress()) {
      await this.doOnce('find', stripTexts.failures.noAddress, async () => (book = await this.findAddress(book)));
      // doOnce does not throw: after a failed search, or a second tap during one, the book still
      // has no address. The page may also have moved to another book during the wait.
      if (!book.url || getBookId(book) !== getBookId(this.book())) return;
    }
    try {
      // Comes before the state is asked, so that a package found ready is not loaded again.
      await this.downloads.hydrateBookState(book);
      if (this.downloads.getOfflineState(book.id) !== 'ready') await this.downloads.startDownload(book);
    } catch (error) {
      // A lost network raises no alert. Otherwise the text is read back from downloadError, which
      // prefers the queue item's error to the one just set.
      if (this.fail(error, stripTexts.failures.download)) await this.presentExtractErrorAlert(this.downloadError());
    }
  }

  /**
   * Does not stop at a ready package as startDownload does, since the old edition is normally
   * still readable. A refusal shows in the strip, without an alert.
   */
  protected startUpdateDownload(): Promise<void> {
    return this.doOnce('update', stripTexts.failures.download, () =>
      this.downloads.startDownload(this.book(), { forceUpdate: true }),
    );
  }

  protected togglePause(): Promise<void> {
    const bookId = getBookId(this.book());
    // Both directions share one deed, so a quick second tap is ignored instead of undoing the
    // first.
    return this.doOnce('pause', stripTexts.failures.pause, () =>
      this.isPaused() ? this.downloads.resumeDownload(bookId) : this.downloads.pauseDownload(bookId),
    );
  }

  /** Deletes what is left of every book's failed download. */
  protected clearIncompleteDownloads(): Promise<void> {
    return this.doOnce('cleanUp', stripTexts.failures.cleanUp, () => this.downloads.clearIncompleteDownloads());
  }

  protected async confirmStopDownload(): Promise<void> {
    if (!(await this.agrees(stripTexts.stopQuestion, 'offline-stop-alert'))) return;
    this.failure.set(null);
    await this.downloads.stopDownload(getBookId(this.book())).catch((error) => this.fail(error, stripTexts.failures.stop));
  }

  protected async confirmRemoveOfflinePackage(): Promise<void> {
    // Tested before asking, so that no question appears during a running removal; doOnce tests
    // again, as one may have begun while the question stood open.
    if (this.busy().has('remove') || !(await this.agrees(stripTexts.removeQuestion, 'offline-delete-alert'))) return;
    await this.doOnce('remove', stripTexts.failures.remove, () => this.downloads.removeOfflinePackage(this.book()));
  }

  /** A page on a slow line opens before it knows where the package lies: the tap that asks for it counts all the same. */
  private async findAddress(book: MedicalBook): Promise<MedicalBook> {
    const connectivity = this.injector.get(ConnectivityService);
    // defer runs its body anew for each try, so availability is checked afresh. With the link down
    // there are no further tries and the first failure ends the search.
    const record = defer(() => {
      if (!connectivity.isApiAvailable) throw new Error('The server keeps silent.');
      return this.injector.get(BookService).loadBookById(getBookId(book));
    }).pipe(retry({ count: connectivity.isLinkUp ? furtherTries : 0, delay: tryAgainMs }));
    // A silent server and a record without an address end in the same error below.
    const found = await firstValueFrom(record).catch(() => null);
    if (!found?.url?.trim()) throw new PackageError('noAddress', stripTexts.failures.noAddress);
    // What the page knows wins over the server's record, and gaps are filled from it: an empty url
    // is dropped here, so the found one stays, while 0 and false count as known.
    const known = Object.entries(book).filter(([, value]) => value !== undefined && value !== null && value !== '');
    return { ...found, ...Object.fromEntries(known) };
  }

  private follow(book: MedicalBook, item: DownloadQueueItem | null): void {
    this.item.set(item);
    const state = this.downloads.getOfflineState(book.id);
    if (state === this.state()) return;
    // Must come before the state is set: once the pressed button is gone from the page, focus is
    // lost and can no longer be traced to the strip. From downloading to paused nothing moves;
    // from downloading to extracting it does.
    if (controlsIn(state) !== controlsIn(this.state())) this.keepKeyboard();
    this.state.set(state);
    this.offlineStateChange.emit(state);
  }

  /**
   * Looks at what the device holds. An error that this wipes, since an older package can be read, stays on show; not so
   * one that is over, as when the disk with the book is back.
   */
  private async refresh(book: MedicalBook): Promise<void> {
    const item = this.downloads.getQueueItem(getBookId(book));
    // A running download reports through the subscription, so the device is not asked here.
    if (isQueueDownloadInFlight(item)) return;
    const error = errorOf(item) ?? this.failure();
    // This and the error are taken before the sync, which may change both. The book can change
    // during the await too, hence the comparison of ids at the end.
    const wasReady = this.downloads.getOfflineState(book.id) === 'ready';
    const isReady = (await this.downloads.syncBookStateAsync(book)) === 'ready';
    // Not ready before and ready now means the error is settled. Ready both times, as after a
    // failed update, keeps it, unless it told of a missing folder.
    const isOver = !!error && isReady && (!wasReady || tellsOfMissingFolder(error.message));
    const isWiped = !this.downloads.getQueueItem(getBookId(book))?.errorMessage;
    if (isOver) this.failure.set(null);
    else if (error && isWiped) this.downloads.retainDownloadError(getBookId(book), error);
    // A package that vanished from the device leaves no download behind that would tell.
    if (getBookId(book) === getBookId(this.book())) this.follow(book, this.downloads.getQueueItem(getBookId(book)));
  }

  /** The control that was pressed goes, or is locked for a while: the keyboard goes on from the strip. */
  private keepKeyboard(): void {
    // The host's tabindex of -1 lets code focus it without adding a tab stop. Focus elsewhere on
    // the page is left alone.
    if (this.element.contains(document.activeElement)) this.element.focus({ preventScroll: true });
  }

  private async doOnce(deed: Deed, fallback: string, act: () => Promise<unknown>): Promise<void> {
    if (this.busy().has(deed)) return;
    this.failure.set(null);
    // The pause button stays in place, so focus may remain on it.
    if (deed !== 'pause') this.keepKeyboard();
    // A new Set is needed, since a signal given the same object back would not notify.
    this.busy.update((deeds) => new Set(deeds).add(deed));
    try {
      await act();
    } catch (error) {
      this.fail(error, fallback);
    } finally {
      // Runs after a failure too, so the deed can be tried again, and takes out only its own
      // entry, leaving others that still run.
      this.busy.update((deeds) => new Set([...deeds].filter((other) => other !== deed)));
    }
  }

  /** False for a lost network, of which the whole app tells. */
  private fail(error: unknown, fallback: string): boolean {
    if (isNetworkLoss(error)) return false;
    // A PackageError is kept as it is; anything else becomes a plain Error with readable text.
    this.failure.set(error instanceof PackageError ? error : new Error(errorText(error, fallback)));
    return true;
  }

  private async agrees(
    question: { header: string; message?: string; stay: string; act: string },
    cssClass: 'offline-stop-alert' | 'offline-delete-alert',
  ): Promise<boolean> {
    const alert = await this.dialogs.alert({
      header: question.header,
      message: question.message,
      cssClass,
      buttons: [
        { text: question.stay, role: 'cancel', cssClass: `${cssClass}__cancel` },
        { text: question.act, role: 'destructive', cssClass: `${cssClass}__confirm` },
      ],
    });
    // Only the acting button carries this role, so closing the dialog in another way counts as no.
    return (await alert.onDidDismiss()).role === 'destructive';
  }

  private async presentExtractErrorAlert(failure: string): Promise<void> {
    // downloadError is empty when the error is one the strip keeps quiet about, and then no alert
    // opens.
    if (!failure) return;
    const buttons = [{ text: stripTexts.notice.ok, role: 'cancel', cssClass: 'offline-stop-alert__confirm' }];
    const options = { header: noticeTitleOf(failure), message: failure, cssClass: 'offline-stop-alert', buttons };
    // The strip says it too.
    await this.dialogs.alert(options).catch(() => undefined);
  }
}
