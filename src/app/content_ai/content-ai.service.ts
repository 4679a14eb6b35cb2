/*
 * Gives the pages one entrance to translating, summarizing and study packs, and passes most calls
 * on to the service that does the work. The translation of text is the part carried out here: it
 * checks the text, the connection and the sign-in, tries an answer that is already known, and
 * otherwise asks the translator behind a busy dialog. HTML takes one of two ways: as an article
 * with its own page when display options come with it, or as plain text through that same path.
 */
import { inject, Injectable } from '@angular/core';
import { AuthService } from '../core/session/auth.service';
import { DialogsService } from '../core/ui/dialogs.service';
import { hasContent } from '../toolkit/html/has-content';
import { htmlToPlainText } from '../toolkit/html/plain-text';
import { AiNotices } from './ai-notices';
import type { ContentAiContext, ContentTranslateDisplayOptions, TranslatedArticleRequest } from './content-ai-records';
import { isFaithful } from './faithful/stand-in';
import { FigureTranslation } from './figures/figure-translation';
import { LabelTranslator } from './outline/label-translator';
import { OutlineTranslation } from './outline/outline-translation';
import { AiResults } from './results';
import { StudyPacks, type StudyPackOptions } from './study-pack/study-packs';
import { Summaries } from './summary';
import { contentAiTexts as texts, resultTexts } from './texts';
import { ArticleTranslation } from './translate-job/article-translation';
import { TranslateJobRunner } from './translate-job/translate-job-runner';
import { TranslationCaches } from './translation-caches';
import { Translator } from './translator';

export interface TranslateTextOptions {
  /** Without it, up to 1500 characters count as a selected passage. */
  selection?: boolean;
}

/**
 * The limit itself still counts as a selection: 1500 characters do, 1501 do not.
 */
const longestSelection = 1500;

/** Turns English into Persian and long into short for every page. It tells the reader itself what went wrong. */
@Injectable({ providedIn: 'root' })
export class ContentAiService {
  private readonly articles = inject(ArticleTranslation);
  private readonly auth = inject(AuthService);
  /**
   * Asked for translations of whole HTML; the translator has a lookup of its own for plain text.
   */
  private readonly caches = inject(TranslationCaches);
  private readonly dialogs = inject(DialogsService);
  private readonly figures = inject(FigureTranslation);
  private readonly jobs = inject(TranslateJobRunner);
  private readonly labels = inject(LabelTranslator);
  private readonly notices = inject(AiNotices);
  private readonly outlines = inject(OutlineTranslation);
  private readonly results = inject(AiResults);
  private readonly studyPacks = inject(StudyPacks);
  private readonly summaries = inject(Summaries);
  private readonly translator = inject(Translator);

  openTranslatedArticle(request: TranslatedArticleRequest): Promise<void> {
    return this.articles.openTranslatedArticle(request);
  }

  /** With `display` the translation opens as an article of its own. */
  async translateHtmlAndShow(
    html: string,
    title: string,
    context: ContentAiContext,
    display?: ContentTranslateDisplayOptions,
  ): Promise<void> {
    if (!(await this.notices.ensureOnline(texts.translateAction))) return;
    // Selection is set to false outright, since a whole page of under 1500 characters would
    // otherwise be taken for a selected passage. The emptiness and sign-in checks for this way are
    // in translateTextAndShow.
    if (!display) return this.translateTextAndShow(htmlToPlainText(html), title, context, { selection: false });
    // Judged on the HTML itself, before any conversion to plain text.
    if (!hasContent(html)) return this.notices.showToast(texts.nothingToTranslate);
    if (!this.auth.isAuthenticated) return this.notices.showToast(texts.signInToTranslate);
    await this.articles.openContentTranslatePage(html, title, context, display);
  }

  /** Whether other readers, or the editors, have left a Persian version of this HTML on the server. */
  peekCachedHtmlTranslation(html: string, context: ContentAiContext): Promise<string | null> {
    return this.caches.fetchCachedHtmlTranslation(context, html);
  }

  /**
   * Takes no text or context: the runner must already know what it is to translate.
   */
  runContentTranslateJob(): Promise<void> {
    return this.jobs.runContentTranslateJob();
  }

