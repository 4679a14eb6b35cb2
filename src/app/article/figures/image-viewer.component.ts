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
import { addOutline, bookmark, bookmarkOutline, closeOutline, downloadOutline, removeOutline } from 'ionicons/icons';
import { AuthService } from '../../core/session/auth.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import { GraphicBookmarksService } from '../../library/books/graphic-bookmarks.service';
import { saveImageFile } from '../../toolkit/media/save-media';
import { figureZoomSteps, ZoomAndPan, type ZoomSteps } from './zoom-and-pan';

/** A picture of an article, large enough to be read. */
export interface ViewedImage {
  src: string;
  caption: string;
  /** Name of the file when there is no caption. */
  fileName: string;
}

/** The viewer's answer when a guest pressed the bookmark. */
export const wantsToSignIn = 'sign in';

/** Shows one picture over the whole screen, in a modal of the class "image-viewer-modal". */
@Component({
  selector: 'app-image-viewer',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its look from here.
  encapsulation: ViewEncapsulation.None,
  // The dark around the tools and the caption closes the viewer.
  host: { dir: 'ltr', '(click)': '$event.target === $event.currentTarget && close()' },
  templateUrl: './image-viewer.component.html',
  styleUrl: './image-viewer.component.css',
})
export class ImageViewerComponent implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly bookmarks = inject(GraphicBookmarksService);
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly image = input.required<ViewedImage>();
  /** What a bookmark of the picture says; a picture without an id has none. */
  readonly bookmark = input<GraphicBookmark | null>(null);
  readonly steps = input<ZoomSteps>(figureZoomSteps);

  protected readonly view = computed(() => new ZoomAndPan(this.steps()));
  protected readonly imageDownloading = signal(false);
  protected readonly imageDownloadError = signal('');

  protected readonly isBookmarked = computed(() => {
    const bookmark = this.bookmark();
    return !!bookmark && this.bookmarks.isBookmarked(bookmark.bookId, bookmark.graphicId);
  });
  /** Before it is known whether the picture is bookmarked, a press could do the opposite of what it shows. */
  private readonly isKnown = signal(false);
  protected readonly bookmarkSaving = computed(() => !this.isKnown() || this.bookmarks.isSaving(this.bookmark()?.graphicId));

  constructor() {
    addIcons({ addOutline, bookmark, bookmarkOutline, closeOutline, downloadOutline, removeOutline });
  }

  ngOnInit(): void {
    const bookmark = this.bookmark();
    if (bookmark) this.bookmarks.ensureLoaded(bookmark.bookId).subscribe({ complete: () => this.isKnown.set(true) });
  }

  protected toggleImageViewerBookmark(): void {
    const bookmark = this.bookmark();
    if (!this.auth.isAuthenticated) void this.modal?.dismiss(wantsToSignIn);
    else if (bookmark) this.bookmarks.toggle(bookmark).subscribe();
  }

  protected close(): void {
    void this.modal?.dismiss();
  }

  protected async downloadCurrentImage(): Promise<void> {
    if (this.imageDownloading()) return;
    const { src, caption, fileName } = this.image();
    this.imageDownloading.set(true);
    this.imageDownloadError.set('');
    const { ok, cancelled } = await saveImageFile(src, caption.trim() || fileName).catch(() => ({
      ok: false,
      cancelled: undefined,
    }));
    if (!ok && !cancelled) this.imageDownloadError.set('Download failed.');
    this.imageDownloading.set(false);
  }
}
