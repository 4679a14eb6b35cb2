import { provideHttpClient } from '@angular/common/http';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter, Router, type Params } from '@angular/router';
import { BehaviorSubject } from 'rxjs';
import { ArticleBrands } from '../article/brands/article-brands';
import { ReaderOverlays } from '../article/reader-overlays';
import { goingBack } from '../core/back/back-stack';
import { AuthService } from '../core/session/auth.service';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { MicromedexContentPage } from './article/micromedex-content.page';
import { MicromedexBrowsePage } from './browse/micromedex-browse.page';
import { IvResultsStore } from './infusions/iv-results.store';
import { MicromedexIvPage } from './infusions/micromedex-iv.page';
import { MicromedexIvDetailPage } from './infusions/micromedex-iv-detail.page';
import { MicromedexIvProductPage } from './infusions/micromedex-iv-product.page';
import { MicromedexIvResultsPage } from './infusions/micromedex-iv-results.page';
import { MicromedexService } from './micromedex.service';
import { ModuleBook } from './module-book';
import { MicromedexInteractionDetailPage } from './warnings/micromedex-interaction-detail.page';

type Asked = readonly [question: unknown, answer: (reply: object) => void];
/** What the template of a page reads. */
type View = Record<string, (...given: unknown[]) => unknown> & { ionViewWillEnter?(): void };

/**
 * In the order of asking, so the first entry is the oldest question.
 */
let asked: Asked[];
let query: BehaviorSubject<ReturnType<typeof convertToParamMap>>;
/**
 * A timer fires only after the promise callbacks already waiting, and those they queue in turn, so
 * a page has dealt with its answer by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

// Pages and stores are built afresh for each test; storage outlives them and has to be emptied by
// hand.
beforeEach(() => {
  localStorage.clear();
  asked = [];
  query = new BehaviorSubject(convertToParamMap({}));
  // The promise hands out its own resolve function and stays pending until a test calls it.
  const ask = (question: unknown) => new Promise((answer) => asked.push([question, answer]));
  const micromedex = {
    buildContext: (context: object) => context,
    // Its first argument is the module, so the letter is recorded instead; the other methods
    // record their first argument.
    browseContent: (_module: string, letter: string) => ask(letter),
    searchContent: ask,
    getRenderedContent: ask,
    getInteractionDetail: ask,
    getIvCatalog: ask,
    getIvCompatibilityReport: ask,
    getIvResultDetails: ask,
    getIvProductInfo: ask,
  };
  TestBed.configureTestingModule({
    providers: [
      ModuleBook,
      provideHttpClient(),
      provideRouter([]),
      { provide: ActivatedRoute, useValue: { queryParamMap: query } },
      { provide: MicromedexService, useValue: micromedex },
      { provide: DownloadManagerService, useValue: { getResolvedFolderName: () => '' } },
      { provide: ArticleBrands, useValue: { reset: () => {}, showOver: () => {} } },
      { provide: ReaderOverlays, useValue: {} },
    ],
  });
});

/**
 * The address is set before the page is made, so the page starts with these parameters. The
 * injection context lets it call inject although no template creates it, and the cast opens its
 * protected members to the tests.
 */
function open(page: Type<unknown>, params: Params = {}): View {
  query.next(convertToParamMap(params));
  return TestBed.runInInjectionContext(() => new page()) as View;
}
const go = (params: Params) => query.next(convertToParamMap(params));

/** The newer question is answered first. */
async function answerLate(replyTo: (question: unknown) => object): Promise<void> {
  // One question from opening and one from the change. Without this check a page that never asked
  // twice would pass unnoticed.
  expect(asked).toHaveLength(2);
  // reverse works in place, so it is given a copy and asked keeps its order.
  for (const [question, answer] of [...asked].reverse()) {
    answer({ success: true, ...replyTo(question) });
    // The newer answer has to be taken in fully before the older one arrives, else the order would
    // prove nothing.
    await settled();
  }
}

