/*
 * Turns a finished translation into a PDF request and sends it through `BookService`. `exportPdf`
 * checks the state and hands the work to the inherited `make`, which supplies the abort signal;
 * `deliver` then settles the title, fills a copy of the text and, for Persian, gathers outline and
 * figures. The translations it waits for share one time limit per export, and each has its English
 * original as fallback. The signal is checked once the gathering is over and also travels with the
 * request.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { inPieces } from '../../core/ui/in-pieces';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import type { ContentTranslateState } from '../../content_ai/translate-job/translate-job';
import { titleOutside } from '../../article/edition-note';
import { PdfMaking } from '../../article/pdf/pdf-making';
import { BookService } from '../../library/books/book.service';
import { loadPanelsInTime } from '../../library/export/panels-in-time';
import type { GraphicPanel } from '../../library/records/content-records';
import { prepareContentHtml, prepareOutlineHtml } from '../../toolkit/html/prepare';
import { readLongHtml } from '../../toolkit/html/read-html';
import { preparePdfBodyHtml } from '../../toolkit/print/pdf-body';
import { collectPdfReferences } from '../../toolkit/print/pdf-references';
import { shells } from '../shells';
import { ShownTranslation } from '../shown-translation';
import { pdfTexts, translateTexts } from '../texts';
import { htmlOnShow } from '../translate-view';
import { TranslatedEdition } from '../translated-edition';
import { TranslatedTitle } from '../translated-title';

/** After this the PDF goes with what is still English: the translator may be silent. */
const persianLimitMs = 60_000;

/**
 * Waits for `work`, but gives `otherwise` if the limit comes first. It doesn't catch: work that
 * rejects before the limit rejects here too.
 */
type InTime = <Result>(work: Promise<Result>, otherwise: Result) => Promise<Result>;

function withinLimit(): InTime {
  // One timer for the whole export, started here and not at each wait. If the title takes 20 of
  // the 60 seconds, outline and figures have 40 left; once it has run out, work still pending
  // gives its fallback at once.
  const end = new Promise((resolve) => setTimeout(resolve, persianLimitMs));
  return (work, otherwise) => Promise.race([work, end.then(() => otherwise)]);
}

/** Takes the article away as PDF in the language on show; a Persian one with Persian outline and figures. */
@Injectable()
export class TranslationPdf extends PdfMaking {
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly shown = inject(ShownTranslation);
  private readonly title = inject(TranslatedTitle);
  private readonly edition = inject(TranslatedEdition);

  async exportPdf(state: ContentTranslateState): Promise<void> {
    // What is not whole must not leave the app as if it were.
    if (state.status !== 'complete') return;
    // The text is taken before the making starts, so a language switch during it doesn't change
    // this PDF. An empty text makes none.
    const html = prepareContentHtml(htmlOnShow(state));
    if (html) await this.make((signal) => this.deliver(state, html, signal), pdfTexts.failed);
  }

  private async deliver(state: ContentTranslateState, html: string, signal: AbortSignal): Promise<void> {
    const { bookId, contentId, fontScale, bodyShell } = state;
    const rtl = state.viewLanguage !== 'en';
    const inTime = withinLimit();
    const title = rtl ? await inTime(this.title.inPersian(state), state.title) : state.englishTitle || state.title;
    // A blank book type is replaced by the usual one of the shell, because the choice of outline
    // and the request both depend on it.
    const bookType = state.bookType.trim() || shells[bodyShell].usualBookType;
    const copy = await inPieces(readLongHtml(html));
    // Works on the parsed copy in place, so it has to finish before `innerHTML` is read below.
    await this.shown.fillCopy(copy);
    const htmlContent = rtl ? inPersian(copy.body.innerHTML) : copy.body.innerHTML;
    // English gets an empty object, so its request has neither `outlineHtml` nor `graphicPanels`.
    const extras = rtl ? await this.preparePersianPdfExtras(state, bookType, htmlContent, inTime) : {};
    // The waits above can last up to the limit and beyond; an export given up meanwhile ends here
    // and starts no download.
    if (signal.aborted) return;
    const contentTitle = titleOutside({ title: title.trim() || translateTexts.content, edition: this.edition.of(state) });
    // Its own outline: an article that a link led to has kept that of the first one for the way back.
    const request = { bookId, contentId, contentTitle, htmlContent, bookType, fontScale, rtl, signal, ...extras };
    // `firstValueFrom` rejects when a stream completes without a value; the default lets such a
    // download count as done.
    await firstValueFrom(this.books.downloadContentPdf(request), { defaultValue: undefined });
  }

  private async preparePersianPdfExtras(
    { bookId, contentId, bookVersion }: ContentTranslateState,
    bookType: string,
    html: string,
    inTime: InTime,
  ): Promise<{ outlineHtml?: string; graphicPanels: GraphicPanel[] }> {
    const context = { bookId, contentId, bookVersion };
    // This prepared body serves only to find the references; the request keeps the `htmlContent`
    // made in `deliver`.
    const prepared = await inPieces(preparePdfBodyHtml(html, { bookType }));
    const { references } = await inPieces(collectPdfReferences(prepared.bodyHtml));
    // A figure cited more than once is loaded once: references to 7, 9 and 7 give the ids 7 and 9.
    const ids = [...new Set(references.map((reference) => reference.contentId))];
    // Outline and figures run side by side, since both draw on the same remaining time.
    const [outlineHtml, graphicPanels] = await Promise.all([
      bookType === 'uptodate2' ? this.persianOutline(context, inTime) : undefined,
      ids.length ? this.persianPanels(context, ids, inTime) : [],
    ]);
    return { outlineHtml, graphicPanels };
  }

  private async persianOutline(context: ContentAiContext, inTime: InTime): Promise<string | undefined> {
    const { bookId, contentId } = context;
    // A failed load becomes null, so a missing outline leaves the PDF without one and doesn't stop
    // it.
    const loaded = await firstValueFrom(this.books.loadContentOutline(bookId, contentId)).catch(() => null);
    const html = !loaded?.error && loaded?.outlineHtml && prepareOutlineHtml(loaded.outlineHtml, contentId);
    // Two different fallbacks: a late translator gives the English outline, while no usable
    // outline gives undefined.
    return html ? inTime(this.contentAi.resolvePersianOutlineHtml(html, context), html) : undefined;
  }

  private async persianPanels(context: ContentAiContext, ids: string[], inTime: InTime): Promise<GraphicPanel[]> {
    const panels = await loadPanelsInTime(this.books, context.bookId, ids);
    return Promise.all(
      panels.map(async (panel) => {
        const { id, title, html, isMovie, imageUrl } = panel;
        // A movie with a still image isn't sent for translation. Its '' makes the line that builds
        // the result keep the original `html`, as an empty answer from the translator does.
        const [persianTitle, persianHtml] = await Promise.all([
          inTime(this.contentAi.translateLabelQuietly(title, context), title),
          html && !(isMovie && imageUrl) ? inTime(this.contentAi.translateGraphicHtmlQuietly(html, id, context), html) : '',
        ]);
        return { ...panel, title: persianTitle || title, html: persianHtml || html };
      }),
    );
  }
}

/**
 * Sets the direction on the content itself, and `isolate` keeps it from affecting the text around
 * it.
 */
function inPersian(html: string): string {
  return `<div dir="rtl" lang="fa" style="direction: rtl; text-align: justify; unicode-bidi: isolate">${html}</div>`;
}
