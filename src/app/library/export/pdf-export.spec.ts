/*
 * Checks the making of PDFs from articles and highlight lists through the book service. Each test
 * builds a library with a simulated server, puts a PDF maker on the window as the desktop has it,
 * and reads the document that this maker was given. Later tests take the maker away or pose as
 * another device, which sends the work to the phone's plugin or to the server. Window properties,
 * spies and timers are shared by the tests and must be put back after each.
 */
import { Capacitor } from '@capacitor/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import type { GraphicPanel } from '../../core/records/book-records';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import type { TalvoraBooksPlugin } from '../../core/platform/talvora-books';
import { offlinePackagesKey } from '../../core/settings/storage-keys';
import { readHtml } from '../../toolkit/html/read-html';
import type { BookService } from '../books/book.service';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { libraryWithServer, readBody } from '../testing/library-with-server';
import type { PdfExportRequest } from './pdf-requests';

const shell = window as { talvoraDownload?: unknown };
const file = btoa('%PDF-1.7');
const article: PdfExportRequest = {
  bookId: 'b',
  contentId: '5',
  contentTitle: 'Heart',
  htmlContent: '<h2 id="dose">Dose</h2><a data-graphic-ids="7" href="#">Figure 1</a><a data-graphic-ids="7" href="#">Table 1</a>',
};
const panel: GraphicPanel = { id: '7', title: 'ECG', html: '<p class="panel">trace</p>' };

/** Answers as the desktop's PDF maker and keeps what it was given. */
function setUp(situation?: Parameters<typeof libraryWithServer>[0]) {
  const made: { html: string; title: string; bookType: string }[] = [];
  shell.talvoraDownload = {
    // The comma expression stores the document first and then answers with success.
    generatePdfFromHtml: async (document: (typeof made)[0]) => (made.push(document), { success: true, file }),
  };
  const library = libraryWithServer(situation);
  const panels = vi.spyOn(library.books, 'loadGraphicPanels').mockReturnValue(of([panel]));
  const outline = vi.spyOn(library.books, 'loadContentOutline').mockReturnValue(of({ outlineHtml: '<a href="#dose">Dose</a>' }));
  // A function, because the list is still empty here; it parses the latest document when called.
  return { ...library, made, panels, outline, page: () => readHtml(made.at(-1)!.html) };
}

beforeEach(() => {
  // Keeps the finished file from starting a real download.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => undefined);
});
afterEach(() => {
  vi.restoreAllMocks();
  // Restoring the mocks does not touch a plain property, so the maker has to be removed by hand.
  delete shell.talvoraDownload;
});

const exported = (books: BookService, fields: Partial<PdfExportRequest> = {}) =>
  firstValueFrom(books.downloadContentPdf({ ...article, ...fields }));

