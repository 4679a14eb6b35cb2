/*
 * Loads the pictures of an article, opens them in the viewer and puts them into copies for export.
 * The order matters: `show` prepares the images before the text is painted, `load` starts them
 * afterwards, and `stop` drops them along with the article. Text, companion and export copy are
 * filled separately, but text and companion ask for their records through the same request to the
 * book service.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { inPieces } from '../../core/ui/in-pieces';
import { BookService } from '../../library/books/book.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { BookImageRecord } from '../../library/records/content-records';
import { readLongHtml } from '../../toolkit/html/read-html';
import { fillSpringerFigureThumbnails } from '../../toolkit/media/springer-thumbnails';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { isInlineCalloutIcon, resolveFigureCaption, resolveImageElementId } from '../../article/figures/article-figures';
import { ArticleImages } from '../../article/figures/article-images';
import { ImageViewer } from '../../article/figures/image-viewer';
import type { LoadedArticle } from './open-article';
import { ReaderBook } from '../../article/reader-book';

/** The pictures of the shown article, in the text, beside it and in the viewer. */
@Injectable()
export class ArticlePictures {
  private readonly books = inject(BookService);
  private readonly book = inject(ReaderBook);
  private readonly viewer = inject(ImageViewer);
  private images: ArticleImages | null = null;
  private article: LoadedArticle | null = null;

  /** Before the article is painted. `wantedId`: the picture to open as soon as it is there. */
  show(article: LoadedArticle, body: HTMLElement, scroller: ContentScroller, wantedId: string): void {
    // Ends the work on the former article's images before they are replaced; otherwise they would
    // go on with nothing left to stop them.
    this.stop();
    this.article = article;
    this.images = new ArticleImages(body, {
      orderedIds: article.imageIds,
      // The book id is taken from the article given here and not from the field, so a late request
      // still asks for the right book after a change.
      load: (ids) => this.ask(article.bookId, ids),
      scrollElement: () => scroller.getScrollElement(),
      wantedId,
      onWanted: (image) => void this.openImageViewer(image),
    });
  }

  /** Once it is painted. */
  load(): void {
    // Does nothing if `stop` came between `show` and the painting.
    void this.images?.start();
  }

  showCompanion(article: LoadedArticle, companion: Element): void {
    void fillSpringerFigureThumbnails(companion, (ids) => this.ask(article.bookId, ids), {
      figureImageMap: article.figureImageMap,
      orderedImageIds: article.imageIds,
    });
  }

  stop(): void {
    this.images?.stop();
    this.images = null;
    this.article = null;
  }

  async openImageViewer(image: HTMLImageElement): Promise<void> {
    const id = resolveImageElementId(image);
    // An image whose own source is missing or blank may have been loaded already under its id.
    // With neither there is nothing to open.
    const src = image.getAttribute('src')?.trim() || this.images?.loaded.get(id);
    if (!src) return;
    // Each run of characters other than letters, digits, underscore, dot and hyphen becomes one
    // underscore: `fig 1/2` turns into `fig_1_2`. A picture without an id is named after the
    // article and gets no bookmark.
    const fileName = id ? id.replace(/[^\w.-]+/g, '_') : `figure-${this.article?.contentId || 'image'}`;
    const caption = resolveFigureCaption(image);
    await this.viewer.open({ src, caption, fileName }, id ? this.bookmarkOf(id, caption) : null);
  }

  /** The article with its pictures in it, for documents that stand alone. */
  async buildExportHtml({ html }: LoadedArticle, withoutPictures = false): Promise<string> {
    // Parsed anew from the html string, so the classes and pictures added below leave the shown
    // page untouched.
    const copy = await inPieces(readLongHtml(html));
    for (const image of copy.querySelectorAll('img')) image.classList.toggle('inline-callout-icon', isInlineCalloutIcon(image));
    // The text comes from the argument but the pictures from what `show` prepared; after `stop`
    // the copy is returned unfilled.
    if (!withoutPictures) await this.images?.fillCopy(copy);
    return copy.body.innerHTML;
  }

  private bookmarkOf(graphicId: string, caption: string): GraphicBookmark | null {
    // A bookmark needs the ids and titles of its article, so after `stop` there is none.
    if (!this.article) return null;
    const { bookId, bookTitle, contentId, title: contentTitle } = this.article;
    return { graphicId, graphicTitle: caption || 'Figure', graphicKind: 'figure', bookId, bookTitle, contentId, contentTitle };
  }

  private ask(bookId: string, ids: string[]): Promise<BookImageRecord[]> {
    return firstValueFrom(this.books.loadBookImages(bookId, ids, this.book.options()));
  }
}
