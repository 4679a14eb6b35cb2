/*
 * Tests `OpenOutline` with every service around it replaced by a small stub. A test queues the
 * answers of the outline request in `answers` and sets what the route lookup says in `route`. It
 * then calls the same methods as the page and reads the signals. Several tests hold an answer back
 * and release it after another article has been loaded, to show that late results are dropped. The
 * remembered language goes through the real `sessionStorage`.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject, throwError, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { noInternetMessage } from '../../core/texts';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { BookService } from '../../library/books/book.service';
import { OfflineBookReaderService } from '../../library/offline/offline-book-reader.service';
import type { ContentOutline } from '../../library/records/content-records';
import { ReaderBook } from '../../article/reader-book';
import { keepOutlineLanguage, readOutlineLanguage } from '../../article/topic/outline-language';
import { LoadDiagnostics } from '../load-diagnostics';
import type { TopicQuery } from '../topic-query';
import { OpenOutline } from './open-outline';

const outlineHtml = '<ul><li><a href="#H1">Treatment</a></li></ul>';
/**
 * Fills in only the fields that these tests depend on; the cast hides the rest of `TopicQuery`.
 */
const query = (contentId: string) => ({ bookId: 'ref', contentId, title: 'Sepsis', archiveFolderName: '' }) as TopicQuery;

