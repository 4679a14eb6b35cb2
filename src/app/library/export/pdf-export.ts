/*
 * Turns an article or a list of highlights into one complete HTML document and then into a PDF.
 * For an article, the body is prepared first, its references are collected from that result, and
 * figures and outline are fetched side by side before everything is joined. Both kinds of export
 * end in the same delivery step, which prints on the device or has the server make the file. An
 * outline that fails to load or to build is left out, while other failures reject the promise.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { GraphicPanel } from '../../core/records/book-records';
import { isNativeMobile } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import type { ServerReply } from '../../core/transport/server-reply';
import { inPieces } from '../../core/ui/in-pieces';
import { exportHtmlAsPdf } from '../../toolkit/print/export-pdf';
import { preparePdfBodyHtml } from '../../toolkit/print/pdf-body';
import { buildPdfDocumentHtml } from '../../toolkit/print/pdf-document';
import { buildHighlightsPdfHtml } from '../../toolkit/print/pdf-highlights';
import { collectPdfReferences, type PdfReference } from '../../toolkit/print/pdf-references';
import { isAppleTouchBrowser, saveOrOpenPdf } from '../../toolkit/print/save-pdf';
import { BookService } from '../books/book.service';
import { ReadSources } from '../books/read-source';
import { notSignedIn } from '../books/texts';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { buildPdfOutlineSection, outlineSectionStyles, type OutlinedArticle } from './outline-section';
import { loadPanelsInTime } from './panels-in-time';
import type { HighlightsPdfRequest, PdfExportRequest } from './pdf-requests';

/**
 * What both exports hand to `deliver`. Only printing on the device uses `folderName` and `signal`;
 * the server gets the other fields.
 */
interface PrintableDocument {
  bookId: string;
  contentId: string;
  title: string;
  html: string;
  bookType: string;
  folderName?: string;
  signal?: AbortSignal;
}

