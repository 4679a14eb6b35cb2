import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, merge } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { Watched } from '../../core/state/watched';
import { readFontScale, saveFontScale } from '../../toolkit/reading/font-scale';
import {
  defaultLatinFontId,
  defaultPersianFontId,
  fontFamilyStorageKey,
  resolveFontFamilyCss,
  resolveFontFamilyForLanguage,
  saveFontFamilyPreference,
} from '../../toolkit/reading/reading-fonts';
import { finiteVersion } from '../content-ai-records';
import { RecentMap } from '../recent-map';
import { contentAiTexts } from '../texts';
import { forgetStoredTranslation, storedTranslation, storeTranslation } from './stored-translation';
import {
  isArticle,
  isRunning,
  type ArticleIds,
  type ContentTranslateJob,
  type ContentTranslateState,
  type FirstJobState,
} from './translate-job';

type Language = 'fa' | 'en';

interface OpenArticle {
  job: ContentTranslateJob | null;
  state: ContentTranslateState;
}

const keyOf = ({ bookId, contentId }: ArticleIds) => JSON.stringify([bookId, contentId]);

/**
 * The one article that is being translated or shown in Persian. Whoever translates takes `signal` along and writes
 * nothing more once it has ended: a later article must not get an earlier one's text.
 */
@Injectable({ providedIn: 'root' })
export class ContentTranslateStore {
  private readonly auth = inject(AuthService);
  /** Who opened the article: nobody else gets to see it. */
  private owner = '';
  private job: ContentTranslateJob | null = null;
  private jobStarted = false;
  /** The article that was open in Persian when this job began. */
  private before: OpenArticle | null = null;
  /** The article that was open when its owner signed out. */
  private putAway: OpenArticle | null = null;
  /** Articles to which the way back leads from the open one. */
  private readonly others = new RecentMap<OpenArticle>(24);
  private run = new AbortController();
  /** Something changed since the session's record was written. */
  private isUnsaved = false;
  /** Makes the text as far as it got. */
  private draft: (() => string) | null = null;
  private readonly state = new Watched<ContentTranslateState | null>(null);
  readonly state$ = this.state.stream;
  readonly stateSignal = this.state.signal;

  constructor() {
    this.restoreFromSession();
    // A long chapter takes a while to store, and only a reload ever needs it.
    merge(fromEvent(window, 'pagehide'), fromEvent(document, 'visibilitychange'))
      .pipe(takeUntilDestroyed())
      .subscribe(({ type }) => {
        if (this.isUnsaved && (type === 'pagehide' || document.visibilityState === 'hidden')) this.persistToSession();
      });
    this.auth.session$.subscribe(() => this.followSession());
  }

  /** Ends when the job is cancelled, replaced or cleared. */
  get signal(): AbortSignal {
    return this.run.signal;
  }

  begin(job: ContentTranslateJob, first: FirstJobState): void {
    this.renewRun();
    this.before = this.setAside() ?? this.before;
    this.owner = this.auth.username;
    this.job = job;
    this.jobStarted = false;
    const contentHtml = first.contentHtml.trim();
    const fontFamilyId = resolveFontFamilyForLanguage('fa');
    this.state.set({
      title: job.title,
      englishTitle: filled(job.englishTitle),
      bookId: job.bookId,
      contentId: job.contentId,
      bookTitle: job.bookTitle,
      bookType: job.bookType,
      bookVersion: finiteVersion(job.context.bookVersion),
      isOldEdition: job.context.isOldEdition,
      edition: job.edition,
      bodyShell: job.bodyShell,
      fontScale: readFontScale(job.fontScaleStorageKey),
      fontFamilyId,
      fontFamilyCss: resolveFontFamilyCss(fontFamilyId),
      fontScaleStorageKey: job.fontScaleStorageKey,
      isSpringerContent: job.isSpringerContent,
      imageIds: job.imageIds,
      returnUrl: job.returnUrl,
      contentHtml,
      persianHtml: first.status === 'complete' ? contentHtml : '',
      englishHtml: (job.englishHtml || job.sourceHtml).trim(),
      viewLanguage: 'fa',
      outlineContentId: filled(job.outlineContentId || job.contentId),
      outlineTitle: filled(job.outlineTitle || job.title),
      fromOutline: job.fromOutline === true,
      totalBlocks: job.plan.blocks.length,
      currentBlock: first.currentBlock ?? 0,
      status: first.status,
      statusLabel: first.statusLabel ?? '',
      errorMessage: '',
      pendingSection: filled(job.pendingSection),
      pendingFragment: filled(job.pendingFragment),
      pendingFocusHighlightText: filled(job.pendingFocusHighlightText),
    });
    this.isUnsaved = true;
  }

