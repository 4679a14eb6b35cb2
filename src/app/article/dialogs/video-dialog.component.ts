/*
 * Looks for a playable address for one video as soon as the dialog starts, and shows a spinner,
 * the player or an error. Two signals carry that state: the template looks at the error first,
 * then at the address, and spins while both are empty. Failures of the search and of the player
 * end in the same error signal, and their technical reason goes to `tellWhy`, apart from a missing
 * connection, which the reader is told about directly.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import { imageRecordToDataUrl } from '../../toolkit/media/image-data';
import type { VideoLinkTarget } from '../../toolkit/media/video-click';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import { isImageId } from '../figures/article-figures';
import { GraphicBookmarkComponent } from '../figures/graphic-bookmark.component';
import { videoTexts } from '../texts';
import { wantsToSignIn } from '../ways/sign-in-from-window';

/** Plays a video of a book. */
@Component({
  selector: 'app-video-dialog',
  imports: [GraphicBookmarkComponent, IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'ltr' },
  template: `
    <header class="t-sheet-head">
      @if (bookmark(); as bookmark) {
        <button [appGraphicBookmark]="bookmark" aria-label="Bookmark video" (signIn)="signIn()"></button>
      } @else {
        <span></span>
      }
      <h2>{{ title() }}</h2>
      <button type="button" class="t-tap" aria-label="Close" (click)="modal?.dismiss()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </header>
    <div class="reader-video-stage">
      @if (videoModalError()) {
        <p role="alert" dir="rtl">{{ videoModalError() }}</p>
      } @else if (videoModalUrl()) {
        <video
          controls
          playsinline
          autoplay
          [poster]="video().posterUrl ?? ''"
          [src]="videoModalUrl()"
          (error)="onVideoElementError($event)"
        ></video>
      } @else {
        <ion-spinner name="crescent" aria-label="Loading" />
      }
    </div>
  `,
  styles: `
    ion-modal.reader-video {
      --max-height: min(720px, 92%);
    }
    @media (min-width: 640px) {
      ion-modal.reader-video {
        --width: min(960px, 96%);
      }
    }
    .reader-video-stage {
      display: grid;
      place-items: center;
      flex: 1 1 auto;
      min-height: min(56vw, 320px);
      margin-top: 8px;
      background: #000;
      color: #fff;
    }
    .reader-video-stage video {
      width: 100%;
      max-height: min(640px, 80vh);
    }
  `,
})
export class VideoDialogComponent implements OnInit {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly video = input.required<VideoLinkTarget>();
  readonly bookId = input.required<string>();
  /**
   * Without options the search skips the downloaded package, since only `offlineMode` 'offline'
   * leads there.
   */
  readonly options = input<BookRequestOptions>({});
  /**
   * With null the template puts an empty span in the button's place.
   */
  readonly bookmark = input<GraphicBookmark | null>(null);
  /** For whoever helps the reader. */
  readonly tellWhy = input<(reason: string) => void>(() => {});

  /**
   * An empty title counts as missing too, hence `||`.
   */
  protected readonly title = computed(() => this.video().title || 'Video');
  protected readonly videoModalUrl = signal('');
  protected readonly videoModalError = signal('');

  constructor() {
    addIcons({ closeOutline });
  }

  /**
   * Required inputs cannot be read in the constructor yet, so the search begins here.
   */
  async ngOnInit(): Promise<void> {
    const isOpen = this.loading.begin();
    try {
      const url = await this.findVideo();
      // Asked again after the wait, here and in the catch, so that an outcome which is no longer
      // wanted touches neither signal.
      if (!isOpen()) return;
      // Finding nothing is no exception: it is shown with the same text as a film that the player
      // refuses.
      if (url) this.videoModalUrl.set(url);
      else this.onVideoElementError();
    } catch (failure) {
      if (!isOpen()) return;
      const { message } = failure as Error;
      // `findVideo` throws `noInternetMessage` as its message, and that text is fit for the reader
      // as it stands. Other messages are replaced by a general text and passed on to `tellWhy`.
      this.videoModalError.set(message === noInternetMessage ? message : videoTexts.loadFailed);
      if (message !== noInternetMessage) this.tellWhy()(message);
    }
  }

  /**
   * Called by the player with its event, and by `ngOnInit` without one. In the second case there
   * is no media error to read, so the general reason is reported. Setting the error also takes the
   * player out of the template, even though the address stays set.
   */
  protected onVideoElementError(event?: Event): void {
    this.videoModalError.set(videoTexts.notAvailable);
    const { error } = (event?.target ?? {}) as Partial<HTMLVideoElement>;
    this.tellWhy()(error?.message || 'Video playback failed');
  }

  protected signIn(): void {
    // Closes the window with a marker as its answer; whoever presented the dialog has to look for
    // it and start the sign-in.
    void this.modal?.dismiss(wantsToSignIn);
  }

  /** Films lie on the download server; short ones also among the book's pictures. */
  private async findVideo(): Promise<string | null> {
    // The order matters: the package if the book is read offline, then the download server, then
    // the book's pictures. Each step runs only when the one before gave nothing.
    const { videoFile = '', videoId = '' } = this.video();
    const isFromPackage = this.options().offlineMode === 'offline';
    const inPackage =
      isFromPackage && videoFile && (await firstValueFrom(this.books.loadBookVideo(this.bookId(), videoFile, this.options())));
    if (inPackage) return inPackage;
    // Reached only when the package lacks the film. Throwing here tells the reader about the
    // connection instead of saying that the video is not available.
    if (isFromPackage && !this.connectivity.isOnline) throw new Error(noInternetMessage);
    // Without a file name this stays empty and the search goes on with the pictures, where
    // `videoId` may still help.
    const onServer = videoFile && (await firstValueFrom(this.books.loadUptodateVideo(this.bookId(), videoFile)));
    if (onServer) return onServer;
    // File name and id may be the same, and the Set keeps such a pair from being asked for twice.
    const ids = [...new Set([videoFile, videoId])].filter(isImageId);
    if (!ids.length) return null;
    const records = await firstValueFrom(this.books.loadBookImages(this.bookId(), ids, this.options()));
    // Records are matched in the order of `ids`, not in the order they came: for ids [file, id]
    // and records [id, file] the one for the file wins. If no id matches, the first record is
    // taken, and an empty answer ends in null.
    const record = ids.map((id) => records.find((found) => found.id === id)).find(Boolean) ?? records.at(0);
    return record ? imageRecordToDataUrl(record) : null;
  }
}
