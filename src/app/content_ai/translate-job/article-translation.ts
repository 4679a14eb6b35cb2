/*
 * Finds or starts the Persian of an article and leads to the page that shows it.
 * openTranslatedArticle loads the English by its ids and hands it to openContentTranslatePage,
 * which pages that hold the html can call directly. That one looks for an earlier translation, and
 * failing that plans a new one for the runner. Both outcomes put a job into the shared store
 * before navigating, since the navigation reads the store. Long steps run while the reader stays:
 * whoever leaves, cancels or asks again ends the earlier opening.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { normalizeBackStackUrl, previousBackStackEntry } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService, type Cover } from '../../core/ui/dialogs.service';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { BookService } from '../../library/books/book.service';
import { takeCellTints } from '../../toolkit/html/cell-tints';
import { takeDrawingSheets } from '../../toolkit/html/drawing-styles';
import { markNamedTargets } from '../../toolkit/links/publisher-links';
import { AiNotices } from '../ai-notices';
import { BookVersions } from '../book-versions';
import {
  finiteVersion,
  type ContentAiContext,
  type ContentTranslateDisplayOptions,
  type TranslatedArticleRequest,
} from '../content-ai-records';
import { isFaithful } from '../faithful/stand-in';
import { isUntranslated, stripTranslationMarkers } from '../markup/english-text';
import { planRestOfCopy } from '../markup/rest-of-copy';
import { planTranslation, type TranslationPlan } from '../markup/translation-plan';
import { stripOutlineSuffix } from '../outline-content-id';
import { preparedHtml } from '../prepared-html';
import { contentAiTexts as texts } from '../texts';
import { TranslationCaches, type FoundCopy } from '../translation-caches';
import { ContentTranslateStore } from './content-translate.store';
import { isOtherTranslation, isOutlinePage, resolveTranslateReturnUrl } from './return-url';
import type { ContentTranslateJob, ContentTranslateState, FirstJobState } from './translate-job';
import { TranslateJobRunner } from './translate-job-runner';
import { whileReaderStays } from './while-reader-stays';

/** The way of an article into Persian: from memory, from the editors, from other readers, and only then anew. */
@Injectable({ providedIn: 'root' })
export class ArticleTranslation {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly caches = inject(TranslationCaches);
  private readonly dialogs = inject(DialogsService);
  private readonly notices = inject(AiNotices);
  private readonly router = inject(Router);
  private readonly runner = inject(TranslateJobRunner);
  private readonly store = inject(ContentTranslateStore);
  private readonly versions = inject(BookVersions);
  /**
   * Each begin makes the openings before it outdated; the function it returns tells whether its
   * own is still the latest.
   */
  private readonly openings = latestRequest();

  async openTranslatedArticle(request: TranslatedArticleRequest): Promise<void> {
    const bookId = request.bookId.trim();
    const contentId = stripOutlineSuffix(request.contentId);
    if (!bookId || !contentId) return this.notices.showToast(texts.badContentId);
    if (!(await this.notices.ensureOnline(texts.translateAction))) return;
    if (!this.auth.isAuthenticated) return this.notices.showToast(texts.signInToTranslate);
    // A link inside a Persian article may carry no version; then that of the open article holds.
    // If neither has one, the context below has no such key at all.
    const bookVersion = finiteVersion(request.bookVersion) ?? this.articleBefore()?.bookVersion;
    const context: ContentAiContext = { bookId, contentId, ...(bookVersion !== undefined && { bookVersion }) };
    const displayOf = (title?: string) => this.displayOf({ ...request, title: request.title || title }, contentId);
    // Asked without the English, which is not loaded yet. A hit opens at once, with no cover and
    // no request for the article.
    const known = this.caches.peekArticleHtmlTranslation(context);
    if (known) {
      return this.openCachedArticleTranslation(
        known.englishHtml,
        known.persianHtml,
        request.title || known.title || 'Content',
        context,
        displayOf(known.title),
      );
    }
    const cover = await this.dialogs.busy(texts.loadingContent);
    // Uncovers before the toast. The finally block uncovers once more, so uncover has to bear
    // being called again.
    const giveUp = async (why: string) => {
      await cover.uncover();
      await this.notices.showToast(why);
    };
    try {
      const load = () => firstValueFrom(this.books.loadContent(bookId, contentId));
      const article = await whileReaderStays(this.router, load, cover.signal);
      // Null when the reader left or cancelled; neither needs a message.
      if (!article) return;
      if (article.error) {
        // Only these two exact words become the sign-in text; another error is shown to the reader
        // as it came.
        const isSignedOut = /^(Not authenticated|login)$/.test(article.error);
        return await giveUp(isSignedOut ? texts.signInToRead : article.error);
      }
      const english = preparedHtml(article.contentHtml ?? '');
      if (!english) return await giveUp(texts.noContent);
      // The cover stays while earlier translations are looked for: else nothing would move, and readers tap again.
      const display = { ...displayOf(article.title), imageIds: article.imageIds };
      const { onlyIfKnown } = request;
      await this.openContentTranslatePage(english, request.title || article.title || 'Content', context, display, {
        cover,
        onlyIfKnown,
      });
    } catch (error) {
      console.error('[ContentAiService] opening a translated article failed', error);
      // Failures of the look-up, the run and the navigation end here as well, since
      // openContentTranslatePage is awaited inside the try.
      await giveUp(texts.contentNotLoaded);
    } finally {
      await cover.uncover();
    }
  }

