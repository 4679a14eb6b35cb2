/*
 * Sends each guide request either to the server or to the device's own package and gives both
 * kinds of answer the same shape. A public method hands its fields to ask, which builds the
 * payload, picks the route and turns refusals into plain failures; lists then pass through a
 * filter that drops entries nobody could recognise. Transport and plug-in errors are caught along
 * the way, so callers should check success and error instead of relying on a rejected promise.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { deviceCall } from '../../core/platform/device-call';
import { isDesktopShell, isNativeMobile, isPlainWebBuild } from '../../core/platform/runtime';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { errorText } from '../../core/transport/failure-text';
import { isRefused, readEntries, textOf } from '../../core/transport/replies';
import { withTimeLimit } from '../../core/transport/time-limit';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { resolveSanfordFolderKey } from '../../library/drug-references/drug-books';
import { resolveDrugBookMode } from '../../library/reading-mode/drug-book-mode';
import { OfflineContextService } from '../../library/reading-mode/offline-context.service';
import { sanfordFolderNames } from '../../library/records/book-kinds';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { sanfordCalls, type SanfordRequest } from './sanford-calls';
import type {
  SanfordAnnouncement,
  SanfordContentRef,
  SanfordHomeScreen,
  SanfordNavItem,
  SanfordRenderedContent,
  SanfordResponse,
  SanfordSearchHit,
  SanfordTile,
} from './sanford-records';
import { serviceTexts as texts } from './texts';

export interface SanfordRequestOptions {
  bookId?: string;
  /** Every request names the guide in the same way, whatever its folder is called. */
  folderName?: string;
  /**
   * Left out, the mode is worked out from the book id and the offline context.
   */
  mode?: OfflineMode;
  /** Of a search. */
  filter?: string;
}

/**
 * One minute, used both for the call handed to the API client and for the wait on its first value.
 */
const limitMs = 60_000;
/** What can be shown of a list: without a title, a picture or a text nobody could tell what an entry is. */
const readShown = <Item>(value: unknown) =>
  readEntries(value, (entry) =>
    ['title', 'img', 'html'].some((name) => textOf(entry[name]))
      ? (Object.fromEntries(Object.entries(entry).map(readField)) as Item)
      : null,
  );

/**
 * Brings loosely typed fields to the types of the records. A contentId of '12' becomes 12, while 0
 * or text that is no number becomes undefined; hasChildren becomes a real boolean, and other
 * fields go through textOf.
 */
function readField([name, value]: [string, unknown]): [string, unknown] {
  if (name === 'hasChildren') return [name, !!value];
  return [name, name === 'contentId' ? Number(value) || undefined : textOf(value)];
}

const refused = (error: string): SanfordResponse<never> => ({ success: false, error });
/** Whatever words it uses, and whatever else it brings. */
const unreadable = (reply: SanfordResponse): SanfordResponse<never> => refused(resolveApiErrorMessage(reply, ''));

