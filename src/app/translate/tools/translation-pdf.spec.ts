import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ContentAiService } from '../../content_ai/content-ai.service';
import type { ContentTranslateState } from '../../content_ai/translate-job/translate-job';
import { BookService } from '../../library/books/book.service';
import { ShownTranslation } from '../shown-translation';
import { TranslatedEdition } from '../translated-edition';
import { TranslatedTitle } from '../translated-title';
import { TranslationPdf } from './translation-pdf';

const texts = { contentHtml: '<p>مایع</p>', persianHtml: '<p>مایع</p>', englishHtml: '<p>Fluid</p>', title: 'Sepsis' };
/**
 * The two ids differ on purpose: '2' is the article, '1' the outline kept for the way back, so a
 * mix-up shows.
 */
const article = { bookId: 'b', contentId: '2', outlineContentId: '1', bookType: 'uptodate2', bodyShell: 'content-viewer' };
/**
 * The cast allows a state with only some of its fields. The status has to be 'complete', or
 * `exportPdf` returns before doing anything.
 */
const state = { ...texts, ...article, viewLanguage: 'fa', status: 'complete' } as ContentTranslateState;

describe('TranslationPdf', () => {
  // Writes the requested id into the outline, so the printed text tells which outline was asked
  // for.
  const loadContentOutline = vi.fn((_bookId: string, id: string) => of({ outlineHtml: `<ul><li>Outline of ${id}</li></ul>` }));
  const downloadContentPdf = vi.fn((request: object) => of(request));

  const pdfWith = (resolvePersianOutlineHtml: (html: string) => Promise<string>) => {
    // The mocks are shared by the tests, so their recorded calls are dropped before each one
    // counts its own.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        TranslationPdf,
        { provide: ShownTranslation, useValue: { fillCopy: async () => {} } },
        { provide: TranslatedEdition, useValue: { of: ({ edition }: ContentTranslateState) => edition ?? null } },
        { provide: TranslatedTitle, useValue: { inPersian: async () => 'سپسیس' } },
        { provide: ContentAiService, useValue: { resolvePersianOutlineHtml } },
        { provide: BookService, useValue: { loadContentOutline, downloadContentPdf } },
      ],
    });
    return TestBed.inject(TranslationPdf);
  };

  it('prints the outline of the article itself, not of the one whose link led to it, and names an old edition', async () => {
    const pdf = pdfWith(async (html) => html);
    await pdf.exportPdf(state);
    expect(loadContentOutline).toHaveBeenCalledExactlyOnceWith('b', '2');
    expect(downloadContentPdf.mock.calls[0][0]).toMatchObject({ outlineHtml: expect.stringContaining('Outline of 2') });
    const edition = { text: 'Older edition: June 2025', isOlder: true };
    // An English export loads no outline and has no `englishTitle` here, so the title falls back
    // to 'Sepsis' and gets the edition in brackets.
    await pdf.exportPdf({ ...state, viewLanguage: 'en', edition });
    expect(downloadContentPdf.mock.calls[1][0]).not.toHaveProperty('outlineContentId', '1');
    expect(downloadContentPdf.mock.calls[1][0]).toHaveProperty('contentTitle', 'Sepsis (Older edition: June 2025)');
  });

  it('goes without what a silent translator owes, or not at all once the reader no longer waits', async () => {
    // This promise never settles, so only the time limit can end the wait.
    const silent = vi.fn(() => new Promise<string>(() => {}));
    const pdf = pdfWith(silent);
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    try {
      const given = pdf.exportPdf(state);
      await vi.waitFor(() => expect(silent).toHaveBeenCalledOnce());
      // The first export still hangs at its outline. After the reset it wakes at the limit too,
      // but sends nothing.
      pdf.reset();
      expect(pdf.pdfGenerating()).toBe(false);
      const waiting = pdf.exportPdf(state);
      await vi.waitFor(() => expect(silent).toHaveBeenCalledTimes(2));
      // As long as the limit in `withinLimit`, so both exports stop waiting.
      await vi.advanceTimersByTimeAsync(60_000);
      await Promise.all([given, waiting]);
    } finally {
      // In `finally`, so that a failed expectation doesn't leave fake timers to later tests.
      vi.useRealTimers();
    }
    expect(downloadContentPdf).toHaveBeenCalledOnce();
    expect(downloadContentPdf.mock.calls[0][0]).toMatchObject({ outlineHtml: expect.stringContaining('Outline of 2') });
  });
});
