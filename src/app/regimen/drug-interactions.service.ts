/*
 * Cleans the input of a drug search, a check of several drugs or a lookup of one, has it answered
 * by the server or the downloaded database, and brings the reply into a common form. Each kind of
 * call has a constant `Question` with its path, time limit and error texts, which goes to `ask`
 * together with the cleaned fields. `ask` picks the side and may fall back from the database to
 * the server, but not the other way round. Input that cannot be asked about is answered before
 * `ask` is reached.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { isDesktopShell, isNativeMobile, isPlainWebBuild } from '../core/platform/runtime';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { withTimeLimit } from '../core/transport/time-limit';
import { isSafeFolderName } from '../library/downloads/folder-names';
import { resolveInteractionsBookContext } from '../library/drug-references/drug-books';
import { isNativeDbUnavailableError, resolveDrugBookMode, shouldUseRemoteApi } from '../library/reading-mode/drug-book-mode';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import type { OfflineMode } from '../library/records/reader-navigation';
import { normalizeCheckResponse, normalizeSearchResponse } from './check-reply';
import { askDatabase, canUseNativeOffline, nativeErrorMessage, type DatabaseCall } from './interaction-database';
import type { InteractionCheckResult, InteractionSearchResult } from './interaction-records';
import { serviceTexts as texts } from './texts';

/** The interaction database that a call means; what is missing is taken from the usual one. */
export interface InteractionContext {
  bookId?: string;
  folderName?: string;
  mode?: OfflineMode;
}

interface Question {
  path: string;
  call: DatabaseCall;
  /**
   * Holds for each side by itself. A search that the database declines after 40 seconds may wait
   * another 45 for the server.
   */
  limitMs: number;
  timeoutCode: 'SEARCH_TIMEOUT' | 'CHECK_TIMEOUT';
  /** Of a server that cannot be reached, and of one that takes too long. */
  notConnected: string;
  serverTimeout: string;
  /** Neither side can be used here. */
  unsupported: string;
  /** The device has no such database; null asks the server instead. */
  noDatabase: string | null;
  /** Why the database failed. */
  databaseFailure: (failure: unknown) => string;
}

/**
 * `askDatabase` reports its time limit as a plain Error whose message is the code, so the message
 * is all there is to compare. A rejection with null counts as no timeout.
 */
const isTimeout = (failure: unknown, code: string) => (failure as Error | null)?.message === code;

const search: Question = {
  path: 'search',
  call: 'searchInteractionDrugs',
  limitMs: 45_000,
  timeoutCode: 'SEARCH_TIMEOUT',
  notConnected: texts.searchNotConnected,
  serverTimeout: texts.searchTimeout,
  unsupported: texts.unsupported,
  noDatabase: texts.noDatabase,
  databaseFailure: (failure) => (isTimeout(failure, 'SEARCH_TIMEOUT') ? texts.searchTimeout : texts.searchRejected),
};
const check: Question = {
  path: 'check',
  call: 'checkDrugInteractions',
  limitMs: 120_000,
  timeoutCode: 'CHECK_TIMEOUT',
  notConnected: texts.checkNotConnected,
  serverTimeout: texts.checkNotConnected,
  unsupported: texts.checkUnsupported,
  noDatabase: texts.noDatabase,
  // The timeout is tested first, because `nativeErrorMessage` would otherwise hand the bare code
  // CHECK_TIMEOUT to the reader as the reason.
  databaseFailure: (failure) =>
    isTimeout(failure, 'CHECK_TIMEOUT') ? texts.checkTimeout : nativeErrorMessage(failure) || texts.checkRejected,
};
/**
 * The spread comes first so that the fields below replace those of `check`; the 120 second limit
 * and its code stay shared.
 */
const byDrug: Question = {
  ...check,
  path: 'by-drug',
  call: 'getInteractionsForDrug',
  unsupported: texts.unsupported,
  noDatabase: null,
  databaseFailure: () => texts.checkNotConnected,
};

type Reply = { success?: unknown; error?: unknown } | null;

const refused = (error: string) => ({ success: false, error });

