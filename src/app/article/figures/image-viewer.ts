/*
 * Opens the picture viewer as a modal and deals with the answer it closes with. The viewer's code
 * is a separate chunk, requested ahead when this service is created and awaited in `open`.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { loadAhead } from '../../core/ui/load-ahead';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import { ReaderOverlays } from '../reader-overlays';
import type { ImageViewerTexts } from '../texts';
import { signInFromWindow } from '../ways/sign-in-from-window';
import type { ViewedImage } from './image-viewer.component';
import type { ZoomSteps, ZoomStepsOf } from './zoom-and-pan';

/**
 * Repeated calls share one module, so loading ahead and opening do not fetch it twice.
 */
const viewer = () => import('./image-viewer.component');

/** Opens pictures over a reading page (`providers: [ImageViewer, ReaderOverlays]`). */
@Injectable()
export class ImageViewer {
  private readonly router = inject(Router);
  private readonly overlays = inject(ReaderOverlays);

  constructor() {
    loadAhead(viewer);
  }

  /** Without a `bookmark` the picture cannot be bookmarked, without `steps` it zooms as figures do. */
  async open(
    image: ViewedImage,
    bookmark: GraphicBookmark | null,
    steps?: ZoomSteps | ZoomStepsOf,
    texts?: ImageViewerTexts,
  ): Promise<void> {
    const { ImageViewerComponent } = await viewer();
    // `steps` and `texts` are left out when not given, because passing undefined would replace the
    // defaults of the viewer's inputs. The answer is what the viewer dismisses its modal with:
    // `wantsToSignIn` after a guest's press on the bookmark, nothing after a plain close.
    const answer = await this.overlays.present<string>({
      component: ImageViewerComponent,
      componentProps: { image, bookmark, ...(steps && { steps }), ...(texts && { texts }) },
      cssClass: 'image-viewer-modal',
      animated: false,
    });
    await signInFromWindow(answer, this.overlays, this.router);
  }
}
