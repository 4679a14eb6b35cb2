import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { htmlToPlainText } from '../../toolkit/reading/html-to-plain-text';
import { AiNotices } from '../ai-notices';
import type { ContentAiContext } from '../content-ai-records';
import { ProgressSheets } from '../dialogs/progress-sheet';
import { countPersianLetters, isUntranslatedResult } from '../markup/english-text';
import { outlineCacheId } from '../outline-content-id';
import { contentAiTexts as texts, progressTexts } from '../texts';
import { TranslationCaches } from '../translation-caches';
import { LabelTranslator } from './label-translator';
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
  onProgress?: (fraction: number, status: string) => void;
  /** Puts headings without an answer together from known words. */
  force?: boolean;
}

const repairPasses = 2;
const fewestPersianLetters = 20;

/** Turns the outline of an article Persian. */
@Injectable({ providedIn: 'root' })
export class OutlineTranslation {
  private readonly auth = inject(AuthService);
  private readonly caches = inject(TranslationCaches);
  private readonly labels = inject(LabelTranslator);
  private readonly notices = inject(AiNotices);
  private readonly sheets = inject(ProgressSheets);

  /** Null when there is none; the reader then knows why. */
  async translateOutlineHtml(html: string, title: string, context: ContentAiContext): Promise<OutlineTranslationResult | null> {
    if (!(await this.notices.ensureOnline(texts.translateAction))) return null;
    const english = prepareContentHtml(html.trim());
    const refusal = !this.auth.isAuthenticated ? texts.signInToTranslate : !english ? texts.nothingToTranslate : '';
    if (refusal) return this.giveUp(refusal);
    const known = await this.caches.fetchCachedHtmlTranslation(context, english);
    if (known && !isUntranslatedResult(english, known)) return { html: known, title: title.trim(), fromCache: true };
    if (!extractOutlineTexts(english).texts.length) return this.giveUp(texts.noHeadings);
    const sheet = await this.sheets.open({ title, mode: 'translate' });
    sheet.setProgress(0.04, 'Translating outline titles…');
    try {
      const onProgress = (fraction: number, status: string) => sheet.setProgress(fraction, status);
      const outline = await this.translate(english, context, { signal: sheet.signal, onProgress, force: true });
      const isEnglish = isUntranslatedResult(english, outline.html);
      if (isEnglish && countPersianLetters(htmlToPlainText(outline.html)) < fewestPersianLetters) {
        throw new Error(texts.outlineFailed);
      }
      if (outline.isWhole) void this.caches.persistCachedHtmlTranslation(context, outline.html, english);
      await sheet.complete(progressTexts.translationReady);
      return { html: outline.html, title: title.trim(), fromCache: false };
    } catch (error) {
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
    const english = prepareContentHtml(html.trim());
    if (!english) return '';
    const contentId = outlineCacheId(context.outlineContentId || context.contentId);
    const outlineContext = { ...context, contentId };
    try {
      const known = await this.caches.fetchCachedHtmlTranslation(outlineContext, english);
      if (known && !isUntranslatedResult(english, known)) return known;
      const outline = await this.translate(english, outlineContext);
      if (isUntranslatedResult(english, outline.html)) return outline.html;
      if (outline.isWhole) void this.caches.persistCachedHtmlTranslation(outlineContext, outline.html, english);
      return outline.html;
    } catch {
      return english;
    }
  }

  /** Translates all headings, then again those that stayed English. */
  private async translate(english: string, context: ContentAiContext, run: OutlineRun = {}): Promise<PersianOutline> {
    const { signal, onProgress, force = false } = run;
    let html = english;
    let isWhole = true;
    for (let pass = 0; pass <= repairPasses; pass++) {
      const outline = extractOutlineTexts(html);
      if (!outline.texts.length) break;
      if (pass) onProgress?.(pass === 1 ? 0.91 : 0.94, `Repair pass ${pass}…`);
      const translations = await this.labels.translateLabels(outline.texts, context, {
        signal,
        onProgress: (part, batch, batches) =>
          onProgress?.(Math.min(0.9, 0.08 + 0.75 * part), `Outline batch ${batch} of ${batches}`),
      });
      isWhole = translations.isWhole;
      html = outline.finish(translations.texts, force && pass === repairPasses);
      // Names that stay English in every answer need no further pass.
      if (isWhole && translations.texts.every((text) => !text)) break;
    }
    return { html: prepareContentHtml(html), isWhole };
  }

  private async giveUp(message: string): Promise<null> {
    await this.notices.showToast(message);
    return null;
  }
}
