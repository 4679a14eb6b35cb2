/*
 * Drives the store of the open article through translation, reloads, replacement, going back and
 * changes of user, and reads the outcome from its snapshots. A reload is imitated inside one test:
 * the old store writes its record to session storage, the test injector is thrown away, and a new
 * store rebuilds its state from that record. The variable `store` then points to the new instance,
 * so what a test checks after a reload has passed through storage.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/session/auth.service';
import { buildTranslationPlan } from '../markup/translation-plan';
import { ContentTranslateStore } from './content-translate.store';
import type { ContentTranslateJob } from './translate-job';

const job: ContentTranslateJob = {
  sourceHtml: '',
  englishHtml: '<p>One</p>',
  plan: buildTranslationPlan('<p>One</p><p>Two</p>'),
  title: 'Sepsis',
  context: { bookId: 'b', contentId: 'c', bookVersion: 202606 },
  bookId: 'b',
  contentId: 'c',
  bookTitle: 'UpToDate',
  bookType: 'uptodate2',
  bodyShell: 'content-viewer',
  fontScaleStorageKey: 'content-viewer-font-scale',
  isSpringerContent: false,
  returnUrl: '/reference',
  fromOutline: false,
  pendingSection: 'H1',
};

describe('ContentTranslateStore', () => {
  let store: ContentTranslateStore;

  const reload = () => {
    // The event has to come before the reset: the store writes its record only when the page is
    // hidden or left, and the reset ends its subscription.
    window.dispatchEvent(new Event('pagehide'));
    TestBed.resetTestingModule();
    store = TestBed.inject(ContentTranslateStore);
  };
  beforeEach(() => {
    // Storage is emptied first because the store reads it in its constructor, and would restore
    // the article of the previous test.
    sessionStorage.clear();
    reload();
  });

  it('lets one caller start a job, once', () => {
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    expect([store.tryStartJob(), store.tryStartJob()]).toEqual([true, false]);
  });

  it('shows half a translation as stopped after a reload, with what there was', () => {
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    store.tryStartJob();
    store.setProgress(1);
    store.updateContentHtml('<p>یک</p><p>Two</p>');
    reload();
    expect(store.getSnapshot()).toMatchObject({
      status: 'error',
      contentHtml: '<p>یک</p><p>Two</p>',
      currentBlock: 1,
      bookVersion: 202606,
    });
    expect(store.getSnapshot()?.errorMessage).toContain('ناتمام');
    // A restored job counts as started and its record holds no blocks, so it can't be translated
    // again.
    expect(store.tryStartJob()).toBe(false);
  });

  it('has the text as far as it got also where nobody saw it yet', () => {
    const draft = vi.fn(() => '<p>یک</p><p>Two</p>');
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    store.keepDraft(draft);
    // Handing over the draft only stores the function; leaving the page calls it, just before the
    // record is written.
    expect(draft).not.toHaveBeenCalled();
    reload();
    expect(store.getSnapshot()).toMatchObject({ status: 'error', contentHtml: '<p>یک</p><p>Two</p>' });
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    store.keepDraft(draft);
    // Finishing drops the draft. Were it kept, the next reload would run it and put the
    // half-translated text over the finished one.
    store.markComplete('<p>یک</p><p>دو</p>');
    reload();
    expect(store.getSnapshot()).toMatchObject({ status: 'complete', contentHtml: '<p>یک</p><p>دو</p>' });
  });

  it('switches a finished translation between its languages, and keeps the choice', () => {
    store.begin(job, { contentHtml: '<p>یک</p>', status: 'complete' });
    store.setViewLanguage('en');
    expect(store.getSnapshot()).toMatchObject({ contentHtml: '<p>One</p>', persianHtml: '<p>یک</p>', viewLanguage: 'en' });
    reload();
    // The text on show is stored once, so `englishHtml` is left out of this record and filled
    // again from `contentHtml`.
    expect(store.getSnapshot()).toMatchObject({ contentHtml: '<p>One</p>', persianHtml: '<p>یک</p>', status: 'complete' });
  });

  it('ends the run of a job that is replaced', () => {
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    // Taken before the second `begin`, since the getter hands out the signal of the current run.
    const { signal } = store;
    store.begin(job, { contentHtml: '<p>Two</p>', status: 'ready' });
    expect([signal.aborted, store.signal.aborted]).toEqual([true, false]);
  });

  it('returns to the article that was open when the next one comes to nothing', () => {
    store.begin(job, { contentHtml: '<p>یک</p>', status: 'complete' });
    store.begin({ ...job, contentId: 'd' }, { contentHtml: '<p>Two</p>', status: 'ready' });
    store.setProgress(1);
    store.giveUp();
    expect(store.getSnapshot()).toMatchObject({ contentId: 'c', contentHtml: '<p>یک</p>', status: 'complete' });
    // An article shown again counts as started, so nobody translates it a second time.
    expect(store.tryStartJob()).toBe(false);
    // Clearing also forgets the article to return to, so the next `giveUp` ends with nothing open.
    store.clear();
    store.begin(job, { contentHtml: '<p>One</p>', status: 'ready' });
    store.giveUp();
    expect(store.getSnapshot()).toBeNull();
  });

  it('has each article again when its page is entered again, as it was left', () => {
    const other = { ...job, contentId: 'd' };
    store.begin(job, { contentHtml: '<p>یک</p>', status: 'complete' });
    store.setViewLanguage('en');
    store.begin(other, { contentHtml: '<p>دو</p>', status: 'complete' });
    expect(store.reopen(job)).toMatchObject({ contentId: 'c', viewLanguage: 'en', persianHtml: '<p>یک</p>' });
    expect(store.getSnapshot()).toMatchObject({ contentId: 'c' });
    // Found because reopening the first article set this one aside.
    expect(store.reopen(other)).toMatchObject({ contentId: 'd' });
    store.close(other);
    expect([store.getSnapshot(), store.reopen(other)]).toEqual([null, null]);
    expect(store.reopen(job)).toMatchObject({ contentId: 'c' });
  });

  it('is empty for a guest and the next user of the device, before and after a reload, and there again for its own', () => {
    const signIn = (username: string) =>
      TestBed.inject(AuthService).setSession({ user: { username, token: 't', isCompleteInfo: true } });
    for (const again of [() => {}, reload]) {
      signIn('mina');
      // Begun first, so that opening `c` sets `d` aside: one article is open and one is only
      // reachable by `reopen` when the user signs out.
      store.begin({ ...job, contentId: 'd' }, { contentHtml: '<p>دو</p>', status: 'complete' });
      store.begin(job, { contentHtml: '<p>یک</p>', status: 'complete' });
      TestBed.inject(AuthService).logout();
      expect([store.getSnapshot(), store.reopen({ ...job, contentId: 'd' })]).toEqual([null, null]);
      signIn('mina');
      expect(store.getSnapshot()).toMatchObject({ contentId: 'c', contentHtml: '<p>یک</p>' });
      expect(store.reopen({ ...job, contentId: 'd' })).not.toBeNull();
      TestBed.inject(AuthService).logout();
      // The first round goes on with the same store, the second with a new one. Signing out has
      // removed the record, so the new store starts empty.
      again();
      expect(store.getSnapshot()).toBeNull();
      signIn('reza');
      expect([store.getSnapshot(), store.reopen({ ...job, contentId: 'd' })]).toEqual([null, null]);
    }
    TestBed.inject(AuthService).logout();
  });

  it('keeps no record of an earlier article when a new one does not fit', () => {
    store.begin(job, { contentHtml: '<p>One</p>', status: 'complete' });
    // The text exceeds the storage quota, so writing throws and the store removes the record
    // instead.
    store.begin({ ...job, pendingSection: undefined }, { contentHtml: `<p>${'x'.repeat(6_000_000)}</p>`, status: 'complete' });
    reload();
    expect(store.getSnapshot()).toBeNull();
  });
});
