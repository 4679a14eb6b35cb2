import { contentTranslateKey } from '../../core/settings/storage-keys';
import { finiteVersion } from '../content-ai-records';
import { contentAiTexts } from '../texts';
import { isRunning, type ContentTranslateJob, type ContentTranslateState } from './translate-job';

/** The article on show as it outlives a reload of the page. */
export interface StoredTranslation {
  /** Who opened it; earlier versions did not tell. */
  owner?: string;
  job: ContentTranslateJob | null;
  state: ContentTranslateState;
}

type BothTexts = 'persianHtml' | 'englishHtml';

interface SessionRecord {
  owner?: string;
  job: Partial<ContentTranslateJob> | null;
  /** The text on show stands there once, not again as that of its language: a long chapter would not fit. */
  state: Omit<ContentTranslateState, BothTexts> & Partial<Pick<ContentTranslateState, BothTexts>>;
}

/** A record that does not fit is removed: after a reload it would show the article before this one. */
export function storeTranslation({ owner, job, state }: StoredTranslation): void {
  const onShow = state.viewLanguage === 'en' ? 'englishHtml' : 'persianHtml';
  const isTwice = state[onShow] === state.contentHtml;
  const record: SessionRecord = {
    owner,
    // A restored job is never translated again, so its blocks need not be kept.
    job: job && { ...job, plan: undefined, sourceHtml: undefined, englishHtml: undefined },
    state: { ...state, ...(isTwice && { [onShow]: undefined }) },
  };
  try {
    sessionStorage.setItem(contentTranslateKey, JSON.stringify(record));
  } catch {
    forgetStoredTranslation();
  }
}

export function forgetStoredTranslation(): void {
  try {
    sessionStorage.removeItem(contentTranslateKey);
  } catch {
    // Without a store there is no record either.
  }
}

/** What was being translated when the page went comes back as stopped, with the text as far as it got. */
export function storedTranslation(): StoredTranslation | null {
  const record = readRecord();
  if (!record?.state) return null;
  const { owner, job, state } = record;
  if (typeof state.contentHtml !== 'string' || !state.contentHtml.trim()) {
    forgetStoredTranslation();
    return null;
  }
  const viewLanguage = state.viewLanguage === 'en' ? 'en' : 'fa';
  const { contentHtml, persianHtml = viewLanguage === 'fa' ? contentHtml : '' } = state;
  const known = state.englishHtml ?? (viewLanguage === 'en' ? contentHtml : '');
  const englishHtml = (known || job?.englishHtml || job?.sourceHtml || '').trim();
  const plan = { blocks: [], markedHtml: '' };
  return {
    owner,
    job: job && ({ englishHtml, sourceHtml: englishHtml, plan, ...job } as ContentTranslateJob),
    state: {
      ...state,
      bookVersion: state.bookVersion ?? finiteVersion(job?.context?.bookVersion),
      englishHtml,
      persianHtml,
      viewLanguage,
      ...(isRunning(state) && { status: 'error', statusLabel: '', errorMessage: contentAiTexts.interrupted }),
    },
  };
}

function readRecord(): SessionRecord | null {
  try {
    return JSON.parse(sessionStorage.getItem(contentTranslateKey) ?? 'null') as SessionRecord | null;
  } catch {
    forgetStoredTranslation();
    return null;
  }
}