  /** Opens the Persian of an article that a page holds; ends when it is there, or when the reader knows why not. */
  async openContentTranslatePage(
    html: string,
    title: string,
    article: ContentAiContext,
    display: ContentTranslateDisplayOptions,
    { cover, onlyIfKnown }: { cover?: Cover; onlyIfKnown?: boolean } = {},
  ): Promise<void> {
    const english = preparedHtml(html);
    if (!english) return this.notices.showToast(texts.nothingToTranslate);
    // Settled before the first wait, because it reads the address where the reader is now.
    const shown = this.withReturnUrl(display, title, article);
    // Whoever taps again while it gets ready opens it once.
    const isCurrent = this.openings.begin();
    let context = article;
    const lookUp = await whileReaderStays(
      this.router,
      async (signal) => {
        // Completes the context for the search, and keeps it for the job and the navigation after
        // the wait.
        context = await this.versions.complete(article);
        const found = await this.findTranslation(english, title, context, signal);
        // Planning a long article takes time, so it is left out when a copy was found or when the
        // caller wants known translations only.
        return { found, plan: found || onlyIfKnown ? null : await this.planFor(english, signal) };
      },
      cover?.signal,
    );
    // Goes before a page or the progress sheet opens, for its own step back would lead away from
    // them.
    await cover?.uncover();
    // Ends without a word in three cases: the reader left, cancelled, or began a later opening,
    // which then does the work.
    if (!lookUp || cover?.signal.aborted || !isCurrent()) return;
    const { found, plan } = lookUp;
    if (found) {
      // The copy's title heads the page, and the title given by the caller is kept beside it as
      // the English one.
      return this.openCachedArticleTranslation(english, found.html, found.title || title, context, shown, title, found.isWhole);
    }
    // Nothing known is no failure for a caller that asked on this condition, so there is no toast.
    if (onlyIfKnown) return;
    if (!plan?.blocks.length) return this.notices.showToast(texts.nothingToTranslate);
    const { markedHtml, isFromCopy } = plan;
    const first = { contentHtml: markedHtml, status: 'ready', statusLabel: texts.preparing } as const;
    this.begin({ plan, sourceHtml: markedHtml, englishHtml: english, isFromCopy }, first, title, context, shown);
    // Taken after begin and held through the run, so that the check below asks about this signal
    // and not about one the store may have by then.
    const { signal } = this.store;
    const isThere = await whileReaderStays(this.router, () => this.runner.runWithProgressSheet(title));
    // True opens the page, false leaves the reader where he is, and null means that he left during
    // the run. In that case the job is given up, unless its signal was aborted already.
    if (isThere) await this.navigateToTranslatePage(context);
    else if (isThere === null && !signal.aborted) this.store.giveUp();
  }