  peekJob(): ContentTranslateJob | null {
    return this.job;
  }

  getSnapshot(): ContentTranslateState | null {
    return this.state.value;
  }

  /** True for the one caller that may translate the job. */
  tryStartJob(): boolean {
    if (!this.job || this.jobStarted || this.state.value?.status !== 'ready') return false;
    this.jobStarted = true;
    return true;
  }

  setProgress(currentBlock: number, label = ''): void {
    const total = this.state.value?.totalBlocks ?? 0;
    const counted = total > 1 ? contentAiTexts.paragraph(currentBlock, total) : contentAiTexts.translating;
    this.patchState({ currentBlock, status: 'translating', statusLabel: label || counted });
  }

  updateContentHtml(contentHtml: string): void {
    this.patchState({ contentHtml });
  }

  /** The same while nobody sees the text: it is made only if the work ends before it is done. */
  keepDraft(html: () => string): void {
    this.draft = html;
    this.isUnsaved = true;
  }

  markComplete(html: string): void {
    const state = this.state.value;
    if (!state) return;
    const persianHtml = (html || state.contentHtml).trim();
    const isEnglish = state.viewLanguage === 'en';
    this.patchState({
      status: 'complete',
      statusLabel: '',
      currentBlock: state.totalBlocks,
      persianHtml,
      contentHtml: (isEnglish && state.englishHtml) || persianHtml,
    });
  }

  markFailed(errorMessage: string): void {
    this.finishDraft();
    this.patchState({ status: 'error', errorMessage, statusLabel: '' });
  }

  /** Stops the translation. What was translated so far stays, and says that it is not all. */
  markCancelled(): void {
    this.run.abort();
    if (this.state.value && isRunning(this.state.value)) this.markFailed(contentAiTexts.interrupted);
  }

  isCancelled(): boolean {
    return this.signal.aborted;
  }

  setViewLanguage(language: Language): void {
    const state = this.state.value;
    if (state?.status !== 'complete') return;
    const persianHtml = (state.persianHtml || state.contentHtml).trim();
    const contentHtml = language === 'en' ? state.englishHtml.trim() : persianHtml;
    if (!contentHtml) return;
    this.patchState({ viewLanguage: language, persianHtml, contentHtml, ...fontOf(language) });
  }

  setFontScale(fontScale: number): void {
    const state = this.state.value;
    if (!state) return;
    saveFontScale(state.fontScaleStorageKey, fontScale);
    this.patchState({ fontScale });
  }

  setFontFamily(fontId: string): void {
    const state = this.state.value;
    if (!state) return;
    const isEnglish = state.viewLanguage === 'en';
    const fontFamilyId = fontId.trim() || (isEnglish ? defaultLatinFontId : defaultPersianFontId);
    saveFontFamilyPreference(fontFamilyId, fontFamilyStorageKey(isEnglish ? 'en' : 'fa'));
    this.patchState({ fontFamilyId, fontFamilyCss: resolveFontFamilyCss(fontFamilyId) });
  }

