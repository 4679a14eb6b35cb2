import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import type { ServerReply } from '../core/transport/server-reply';
import { DialogsService } from '../core/ui/dialogs.service';
import { inPieces } from '../core/ui/in-pieces';
import { longPlainText } from '../toolkit/html/plain-text';
import { SummarizeCancelledError, failureMessage } from './ai-errors';
import { AiNotices } from './ai-notices';
import type { ContentAiContext } from './content-ai-records';
import { ProgressSheets, type ProgressSheet } from './dialogs/progress-sheet';
import { unknownMeasures } from './faithful/unknown-measures';
import { RecentMap } from './recent-map';
import { AiResults } from './results';
import { resultTexts, summaryTexts } from './texts';
import { whileReaderStays } from './translate-job/while-reader-stays';
import { answerOf } from './translator';

interface SummarizeContentReply extends ServerReply {
  summary?: string;
}

/** The server tells nothing on the way: how far it probably is after this part of the expected time. */
export function simulatedProgress(elapsedMs: number, characters: number): number {
  const expectedMs = Math.min(90_000, Math.max(10_000, 12 * characters));
  return Math.max(0.02, 1 - (1 - Math.min(0.9, elapsedMs / expectedMs)) ** 1.35);
}

/** Has an article summed up in Persian or English. */
@Injectable({ providedIn: 'root' })
export class Summaries {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogsService);
  private readonly notices = inject(AiNotices);
  private readonly results = inject(AiResults);
  private readonly router = inject(Router);
  private readonly sheets = inject(ProgressSheets);
  /** For whoever closed one and wants to see it again; by person, language and text. */
  private readonly known = new RecentMap<string>(8);

  async summarizeHtmlAndShow(html: string, title: string, context: ContentAiContext): Promise<void> {
    if (!(await this.notices.ensureOnline(summaryTexts.action))) return;
    const text = await whileReaderStays(this.router, (signal) => inPieces(longPlainText(html), () => !signal.aborted));
    if (text !== null) await this.summarizeTextAndShow(text, title, context);
  }

  async summarizeTextAndShow(text: string, title: string, context: ContentAiContext): Promise<void> {
    const wanted = text.trim();
    if (!wanted) return this.notices.showToast(summaryTexts.nothingToSummarise);
    if (!this.auth.isAuthenticated) return this.notices.showToast(summaryTexts.signIn);
    const language = context.language === 'en' ? 'en' : 'fa';
    const texts = summaryTexts[language];
    const key = [this.auth.username, language, wanted].join('|');
    const show = (summary: string, warning = '') =>
      this.results.showResultDialog(texts.header, summary, title, texts.direction, warning);
    const known = this.known.get(key);
    if (known) {
      await this.dialogs.menuGone;
      return show(known);
    }
    const sheet = await this.sheets.open({ title, language, mode: 'summarize' });
    const begin = performance.now();
    sheet.setProgress(0.02, texts.working);
    const timer = setInterval(() => sheet.setProgress(simulatedProgress(performance.now() - begin, wanted.length)), 250);
    try {
      const summary = await this.requestSummary(wanted, { ...context, language }, sheet);
      const unknown = await inPieces(unknownMeasures(summary, `${title}\n${wanted}`), () => !sheet.signal.aborted);
      if (!unknown) throw new SummarizeCancelledError();
      clearInterval(timer);
      await sheet.complete(texts.ready);
      // One with numbers of its own is made anew.
      if (!unknown.length) this.known.set(key, summary);
      await show(summary, unknown.length ? resultTexts.unknownMeasures(unknown) : '');
    } catch (error) {
      clearInterval(timer);
      if (sheet.signal.aborted) {
        await sheet.close('cancel');
        await this.notices.showToast(texts.cancelled);
      } else {
        await sheet.fail(error, summaryTexts.serviceFailed);
        await this.notices.showToast(failureMessage(error, summaryTexts.serviceFailed));
      }
    }
  }

  private async requestSummary(text: string, context: ContentAiContext, { signal }: ProgressSheet): Promise<string> {
    const { bookId, contentId, bookVersion, language } = context;
    const body = this.auth.buildAuthenticatedPayload({ text, bookId, contentId, bookVersion, language });
    const call = this.api.postPlain<SummarizeContentReply>('/pwa/book/summarizeContent', body);
    const reply = await answerOf(call, signal);
    if (signal.aborted) throw new SummarizeCancelledError();
    const summary = reply.summary?.trim();
    if (reply.error || !summary) throw new Error(String(reply.error || '').trim() || summaryTexts.failed);
    return summary;
  }
}
