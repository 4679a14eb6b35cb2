import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ContentAiService } from '../../content_ai/content-ai.service';
import type { ContentTranslateState } from '../../content_ai/translate-job/translate-job';
import { BookService } from '../../library/books/book.service';
import { ShownTranslation } from '../shown-translation';
import { TranslatedTitle } from '../translated-title';
import { TranslationPdf } from './translation-pdf';

it('prints the outline of the article itself, not of the one whose link led to it', async () => {
  const loadContentOutline = vi.fn((_bookId: string, id: string) => of({ outlineHtml: `<ul><li>Outline of ${id}</li></ul>` }));
  const downloadContentPdf = vi.fn((request: object) => of(request));
  const resolvePersianOutlineHtml = vi.fn(async (html: string) => html);
  TestBed.configureTestingModule({
    providers: [
      TranslationPdf,
      { provide: ShownTranslation, useValue: { fillCopy: async () => {} } },
      { provide: TranslatedTitle, useValue: { inPersian: async () => 'سپسیس' } },
      { provide: ContentAiService, useValue: { resolvePersianOutlineHtml } },
      { provide: BookService, useValue: { loadContentOutline, downloadContentPdf } },
    ],
  });
  const texts = { contentHtml: '<p>مایع</p>', persianHtml: '<p>مایع</p>', englishHtml: '<p>Fluid</p>', title: 'Sepsis' };
  const article = { bookId: 'b', contentId: '2', outlineContentId: '1', bookType: 'uptodate2', bodyShell: 'content-viewer' };
  const state = { ...texts, ...article, viewLanguage: 'fa', status: 'complete' } as ContentTranslateState;
  await TestBed.inject(TranslationPdf).exportPdf(state);
  expect(loadContentOutline).toHaveBeenCalledExactlyOnceWith('b', '2');
  expect(downloadContentPdf.mock.calls[0][0]).toMatchObject({ outlineHtml: expect.stringContaining('Outline of 2') });
  await TestBed.inject(TranslationPdf).exportPdf({ ...state, viewLanguage: 'en' });
  expect(downloadContentPdf.mock.calls[1][0]).not.toHaveProperty('outlineContentId', '1');
});