  clearPendingScrollTarget(): void {
    this.forget({ pendingSection: undefined, pendingFragment: undefined });
  }

  clearPendingFocusHighlight(): void {
    this.forget({ pendingFocusHighlightText: undefined });
  }

  clear(): void {
    this.renewRun();
    this.before = null;
    this.job = null;
    this.jobStarted = false;
    this.state.set(null);
    this.isUnsaved = false;
    forgetStoredTranslation();
  }

  /** The article of a page to which the reader returns is the open one again, as it was left; null when it is gone. */
  reopen(article: ArticleIds): ContentTranslateState | null {
    if (!this.isOwnerHere) return null;
    const open = this.state.value;
    if (open && isArticle(open, article)) return open;
    const found = this.others.get(keyOf(article));
    if (!found) return null;
    this.setAside();
    this.show(found);
    return found.state;
  }

  /** The page of an article was left for good. */
  close(article: ArticleIds): void {
    this.others.delete(keyOf(article));
    if (this.state.value && isArticle(this.state.value, article)) this.clear();
  }

  /** Ends a job that came to nothing. Who asked for it from a Persian article has that one again. */
  giveUp(): void {
    const { before } = this;
    if (before) this.show(before);
    else this.clear();
  }

  private get isOwnerHere(): boolean {
    return this.auth.username === this.owner;
  }

  /** Whoever signs out finds the article again; a guest or the next person never sees it. */
  private followSession(): void {
    if (this.isOwnerHere) {
      if (this.putAway && !this.state.value) this.show(this.putAway);
    } else if (!this.auth.session) {
      this.putAway = this.setAside() ?? this.putAway;
      if (this.state.value) this.clear();
      return;
    } else {
      this.others.clear();
      if (this.state.value) this.clear();
    }
    this.putAway = null;
  }

  private show({ job, state }: OpenArticle): void {
    this.renewRun();
    this.before = null;
    this.job = job;
    this.jobStarted = true;
    this.state.set(state);
    this.isUnsaved = true;
  }

  /** Of the open article; one that is still being translated is none to return to. */
  private setAside(): OpenArticle | null {
    const state = this.state.value;
    if (!state || isRunning(state)) return null;
    const open = { job: this.job, state };
    this.others.delete(keyOf(state));
    this.others.set(keyOf(state), open);
    return open;
  }

  private finishDraft(): void {
    const { draft } = this;
    this.draft = null;
    if (draft) this.updateContentHtml(draft());
  }

  private renewRun(): void {
    this.draft = null;
    this.run.abort();
    this.run = new AbortController();
  }

  private forget(targets: Partial<ContentTranslateJob & ContentTranslateState>): void {
    if (this.job) this.job = { ...this.job, ...targets };
    this.patchState(targets);
  }

  private patchState(changes: Partial<ContentTranslateState>): void {
    const state = this.state.value;
    if (!state) return;
    this.state.set({ ...state, ...changes });
    if (changes.contentHtml) this.draft = null;
    this.isUnsaved = true;
  }

  private persistToSession(): void {
    this.finishDraft();
    this.isUnsaved = false;
    const state = this.state.value;
    if (state?.contentHtml.trim()) storeTranslation({ owner: this.owner, job: this.job, state });
    else forgetStoredTranslation();
  }

  private restoreFromSession(): void {
    const stored = storedTranslation();
    if (!stored) return;
    this.owner = stored.owner ?? this.auth.username;
    if (!this.isOwnerHere) return forgetStoredTranslation();
    this.job = stored.job;
    this.jobStarted = true;
    this.state.set({ ...stored.state, ...fontOf(stored.state.viewLanguage) });
  }
}

const filled = (text: string | undefined) => text?.trim() || undefined;

function fontOf(language: Language) {
  const fontFamilyId = resolveFontFamilyForLanguage(language);
  return { fontFamilyId, fontFamilyCss: resolveFontFamilyCss(fontFamilyId) };
}
