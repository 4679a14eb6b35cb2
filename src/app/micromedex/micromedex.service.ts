/*
 * Sends questions about the Micromedex databases to the server or to the app on this device, as
 * the reading mode decides. The public question methods name an action and its fields, and ask
 * adds the book and the folder before the request is routed. On the way to the server the folder
 * is dropped and a time limit holds; on the device the folder name is checked first, then the
 * desktop bridge or the device call answers. asReply stands outside the class and gives pages one
 * shape for refusals and rejected calls.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { HttpErrorResponse } from '@angular/common/http';
import { talvoraDownload } from '../core/platform/desktop-bridge';
import { deviceCall } from '../core/platform/device-call';
import { isDesktopShell, isNativeMobile, isPlainWebBuild } from '../core/platform/runtime';
import type { MicromedexAction } from '../core/platform/talvora-books';
import { AuthService } from '../core/session/auth.service';
import { localDataReadErrorMessage } from '../core/texts';
import { ApiClient } from '../core/transport/api-client';
import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { errorText } from '../core/transport/failure-text';
import { withTimeLimit } from '../core/transport/time-limit';
import { isSafeFolderName } from '../library/downloads/folder-names';
import { micromedexFolderName } from '../library/drug-references/drug-books';
import { resolveDrugBookMode, shouldUseRemoteApi } from '../library/reading-mode/drug-book-mode';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import type { OfflineMode } from '../library/records/reader-navigation';
import { micromedexActions } from './micromedex-actions';
import { isRefused } from '../core/transport/replies';
import type {
  IvCompatibilityReport,
  IvProductInfo,
  IvResultDocument,
  IvSelectedAgent,
  MicromedexAllergy,
  MicromedexCalculator,
  MicromedexHitSection,
  MicromedexInteractionCheck,
  MicromedexInteractionDetail,
  MicromedexInteractionDrug,
  MicromedexTile,
} from './micromedex-records';
import { serviceTexts as texts } from './texts';

/** The database that a question means. */
export interface MicromedexRequestContext {
  bookId?: string;
  folderName?: string;
  mode?: OfflineMode;
}

/** Whoever answered: only an explicit false marks a failure, and then `error` may tell why. */
export type MicromedexReply<Answer = object> = { success?: boolean; error?: string } & Partial<Answer>;

/** A call that fails outright counts as one that was refused, and every refusal has `success` false and its reason in `error`. */
export async function asReply<Answer>(call: Promise<MicromedexReply<Answer>>): Promise<MicromedexReply<Answer>> {
  try {
    // Awaited inside the try, since a promise returned without await would reject past the catch.
    const reply = await call;
    // The fallback is an empty string, so a page can write reply.error || its own text. The other
    // fields of a refused reply are kept.
    return isRefused(reply) ? { ...reply, success: false, error: resolveApiErrorMessage(reply, '') } : reply;
  } catch (failure) {
    return { success: false, error: errorText(failure, '') } as MicromedexReply<Answer>;
  }
}

/**
 * The book and the folder go with each action; the fields of the action itself lie beside them.
 */
type Payload = { bookId: string; folderName: string } & Record<string, unknown>;

/**
 * One minute, given both to the HTTP request and to the wait for its answer in postViaApi.
 */
const limitMs = 60_000;
const refused = (error: string): MicromedexReply => ({ success: false, error });

/**
 * The only way to the Micromedex databases, on the server or on this device. Failures are answers; a call rejects only
 * when the desktop shell's own method does.
 */
