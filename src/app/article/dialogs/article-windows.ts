import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { buildVideoUrl, describeVideoUrl } from '../../core/platform/download-server';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import type { VideoLinkTarget } from '../../toolkit/media/video-click';
import { resolveFigureCaption } from '../figures/article-figures';
import { ImageViewer } from '../figures/image-viewer';
import type { ViewedImage } from '../figures/image-viewer.component';
import { graphicZoomSteps, type ZoomSteps } from '../figures/zoom-and-pan';
import { ArticlePdf } from '../pdf/article-pdf';
import type { EditionNote } from '../edition-note';
import { ReaderOverlays } from '../reader-overlays';
import { graphicViewerTexts, videoTexts } from '../texts';
import { graphicBookmarkOf, type MarkedArticle } from '../topic/graphic-bookmark';
import type { GalleryTexts } from '../topic/topic-gallery.component';
import { signInFromWindow } from '../ways/sign-in-from-window';

const abstractDialog = () => import('../topic/abstract-dialog.component').then((m) => m.AbstractDialogComponent);
const contributorsDialog = () => import('../topic/contributors-dialog.component').then((m) => m.ContributorsDialogComponent);
const gallery = () => import('../topic/topic-gallery.component').then((m) => m.TopicGalleryComponent);
const tableDialog = () => import('./table-dialog.component').then((m) => m.TableDialogComponent);
const videoDialog = () => import('./video-dialog.component').then((m) => m.VideoDialogComponent);

/** The article from which a window opens. */
export interface OpeningArticle {
  bookId: string;
  contentId: string;
  bookVersion?: number;
  /** How the article's book is read; films and pictures come the same way. */
  options?: BookRequestOptions;
  /** Of the windows that open over it. */
  language?: 'en' | 'fa';
  /** What bookmarks of its graphics are kept under; without it they cannot be bookmarked. */
  markedArticle?: MarkedArticle;
  /** How pictures of its graphics zoom. */
  graphicZoom?: ZoomSteps;
  /** Where it is not the server's current one. */
  edition?: EditionNote | null;
  /** What is said where there are no graphics. */
  galleryTexts?: GalleryTexts;
}

/** What opens over an article: its figures, tables, films, authors and its journal's PDF. */
@Injectable()
export class ArticleWindows {
  private readonly articlePdf = inject(ArticlePdf);
  private readonly dialogs = inject(DialogsService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly pictures = inject(ImageViewer);
  private readonly router = inject(Router);

  constructor() {
    loadAhead(tableDialog, videoDialog);
  }

  /** For pages that show topics of the clinical reference. */
  loadTopicWindowsAhead(): void {
    loadAhead(contributorsDialog, gallery);
  }

  /** `showInTopic` leads to the authors that the text itself names; it answers false when there are none. */
  async openContributors({ bookId, contentId, options }: OpeningArticle, showInTopic: () => Promise<boolean>): Promise<void> {
    await this.overlays.present({
      component: await contributorsDialog(),
      componentProps: { bookId, contentId, showInTopic, ...(options && { options }) },
      cssClass: 't-sheet topic-contributors',
    });
  }

  /** `citation` stands for an abstract that nobody has. */
  async openAbstract(citationNumber: string, citation: string, { bookId, contentId, options }: OpeningArticle): Promise<void> {
    await this.overlays.present({
      component: await abstractDialog(),
      componentProps: { bookId, contentId, citationNumber, citation, ...(options && { options }) },
      cssClass: 't-sheet topic-abstract',
    });
  }

  async openGraphics(title: string, ids: string[], article: OpeningArticle): Promise<void> {
    const {
      bookId,
      contentId,
      bookVersion,
      options,
      edition,
      language = 'en',
      markedArticle,
      galleryTexts,
      graphicZoom,
    } = article;
    const answer = await this.overlays.present({
      component: await gallery(),
      componentProps: {
        title,
        ids,
        language,
        context: { bookId, contentId, bookVersion, ...(edition?.isOlder && { isOldEdition: true }) },
        openVideo: (video: VideoLinkTarget, id?: string) => void this.openReferenceVideo(video, article, id),
        openImage: (image: ViewedImage, id: string) => {
          const bookmark = markedArticle && id ? graphicBookmarkOf(markedArticle, id, image.caption, 'figure') : null;
          const caption = edition ? `${image.caption} (${edition.text})` : image.caption;
          void this.pictures.open({ ...image, caption }, bookmark, graphicZoom ?? graphicZoomSteps, graphicViewerTexts);
        },
        ...(options && { options }),
        ...(edition && { edition }),
        ...(markedArticle && { markedArticle }),
        ...(galleryTexts && { texts: galleryTexts }),
      },
      cssClass: 't-sheet topic-gallery',
    });
    await signInFromWindow(answer, this.overlays, this.router);
  }

  /** Films of the clinical reference lie on the download server only: without an address there is nothing to try. */
  async openReferenceVideo(video: VideoLinkTarget, article: OpeningArticle, graphicId = video.videoFile): Promise<void> {
    const { bookId, markedArticle } = article;
    const { videoFile } = video;
    const tellWhy = (reason: string) =>
      void this.dialogs.inform(videoTexts.notAvailable, describeVideoUrl(bookId, videoFile, reason));
    if (videoFile && !buildVideoUrl(bookId, videoFile)) return tellWhy('Invalid video file name');
    const bookmark = markedArticle && graphicId && graphicBookmarkOf(markedArticle, graphicId, video.title || 'Video', 'video');
    await this.openVideo(video, article, { tellWhy, ...(bookmark && { bookmark }) });
  }

  async openVideo(video: VideoLinkTarget, { bookId, options }: OpeningArticle, more: object = {}): Promise<void> {
    const componentProps = { video, bookId, ...(options && { options }), ...more };
    const answer = await this.overlays.present({
      component: await videoDialog(),
      componentProps,
      cssClass: 't-sheet reader-video',
    });
    await signInFromWindow(answer, this.overlays, this.router);
  }

  async openFigure(figure: HTMLImageElement, contentId: string): Promise<void> {
    const { src, id } = figure;
    await this.pictures.open({ src, caption: resolveFigureCaption(figure), fileName: id || `figure-${contentId}` }, null);
  }

  /** Ends with the link that was tapped in the table, when the window is gone. */
  async openTable(table: TableDialogContent, language: 'en' | 'fa' = 'en'): Promise<HTMLElement | undefined> {
    const component = await tableDialog();
    const link = await this.overlays.present<HTMLElement>({
      component,
      componentProps: { table, language },
      cssClass: 't-sheet reader-table',
    });
    if (link) await this.overlays.settled();
    return link;
  }

  async openArticlePdf(bookId: string, pdfId: string): Promise<void> {
    await this.articlePdf.openArticlePdf(bookId, pdfId);
    const error = this.articlePdf.articlePdfError();
    if (error) await this.dialogs.toast(error, { color: 'danger', duration: 3200 });
  }
}
