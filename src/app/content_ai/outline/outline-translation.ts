/*
 * Turns the headings of an outline Persian in one of two ways: with a progress sheet and messages
 * for a waiting reader, or quietly with the English as the last resort. Both look in the cache
 * first, then run the same passes, in which the headings still English are taken out of the HTML,
 * translated and put back. Whether every heading got an answer travels along with the HTML and
 * decides if the outline is saved for others.
 */
import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { AiNotices } from '../ai-notices';
import type { ContentAiContext } from '../content-ai-records';
import { ProgressSheets } from '../dialogs/progress-sheet';
import { countPersianLetters, isUntranslatedResult } from '../markup/english-text';
import { outlineCacheId } from '../outline-content-id';
import { preparedHtml } from '../prepared-html';
import { contentAiTexts as texts, progressTexts } from '../texts';
import { TranslationCaches } from '../translation-caches';
import { Translator } from '../translator';
import { LabelTranslator, type LabelTranslations } from './label-translator';
import { extractOutlineTexts } from './outline-texts';

export interface OutlineTranslationResult {
  html: string;
  title: string;
  fromCache: boolean;
}

interface PersianOutline {
  html: string;
  isWhole: boolean;
}

interface OutlineRun {
  signal?: AbortSignal;
  /** The reader waits: a failure at once ends the work, and headings without an answer are put together from known words. */
  onProgress?: (fraction: number, status: string) => void;
}

/**
 * The first pass has neither fraction nor status, so its progress comes from the batches alone.
 * With force, headings left over are put together from dictionary words.
 */
interface OutlinePass {
  fraction?: number;
  status?: (left: number) => string;
  force?: boolean;
}

const quietPasses: OutlinePass[] = [
  {},
  { fraction: 0.91, status: () => 'Repair pass 1…' },
  { fraction: 0.94, status: () => 'Repair pass 2…' },
];
const allPasses: OutlinePass[] = [
  ...quietPasses,
  { fraction: 0.96, status: (left) => `Force translate ${left} leftover…`, force: true },
];

/** With fewer an outline that is still mostly English has not been translated. */
const fewestPersianLetters = 20;

/** Turns the outline of an article Persian. */
@Injectable({ providedIn: 'root' })
export class OutlineTranslation {
  private readonly auth = inject(AuthService);
  private readonly caches = inject(TranslationCaches);
  private readonly labels = inject(LabelTranslator);
  private readonly notices = inject(AiNotices);
  private readonly sheets = inject(ProgressSheets);
  private readonly translator = inject(Translator);

  /** Null when there is none; the reader then knows why. */
  async translateOutlineHtml(html: string, title: string, context: ContentAiContext): Promise<OutlineTranslationResult | null> {
    if (!(await this.notices.ensureOnline(texts.translateAction))) return null;
    const english = preparedHtml(html);
    // Being signed out is reported before an empty outline, and only the first reason is shown.
    const refusal = !this.auth.isAuthenticated ? texts.signInToTranslate : !english ? texts.nothingToTranslate : '';
    if (refusal) return this.giveUp(refusal);
    const known = await this.caches.fetchCachedHtmlTranslation(context, english);
    // A cached copy that is still English counts as no copy, and the outline is translated anew.
    if (known && !isUntranslatedResult(english, known)) return { html: known, title: title.trim(), fromCache: true };
    // Checked before the sheet opens, so that an outline without English headings does not show
    // progress for nothing.
    if (!extractOutlineTexts(english).texts.length) return this.giveUp(texts.noHeadings);
    const sheet = await this.sheets.open({ title, mode: 'translate' });
    sheet.setProgress(0.04, 'Translating outline titles…');
    try {
      const onProgress = (fraction: number, status: string) => sheet.setProgress(fraction, status);
      const outline = await this.translate(english, context, { signal: sheet.signal, onProgress });
      const isEnglish = isUntranslatedResult(english, outline.html);
      // Both conditions are needed: an outline full of drug names may still look English, but with
      // 20 Persian letters or more it is shown.
      if (isEnglish && countPersianLetters(htmlToPlainText(outline.html)) < fewestPersianLetters) {
        throw new Error(texts.outlineFailed);
      }
      const leftover = extractOutlineTexts(outline.html).texts;
      if (leftover.length) console.warn('[ContentAiService] Outline leftover English fragments', leftover);
      // Not awaited, so the reader does not wait for the saving. An outline with an unanswered
      // heading is shown but not saved, or the gap would be served from the cache later.
      if (outline.isWhole) void this.caches.persistCachedHtmlTranslation(context, outline.html, english);
      this.translator.setCachedTranslation(htmlToPlainText(english), htmlToPlainText(outline.html));
      await sheet.complete(progressTexts.translationReady, 250);
      return { html: outline.html, title: title.trim(), fromCache: false };
    } catch (error) {
      // The signal, not the kind of error, tells a cancellation from a failure, since stopping the
      // work can surface as an ordinary error.
      if (sheet.signal.aborted) {
        await sheet.close('cancel');
        return this.giveUp(texts.translationCancelled);
      }
      await sheet.fail(error);
      await this.notices.handleTranslationFailure(error, { skipAccessAlert: true });
      return null;
    }
  }