describe('an answer that comes after a newer one changes nothing', () => {
  it('in the list of articles', async () => {
    const page = open(MicromedexBrowsePage);
    // Opening the page has already asked for a letter, so this is the second question.
    page['selectBrowseLetter']('B');
    await answerLate((letter) => ({ result: { letter, sections: [{ key: letter, title: letter, hits: [] }] } }));
    expect([page['browseLetter'](), page['sections']()]).toEqual(['B', [{ key: 'B', title: 'B', hits: [] }]]);
  });

  it('in an article', async () => {
    const page = open(MicromedexContentPage, { articleId: '1' });
    go({ articleId: '2' });
    // The reply repeats the number from its own question, which shows whose answer won.
    await answerLate((question) => ({ result: { title: `Article ${(question as { articleId: number }).articleId}` } }));
    expect(page['pageTitle']()).toBe('Article 2');
    expect(page['content']()).toEqual({ address: expect.stringContaining('articleId=2') });
  });

  it('in the documents of a result', async () => {
    const page = open(MicromedexIvDetailPage, { documentIds: '1' });
    go({ documentIds: '2' });
    await answerLate((ids) => ({ details: { documents: [{ documentId: (ids as string[])[0] }] } }));
    expect(page['documents']()).toMatchObject([{ documentId: '2' }]);
  });

  it('in what is known of a warning, which stands under the names of its own drugs', async () => {
    const page = open(MicromedexInteractionDetailPage, { warningId: '1', label: 'WARFARIN -- ASPIRIN' });
    go({ warningId: '2', label: 'LITHIUM -- IBUPROFEN' });
    // Only the onset comes from the reply; the names of the drugs must come from the address, so
    // both have to belong to warning 2.
    await answerLate((id) => ({ detail: { type: 'DRUG', onset: `Of warning ${id}` } }));
    expect((page['facts']() as { value: string }[]).map(({ value }) => value)).toEqual([
      'Drug-Drug',
      'LITHIUM -- IBUPROFEN',
      'Of warning 2',
    ]);
  });

  it('in what is said of a product', async () => {
    const page = open(MicromedexIvProductPage, { productDocId: '1' });
    go({ productDocId: '2' });
    await answerLate((title) => ({ product: { title } }));
    expect(page['product']()).toMatchObject({ title: '2' });
  });

  it('in the report of infusions, which are then others', async () => {
    const store = TestBed.inject(IvResultsStore);
    const pick = (agent: string) => {
      const book = { bookId: '', bookTitle: '', folderName: '' };
      store.set({ ...book, drugs: [{ agent, displayTitle: agent }], solutionAgent: '', solutionLabel: '' });
    };
    pick('Heparin');
    const page = open(MicromedexIvResultsPage);
    pick('Morphine');
    // The page stays alive while the store changes beneath it. Entering the view again makes it
    // read the new selection and ask for Morphine.
    page.ionViewWillEnter!();
    await answerLate((drugs) => ({ report: { drugs } }));
    expect(page['report']()).toMatchObject({ drugs: [{ agent: 'Morphine' }] });
    expect(page['selection']()).toMatchObject({ drugs: [{ agent: 'Morphine' }] });
  });
});

it('new text in the search leaves nothing on show that answers to the old one', async () => {
  const page = open(MicromedexBrowsePage);
  page['onSearchInput']('warf');
  // The question that opening the page asked, not one for "warf": its answer arrives after the
  // typing and must be dropped.
  const [[, answer]] = asked;
  answer({ success: true, result: { sections: [] } });
  await settled();
  // null means no list at all, where an empty array would read as a search without hits.
  expect([page['sections'](), page['searching']()]).toEqual([null, true]);
});

// A reply without sections, or whose hits are all unusable, counts as failed. One usable hit is
// enough to show the list without the broken one, and an empty list of sections is a valid answer
// with no error.
it.each<[object, string]>([
  [{ result: {} }, 'Search failed.'],
  [{ result: { sections: [{ hits: [null] }] } }, 'Search failed.'],
  [{ result: { sections: [{ hits: [null, { articleId: '5', title: 'Warfarin' }] }] } }, 'Warfarin'],
  [{ result: { sections: [] } }, ''],
])('a search answered with %j shows "%s"', async (reply, shown) => {
  const page = open(MicromedexBrowsePage);
  page['onSearchInput']('warf');
  page['onSearchSubmit']();
  // The last question is that of the search; the one from opening the page stays unanswered.
  asked.at(-1)![1]({ success: true, ...reply });
  await settled();
  const sections = page['sections']() as { hits: { title: string }[] }[] | null;
  // An error wins over titles, so one string can stand for either outcome.
  expect(page['searchError']() || (sections ?? []).flatMap(({ hits }) => hits.map(({ title }) => title)).join()).toBe(shown);
});

