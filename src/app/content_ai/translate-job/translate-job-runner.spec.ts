/*
 * Runs the real TranslateJobRunner on the real store, with sheets, translator and caches faked, to
 * see what a job may still write once it is replaced, cancelled or only partly done. A test puts a
 * job into the store with `begin`, starts the runner and waits for `settle`; only then does
 * `answers` hold the function that ends the translation.
 */
import { TestBed } from '@angular/core/testing';
import { AiNotices } from '../ai-notices';
import { ProgressSheets } from '../dialogs/progress-sheet';
import { buildTranslationPlan } from '../markup/translation-plan';
import { TranslationCaches } from '../translation-caches';
import { ContentTranslateStore } from './content-translate.store';
import { BlockTranslator, type BlocksTranslation, type TranslateBlocksOptions } from './translate-blocks';
import type { ContentTranslateJob } from './translate-job';
import { TranslateJobRunner } from './translate-job-runner';

const jobOf = (contentId: string) =>
  ({
    title: contentId,
    contentId,
    bookId: 'b',
    context: { bookId: 'b', contentId },
    plan: buildTranslationPlan('<p>One</p><p>Two</p>'),
    sourceHtml: '',
    englishHtml: '<p>One</p><p>Two</p>',
  }) as ContentTranslateJob;

describe('TranslateJobRunner', () => {
  let store: ContentTranslateStore;
  let runner: TranslateJobRunner;
  /** What the translator answers, job by job. */
  let answers: ((result: BlocksTranslation | Error) => void)[];
  let cancels: AbortController[];
  // Stands for both ways of keeping a translation, in memory and on the server, so one check
  // covers the two.
  const persist = vi.fn();

  beforeEach(() => {
    sessionStorage.clear();
    persist.mockClear();
    answers = [];
    cancels = [];
    // Resolves a step later, which leaves a gap in which another job can take over. Each sheet has
    // its own controller, in the order of opening.
    const open = async () => {
      const cancel = new AbortController();
      cancels.push(cancel);
      const done = () => Promise.resolve();
      return { signal: cancel.signal, setProgress: () => {}, complete: done, fail: done, close: done };
    };
    // Stays open until the test answers or the signal aborts. The error is a plain one: the runner
    // tells a cancelled job by its signal, not by the kind of error.
    const translate = (_plan: unknown, _context: unknown, { signal }: TranslateBlocksOptions) =>
      new Promise<BlocksTranslation>((resolve, reject) => {
        answers.push((result) => (result instanceof Error ? reject(result) : resolve(result)));
        signal?.addEventListener('abort', () => reject(new Error('aborted')));
      });
    TestBed.configureTestingModule({
      providers: [
        { provide: AiNotices, useValue: { showToast: () => {}, handleTranslationFailure: () => {} } },
        { provide: ProgressSheets, useValue: { open } },
        { provide: BlockTranslator, useValue: { translate } },
        {
          provide: TranslationCaches,
          useValue: { rememberArticleHtmlTranslation: persist, persistCachedHtmlTranslation: persist },
        },
      ],
    });
    store = TestBed.inject(ContentTranslateStore);
    runner = TestBed.inject(TranslateJobRunner);
  });

  const begin = (contentId: string) => store.begin(jobOf(contentId), { contentHtml: `<p>${contentId}</p>`, status: 'ready' });
  // A timer fires after all promise steps that are due, enough for the sheet to open and the
  // translator to be called.
  const settle = () => new Promise((resolve) => setTimeout(resolve));

  it('writes nothing of a job into the one that took its place, even before its sheet stood', async () => {
    begin('first');
    const first = runner.runWithProgressSheet('first');
    begin('second');
    const second = runner.runWithProgressSheet('second');
    await settle();
    expect(await first).toBe(false);
    // The first job found its signal aborted once its sheet stood and never reached the
    // translator, so index 0 is the second job.
    expect(answers).toHaveLength(1);
    answers[0]({ html: '<p>دو</p>', translated: 2, missing: 0 });
    expect(await second).toBe(true);
    expect(store.getSnapshot()).toMatchObject({ contentId: 'second', status: 'complete', contentHtml: '<p>دو</p>' });
  });

  // The ends are functions because `cancels` and `answers` are filled only while the test runs.
  it.each([
    ['cancelled', () => cancels[0].abort()],
    ['failed', () => answers[0](new Error('down'))],
  ])('gives the article that was open back at once when the next one is %s', async (_how, end) => {
    store.begin(jobOf('open'), { contentHtml: '<p>باز</p>', status: 'complete' });
    begin('next');
    const run = runner.runWithProgressSheet('next');
    await settle();
    const seen: unknown[] = [];
    store.state$.subscribe((state) => seen.push([state?.contentId, state?.status]));
    end();
    expect(await run).toBe(false);
    // The first entry is the state at the time of subscribing. Exactly one may follow: an error
    // state in between, or a second giving up, would show here.
    expect(seen).toEqual([
      ['next', 'translating'],
      ['open', 'complete'],
    ]);
  });

  it('shares a whole translation only', async () => {
    begin('c');
    const run = runner.runWithProgressSheet('c');
    await settle();
    answers[0]({ html: '<p>یک</p><p>Two</p>', translated: 1, missing: 1 });
    // True although the status is "error": there is Persian to show, but one missing block is
    // enough to keep it from the caches.
    expect(await run).toBe(true);
    expect(store.getSnapshot()).toMatchObject({ status: 'error', contentHtml: '<p>یک</p><p>Two</p>' });
    expect(persist).not.toHaveBeenCalled();
  });
});
