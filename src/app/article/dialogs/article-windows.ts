import { inject, Injectable } from '@angular/core';
import { buildVideoUrl, describeVideoUrl } from '../../core/platform/download-server';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import type { VideoLinkTarget } from '../../toolkit/media/video-click';
import { resolveFigureCaption } from '../figures/article-figures';
import { ImageViewer } from '../figures/image-viewer';
import { ArticlePdf } from '../pdf/article-pdf';
import { ReaderOverlays } from '../reader-overlays';
import { videoTexts } from '../texts';

const contributorsDialog = () => import('../topic/contributors-dialog.component').then((m) => m.ContributorsDialogComponent);
const gallery = () => import('../topic/persian-gallery.component').then((m) => m.PersianGalleryComponent);
const tableDialog = () => import('./table-dialog.component').then((m) => m.TableDialogComponent);
const videoDialog = () => import('./video-dialog.component').then((m) => m.VideoDialogComponent);

/** The article from which a window opens. */
export interface OpeningArticle {
  bookId: string;
  contentId: string;
  bookVersion?: number;
  /** How the article's book is read; films and pictures come the same way. */
  options?: BookRequestOptions;
}

/** What opens over an article: its figures, tables, films, authors and its journal's PDF. */
@Injectable()
export class ArticleWindows {
  private readonly articlePdf = inject(ArticlePdf);
  private readonly dialogs = inject(DialogsService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly pictures = inject(ImageViewer);

  constructor() {
    loadAhead(tableDialog, videoDialog);
  }

  /** For pages that show topics of the clinical reference. */
  loadTopicWindowsAhead(): void {
    loadAhead(contributorsDialog, gallery);
  }

  /** `showInTopic` leads to the authors that the text itself names; it answers false when there are none. */
  async openContributors({ bookId, contentId }: OpeningArticle, showInTopic: () => Promise<boolean>): Promise<void> {
    await this.overlays.present({
      component: await contributorsDialog(),
      componentProps: { bookId, contentId, showInTopic },
      cssClass: 't-sheet topic-contributors',
    });
  }

  async openGraphics(title: string, ids: string[], article: OpeningArticle): Promise<void> {
    const { bookId, contentId, bookVersion } = article;
    const openVideo = (video: VideoLinkTarget) => void this.openReferenceVideo(video, article);
    await this.overlays.present({
      component: await gallery(),
      componentProps: { title, ids, context: { bookId, contentId, bookVersion }, openVideo },
      cssClass: 't-sheet persian-gallery',
    });
  }

  /** Films of the clinical reference lie on the download server only: without an address there is nothing to try. */
  async openReferenceVideo(video: VideoLinkTarget, article: OpeningArticle): Promise<void> {
    const { videoFile } = video;
    if (!videoFile || buildVideoUrl(article.bookId, videoFile)) return this.openVideo(video, article);
    await this.dialogs.inform(videoTexts.notAvailable, describeVideoUrl(article.bookId, videoFile, 'Invalid video file name'));
  }

  async openVideo(video: VideoLinkTarget, { bookId, options }: OpeningArticle): Promise<void> {
    const componentProps = { video, bookId, ...(options && { options }) };
    await this.overlays.present({ component: await videoDialog(), componentProps, cssClass: 't-sheet reader-video' });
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