describe('the outline of an article', () => {
  // Queue of outline answers, one taken by each request. A test has to supply as many as the
  // requests it causes: a load that is tried twice needs two.
  let answers: Observable<ContentOutline>[];
  let route: Observable<{ type: string }>;
  let translations: number;
  // The stubbed translation waits for this promise. It is already resolved by default, and a test
  // that needs a slow translation puts in one that it resolves itself.
  let translated: Promise<unknown>;
  let outline: OpenOutline;
  // Stages reported to the diagnostics, so that a test can count how many messages one load gave.
  let told: string[];

  beforeEach(() => {
    // The language chosen for an article outlives a test in this storage. Left there, a kept `fa`
    // for article 7 would start a translation in the next test.
    sessionStorage.clear();
    translations = 0;
    translated = Promise.resolve();
    told = [];
    route = of({ type: 'viewer' });
    const book = { id: 'ref', title: 'UpToDate', type: 'uptodate2' };
    // Counts calls before it waits, so a translation still under way is counted too.
    const translateOutlineHtml = async () => {
      translations++;
      await translated;
      return { html: '<ul><li><a>درمان</a></li></ul>', title: '' };
    };
    TestBed.configureTestingModule({
      providers: [
        OpenOutline,
        { provide: AuthService, useValue: { isAuthenticated: true } },
        {
          provide: BookService,
          useValue: {
            loadContentOutline: () => answers.shift(),
            // Read through a function, because a test may replace `route` after this setup has
            // run.
            resolveContentEntryRoute: () => route,
            isUptodate2Book: () => true,
          },
        },
        { provide: ConnectivityService, useValue: { isOnline: true } },
        { provide: ContentAiService, useValue: { translateOutlineHtml, peekCachedHtmlTranslation: async () => null } },
        { provide: LoadDiagnostics, useValue: { tell: (_: string, stage: string) => told.push(stage) } },
        { provide: OfflineBookReaderService, useValue: {} },
        {
          provide: ReaderBook,
          useValue: {
            options: () => ({ book, offlineMode: 'online' }),
            resolveActiveBook: () => book,
            bookType: () => 'uptodate2',
            editionForAi: () => ({}),
          },
        },
      ],
    });
    outline = TestBed.inject(OpenOutline);
  });

  // Each row gives the queued answers, the type that the route lookup returns, and what must come
  // of it. For "there at the second try" the first request throws, the lookup says `outline`, and
  // the second request brings the HTML. "Empty" holds one space, which counts as no outline, so
  // the lookup's `viewer` leads to the article.
  it.each<[string, Observable<ContentOutline>[], string, { error?: string; path?: string; html?: boolean }]>([
    ['there', [of({ outlineHtml })], 'viewer', { html: true }],
    ['empty', [of({ outlineHtml: ' ' })], 'viewer', { path: '/content-viewer' }],
    ['refused', [of({ error: 'Closed' })], 'viewer', { path: '/content-viewer' }],
    ['out of reach', [of({ error: noInternetMessage })], 'viewer', { error: noInternetMessage }],
    ['there at the second try', [throwError(() => new Error()), of({ outlineHtml })], 'outline', { html: true }],
    [
      'never there, although the library has one',
      [of({ error: 'Busy' }), of({ error: 'Busy' })],
      'outline',
      { error: 'Could not load content.' },
    ],
  ])('that is %s', async (_, given, type, { error = '', path, html = false }) => {
    answers = given;
    route = of({ type });
    const page = await outline.loadOutline(query('7'));
    // All three are compared together, so that a row also proves what must not happen: a page to
    // open comes with no error and no HTML, and an error with no page.
    expect([outline.error(), page?.path, !!outline.html()]).toEqual([error, path, html]);
    // Nobody closes two dialogs over one failure.
    expect(told.length).toBeLessThan(2);
  });

  it('turns Persian once, stays so for the next visit, and never shows under another article', async () => {
    answers = [of({ outlineHtml }), of({ outlineHtml })];
    await outline.loadOutline(query('7'));
    await outline.translateOutline();
    expect([outline.html(), readOutlineLanguage('7')]).toEqual([expect.stringContaining('درمان'), 'fa']);
    // Going back to English keeps the Persian HTML, so the second switch uses it again and the
    // count stays at 1.
    outline.restoreEnglishOutline();
    await outline.translateOutline();
    expect(translations).toBe(1);

    // Article 7 is still waiting when article 8 is loaded, and its answer comes last. Were it let
    // through, "Treatment" would replace "Dose", and the `fa` kept for article 7 would turn the
    // page Persian.
    const late = new Subject<ContentOutline>();
    answers = [late, of({ outlineHtml: outlineHtml.replace('Treatment', 'Dose') })];
    const first = outline.loadOutline(query('7'));
    await outline.loadOutline(query('8'));
    late.next({ outlineHtml });
    await first;
    expect([outline.html(), outline.language(), readOutlineLanguage('8')]).toEqual([expect.stringContaining('Dose'), 'en', null]);
  });

  it('drops a translation that comes when another article is shown', async () => {
    answers = [of({ outlineHtml }), of({ outlineHtml })];
    await outline.loadOutline(query('7'));
    // The `!` is needed because TypeScript cannot see that the promise's executor assigns this at
    // once.
    let arrive!: () => void;
    translated = new Promise<void>((done) => (arrive = done));
    const late = outline.translateOutline();
    // Loading article 8 resets the busy flag itself. The late translation of article 7 may then
    // change neither the language nor what is remembered for article 8.
    await outline.loadOutline(query('8'));
    arrive();
    await late;
    expect([outline.language(), outline.outlineTranslating(), readOutlineLanguage('8')]).toEqual(['en', false, null]);
  });

  it('shows an older edition in English until asked, whatever the current one was read in', async () => {
    // The older edition has the same content id, so this choice would apply to it if the edition
    // were not looked at.
    keepOutlineLanguage('7', 'fa');
    answers = [of({ outlineHtml })];
    await outline.loadOutline({ ...query('7'), archiveFolderName: 'uptodate_202506' });
    expect([outline.language(), translations]).toEqual(['en', 0]);
  });

  it('keeps its hands off a damaged record of languages', () => {
    // One text that is no JSON, then an array and a string, which parse but are not the expected
    // record. Reading gives null for each, and writing leaves the stored text as it was.
    for (const damaged of ['{', '[]', '"fa"']) {
      sessionStorage.setItem('talvora.outlineViewLang.v1', damaged);
      keepOutlineLanguage('7', 'fa');
      expect([readOutlineLanguage('7'), sessionStorage.getItem('talvora.outlineViewLang.v1')]).toEqual([null, damaged]);
    }
  });
});
