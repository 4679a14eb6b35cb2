/*
 * Opens windows over an article by handing lazily loaded dialog components to the shared overlay
 * service, and single images to the image viewer. It keeps no record of the article: callers pass
 * the ids, texts and callbacks with each call. The dialog code is announced once at construction
 * and awaited again at each opening, so a window can open before the early loading is done. Two
 * outcomes are told in words instead: a film without an address, and a PDF that ended with an
 * error.
 */
import { inject, Injectable } from '@angular/core';
import { buildVideoUrl, describeVideoUrl } from '../../core/platform/download-server';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ArticlePdf } from '../../reader/book-content/article-pdf';
import { videoTexts } from '../../reader/texts';
import { resolveFigureCaption } from '../../reader/tools/figures/article-figures';
import { ImageViewer } from '../../reader/tools/figures/image-viewer';
import { ReaderOverlays } from '../../reader/tools/reader-overlays';
import type { TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import type { VideoLinkTarget } from '../../toolkit/media/video-click';

/**
 * Nothing is fetched until one of these loaders is called. A module that has loaded is reused by
 * later calls of import(), so calling a loader again at opening time costs no second download.
 */
const contributorsDialog = () => import('../../reader/tools/topic/contributors-dialog.component').then((m) => m.ContributorsDialogComponent);
const gallery = () => import('../../reader/tools/topic/persian-gallery.component').then((m) => m.PersianGalleryComponent);
const tableDialog = () => import('../../reader/book-content/table-dialog.component').then((m) => m.TableDialogComponent);
const videoDialog = () => import('../../reader/book-content/video-dialog.component').then((m) => m.VideoDialogComponent);

/** What opens over a translated article: its figures, tables, films and authors. */
@Injectable()
export class ArticleWindows {
  private readonly articlePdf = inject(ArticlePdf);
  private readonly dialogs = inject(DialogsService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly pictures = inject(ImageViewer);

  constructor() {
    loadAhead(contributorsDialog, gallery, tableDialog, videoDialog);
  }

  /** `showInTopic` leads to the authors that the text itself names; it answers false when there are none. */
  async openContributors({ bookId, contentId }: ContentAiContext, showInTopic: () => Promise<boolean>): Promise<void> {
    await this.overlays.present({
      component: await contributorsDialog(),
      componentProps: { bookId, contentId, showInTopic },
      cssClass: 't-sheet topic-contributors',
    });
  }

  async openGraphics(title: string, ids: string[], { bookId, contentId, bookVersion }: ContentAiContext): Promise<void> {
    // The book's id is bound here, so the gallery has to hand back only the film.
    const openVideo = (video: VideoLinkTarget) => void this.openReferenceVideo(video, bookId);
    await this.overlays.present({
      component: await gallery(),
      componentProps: { title, ids, context: { bookId, contentId, bookVersion }, openVideo },
      cssClass: 't-sheet persian-gallery',
    });
  }

  /** Films of the clinical reference lie on the download server only: without an address there is nothing to try. */
  async openReferenceVideo(video: VideoLinkTarget, bookId: string): Promise<void> {
    const { videoFile } = video;
    // A target that names no file also goes on to the video window; only a named file for which no
    // address can be built ends in the message.
    if (!videoFile || buildVideoUrl(bookId, videoFile)) return this.openVideo(video, bookId);
    await this.dialogs.inform(videoTexts.notAvailable, describeVideoUrl(bookId, videoFile, 'Invalid video file name'));
  }

  async openVideo(video: VideoLinkTarget, bookId: string): Promise<void> {
    const componentProps = { video, bookId };
    await this.overlays.present({ component: await videoDialog(), componentProps, cssClass: 't-sheet reader-video' });
  }

  async openFigure(figure: HTMLImageElement, contentId: string): Promise<void> {
    // An image without an id has an empty string there, not null, hence `||`: in article 12 its
    // file name becomes figure-12.
    const { src, id } = figure;
    await this.pictures.open({ src, caption: resolveFigureCaption(figure), fileName: id || `figure-${contentId}` }, null);
  }

  /** Ends with the link that was tapped in the table, when the window is gone. */
  async openTable(table: TableDialogContent): Promise<HTMLElement | undefined> {
    const component = await tableDialog();
    const link = await this.overlays.present<HTMLElement>({ component, componentProps: { table, language: 'fa' }, cssClass: 't-sheet reader-table' });
    // The caller follows the link next, which may scroll or open another window, so a tapped link
    // is held back until the overlays have settled. Closing without a link returns undefined at
    // once.
    if (link) await this.overlays.settled();
    return link;
  }

  async openArticlePdf(bookId: string, pdfId: string): Promise<void> {
    await this.articlePdf.openArticlePdf(bookId, pdfId);
    // Read only after the opening has been awaited, since the error belongs to that attempt.
    const error = this.articlePdf.articlePdfError();
    if (error) await this.dialogs.toast(error, { color: 'danger', duration: 3200 });
  }
}
