import { inject, Injectable } from '@angular/core';
import { failureMessage, TranslateCancelledError } from '../ai-errors';
import { AiNotices } from '../ai-notices';
import { ProgressSheets } from '../dialogs/progress-sheet';
import { contentAiTexts as texts, progressTexts } from '../texts';
import { tidyServiceMessage } from '../tidy-service-message';
import { TranslationCaches } from '../translation-caches';
import { ContentTranslateStore } from './content-translate.store';
import { BlockTranslator } from './translate-blocks';
import type { ContentTranslateJob } from './translate-job';

/** A long article takes a while to put together: its text follows the answers only as often as nobody notices. */
const pausesPerText = 60;

type Progress = (translated: number, total: number) => void;

/** Translates the article that the store holds. */
@Injectable({ providedIn: 'root' })
export class TranslateJobRunner {
  private readonly blocks = inject(BlockTranslator);
  private readonly caches = inject(TranslationCaches);
  private readonly notices = inject(AiNotices);
  private readonly sheets = inject(ProgressSheets);
  private readonly store = inject(ContentTranslateStore);

  /** True when there is something Persian to show, whole or not. */
  async runWithProgressSheet(title: string): Promise<boolean> {
    const job = this.store.peekJob();
    if (!job || !this.store.tryStartJob()) {
      this.store.clear();
      return false;
    }
    const { signal } = this.store;
    // At once, not after the sheet has gone: a page that showed another article before has that one back.
    const giveUp = () => !signal.aborted && this.store.giveUp();
    const sheet = await this.sheets.open({ title, mode: 'translate' });
    sheet.signal.addEventListener('abort', giveUp);
    sheet.setProgress(0.02, progressTexts.toPersian);
    try {
      await this.translate(job, signal, (translated, total) => {
        const label = total > 1 ? progressTexts.paragraph(translated, total) : progressTexts.toPersian;
        sheet.setProgress(Math.min(0.98, Math.max(0.02, translated / total)), label);
      });
      await sheet.complete(progressTexts.translationReady);
      return !signal.aborted;
    } catch (error) {
      const wasCancelled = signal.aborted;
      giveUp();
      await (wasCancelled ? sheet.close('cancel') : sheet.fail(error));
      if (wasCancelled) await this.notices.showToast(texts.translationCancelled);
      else await this.notices.handleTranslationFailure(error, { skipAccessAlert: true });
      return false;
    }
  }

  /** Goes on with a prepared job that the translation page has taken over. */
  async runContentTranslateJob(): Promise<void> {
    const job = this.store.peekJob();
    const { signal } = this.store;
    if (!job || signal.aborted || this.store.getSnapshot()?.status !== 'ready') return;
    try {
      await this.translate(job, signal);
    } catch (error) {
      if (signal.aborted) return;
      this.store.markFailed(failureMessage(error));
      await this.notices.handleTranslationFailure(error);
    }
  }

  /** Writes nothing once the job is cancelled or another one has taken its place. */
  private async translate(job: ContentTranslateJob, signal: AbortSignal, onProgress?: Progress): Promise<void> {
    const { plan, context } = job;
    const total = plan.blocks.length;
    if (signal.aborted) throw new TranslateCancelledError();
    this.store.setProgress(0, texts.translating);
    let nextText = 0;
    const result = await this.blocks.translate(plan, context, {
      signal,
      onProgress: (translated, html) => {
        this.store.setProgress(translated);
        if (onProgress) {
          // The sheet covers the text.
          this.store.keepDraft(html);
          return onProgress(translated, total);
        }
        const begin = performance.now();
        if (begin < nextText) return;
        this.store.updateContentHtml(html());
        nextText = performance.now() + pausesPerText * (performance.now() - begin);
      },
    });
    if (signal.aborted) throw new TranslateCancelledError();
    const { refusal } = result;
    if (!result.translated) throw refusal ?? new Error(texts.nothingTranslated);
    if (result.missing) {
      this.store.updateContentHtml(result.html);
      this.store.markFailed([refusal && tidyServiceMessage(refusal.message), texts.partlyTranslated].filter(Boolean).join('\n'));
      return;
    }
    this.store.markComplete(result.html);
    this.caches.rememberArticleHtmlTranslation(context, job.englishHtml, result.html, job.title);
    void this.caches.persistCachedHtmlTranslation(context, result.html, job.englishHtml);
  }
}