  async translateTextAndShow(
    text: string,
    title: string,
    context: ContentAiContext,
    { selection }: TranslateTextOptions = {},
  ): Promise<void> {
    // The trimmed text is used from here on for the lookup, the request, the number check and the
    // result, so spaces around a passage make no difference.
    const wanted = text.trim();
    if (!wanted) return this.notices.showToast(texts.nothingToTranslate);
    if (!(await this.notices.ensureOnline(texts.translateAction))) return;
    // Comes before the lookup below, so a guest is asked to sign in even for a text whose
    // translation is known.
    if (!this.auth.isAuthenticated) return this.notices.showToast(texts.signInToTranslate);
    // Only an option that is left out falls back to the length; an explicit false stays false. A
    // text of 900 characters is a selection by default, but not when it comes from
    // translateHtmlAndShow.
    const isSelection = selection ?? wanted.length <= longestSelection;
    const known = this.translator.getCachedTranslation(wanted);
    // One with other numbers is asked for anew.
    const isUsable = (answer: string) => isFaithful(wanted, answer);
    // A known and faithful answer is shown without the busy dialog and without a request.
    if (known && isUsable(known)) return this.results.showTranslationResult(wanted, known, title, isSelection);
    // The dialog brings the signal that ends the request and the function that takes the dialog
    // away again.
    const { signal, uncover } = await this.dialogs.busy(
      isSelection ? resultTexts.translatingSelection : resultTexts.translatingText,
    );
    try {
      const options = { selection: isSelection, signal };
      // The same test that a known answer had to pass goes along with the request.
      const translation = await this.translator.requestTranslation(wanted, context, options, isUsable);
      // The busy dialog has to be gone before the result opens, or the two would lie over each
      // other.
      await uncover();
      // The request may finish although the signal was aborted meanwhile; its answer is then
      // dropped.
      if (signal.aborted) return;
      await this.results.showTranslationResult(wanted, translation, title, isSelection);
    } catch (error) {
      // Uncovered here as well, so that a failed request does not leave the page behind the busy
      // dialog. An error from showing the result also lands here, after the dialog was already
      // taken away once.
      await uncover();
      // An aborted request may end in an error too; nobody is told, because the work was called
      // off.
      if (signal.aborted) return;
      await this.notices.handleTranslationFailure(error);
    }
  }

  copyTranslationText(text: string): Promise<void> {
    return this.results.copyResultToClipboard(text);
  }

  /**
   * No connection or sign-in check is made at this point, unlike for translations; the call goes
   * on to the summaries as it is.
   */
  summarizeHtmlAndShow(html: string, title: string, context: ContentAiContext): Promise<void> {
    return this.summaries.summarizeHtmlAndShow(html, title, context);
  }

  summarizeTextAndShow(text: string, title: string, context: ContentAiContext): Promise<void> {
    return this.summaries.summarizeTextAndShow(text, title, context);
  }

  /** Null when the outline did not turn Persian; the reader then knows why. */
  readonly translateOutlineHtml = (html: string, title: string, context: ContentAiContext) =>
    this.outlines.translateOutlineHtml(html, title, context);

  // These work while the reader looks at something else: they never fail and at worst answer the English.
  readonly resolvePersianOutlineHtml = (html: string, context: ContentAiContext & { outlineContentId?: string }) =>
    this.outlines.resolvePersianOutlineHtml(html, context);
  /**
   * An arrow function in a field keeps its `this`, so a page can hand it on as a plain callback. A
   * method passed that way would lose the service.
   */
  readonly translateLabelQuietly = (label: string, context: ContentAiContext) =>
    this.labels.translateLabelQuietly(label, context);
  /**
   * The graphic id goes along with the HTML; peekGraphicHtmlMemoryCache takes the same three
   * arguments, so a page can try that first and wait for this one only when it has nothing.
   */
  readonly translateGraphicHtmlQuietly = (html: string, graphicId: string, context: ContentAiContext) =>
    this.figures.translateGraphicHtmlQuietly(html, graphicId, context);
  /** A panel that was Persian before, at once. */
  readonly peekGraphicHtmlMemoryCache = (html: string, graphicId: string, context: ContentAiContext) =>
    this.figures.peekGraphicHtmlMemoryCache(html, graphicId, context);

  /** The heading that the reader chose in the study pack, or null. */
  readonly showStudyPack = (context: ContentAiContext, options?: StudyPackOptions) =>
    this.studyPacks.showStudyPack(context, options);
}