/**
 * Which drugs match a name, and what drugs do to each other, from the server or from the downloaded database. Every
 * failure is an answer with `success` false and the reason in `error`; no call rejects.
 */
@Injectable({ providedIn: 'root' })
export class DrugInteractionsService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly offlineContext = inject(OfflineContextService);

  isAvailable(): boolean {
    return isPlainWebBuild() || isNativeMobile() || isDesktopShell();
  }

  async searchDrugs(query: string, context: InteractionContext = {}): Promise<InteractionSearchResult> {
    const wanted = query.trim();
    if (!wanted) return { success: true, drugs: [] };
    return normalizeSearchResponse(await this.ask(search, { query: wanted }, context));
  }

  async checkInteractions(
    drugIds: readonly (number | string)[],
    includeDuplicateTherapy = true,
    context: InteractionContext = {},
  ): Promise<InteractionCheckResult> {
    // Numbers are made before the set is built, since a set keeps 5 and '5' apart. The filter also
    // drops NaN, which is not above zero; the order of first mention is kept.
    const ids = [...new Set(drugIds.map(Number))].filter((id) => id > 0);
    if (ids.length < 2) return normalizeCheckResponse(refused(texts.needsTwo));
    return normalizeCheckResponse(await this.ask(check, { drugIds: ids, includeDuplicateTherapy }, context));
  }

  async getInteractionsForDrug(drugId: number | string, context: InteractionContext = {}): Promise<InteractionCheckResult> {
    const id = Number(drugId);
    // Written as a negation because of NaN: `id <= 0` would be false for it and let it through.
    if (!(id > 0)) return normalizeCheckResponse(refused(texts.badDrugId));
    return normalizeCheckResponse(await this.ask(byDrug, { drugId: id }, context));
  }

  private async ask(question: Question, fields: object, context: InteractionContext): Promise<Reply> {
    const { bookId, folderName } = resolveInteractionsBookContext(context);
    const askServer = () => this.askServer(question, { ...fields, bookId });
    // Comes before the test for native calls, which would refuse a plain browser instead of
    // sending it to the server.
    if (shouldUseRemoteApi(resolveDrugBookMode(context.mode, bookId, this.offlineContext))) return askServer();
    if (!canUseNativeOffline()) return refused(question.unsupported);
    // The folder may come from an address, which must not lead out of the storage folder.
    if (!isSafeFolderName(folderName)) return refused(texts.noDatabase);
    let answer: Reply;
    try {
      answer = await askDatabase(question.call, { ...fields, bookId, folderName }, question.limitMs, question.timeoutCode);
    } catch (failure) {
      return refused(question.databaseFailure(failure));
    }
    // Null means that the device does not know this call, though it knows the search. A text in
    // `noDatabase` ends the matter here; null there tries the server.
    if (!answer) return question.noDatabase === null ? askServer() : refused(question.noDatabase);
    // Just the errors that mean no database can be reached go on to the server. Another refusal,
    // such as 'damaged', is returned as it is, so the reader learns of it.
    return answer.success === false && isNativeDbUnavailableError(answer.error) ? askServer() : answer;
  }

  private async askServer({ path, limitMs, notConnected, serverTimeout }: Question, fields: object): Promise<Reply> {
    const body = this.auth.buildApiPayload({ ...fields });
    const call = this.api.postPlain<Reply>(`/pwa/drug-interactions/${path}`, body, withTimeLimit(limitMs));
    try {
      // The `await` is needed: with a bare `return` a rejection would pass by the `catch` and
      // reach the caller.
      return await firstValueFrom(call.pipe(timeout(limitMs)));
    } catch (failure) {
      const { name, error } = (failure ?? {}) as { name?: string; error?: unknown };
      if (name === 'TimeoutError') return refused(serverTimeout);
      // For an HTTP failure `error` is the body of the reply. Text bodies are not searched for a
      // reason, and the empty fallback lets `notConnected` take over where an object gives none.
      const reason = typeof error === 'object' && error ? resolveApiErrorMessage(error, '') : '';
      return refused(reason || notConnected);
    }
  }
}
