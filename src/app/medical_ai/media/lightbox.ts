/*
 * Opens the shared image viewer with the chat's own zoom steps and texts, without a caption; a
 * blank address opens nothing.
 */
import { inject, Injectable } from '@angular/core';
import { ImageViewer } from '../../article/figures/image-viewer';
import type { ZoomSteps } from '../../article/figures/zoom-and-pan';
import { lightboxTexts } from '../texts';

const steps: ZoomSteps = {
  most: 4,
  button: 0.25,
  wheel: 0.25,
  // Anything enlarged goes back to 1, for example 2.5; from 1 it goes to 2.
  doubleTap: (zoom) => (zoom > 1 ? 1 : 2),
  fit: 'scale-down',
};

/** Shows pictures of the chat large: sent, waiting or made. */
@Injectable()
export class Lightbox {
  private readonly viewer = inject(ImageViewer);

  open(address: string, fileName: string): void {
    const src = address.trim();
    if (src) void this.viewer.open({ src, caption: '', fileName }, null, steps, lightboxTexts);
  }
}