describe('the PDF of an article', () => {
  it('brings the figures that the text names', async () => {
    const { books, made, panels, outline, page } = setUp();
    await exported(books);
    expect(made).toMatchObject([{ title: 'Heart', bookType: 'clinicalkey' }]);
    // Two links name graphic 7, yet it is asked for once.
    expect(panels).toHaveBeenCalledExactlyOnceWith('b', ['7'], expect.anything());
    // Figure 1 and Table 1 each get an entry of their own, both filled from the same panel.
    expect(page().querySelectorAll('.pdf-appendix .panel')).toHaveLength(2);
    expect([outline.mock.calls.length, page().querySelector('.pdf-outline-section')]).toEqual([0, null]);
  });

  it('of the clinical reference begins with its outline', async () => {
    const { books, outline, page } = setUp();
    const whereThePageReads = { book: { id: 'b', title: 'Reference' }, offlineMode: 'offline' as const };
    await exported(books, { bookType: 'uptodate2', outlineContentId: '9', ...whereThePageReads });
    expect(outline).toHaveBeenCalledWith('b', '9', expect.objectContaining(whereThePageReads));
    expect(page().querySelector('.pdf-outline-section a')?.getAttribute('href')).toBe('#dose');
  });

  it('uses what the page has ready', async () => {
    const { books, panels, outline, page } = setUp();
    // An empty list of panels still counts as ready, so nothing is requested for it.
    await exported(books, { graphicPanels: [], outlineHtml: '<a href="#dose">دوز</a>', rtl: true, bookType: 'uptodate2' });
    expect([panels.mock.calls.length, outline.mock.calls.length]).toEqual([0, 0]);
    expect(page().querySelector('h2.pdf-outline-heading')?.textContent).toBe('فهرست مطالب');
  });

  it('comes without figures and outline when these are late, refused or broken', async () => {
    const { books, panels, outline, page } = setUp();
    // An outline can fail with an error in its reply, while the panels here fail by throwing;
    // neither may stop the PDF.
    outline.mockReturnValue(of({ error: 'no' }));
    panels.mockReturnValue(throwError(() => new Error('gone')));
    await exported(books, { bookType: 'uptodate2' });
    expect([page().querySelector('.pdf-outline-section'), page().querySelector('.panel')]).toEqual([null, null]);

    vi.useFakeTimers();
    try {
      panels.mockReturnValue(NEVER);
      const late = exported(books);
      // The time limit starts when the request leaves, so the clock may move only after that. The
      // count is 2 because the first export above made one call already.
      await vi.waitFor(() => expect(panels).toHaveBeenCalledTimes(2));
      // As long as the limit for panels, so the silent request is given up exactly now.
      await vi.advanceTimersByTimeAsync(12_000);
      await late;
    } finally {
      vi.useRealTimers();
    }
    expect(page().querySelector('.pdf-appendix')?.textContent).toContain('Content unavailable.');
  });

  it('keeps the figures that came when one is late', async () => {
    const { books, panels, page } = setUp();
    panels.mockImplementation((_book, [id]) => (id === '8' ? NEVER : of([panel])));
    vi.useFakeTimers();
    try {
      const done = exported(books, { htmlContent: `${article.htmlContent}<a data-graphic-ids="8" href="#">Figure 2</a>` });
      // Graphics 7 and 8 are asked for in separate calls, which is why one can fail alone.
      await vi.waitFor(() => expect(panels).toHaveBeenCalledTimes(2));
      await vi.advanceTimersByTimeAsync(12_000);
      await done;
    } finally {
      vi.useRealTimers();
    }
    // Both come from graphic 7, whose two links have an entry each; the late graphic adds none.
    expect(page().querySelectorAll('.pdf-appendix .panel')).toHaveLength(2);
  });

  it('takes its images from the package on phones', async () => {
    const { books } = setUp();
    // Without the desktop's maker the export goes to the plugin.
    delete shell.talvoraDownload;
    localStorage.setItem(offlinePackagesKey, JSON.stringify([{ bookId: 'b', folderName: 'Atlas' }]));
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    vi.spyOn(TestBed.inject(OfflineBookReaderService), 'shouldUseGenericOfflineData').mockReturnValue(true);
    const plugin: TalvoraBooksPlugin = talvoraBooksWeb;
    const generate = vi.spyOn(plugin, 'generatePdfFromHtml').mockResolvedValue({ success: true, systemPrint: true });
    const book = { id: 'b', folderName: 'Atlas_20240601' };
    await exported(books, { book, deferEmbeddedImages: true });
    await exported(books, { book });
    // The folder is that of the stored package, Atlas, and not the dated one of the book. It is
    // passed on only when embedded images are deferred.
    expect(generate.mock.calls.map(([{ folderName }]) => folderName)).toEqual(['Atlas', undefined]);
  });

  it('is for people who are signed in', async () => {
    const { books, made, panels } = setUp({ user: '' });
    await expect(exported(books)).rejects.toThrow('Not authenticated');
    // The refusal must come before any figure is loaded.
    expect([made.length, panels.mock.calls.length]).toEqual([0, 0]);
  });
});

describe("on an iPhone's browser", () => {
  const highlights = { bookId: 'b', contentId: '5', contentTitle: 'Heart', highlights: [] };
  beforeEach(() => {
    // The afterEach above brings the real user agent back.
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (iPhone)');
  });

  it('the server makes the PDF, which opens in a new tab', async () => {
    const { books, made, expectCall } = setUp();
    // An object is returned because browsers give null for a tab they did not open.
    const open = vi.spyOn(window, 'open').mockReturnValue({} as Window);
    const done = firstValueFrom(books.downloadHighlightsListPdf(highlights));
    // The request does not leave at once, so the test waits for it before answering.
    await vi.waitFor(() => expectCall('/pwa/book/makeAndDownloadPdf').flush({ success: true, file }));
    await done;
    expect([open.mock.calls.length, made.length]).toEqual([1, 0]);
  });

  it.each([
    [{ success: false, error: 'Too long' }, 'Too long'],
    [{ success: true }, 'PDF generation failed.'],
  ])('a refusal is told: %j', async (reply, message) => {
    const { books, http } = setUp();
    // The catch is attached before the server answers, so the rejection arrives as a plain message
    // to compare.
    const done = firstValueFrom(books.downloadHighlightsListPdf(highlights)).catch((error: Error) => error.message);
    const call = await vi.waitFor(() => http.expectOne(buildApiUrl('/pwa/book/makeAndDownloadPdf')));
    expect(readBody(call.request.body)).toMatchObject({
      bookId: 'b',
      contentTitle: 'Heart — Highlights',
      bookType: 'clinicalkey',
    });
    call.flush(reply);
    expect(await done).toBe(message);
  });

  it('the device prints when the server is not there', async () => {
    // Offline, the same iPhone falls back to the maker on the window, which records the document.
    const { books, made } = setUp({ online: false });
    await firstValueFrom(books.downloadHighlightsListPdf(highlights));
    expect(made[0].title).toBe('Heart — Highlights');
  });
});
