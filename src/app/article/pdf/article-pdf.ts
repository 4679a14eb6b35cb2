import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { isNativeMobile } from '../../core/platform/runtime';
import { noInternetMessage } from '../../core/texts';
import { latestRequest } from '../../core/state/latest-request';
import { fromBase64 } from '../../core/transport/base64';
import { BookService } from '../../library/books/book.service';
import type { BookPdfRecord } from '../../library/records/content-records';
import { downloadAddress } from '../../toolkit/media/browser-download';
import { shareFile, writeCacheFile } from '../../toolkit/media/phone-files';
import { pdfTexts } from '../texts';
import { ReaderBook } from '../reader-book';

const pdfType = 'application/pdf';
/** The new window reads the file at its leisure, a download at once. */
const releaseOpenedAfterMs = 120_000;
const releaseDownloadedAfterMs = 5000;

/** The PDF that a journal published for its article. */
@Injectable()
export class ArticlePdf {
  private readonly books = inject(BookService);
  /** Pages that always read from the server have none. */
  private readonly book = inject(ReaderBook, { optional: true });
  private readonly requests = latestRequest();
  readonly articlePdfOpening = signal(false);
  readonly articlePdfError = signal('');

  /** The page shows another article. */
  reset(): void {
    this.requests.cancel();
    this.articlePdfOpening.set(false);
    this.articlePdfError.set('');
  }

  /** Call it within the tap: later, browsers open no window any more. */
  async openArticlePdf(bookId: string, id: string): Promise<void> {
    const pdfId = id.trim();
    if (!pdfId || this.articlePdfOpening()) return;
    const isCurrent = this.requests.begin();
    this.articlePdfOpening.set(true);
    this.articlePdfError.set('');
    const window = openEmptyWindow();
    const error = await this.deliver(bookId, pdfId, window);
    if (error) window?.close();
    if (!isCurrent()) return;
    this.articlePdfOpening.set(false);
    this.articlePdfError.set(error);
  }

  /** Ends with the reason why nobody got the PDF, or with the empty text. */
  private async deliver(bookId: string, pdfId: string, window: Window | null): Promise<string> {
    let pdf: BookPdfRecord | null;
    try {
      pdf = await firstValueFrom(this.books.loadSinglePdf(bookId, pdfId, this.book?.options()));
    } catch (failure) {
      return (failure as Error).message === noInternetMessage ? noInternetMessage : pdfTexts.loadFailed;
    }
    if (!pdf?.base64) return pdfTexts.notAvailable;
    try {
      await handOver(pdf, window);
      return '';
    } catch (error) {
      return (error instanceof Error && error.message) || (window ? pdfTexts.openFailed : pdfTexts.windowBlocked);
    }
  }
}

function openEmptyWindow(): Window | null {
  if (isNativeMobile()) return null;
  const opened = window.open('', '_blank');
  // Asked for a window without an opener, browsers answer none.
  if (opened) opened.opener = null;
  return opened;
}

async function handOver(pdf: BookPdfRecord, window: Window | null): Promise<void> {
  const fileName = pdfFileName(pdf);
  if (isNativeMobile()) {
    await shareFile(fileName, await writeCacheFile(fileName, pdf.base64), fileName);
    return;
  }
  const type = pdf.type?.trim().toLowerCase() || pdfType;
  const address = URL.createObjectURL(new Blob([fromBase64(pdf.base64)], { type }));
  // Anything else that a record may name could run as a page of the app's own.
  if (window && type === pdfType) {
    window.location.href = address;
  } else {
    window?.close();
    downloadAddress(address, fileName);
  }
  setTimeout(() => URL.revokeObjectURL(address), window ? releaseOpenedAfterMs : releaseDownloadedAfterMs);
}

export function pdfFileName({ id, filename = '' }: Pick<BookPdfRecord, 'id' | 'filename'>): string {
  const name =
    filename
      .trim()
      .replace(/[^\w.\- ]+/g, '_')
      .replace(/ +/g, '_') ||
    id ||
    'article';
  return /\.pdf$/i.test(name) ? name : `${name}.pdf`;
}