  /** The Persian outline without a word on the way, or its English when there is none. Never fails. */
  async resolvePersianOutlineHtml(html: string, context: ContentAiContext & { outlineContentId?: string }): Promise<string> {
    const english = preparedHtml(html);
    if (!english) return '';
    // The plain article id is enough here: "c" becomes "c__outline_fa". translateOutlineHtml uses
    // the id of its context as it stands.
    const contentId = outlineCacheId(context.outlineContentId || context.contentId);
    const outlineContext = { ...context, contentId };
    try {
      const known = await this.caches.fetchCachedHtmlTranslation(outlineContext, english);
      if (known && !isUntranslatedResult(english, known)) return known;
      const outline = await this.translate(english, outlineContext);
      // What is still English goes back to the caller but never into the cache, even if every
      // heading was answered.
      if (isUntranslatedResult(english, outline.html)) return outline.html;
      if (outline.isWhole) void this.caches.persistCachedHtmlTranslation(outlineContext, outline.html, english);
      return outline.html;
    } catch {
      return english;
    }
  }

  /** Translates all headings, then again those that stayed English. */
  private async translate(
    english: string,
    context: ContentAiContext,
    { signal, onProgress }: OutlineRun = {},
  ): Promise<PersianOutline> {
    let html = english;
    let labels: LabelTranslations = { texts: [], isWhole: true };
    let isStuck = false;
    for (const [pass, { fraction, status, force }] of (onProgress ? allPasses : quietPasses).entries()) {
      // Read afresh from the last result, so each pass asks only for headings that are still
      // English, and the translations match this pass's nodes in order.
      const outline = extractOutlineTexts(html);
      const left = outline.texts.length;
      if (!left) break;
      if (fraction && status) onProgress?.(fraction, status(left));
      // Names that stay English in every answer would do so again.
      if (isStuck) labels = { texts: [], isWhole: true };
      else {
        // Only the first pass of a waiting reader ends on a failed batch. Later passes already
        // have a result worth keeping, and the quiet way has nobody to tell.
        labels = await this.labels.translateLabels(outline.texts, context, {
          signal,
          endsOnFailure: !!onProgress && !pass,
          // Half of the batches gives 0.08 + 0.375 = 0.455, and all of them 0.83.
          onProgress: (part, batch, batches) =>
            onProgress?.(Math.min(0.9, 0.08 + 0.75 * part), `Outline batch ${batch} of ${batches}`),
        });
      }
      html = outline.finish(labels.texts, force);
      // Stuck means that every heading was answered and none got Persian. An unanswered one keeps
      // the next pass asking. Once stuck, the empty list keeps it so, and the remaining passes
      // only use the dictionaries.
      isStuck = labels.isWhole && labels.texts.every((text) => !text);
    }
    // The last pass decides, because it asked again for everything the earlier ones had left open.
    return { html: preparedHtml(html), isWhole: labels.isWhole };
  }

  private async giveUp(message: string): Promise<null> {
    await this.notices.showToast(message);
    return null;
  }
}