/** Makes PDFs of articles and of lists of highlights. Loaded when somebody exports, since it brings its fonts along. */
@Injectable({ providedIn: 'root' })
export class PdfExport {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);

  /** Settles when the user has the PDF; fails with the reason to show. */
  async exportArticle(request: PdfExportRequest): Promise<void> {
    // Checked before any work starts. As the method is async, the caller sees a rejected promise,
    // not a synchronous throw.
    if (!this.auth.isAuthenticated) throw new Error(notSignedIn);
    const { bookId, contentId, contentTitle: title, fontScale } = request;
    // An empty string counts as absent too. Everything below uses this resolved value, not
    // `request.bookType`.
    const bookType = request.bookType || 'clinicalkey';
    const rtl = request.rtl === true;
    const prepared = await inPieces(preparePdfBodyHtml(request.htmlContent, { bookType }));
    // Works on the prepared body, and its `html` is what gets printed from here on, so these two
    // steps cannot change places.
    const { html, references } = await inPieces(collectPdfReferences(prepared.bodyHtml));
    // Neither load needs the other's result. When the figures reject, the whole export fails with
    // them.
    const [panels, outlineHtml] = await Promise.all([this.panelsOf(request, references), this.outlineOf(request, bookType)]);
    const { bodyHtml, outlineSectionHtml } = withOutline({ outlineHtml, bodyHtml: html, contentId, references, rtl });
    // Without an outline section this stays an empty string, so no outline styles enter the
    // document.
    const extraStyles = outlineSectionHtml && outlineSectionStyles;
    // For looking figures up by id while the document is built. When two panels share an id, the
    // later one wins.
    const byId = new Map(panels.map((panel) => [panel.id, panel]));
    const options = { fontScale: fontScale ?? 1, bookType, rtl, outlineSectionHtml, extraStyles };
    await this.deliver({
      bookId,
      contentId,
      title,
      html: buildPdfDocumentHtml(title, bodyHtml, references, byId, options),
      bookType,
      folderName: this.folderForImages(request),
      signal: request.signal,
    });
  }

  async exportHighlights({ bookId, contentId, contentTitle, highlights }: HighlightsPdfRequest): Promise<void> {
    if (!this.auth.isAuthenticated) throw new Error(notSignedIn);
    const html = buildHighlightsPdfHtml(contentTitle, highlights);
    // Highlights have no book type of their own here, so a fixed one is passed. A title of "Atlas"
    // becomes "Atlas — Highlights".
    await this.deliver({ bookId, contentId, title: `${contentTitle} — Highlights`, html, bookType: 'clinicalkey' });
  }

  private async panelsOf(request: PdfExportRequest, references: PdfReference[]): Promise<GraphicPanel[]> {
    const { bookId, graphicPanels, book, offlineMode, archiveFolderName } = request;
    // Panels that were handed over win even when the list is empty: `[]` is truthy, so nothing is
    // loaded. An article without references needs no request either.
    if (graphicPanels || !references.length) return graphicPanels ?? [];
    // Several references can point to the same content. Ids a, b, a become a, b, so each is asked
    // for once.
    const ids = [...new Set(references.map(({ contentId }) => contentId))];
    return loadPanelsInTime(this.books, bookId, ids, { book, offlineMode, archiveFolderName });
  }

  private async outlineOf(request: PdfExportRequest, bookType: string): Promise<string> {
    const { bookId, outlineHtml = '', outlineContentId, contentId } = request;
    // A ready outline is used for every book type. Only a blank one for "uptodate2" leads to a
    // load; other types get the blank text back.
    if (outlineHtml.trim() || bookType !== 'uptodate2') return outlineHtml;
    const outline = this.books.loadContentOutline(bookId, outlineContentId || contentId, request);
    // A failed request and a stream that ends without a value both become null here, and so lead
    // to an empty outline.
    const loaded = await firstValueFrom(outline).catch(() => null);
    // An answer that carries an error counts as no outline, even if it has HTML as well.
    return (!loaded?.error && loaded?.outlineHtml) || '';
  }

  private folderForImages(request: PdfExportRequest): string | undefined {
    // The folder matters only when the page left the images out and the app runs natively on a
    // phone. Otherwise the document goes out without one.
    if (!request.deferEmbeddedImages || !isNativeMobile()) return undefined;
    const { book, mode } = this.sources.of(request.bookId, request);
    return book && this.reader.shouldUseGenericOfflineData(book, mode) ? this.downloads.getResolvedFolderName(book) : undefined;
  }

  private async deliver({ bookId, contentId, title, html, bookType, folderName, signal }: PrintableDocument): Promise<void> {
    // Browsers on iPhones and iPads print long pages badly.
    const isServersTask = isAppleTouchBrowser() && !isNativeMobile() && this.connectivity.isOnline;
    // The server takes over only when all three conditions hold, so an iPad browser without a
    // connection still prints locally.
    if (!isServersTask) {
      // An empty or missing folder name leaves the key out altogether instead of passing it as
      // undefined.
      return exportHtmlAsPdf(html, title, bookType, { ...(folderName && { folderName }), signal });
    }
    const document = { bookId, contentId, contentTitle: title, bookType, htmlContent: html };
    const body = this.auth.buildApiPayload(document);
    const reply = await firstValueFrom(this.api.postPlain<ServerReply & { file?: string }>('/pwa/book/makeAndDownloadPdf', body));
    // Success without a file is a failure too. The server's own reason is shown when it gives one.
    if (!reply?.success || !reply.file) throw new Error(String(reply?.error || 'PDF generation failed.'));
    saveOrOpenPdf(reply.file, title);
  }
}

/** An outline that cannot be read is no reason to leave the reader without the article. */
function withOutline(article: Parameters<typeof buildPdfOutlineSection>[0]): OutlinedArticle {
  // If building throws, the article's body goes on unchanged with an empty section, which also
  // switches off the outline styles above.
  try {
    return buildPdfOutlineSection(article);
  } catch {
    return { bodyHtml: article.bodyHtml, outlineSectionHtml: '' };
  }
}