@Injectable({ providedIn: 'root' })
export class MicromedexService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly offlineContext = inject(OfflineContextService);

  /**
   * Tells about the platform alone. Whether a database can be read is a separate question, which
   * getStatus asks.
   */
  isAvailable(): boolean {
    return isPlainWebBuild() || isDesktopShell() || isNativeMobile();
  }

  /**
   * A missing name and one of blanks alone both give the usual folder; " abc " gives "abc".
   */
  resolveFolderName(name?: string): string {
    return name?.trim() || micromedexFolderName;
  }

  /**
   * Fills the gaps of a context. Pages may hand in one that was built here before, and ask then
   * builds it again, so the mode goes through resolveDrugBookMode a second time with the earlier
   * mode as the wish.
   */
  buildContext(context: MicromedexRequestContext = {}): Required<MicromedexRequestContext> {
    const bookId = context.bookId?.trim() ?? '';
    const mode = resolveDrugBookMode(context.mode, bookId, this.offlineContext);
    return { ...context, bookId, folderName: this.resolveFolderName(context.folderName), mode };
  }

  getStatus(context?: MicromedexRequestContext) {
    return this.ask<{ available: boolean }>('status', {}, context);
  }

  getHomeScreen(context?: MicromedexRequestContext) {
    return this.ask<{ result: { tiles?: MicromedexTile[] } }>('home', {}, context);
  }

  searchContent(query: string, module: string, context?: MicromedexRequestContext) {
    return this.ask<{ result: { sections?: MicromedexHitSection[] } }>('search', { module, query }, context);
  }

  browseContent(module: string, letter: string, context?: MicromedexRequestContext) {
    type Answer = { result: { letter?: string; sections?: MicromedexHitSection[] } };
    return this.ask<Answer>('browse', { module, letter }, context);
  }

  getRenderedContent(
    { module, articleId, anchorId }: { module: string; articleId: number; anchorId?: number },
    context?: MicromedexRequestContext,
  ) {
    // An undefined anchorId is left out of the payload altogether, because spreading false adds
    // nothing. The test is against undefined, so an anchor of 0 is still sent.
    const article = { module, articleId, ...(anchorId !== undefined && { anchorId }) };
    return this.ask<{ result: { title?: string; html?: string } }>('content', article, context);
  }

  searchInteractionDrugs(query: string, context?: MicromedexRequestContext) {
    return this.ask<{ drugs: MicromedexInteractionDrug[] }>('interactionSearch', { query }, context);
  }

  searchInteractionAllergies(query: string, context?: MicromedexRequestContext) {
    return this.ask<{ allergies: MicromedexAllergy[] }>('allergySearch', { query }, context);
  }

  /**
   * Without allergies an empty list is sent, not a missing field.
   */
  checkInteractions(moblIds: readonly string[], allergyIds: readonly string[] = [], context?: MicromedexRequestContext) {
    return this.ask<MicromedexInteractionCheck>('interactionCheck', { moblIds, allergyIds }, context);
  }

  getInteractionDetail(warningId: number, context?: MicromedexRequestContext) {
    return this.ask<{ detail: Partial<MicromedexInteractionDetail> }>('interactionDetail', { warningId }, context);
  }

  getIvCatalog(resultType: string, context?: MicromedexRequestContext) {
    return this.ask<{ result: { drugCount: number; solutionCount: number } }>('ivCatalog', { resultType }, context);
  }

  /**
   * The object with the two settings must be given, but it may be empty: {} asks for agentKind
   * "all" and resultType "ysite".
   */
  searchIvAgents(
    query: string,
    { agentKind = 'all', resultType = 'ysite' }: { agentKind?: string; resultType?: string },
    context?: MicromedexRequestContext,
  ) {
    type Answer = { hits: IvSelectedAgent[]; agents: string[] };
    return this.ask<Answer>('ivSearch', { query, agentKind, resultType }, context);
  }

  /**
   * The fields go out under the names the caller chose. One called bookId or folderName would
   * replace the value from the context, since ask spreads the fields last.
   */
  checkIvCompatibility(fields: Record<string, unknown>, context?: MicromedexRequestContext) {
    return this.ask<Record<string, unknown>>('ivCheck', fields, context);
  }

  getIvCompatibilityReport(drugs: readonly IvSelectedAgent[], context?: MicromedexRequestContext) {
    return this.ask<{ report: IvCompatibilityReport }>('ivReport', { drugs }, context);
  }

  getIvResultDetails(documentIds: readonly string[], context?: MicromedexRequestContext) {
    return this.ask<{ details: { documents?: IvResultDocument[] } }>('ivDetails', { documentIds }, context);
  }

  getIvProductInfo(productDocId: string, context?: MicromedexRequestContext) {
    return this.ask<{ product: IvProductInfo }>('ivProduct', { productDocId }, context);
  }

  getCalculators(context?: MicromedexRequestContext) {
    return this.ask<{ calculators: MicromedexCalculator[] }>('calculators', {}, context);
  }

  /**
   * The common path of the questions above. Answer is a promise to the compiler alone: nothing
   * here checks the shape of the reply, and MicromedexReply makes its fields optional so that
   * callers have to look.
   */
  private async ask<Answer>(
    action: MicromedexAction,
    fields: object,
    context?: MicromedexRequestContext,
  ): Promise<MicromedexReply<Answer>> {
    // The mode picks the route and is not itself part of the payload.
    const { bookId, folderName, mode } = this.buildContext(context);
    const reply = await this.routeMicromedexRequest(action, mode, { bookId, folderName, ...fields });
    return reply as MicromedexReply<Answer>;
  }

  /** What is read on the device is never asked of the server instead. */
  private async routeMicromedexRequest(action: MicromedexAction, mode: OfflineMode, payload: Payload): Promise<MicromedexReply> {
    // The choice is made once per request. A failure on the server's side is not followed by a try
    // on the device either.
    if (shouldUseRemoteApi(mode)) return this.postViaApi(action, payload);
    // Null means that nobody answered on the device, which differs from a refusal that carries its
    // own reason.
    return (await this.invokeNative(action, payload)) ?? refused(texts.onlyInApps);
  }

  /**
   * Gives the device's reply, a refusal, or null when there is no bridge, no such method or no
   * reply. A rejection on the desktop passes through to the caller, whereas one from the device
   * call is turned into a refusal below.
   */
  private async invokeNative(action: MicromedexAction, payload: Payload): Promise<MicromedexReply | null> {
    // The folder may come from an address, which must not lead out of the storage folder.
    if (!isSafeFolderName(payload.folderName)) return refused(localDataReadErrorMessage);
    // The second name in micromedexActions is the method of the bridge; postViaApi uses the first.
    // The optional calls make a missing bridge or method end in null instead of an exception.
    if (isDesktopShell()) return (await talvoraDownload()?.[micromedexActions[action][1]]?.(payload)) ?? null;
    try {
      return (await deviceCall('invokeMicromedexNative')?.({ action, ...payload })) ?? null;
    } catch (failure) {
      // Anything can be thrown, even null or a bare string, so the message is read from an empty
      // object when there is no value.
      const { message } = (failure ?? {}) as { message?: string };
      // Takes the message first, then a thrown string, then the general text. A thrown "disk full"
      // has no message and is shown as it is; a thrown empty string ends in nativeFailed.
      return refused(message || (typeof failure === 'string' && failure) || texts.nativeFailed);
    }
  }

  /**
   * Posts the action to the server and turns whatever goes wrong while waiting into a refusal, so
   * this way does not reject for a failed request.
   */
  private async postViaApi(action: MicromedexAction, payload: Payload): Promise<MicromedexReply> {
    // The folder is taken out before the session service builds the body.
    const body = this.auth.buildApiPayload(toRemotePayload(payload));
    const path = `/pwa/micromedex/${micromedexActions[action][0]}`;
    const call = this.api.postPlain<MicromedexReply>(path, body, withTimeLimit(limitMs));
    try {
      // An empty body counts as no connection. A stream that ends without a value makes
      // firstValueFrom reject, and the catch below words that.
      return (await firstValueFrom(call.pipe(timeout(limitMs)))) ?? refused(texts.notConnected);
    } catch (failure) {
      return refused(failureTextOf(failure));
    }
  }
}

/** The server knows the book by its id; folders are this device's own. */
const toRemotePayload = (payload: Payload) =>
  Object.fromEntries(Object.entries(payload).filter(([name]) => name !== 'folderName'));

/**
 * Chooses the words for a failed request. The order matters: a timeout carries a message of its
 * own and would otherwise be shown as an API failure in English.
 */
function failureTextOf(failure: unknown): string {
  const { name, message, status } = (failure ?? {}) as { name?: string; message?: string; status?: unknown };
  // Known by its name, which RxJS sets on the error of its timeout operator.
  if (name === 'TimeoutError') return texts.timeout;
  if (failure instanceof HttpErrorResponse) {
    // The body of the error response may hold the server's reason. It is used when it is an
    // object; a text body, such as an HTML error page, is passed over and notConnected is shown.
    const { error } = failure;
    return (typeof error === 'object' && error && resolveApiErrorMessage(error, '')) || texts.notConnected;
  }
  // For errors that are not HTTP responses. With the message "no elements in sequence" and no
  // status the reader sees "Micromedex API (network): no elements in sequence".
  return message ? texts.apiFailure(status, message) : texts.notConnected;
}
