import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { addOutline, closeOutline, downloadOutline, removeOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import { imageSavedMessage, saveImageFile, type SavedImage } from '../../toolkit/media/save-media';
import { wantsToSignIn } from '../ways/sign-in-from-window';
import { GraphicBookmarkComponent } from './graphic-bookmark.component';
import { imageViewerTexts, type ImageViewerTexts } from '../texts';
import { figureZoomSteps, ZoomAndPan, type ZoomSteps, type ZoomStepsOf } from './zoom-and-pan';

/** A picture of an article, large enough to be read. */
export interface ViewedImage {
  src: string;
  /** Fetches the picture where `src` is empty; without an answer the viewer closes. */
  load?: () => Promise<string | undefined>;
  caption: string;
  /** Name of the file when there is no caption. */
  fileName: string;
}

/** Shows one picture over the whole screen, in a modal of the class "image-viewer-modal". */
@Component({
  selector: 'app-image-viewer',
  imports: [GraphicBookmarkComponent, IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its look from here.
  encapsulation: ViewEncapsulation.None,
  // The dark around the tools and the caption closes the viewer.
  host: { dir: 'ltr', '(click)': '$event.target === $event.currentTarget && close()' },
  templateUrl: './image-viewer.component.html',
  styleUrl: './image-viewer.component.css',
})
export class ImageViewerComponent implements OnInit {
  private readonly dialogs = inject(DialogsService);
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly image = input.required<ViewedImage>();
  /** What a bookmark of the picture says; a picture without an id has none. */
  readonly bookmark = input<GraphicBookmark | null>(null);
  /** A function is asked once the picture is there and has its place, and whenever that changes. */
  readonly steps = input<ZoomSteps | ZoomStepsOf>(figureZoomSteps);
  readonly texts = input<ImageViewerTexts>(imageViewerTexts);

  private readonly shown = viewChild<ElementRef<HTMLImageElement>>('shown');
  /** The same one is told of again when its place has changed. */
  protected readonly picture = signal(new Image(), { equal: () => false });
  /** How wide it is for each pixel of height. */
  protected readonly shape = signal(1);
  protected readonly zoomSteps = computed(() => {
    const steps = this.steps();
    return typeof steps === 'function' ? steps(this.picture()) : steps;
  });
  protected readonly view = computed(() => new ZoomAndPan(this.zoomSteps()));
  protected readonly imageDownloading = signal(false);
  protected readonly imageDownloadError = signal('');
  protected readonly src = signal('');

  constructor() {
    addIcons({ addOutline, closeOutline, downloadOutline, removeOutline });
    // A picture that is there at once has no place yet: the window around it is still hidden.
    const places = new ResizeObserver(() => this.measure());
    effect((onCleanup) => {
      const picture = this.shown()?.nativeElement;
      if (picture) places.observe(picture);
      onCleanup(() => places.disconnect());
    });
  }

  async ngOnInit(): Promise<void> {
    const isOpen = this.loading.begin();
    const { src, load } = this.image();
    const found = src || (await load?.().catch(() => ''));
    if (!isOpen()) return;
    if (found) this.src.set(found);
    else this.close();
  }

  protected measure(): void {
    const picture = this.shown()?.nativeElement;
    if (!picture?.naturalWidth) return;
    this.shape.set(picture.naturalWidth / picture.naturalHeight);
    if (picture.clientWidth) this.picture.set(picture);
  }

  protected signIn(): void {
    void this.modal?.dismiss(wantsToSignIn);
  }

  protected close(): void {
    void this.modal?.dismiss();
  }

  protected async downloadCurrentImage(): Promise<void> {
    const src = this.src();
    if (!src || this.imageDownloading()) return;
    const { caption, fileName } = this.image();
    this.imageDownloading.set(true);
    this.imageDownloadError.set('');
    const failed: SavedImage = { ok: false };
    const { ok, path, cancelled } = await saveImageFile(src, caption.trim() || fileName).catch(() => failed);
    if (ok) void this.dialogs.toast(imageSavedMessage(path), { duration: 3800, color: 'success' });
    else if (!cancelled) this.tellFailure();
    this.imageDownloading.set(false);
  }

  private tellFailure(): void {
    const { saveFailed, failureStays } = this.texts();
    if (failureStays) this.imageDownloadError.set(saveFailed);
    else void this.dialogs.toast(saveFailed, { color: 'danger' });
  }
}
