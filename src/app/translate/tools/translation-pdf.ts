import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { failureText } from '../../core/transport/failure-text';
import { inPieces } from '../../core/ui/in-pieces';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import type { ContentTranslateState } from '../../content_ai/translate-job/translate-job';
import { BookService } from '../../library/books/book.service';
import { loadPanelsInTime } from '../../library/export/panels-in-time';
import type { GraphicPanel } from '../../library/records/content-records';
import { isImageId } from '../../article/figures/article-figures';
import { prepareContentHtml, prepareOutlineHtml } from '../../toolkit/html/prepare';
import { readLongHtml } from '../../toolkit/html/read-html';
import { imageRecordToDataUrl } from '../../toolkit/media/image-data';
import { preparePdfBodyHtml } from '../../toolkit/print/pdf-body';
import { collectPdfReferences } from '../../toolkit/print/pdf-references';
import { shells } from '../shells';
import { pdfTexts, translateTexts } from '../texts';
import { htmlOnShow } from '../translate-view';
import { TranslatedTitle } from '../translated-title';

/** Takes the article away as PDF in the language on show; a Persian one with Persian outline and figures. */
@Injectable()
export class TranslationPdf {
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly exports = latestRequest();
  private readonly title = inject(TranslatedTitle);
  readonly pdfGenerating = signal(false);
  readonly pdfError = signal('');

  /** Another article is shown. */
  reset(): void {
    this.exports.cancel();
    this.pdfGenerating.set(false);
    this.pdfError.set('');
  }

  async exportPdf(state: ContentTranslateState): Promise<void> {
    // What is not whole must not leave the app as if it were.
    if (this.pdfGenerating() || state.status !== 'complete') return;
    const html = prepareContentHtml(htmlOnShow(state));
    if (!html) return;
    const isCurrent = this.exports.begin();
    this.pdfGenerating.set(true);
    this.pdfError.set('');
    const error = await this.make(state, html, isCurrent).then(
      () => '',
      (failure: unknown) => failureText(failure, pdfTexts.failed),
    );
    if (!isCurrent()) return;
    this.pdfGenerating.set(false);
    this.pdfError.set(error);
  }

  private async make(state: ContentTranslateState, html: string, isCurrent: () => boolean): Promise<void> {
    const { bookId, contentId, fontScale, bodyShell } = state;
    const rtl = state.viewLanguage !== 'en';
    const title = rtl ? await this.title.inPersian(state) : state.englishTitle || state.title;
    const bookType = state.bookType.trim() || shells[bodyShell].usualBookType;
    const article = await this.withPictures(bookId, html);
    const htmlContent = rtl ? inPersian(article) : article;
    const extras = rtl ? await this.preparePersianPdfExtras(state, bookType, htmlContent) : {};
    if (!isCurrent()) return;
    const contentTitle = title.trim() || translateTexts.content;
    // Its own outline: an article that a link led to has kept that of the first one for the way back.
    const request = { bookId, contentId, contentTitle, htmlContent, bookType, fontScale, rtl, ...extras };
    await firstValueFrom(this.books.downloadContentPdf(request), { defaultValue: undefined });
  }

  /** Books keep pictures apart from their text. */
  private async withPictures(bookId: string, html: string): Promise<string> {
    const page = await inPieces(readLongHtml(html));
    const missing = [...page.querySelectorAll('img')].filter((image) => !image.getAttribute('src') && isImageId(image.id));
    if (!missing.length) return html;
    const ids = [...new Set(missing.map(({ id }) => id))];
    const records = await firstValueFrom(this.books.loadBookImages(bookId, ids)).catch(() => []);
    const urls = new Map(records.map((record) => [record.id, imageRecordToDataUrl(record)]));
    for (const image of missing) {
      const url = urls.get(image.id);
      if (url) image.src = url;
      else image.remove();
    }
    return page.body.innerHTML;
  }

  private async preparePersianPdfExtras(
    { bookId, contentId, bookVersion }: ContentTranslateState,
    bookType: string,
    html: string,
  ): Promise<{ outlineHtml?: string; graphicPanels: GraphicPanel[] }> {
    const context = { bookId, contentId, bookVersion };
    const prepared = await inPieces(preparePdfBodyHtml(html, { bookType }));
    const { references } = await inPieces(collectPdfReferences(prepared.bodyHtml));
    const ids = [...new Set(references.map((reference) => reference.contentId))];
    const [outlineHtml, graphicPanels] = await Promise.all([
      bookType === 'uptodate2' ? this.persianOutline(context) : undefined,
      ids.length ? this.persianPanels(context, ids) : [],
    ]);
    return { outlineHtml, graphicPanels };
  }

  private async persianOutline(context: ContentAiContext): Promise<string | undefined> {
    const { bookId, contentId } = context;
    const loaded = await firstValueFrom(this.books.loadContentOutline(bookId, contentId)).catch(() => null);
    const html = !loaded?.error && loaded?.outlineHtml && prepareOutlineHtml(loaded.outlineHtml, contentId);
    return html ? this.contentAi.resolvePersianOutlineHtml(html, context) : undefined;
  }

  private async persianPanels(context: ContentAiContext, ids: string[]): Promise<GraphicPanel[]> {
    const panels = await loadPanelsInTime(this.books, context.bookId, ids);
    return Promise.all(
      panels.map(async (panel) => {
        const { id, title, html, isMovie, imageUrl } = panel;
        const [persianTitle, persianHtml] = await Promise.all([
          this.contentAi.translateLabelQuietly(title, context),
          html && !(isMovie && imageUrl) ? this.contentAi.translateGraphicHtmlQuietly(html, id, context) : '',
        ]);
        return { ...panel, title: persianTitle || title, html: persianHtml || html };
      }),
    );
  }
}

function inPersian(html: string): string {
  return `<div dir="rtl" lang="fa" style="direction: rtl; text-align: justify; unicode-bidi: isolate">${html}</div>`;
}
