/*
 * Checks which way an article takes into Persian: a copy by the editors, one shared by readers, or
 * a new translation. The helper open builds a test module with scripted server replies, signs in,
 * opens the article and returns what the store then holds. The tests compare that state, the order
 * of the endpoints asked and the calls to the mocked runner, router and dialogs. Some leave or
 * cancel midway by means of the shared subjects, which open renews for each run.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { defer, NEVER, of, Subject, throwError } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { ArticleTranslation } from './article-translation';
import { ContentTranslateStore } from './content-translate.store';
import { TranslateJobRunner } from './translate-job-runner';

const english = '<p>Give fluids early</p>';
const persian = '<p>زود مایع بدهید</p>';

describe('ArticleTranslation', () => {
  // False tells the service that no translation is there to show, so a run leads to no navigation,
  // and the state stays as begin left it.
  const run = vi.fn(async () => false);
  const toast = vi.fn(async () => {});
  const navigate = vi.fn(async () => true);
  const uncover = vi.fn(async () => {});
  let cancelled: AbortController;
  let steps: Subject<NavigationStart>;
  // The last part of each requested path, in the order of the requests.
  let asked: string[];

  // Replies are keyed by the last part of the path. A key that is missing makes that request fail
  // with "down", and NEVER leaves it hanging. The mocks are cleared here, so a test sees only the
  // calls of its own run.
  const open = async (replies: Record<string, object>, article: object = { contentHtml: english, title: 'Sepsis' }) => {
    sessionStorage.clear();
    run.mockClear();
    toast.mockClear();
    navigate.mockClear();
    uncover.mockClear();
    cancelled = new AbortController();
    steps = new Subject();
    asked = [];
    // Deferred, so that a request is noted when it is subscribed to, not when postPlain is merely
    // called.
    const postPlain = (path: string) =>
      defer(() => {
        const name = path.split('/').at(-1)!;
        asked.push(name);
        return replies[name] === NEVER ? NEVER : replies[name] ? of(replies[name]) : throwError(() => new Error('down'));
      });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiClient, useValue: { postPlain } },
        { provide: BookService, useValue: { loadContent: () => of(article), loadBookById: () => of(null) } },
        { provide: ConnectivityService, useValue: { isOnline: true } },
        { provide: DialogsService, useValue: { busy: async () => ({ signal: cancelled.signal, uncover }), toast } },
        { provide: Router, useValue: { url: '/content-outline', events: steps, navigate } },
        { provide: TranslateJobRunner, useValue: { runWithProgressSheet: run } },
      ],
    });
    // Comes before the opening, which ends with a toast for a reader who is not signed in.
    TestBed.inject(AuthService).setSession({ user: { username: 'mina', token: 't', isCompleteInfo: true } });
    await openAgain();
    return TestBed.inject(ContentTranslateStore).getSnapshot();
  };
  afterEach(() => TestBed.inject(AuthService).logout());

  // The spaces and the outline suffix have to go on the way: the first test expects the plain "c"
  // in the store.
  const openAgain = () =>
    TestBed.inject(ArticleTranslation).openTranslatedArticle({ bookId: 'b', contentId: ' c__outline_fa_v3 ' });

  it('takes what the editors prepared, with its title, and shares it', async () => {
    const state = await open({ getPretranslatedContent: { cached: true, translation: persian, title: 'سپسیس' } });
    expect(state).toMatchObject({
      contentId: 'c',
      status: 'complete',
      title: 'سپسیس',
      contentHtml: persian,
      englishHtml: english,
    });
    // A whole copy by the editors ends the search, so the shared copies are not asked for, only
    // given this one.
    expect(asked).toEqual(['getPretranslatedContent', 'saveCachedContentTranslation']);
  });

  it.each([
    [
      'copies that are none',
      {
        getPretranslatedContent: { cached: false, translation: persian },
        getCachedContentTranslation: { cached: true, translation: '<p>سلام</p>' },
      },
    ],
    [
      'the English itself',
      {
        getPretranslatedContent: { cached: true, translation: english },
        getCachedContentTranslation: { cached: true, translation: english },
      },
    ],
    ['failed look-ups', {}],
  ])('translates anew after %s', async (_name, replies) => {
    // One paragraph makes one block. The last row has no replies, so both look-ups fail, and that
    // must not keep the article from being translated.
    const state = await open(replies);
    expect(state).toMatchObject({ status: 'ready', totalBlocks: 1 });
    expect(run).toHaveBeenCalledOnce();
  });

  it('has nothing of a Persian article that waits behind other pages', async () => {
    await open({ getCachedContentTranslation: { cached: true, translation: persian } });
    const store = TestBed.inject(ContentTranslateStore);
    const first = store.peekJob()!;
    // A version that the next article must not inherit, as the router stands on the outline and
    // not on the Persian page.
    const context = { ...first.context, bookVersion: 202501 };
    store.begin({ ...first, context, outlineContentId: 'c', fromOutline: true }, { contentHtml: persian, status: 'complete' });
    const request = { bookId: 'b', contentId: 'd', returnUrl: '/reference' };
    await TestBed.inject(ArticleTranslation).openTranslatedArticle(request);
    const state = store.getSnapshot();
    // The new article is its own outline, although the waiting job had "c" as outline and came
    // from one.
    expect(state).toMatchObject({ contentId: 'd', outlineContentId: 'd', fromOutline: false, returnUrl: '/reference' });
    expect(state?.bookVersion).toBeUndefined();
  });

  it('takes what other readers shared, and asks for it once', async () => {
    await open({ getCachedContentTranslation: { cached: true, translation: persian } });
    // A shared copy is not sent back to the server, unlike one by the editors.
    expect(asked).toEqual(['getPretranslatedContent', 'getCachedContentTranslation']);
    await openAgain();
    // Still two: the second opening is served from memory before the article is even loaded.
    expect(asked).toHaveLength(2);
    expect(TestBed.inject(ContentTranslateStore).getSnapshot()).toMatchObject({ title: 'Sepsis', contentHtml: persian });
  });

  it('takes no copy with another dose, and shares nothing of it', async () => {
    // Says 10 mg a day in Persian digits, where the English below says 5 mg.
    const wrong = { cached: true, translation: '<p>روزی ۱۰ میلی‌گرم بدهید</p>' };
    const article = { contentHtml: '<p>Give 5 mg daily</p>', title: 'Apixaban' };
    const state = await open({ getPretranslatedContent: wrong, getCachedContentTranslation: wrong }, article);
    expect(state).toMatchObject({ status: 'ready', totalBlocks: 1 });
    // Both copies are refused, and no request to save follows.
    expect(asked).toEqual(['getPretranslatedContent', 'getCachedContentTranslation']);
  });

  it('says of a copy that it is not all Persian, and translates anew when asked again', async () => {
    // Stands in English in the copy too, which makes the copy unfinished.
    const warning = '<p>Do not give it with ketoconazole</p>';
    const first = '<p>در همان ساعت نخست به بیمار مایع وریدی بدهید</p>';
    const copy = { cached: true, translation: first + warning };
    const article = { contentHtml: english + warning, title: 'Sepsis' };
    const state = await open({ getCachedContentTranslation: copy }, article);
    // The copy is shown all the same, but with the status of an error and without counting as
    // finished Persian.
    expect(state).toMatchObject({ status: 'error', contentHtml: first + warning, persianHtml: '' });
    expect(state?.errorMessage).toContain('به انگلیسی مانده است');
    expect(asked).not.toContain('saveCachedContentTranslation');
    expect(run).not.toHaveBeenCalled();
    // The store still holds the unfinished copy, so this time the same reply is passed over and
    // the runner gets the rest.
    await openAgain();
    expect(run).toHaveBeenCalledOnce();
  });

  it('ends its look-up at once when the reader goes on, and opens nothing', async () => {
    const opening = open({ getPretranslatedContent: NEVER });
    await vi.waitFor(() => expect(asked).toHaveLength(1));
    // A step to a place on the same page does not count as leaving.
    steps.next(new NavigationStart(1, '/content-outline#place'));
    // Lets waiting promises settle first; otherwise the next check would pass merely because
    // nothing had run yet.
    await new Promise((done) => setTimeout(done));
    expect(uncover).not.toHaveBeenCalled();
    // Another query is another page, so the look-up ends although its request is still hanging.
    steps.next(new NavigationStart(2, '/content-outline?contentId=2'));
    expect(await opening).toBeNull();
    expect(uncover).toHaveBeenCalled();
    expect([run.mock.calls, navigate.mock.calls]).toEqual([[], []]);
  });

  /** Takes a while to prepare. */
  const chapter = { contentHtml: `<p>Give 5 mg</p>`.repeat(20_000), title: 'Doses' };

  it('begins nothing for a long chapter that was left while it got ready', async () => {
    const opening = open({ getPretranslatedContent: { cached: false }, getCachedContentTranslation: { cached: false } }, chapter);
    // Looks every millisecond, to catch the moment after the second look-up while the long chapter
    // is still being prepared.
    await vi.waitFor(() => expect(asked).toHaveLength(2), { interval: 1 });
    steps.next(new NavigationStart(1, '/home'));
    expect(await opening).toBeNull();
    expect([run.mock.calls, navigate.mock.calls]).toEqual([[], []]);
  });

  it('opens a chapter once that was asked for again while it got ready', async () => {
    const replies = { getPretranslatedContent: { cached: false }, getCachedContentTranslation: { cached: false } };
    const opening = open(replies, chapter);
    await vi.waitFor(() => expect(asked).toHaveLength(2), { interval: 1 });
    // The second opening overtakes the first, which finds itself outdated after its preparation
    // and leaves the run to the later one.
    await Promise.all([opening, openAgain()]);
    expect(run).toHaveBeenCalledOnce();
  });

  it('opens nothing once the reader cancelled', async () => {
    const opening = open({ getPretranslatedContent: NEVER });
    await vi.waitFor(() => expect(asked).toHaveLength(1));
    cancelled.abort();
    expect(await opening).toBeNull();
    // The reader chose to cancel, so there is not even a toast.
    expect([run.mock.calls, navigate.mock.calls, toast.mock.calls]).toEqual([[], [], []]);
  });

  // The word "login" is replaced by a sentence, another error is shown as it came, and blank
  // content counts as none.
  it.each([
    [{ error: 'login' }, 'برای مشاهده محتوا باید وارد حساب کاربری شوید.'],
    [{ error: 'در دسترس نیست' }, 'در دسترس نیست'],
    [{ contentHtml: ' ' }, 'محتوایی برای ترجمه یافت نشد.'],
  ])('says why %o does not open', async (article, message) => {
    expect(await open({}, article)).toBeNull();
    expect(toast).toHaveBeenCalledExactlyOnceWith(message, expect.anything());
    // What covers the page goes first: its own step back would lead away whoever goes on at once.
    expect(uncover).toHaveBeenCalledBefore(toast);
  });
});
