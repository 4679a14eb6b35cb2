import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { isRefusal, type ServerReply } from '../core/transport/server-reply';
import { withTimeLimit, withTimeLimitEverywhere } from '../core/transport/time-limit';
import { inPieces, type Pieces } from '../core/ui/in-pieces';
import { whenIdle } from '../core/ui/when-idle';
import { withoutCellTints } from '../toolkit/html/cell-tints';
import { withoutGaps } from '../toolkit/html/layout-gaps';
import { withoutDrawingSheets } from '../toolkit/html/drawing-styles';
import { longPlainText } from '../toolkit/html/plain-text';
import { BookVersions } from './book-versions';
import { finiteVersion, type ContentAiContext } from './content-ai-records';
import { judgeCopy } from './faithful/found-copy';
import { countPersianLetters, isMostlyEnglishProse, stripTranslationMarkers } from './markup/english-text';
import { cachedTranslationIdCandidates, canonicalOutlineContentId, stripOutlineSuffix } from './outline-content-id';
import { preparedHtml } from './prepared-html';
import { RecentMap } from './recent-map';
import { buildTranslationCacheKey, Translator } from './translator';

export interface ArticleTranslationCacheEntry {
  englishHtml: string;
  persianHtml: string;
  title: string;
}

/** A translation that was there already. */
export interface FoundCopy {
  html: string;
  title: string;
  /** Whether nothing of it is still English. */
  isWhole: boolean;
}

interface CachedContentTranslationReply extends ServerReply {
  translation?: string;
  cached?: boolean;
  title?: string;
}

interface LookUp {
  copy: Promise<FoundCopy | null>;
  /** By the clock of the page. */
  holdsUntil: number;
}

const missingHoldsMs = 60_000;
const pretranslatedLimitMs = 15_000;
const cachedLimitMs = 12_000;
/** Fewer Persian letters than this are no translation. */
const fewestPersianLetters = 8;

/** Translations that exist already: in this app's memory, and on the server, which every reader fills for the next. */
@Injectable({ providedIn: 'root' })
export class TranslationCaches {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly translator = inject(Translator);
  private readonly versions = inject(BookVersions);
  private readonly articles = new RecentMap<ArticleTranslationCacheEntry>(24);
  /** What other readers left of a text: its look-up sends the whole text, so one serves whoever asks. */
  private readonly lookUps = new RecentMap<LookUp>(24);

  /** With `html` only the translation of that very text counts. */
  peekArticleHtmlTranslation(context: ContentAiContext, html?: string): ArticleTranslationCacheEntry | null {
    const entry = this.articles.get(articleHtmlCacheKey(context));
    if (!entry || !isKept(context)) return null;
    const english = html && preparedHtml(html);
    return english && buildTranslationCacheKey(english) !== buildTranslationCacheKey(entry.englishHtml) ? null : entry;
  }

  rememberArticleHtmlTranslation(context: ContentAiContext, english: string, persian: string, title = ''): void {
    const englishHtml = preparedHtml(english);
    const persianHtml = preparedHtml(stripTranslationMarkers(persian));
    if (!isKept(context) || !stripOutlineSuffix(context.contentId) || !englishHtml || !persianHtml) return;
    this.articles.set(articleHtmlCacheKey(context), { englishHtml, persianHtml, title: title.trim() });
    void whenIdle().then(() => inPieces(this.rememberText(englishHtml, persianHtml)));
  }

  /** For whoever selects all of it. */
  private *rememberText(english: string, persian: string): Pieces<void> {
    this.translator.setCachedTranslation(yield* longPlainText(english), yield* longPlainText(persian));
  }

  /** A translation that the editors of the library prepared. */
  async fetchPretranslatedHtml(context: ContentAiContext, english: string): Promise<FoundCopy | null> {
    const { bookId } = context;
    const id = stripOutlineSuffix(context.contentId);
    if (!isKept(context) || !id || !this.connectivity.isOnline) return null;
    const path = '/pwa/book/getPretranslatedContent';
    return (await this.ask(path, { bookId, contentId: id }, english, pretranslatedLimitMs)) ?? null;
  }

  /** A whole translation that another reader left. */
  async fetchCachedHtmlTranslation(context: ContentAiContext, html: string): Promise<string | null> {
    const copy = await this.findSharedCopy(context, html);
    return copy?.isWhole ? copy.html : null;
  }