  /**
   * Goes from the cheapest source to the dearest and stops at the first whole copy. An unfinished
   * one is returned only after both requests, that of the editors before that of the readers, and
   * not to someone who has it open already.
   */
  private async findTranslation(
    english: string,
    title: string,
    context: ContentAiContext,
    signal: AbortSignal,
  ): Promise<FoundCopy | null> {
    const known = this.caches.peekArticleHtmlTranslation(context, english);
    if (known) return { html: known.persianHtml, title: title || known.title, isWhole: true };
    const prepared = await this.caches.fetchPretranslatedHtml(context, english);
    // Reached also when a copy came back that is only the English again; such a copy counts as
    // none.
    const isPrepared = !!prepared && !(await inPieces(isUntranslated(english, prepared.html)));
    if (isPrepared) {
      // "Apixaban 2.5 mg" may not open as 25 mg.
      if (!isFaithful(title, prepared.title)) prepared.title = title;
      // An unfinished copy is neither remembered nor shared, or it would hide a whole one later.
      if (prepared.isWhole) {
        this.caches.rememberArticleHtmlTranslation(context, english, prepared.html, prepared.title || title);
        // Not waited for: the reader gets the page without waiting for the copy to be shared.
        void this.caches.persistCachedHtmlTranslation(context, prepared.html, english);
        return prepared;
      }
    }
    // Spares the second request when the reader left during the first.
    if (signal.aborted) return null;
    const cached = await this.caches.findSharedCopy(context, english);
    const isCached = !!cached && !(await inPieces(isUntranslated(english, cached.html)));
    if (isCached && cached.isWhole) {
      // Remembered for this reader only; it came from the shared copies, so it is not sent there
      // again.
      this.caches.rememberArticleHtmlTranslation(context, english, cached.html, title);
      return { ...cached, title };
    }
    // Who asks again has seen it, and wants the rest.
    if (this.shownUnfinished(english)) return null;
    return isPrepared ? prepared : isCached ? { ...cached, title } : null;
  }

  /**
   * Unfinished means the status of an error on exactly this English. That fits a copy with gaps as
   * well as an own translation that failed.
   */
  private shownUnfinished(english: string): ContentTranslateState | null {
    const open = this.store.getSnapshot();
    return open?.status === 'error' && open.englishHtml === english ? open : null;
  }

  /** Of a copy that is open only the rest; what was answered for an own translation is known by its questions. */
  private async planFor(english: string, { aborted }: AbortSignal): Promise<(TranslationPlan & { isFromCopy?: boolean }) | null> {
    // Both must hold: the open job came from a copy, and that copy is the unfinished one of this
    // English. For a failed translation of our own the whole article is planned again.
    const copy = this.store.peekJob()?.isFromCopy && this.shownUnfinished(english)?.contentHtml;
    const rest = copy ? await inPieces(planRestOfCopy(copy), () => !aborted) : null;
    // A copy whose rest yields no blocks falls back to a plan of the whole English.
    return rest?.blocks.length ? { ...rest, isFromCopy: true } : inPieces(planOf(english), () => !aborted);
  }

  private async openCachedArticleTranslation(
    english: string,
    persian: string,
    title: string,
    context: ContentAiContext,
    display: ContentTranslateDisplayOptions,
    englishTitle?: string,
    isWhole = true,
  ): Promise<void> {
    // From the inside out: the markers are stripped, the html is prepared, and then the cell tints
    // and the drawing sheets are taken with the English at hand.
    const html = takeDrawingSheets(takeCellTints(preparedHtml(stripTranslationMarkers(persian)), english), english);
    // No blocks, as nothing is left for the runner; the job exists so that the page can show the
    // copy.
    const plan = { blocks: [], markedHtml: html };
    const sources = { plan, sourceHtml: english, englishHtml: english, englishTitle, isFromCopy: !isWhole };
    // The status "error" is also what shownUnfinished looks for, so asking again for a copy with
    // gaps leads to a translation of the rest.
    this.begin(sources, { contentHtml: html, status: isWhole ? 'complete' : 'error' }, title, context, display);
    if (!isWhole) this.store.markFailed(texts.partlyTranslated);
    await this.navigateToTranslatePage(context);
  }

  private begin(
    sources: Pick<ContentTranslateJob, 'plan' | 'sourceHtml' | 'englishHtml' | 'englishTitle' | 'isFromCopy'>,
    first: FirstJobState,
    title: string,
    context: ContentAiContext,
    display: ContentTranslateDisplayOptions,
  ): void {
    // What stands later wins: the sources and the trimmed ids override entries of the same name in
    // the display options. The two flags become real booleans, so a missing one is stored as
    // false.
    const job = {
      ...display,
      ...sources,
      title,
      context,
      bookId: context.bookId.trim(),
      contentId: context.contentId.trim(),
      isSpringerContent: display.isSpringerContent === true,
      fromOutline: display.fromOutline === true,
    };
    this.store.begin(job, first);
  }