it('an article opens in the module and on the copy of the database in which it was found', async () => {
  // Differs from the folder in the address, so the test shows that the stored name is the one
  // used.
  const stored = vi.spyOn(TestBed.inject(DownloadManagerService), 'getResolvedFolderName').mockReturnValue('New');
  const page = open(MicromedexBrowsePage, { module: 'NEOFAX', folderName: 'Old' });
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
  // A hit without a module takes that of the page, in small letters: NEOFAX becomes neofax. A hit
  // that names one keeps it.
  for (const module of [undefined, null, 'ped'])
    page['openHit']({ articleId: 7, title: 'Caffeine', displayTitle: 'Peyona', module });
  const opened = navigate.mock.calls.map(([, extras]) => extras?.queryParams);
  const article = { articleId: '7', pageTitle: 'Caffeine', folderName: 'New' };
  expect(opened).toMatchObject(['neofax', 'neofax', 'ped'].map((module) => ({ ...article, module })));
  // After an update the same number may mean another drug.
  for (const [title, copy, count] of [
    ['Codeine', 'Newer', 3],
    ['Caffeine', 'Newest', 4],
  ] as const) {
    // A changed copy makes openHit search again before it navigates. Number 7 now named Codeine
    // opens nothing, so the count stays at the 3 from the loop above; with the name Caffeine it
    // rises to 4.
    stored.mockReturnValue(copy);
    page['openHit']({ articleId: 7, title: 'Caffeine' });
    asked.at(-1)![1]({ success: true, result: { sections: [{ hits: [{ articleId: 7, title }] }] } });
    await settled();
    expect(navigate).toHaveBeenCalledTimes(count);
  }
});

it('a picked solution that the report does not name is one without data', async () => {
  const drugs = [{ agent: 'heparin', displayTitle: 'Heparin' }];
  const book = { bookId: '', bookTitle: '', folderName: '' };
  TestBed.inject(IvResultsStore).set({ ...book, drugs, solutionAgent: 'd5w', solutionLabel: 'Glucose 5%' });
  // "Ringer" fits neither name. "D5W" fits the agent in spite of its capitals, and the last label
  // fits the displayed name in front of the dash.
  for (const [label, isKnown] of [
    ['Ringer', false],
    ['D5W', true],
    ['glucose 5% — Heparin', true],
  ] as const) {
    const page = open(MicromedexIvResultsPage);
    // pop takes the question away, so each round answers the page it has just opened.
    asked.pop()![1]({ success: true, report: { drugs, drugSolution: { other: { rows: [{ label }] } } } });
    await settled();
    expect([page['solution'](), page['knowsSolution']()]).toEqual([{ agent: 'd5w', displayTitle: 'Glucose 5%' }, isKnown]);
  }
});

it('picked infusions are there again when going back makes the picker anew, and only then', () => {
  const drugs = [{ agent: 'heparin', displayTitle: 'Heparin' }];
  const book = { bookId: '', bookTitle: '', folderName: '' };
  TestBed.inject(IvResultsStore).set({ ...book, drugs, solutionAgent: 'd5w', solutionLabel: 'Glucose 5%' });
  const navigation = vi.spyOn(TestBed.inject(Router), 'currentNavigation');
  const pickedAfter = (trigger: string, info?: string) => {
    // The page learns from the current navigation how it was reached, so this must be set before
    // open.
    navigation.mockReturnValue({ trigger, extras: { info } } as never);
    const page = open(MicromedexIvPage);
    return [page['selectedDrugs'](), page['selectedSolution']()];
  };
  const left = [drugs, { agent: 'd5w', displayTitle: 'Glucose 5%' }];
  // Both ways back count: the browser's own, and a navigation by the app that carries goingBack.
  expect([pickedAfter('popstate'), pickedAfter('imperative', goingBack)]).toEqual([left, left]);
  // The store is still filled here, yet a plain way forward starts with nothing picked.
  expect(pickedAfter('imperative')).toEqual([[], null]);
});

it('picked infusions are not those of the next person on the device', () => {
  const [auth, store] = [TestBed.inject(AuthService), TestBed.inject(IvResultsStore)];
  const signIn = (username: string) => auth.setSession({ user: { username, token: username } } as never);
  signIn('sara');
  store.set({ bookId: '', bookTitle: '', folderName: '', drugs: [], solutionAgent: '', solutionLabel: '' });
  // Shows that the store was filled, so that null below can only come from the change of user.
  expect(store.peek()).not.toBeNull();
  signIn('reza');
  expect(store.peek()).toBeNull();
});