  /** What other readers left: whole if there is such a copy, else as far as one got. */
  async findSharedCopy(article: ContentAiContext, html: string): Promise<FoundCopy | null> {
    const sourceHtml = keptHtml(html);
    if (!isKept(article) || !sourceHtml) return null;
    const context = await this.versions.complete(article);
    const key = lookUpKey(context, sourceHtml);
    const known = this.lookUps.get(key);
    if (known && known.holdsUntil > performance.now()) return known.copy;
    const copy = this.lookUp(context, sourceHtml, () => (lookUp.holdsUntil = 0));
    const lookUp: LookUp = { copy, holdsUntil: Infinity };
    this.lookUps.set(key, lookUp);
    // Another window, or another reader, may be translating it.
    if (!(await copy)?.isWhole) lookUp.holdsUntil = Math.min(lookUp.holdsUntil, performance.now() + missingHoldsMs);
    return copy;
  }

  /** Tells when the server did not answer: that says nothing about what it has. */
  private async lookUp(context: ContentAiContext, sourceHtml: string, failed: () => void): Promise<FoundCopy | null> {
    const { bookId } = context;
    const end = performance.now() + 2 * cachedLimitMs;
    let unfinished: FoundCopy | null = null;
    for (const contentId of cachedTranslationIdCandidates(context.contentId)) {
      // The reader waits, and the older ids are many.
      if (performance.now() >= end) break;
      const body = { bookId, contentId, sourceHtml, ...versionOf(context) };
      const copy = await this.ask('/pwa/book/getCachedContentTranslation', body, sourceHtml, cachedLimitMs);
      if (copy === undefined) failed();
      if (!copy?.isWhole) {
        unfinished ??= copy ?? null;
        continue;
      }
      if (contentId !== canonicalOutlineContentId(context.contentId)) {
        void this.persistCachedHtmlTranslation(context, copy.html, sourceHtml);
      }
      return copy;
    }
    return unfinished;
  }

  /** Shares a whole translation with every other reader. That it fails sometimes costs a later translation, no more. */
  async persistCachedHtmlTranslation(article: ContentAiContext, translated: string, html: string): Promise<void> {
    const contentId = canonicalOutlineContentId(article.contentId);
    const translation = keptHtml(translated);
    const sourceHtml = keptHtml(html);
    if (!isKept(article) || !contentId || !translation || !sourceHtml) return;
    const context = await this.versions.complete(article);
    const copy = { html: preparedHtml(stripTranslationMarkers(translated)), title: '', isWhole: true };
    this.lookUps.set(lookUpKey(context, sourceHtml), { copy: Promise.resolve(copy), holdsUntil: Infinity });
    const body = { bookId: context.bookId, contentId, sourceHtml, ...versionOf(context), translation };
    const call = this.api.postPlain(
      '/pwa/book/saveCachedContentTranslation',
      this.auth.buildAuthenticatedPayload(body),
      withTimeLimit(60_000),
    );
    await firstValueFrom(call).catch(() => {});
  }

  /** Null for no usable copy, nothing when there was no answer. */
  private async ask(path: string, fields: object, english: string, limitMs: number): Promise<FoundCopy | null | undefined> {
    const body = this.auth.buildAuthenticatedPayload({ ...fields });
    const call = this.api.postPlain<CachedContentTranslationReply>(path, body, withTimeLimitEverywhere(limitMs));
    const reply = await firstValueFrom(call).catch(() => null);
    if (isRefusal(reply)) return reply?.cached === false ? null : undefined;
    if (reply?.cached !== true) return null;
    const html = preparedHtml(stripTranslationMarkers(reply.translation ?? ''));
    const isTranslation = countPersianLetters(html) >= fewestPersianLetters && !(await inPieces(isMostlyEnglishProse(html)));
    const copy = isTranslation ? await judgeCopy(english, html) : null;
    if (!copy || copy.verdict === 'wrong') return null;
    return { html: copy.html, title: reply.title?.trim() ?? '', isWhole: copy.verdict === 'whole' };
  }
}

/** An article as it was always kept and looked up, whatever else its preparation writes by now. */
const keptHtml = (html: string) => withoutDrawingSheets(withoutGaps(withoutCellTints(preparedHtml(html))));

const isKept = ({ bookId, isOldEdition }: ContentAiContext) => !!bookId.trim() && !isOldEdition;

const versionOf = ({ bookVersion }: ContentAiContext) => (bookVersion === undefined ? {} : { bookVersion });

const lookUpKey = (context: ContentAiContext, sourceHtml: string) =>
  [context.bookId.trim(), context.contentId.trim(), finiteVersion(context.bookVersion) ?? '', sourceHtml].join('|');

function articleHtmlCacheKey({ bookId, contentId, bookVersion }: ContentAiContext): string {
  return [bookId.trim(), stripOutlineSuffix(contentId), finiteVersion(bookVersion) ?? ''].join('|');
}