/** The only way to the guide's pages, on the server or on this device. Failures are answers. */
@Injectable({ providedIn: 'root' })
export class SanfordService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly offlineContext = inject(OfflineContextService);
  readonly resolveFolderName = resolveSanfordFolderKey;

  isAvailable(): boolean {
    return isPlainWebBuild() || isDesktopShell() || isNativeMobile();
  }

  getStatus(options?: SanfordRequestOptions) {
    return this.ask<never>('status', {}, options);
  }

  /**
   * Primary tiles decide the outcome: if they came but none can be read, the whole screen counts
   * as failed. Unreadable secondary tiles merely leave that list empty. Missing lists are read as
   * empty, and a refused reply keeps its error and gets no result.
   */
  async getHomeScreen(options?: SanfordRequestOptions): Promise<SanfordResponse<SanfordHomeScreen>> {
    const reply = await this.ask<SanfordHomeScreen>('home', {}, options);
    const primary = readShown<SanfordTile>(reply.result?.primary ?? []);
    if (!primary) return unreadable(reply);
    const secondary = readShown<SanfordTile>(reply.result?.secondary ?? []) ?? [];
    return { ...reply, result: reply.result && { primary, secondary } };
  }

  getAnnouncements(options?: SanfordRequestOptions) {
    return this.askForList<SanfordAnnouncement>('announcements', {}, options);
  }

  getNavigation(parentUuid: string, options?: SanfordRequestOptions) {
    return this.askForList<SanfordNavItem>('navigation', { parentUuid }, options);
  }

  search(query: string, options: SanfordRequestOptions = {}) {
    return this.askForList<SanfordSearchHit>('search', { query, filter: options.filter || 'all' }, options);
  }

  getRenderedContent(page: SanfordContentRef, options?: SanfordRequestOptions) {
    return this.ask<SanfordRenderedContent>('content', page, options);
  }

  /**
   * The download manager is asked first, by book id, and on the desktop its word is final. A phone
   * may hold the package under a folder name instead, so its plug-in is then asked about the first
   * two known names, one after the other, until one is ready.
   */
  async isSanfordOfflinePackageReady({ bookId = '' }: SanfordRequestOptions = {}): Promise<boolean> {
    if (!isDesktopShell() && !isNativeMobile()) return false;
    if (bookId && this.downloads.isBookReady(bookId)) return true;
    if (isDesktopShell()) return false;
    try {
      for (const folderName of sanfordFolderNames.slice(0, 2))
        if ((await TalvoraBooks.isBookOffline({ folderName })).ready) return true;
    } catch {
      // The phone cannot tell: the server answers.
    }
    return false;
  }

  /** A list of which nothing can be read is no empty one. */
  private async askForList<Item>(
    request: SanfordRequest,
    fields: object,
    options?: SanfordRequestOptions,
  ): Promise<SanfordResponse<Item[]>> {
    const reply = await this.ask<Item[]>(request, fields, options);
    const result = readShown<Item>(reply.result);
    // The filtered list replaces the raw one, while the reply's other fields are kept. A refused
    // reply has no result, so it ends in the failure branch too.
    return result ? { ...reply, result } : unreadable(reply);
  }

  private async ask<Result>(
    request: SanfordRequest,
    fields: object,
    options: SanfordRequestOptions = {},
  ): Promise<SanfordResponse<Result>> {
    const bookId = options.bookId?.trim() ?? '';
    const payload = { bookId, folderName: this.resolveFolderName(), ...fields };
    const isRemote = await this.shouldUseRemoteApi(bookId, options.mode);
    const reply = await (isRemote ? this.postViaApi(request, payload) : this.invokeNativeSafe(request, payload));
    // Checked after both routes, so a refusal from the server and one from the device look alike
    // to callers, with success false and a resolved message.
    return (isRefused(reply) ? unreadable(reply) : reply) as SanfordResponse<Result>;
  }

  /**
   * True for the plain web build, for online mode, and for offline mode without a ready package.
   * The cheap checks come first, so the device is asked only when its answer matters.
   */
  private async shouldUseRemoteApi(bookId: string, mode?: OfflineMode): Promise<boolean> {
    if (isPlainWebBuild() || resolveDrugBookMode(mode, bookId, this.offlineContext) === 'online') return true;
    return !(await this.isSanfordOfflinePackageReady({ bookId }));
  }

  private async postViaApi(request: SanfordRequest, payload: object): Promise<SanfordResponse> {
    const path = `/pwa/sanford-guide/${sanfordCalls[request][0]}`;
    const call = this.api.postPlain<SanfordResponse>(path, this.auth.buildApiPayload({ ...payload }), withTimeLimit(limitMs));
    try {
      // If nothing arrives in time, rxjs fails with a TimeoutError, which failureTextOf tells
      // apart by its name. A stream that ends without a value rejects as well and is reported as
      // no connection.
      const reply = await firstValueFrom(call.pipe(timeout(limitMs)));
      return reply ?? refused(texts.notConnected);
    } catch (failure) {
      return refused(failureTextOf(failure));
    }
  }

  private async invokeNativeSafe(request: SanfordRequest, payload: Record<string, unknown>): Promise<SanfordResponse> {
    try {
      // The await must stay inside the try, or a rejected device call would escape to the caller.
      const answer = normalizeNativeResponse(await this.invokeNative(request, payload));
      // No usable answer means that this device cannot do the call. For the status request,
      // available is set to false as well, so that a caller can tell this without reading the
      // text.
      return answer ?? { ...refused(texts.onlyInApps), ...(request === 'status' && { available: false }) };
    } catch (failure) {
      return refused(errorText(failure, texts.nativeFailed));
    }
  }

  private async invokeNative(request: SanfordRequest, payload: Record<string, unknown>): Promise<unknown> {
    // Where the device has no such call, the optional call gives undefined, which is later read as
    // no answer.
    return deviceCall(sanfordCalls[request][1])?.(payload);
  }
}

/** Older shells and phones answer with the bare list, or leave out that all went well. */
function normalizeNativeResponse(answer: unknown): SanfordResponse | null {
  if (Array.isArray(answer)) return { success: true, result: answer };
  if (!answer || typeof answer !== 'object') return null;
  const { success, result } = answer as SanfordResponse;
  // Success is filled in only when it is absent and there is a result; { result: [] } becomes {
  // success: true, result: [] }. An explicit false is left alone, and so is an object without a
  // result.
  return success === undefined && result !== undefined && result !== null ? { success: true, result } : answer;
}

function failureTextOf(failure: unknown): string {
  if ((failure as Error | null)?.name === 'TimeoutError') return texts.timeout;
  const body = failure instanceof HttpErrorResponse ? failure.error : null;
  // Only a reply body that is an object can supply a reason. A text body, or an empty reason,
  // falls through to the connection message.
  return (body && typeof body === 'object' && resolveApiErrorMessage(body, '')) || texts.notConnected;
}