  /** The Persian article that the reader comes from. One that waits behind other pages has nothing to do with the next. */
  private articleBefore(): ContentTranslateState | null {
    return this.router.url.startsWith('/content-translate') ? this.store.getSnapshot() : null;
  }

  /** An article opened from a Persian one keeps its outline and the way back. */
  private displayOf(request: TranslatedArticleRequest, contentId: string): ContentTranslateDisplayOptions {
    const open = this.articleBefore();
    // An empty address given by the caller is kept here, while the titles below pass over empty
    // ones. In the same way, fromOutline given as false holds even if the open article came from
    // an outline.
    const returnUrl = request.returnUrl ?? open?.returnUrl;
    const title = request.outlineTitle || open?.outlineTitle || request.title || 'Content';
    return this.withReturnUrl(
      {
        bodyShell: 'content-viewer',
        returnUrl: returnUrl ?? '',
        fontScaleStorageKey: request.fontScaleStorageKey || 'content-viewer-font-scale',
        bookTitle: request.bookTitle || open?.bookTitle || 'UpToDate',
        bookType: request.bookType || open?.bookType || 'uptodate2',
        outlineContentId: request.outlineContentId || open?.outlineContentId || contentId,
        outlineTitle: title,
        fromOutline: request.fromOutline ?? open?.fromOutline,
        pendingSection: request.section?.trim() || undefined,
        pendingFragment: request.fragment?.trim() || undefined,
        pendingFocusHighlightText: request.focusHighlightText?.trim() || undefined,
      },
      title,
      { bookId: request.bookId.trim(), contentId },
    );
  }

  private withReturnUrl(
    display: ContentTranslateDisplayOptions,
    title: string,
    { bookId, contentId }: ContentAiContext,
  ): ContentTranslateDisplayOptions {
    // Either sign will do: the flag, or a way back that leads to an outline page.
    const fromOutline = display.fromOutline === true || isOutlinePage(display.returnUrl);
    const outlineContentId = display.outlineContentId || contentId.trim() || undefined;
    const outlineTitle = display.outlineTitle || title || 'Content';
    const persian = this.persianBefore(contentId);
    // A Persian article that led here beats the requested way back, and the outline flag is
    // dropped with it.
    if (persian) return { ...display, fromOutline: false, outlineContentId, returnUrl: persian };
    const inputs = { requested: display.returnUrl, bookId, contentId, outlineContentId, outlineTitle, fromOutline };
    return { ...display, fromOutline, outlineContentId, returnUrl: resolveTranslateReturnUrl(inputs) };
  }

  /** The Persian article whose link led here, be it by way of the English topic that the translation replaces. */
  private persianBefore(contentId: string): string | null {
    const { url } = this.router;
    // On the English topic the page before it counts, elsewhere the current address. It is used
    // only if it shows the translation of another article; opening the same one again must not
    // make it its own way back.
    const before = url.startsWith('/content-viewer') ? previousBackStackEntry() : normalizeBackStackUrl(url);
    return isOtherTranslation(before, contentId) ? before : null;
  }

  /** One Persian article after another, or the topic it came from, leave one step of history. */
  private async navigateToTranslatePage({ bookId, contentId }: ContentAiContext): Promise<void> {
    // From "/content-viewer?contentId=1" the step is replaced; from "/content-outline" a new one
    // is added, so Back returns to the outline.
    const replaceUrl = /^\/content-(viewer|translate)(\?|$)/.test(this.router.url);
    // The address tells which article is shown, so that Back finds it again.
    const { bookType } = this.store.getSnapshot() ?? {};
    // The book type comes from the store, so the job must have begun before this is called;
    // without one the key is left out of the address.
    const queryParams = { bookId: bookId.trim(), contentId: contentId.trim(), ...(bookType && { bookType }) };
    await this.router.navigate(['/content-translate'], { queryParams, replaceUrl });
  }
}

/** The English itself stays as it is: the server finds stored translations by it. */
function* planOf(english: string): Pieces<TranslationPlan> {
  // Named targets are marked before the plan is made, so the plan is built on the marked html.
  // Delegating with yield* passes the pauses of both steps on to inPieces, which keeps a long
  // chapter divisible.
  return yield* planTranslation(yield* markNamedTargets(english));
}
