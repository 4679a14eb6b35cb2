/*
 * Sums up an article, given as html or plain text, and shows the outcome in a dialog. Html is
 * turned into plain text first, so both ways meet in summarizeTextAndShow. There an answer already
 * held for the same question is shown at once; else a progress sheet opens, the server is asked
 * through PaidAnswers, and the summary's numbers are compared with the article. A summary with
 * numbers that the article lacks is shown with a warning and noted in the service, so that the
 * next request passes it over.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import type { ServerReply } from '../core/transport/server-reply';
import { inPieces } from '../core/ui/in-pieces';
import { longPlainText } from '../toolkit/html/plain-text';
import { SummarizeCancelledError, failureMessage } from './ai-errors';
import { AiNotices } from './ai-notices';
import type { ContentAiContext } from './content-ai-records';
import { ProgressSheets } from './dialogs/progress-sheet';
import { unknownMeasures } from './faithful/unknown-measures';
import { PaidAnswers } from './paid-answers';
import { AiResults } from './results';
import { resultTexts, summaryTexts } from './texts';
import { whileReaderStays } from './translate-job/while-reader-stays';
import { untilAborted } from './translator';

interface SummarizeContentReply extends ServerReply {
  summary?: string;
}

/** As long as the longest of them may take. */
const longestWaitMs = 90_000;

/** The server tells nothing on the way: how far it probably is after this part of the expected time. */
export function simulatedProgress(elapsedMs: number, characters: number): number {
  // Between 10 and 90 seconds: 2,000 characters make 24 s, and from 7,500 on it stays at 90 s.
  // After 12 of those 24 s the ratio is 0.5 and the bar stands near 0.61. The ratio stops at 0.9,
  // so the bar waits near 0.96 until the answer is there.
  const expectedMs = Math.min(longestWaitMs, Math.max(10_000, 12 * characters));
  return Math.max(0.02, 1 - (1 - Math.min(0.9, elapsedMs / expectedMs)) ** 1.35);
}

/** Has an article summed up in Persian or English. */
@Injectable({ providedIn: 'root' })
export class Summaries {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly notices = inject(AiNotices);
  private readonly results = inject(AiResults);
  private readonly router = inject(Router);
  private readonly sheets = inject(ProgressSheets);
  private readonly paid = inject(PaidAnswers);
  /** Those with numbers of their own, once they were seen: whoever asks again wants another. */
  private readonly doubted = new Set<string>();

  async summarizeHtmlAndShow(html: string, title: string, context: ContentAiContext): Promise<void> {
    if (!(await this.notices.ensureOnline(summaryTexts.action))) return;
    // Null means that the reader left while the text was being made, which needs no message.
    const text = await whileReaderStays(this.router, (signal) => inPieces(longPlainText(html), () => !signal.aborted));
    if (text !== null) await this.summarizeTextAndShow(text, title, context);
  }

  async summarizeTextAndShow(text: string, title: string, context: ContentAiContext): Promise<void> {
    const wanted = text.trim();
    if (!wanted) return this.notices.showToast(summaryTexts.nothingToSummarise);
    if (!this.auth.isAuthenticated) return this.notices.showToast(summaryTexts.signIn);
    const language = context.language === 'en' ? 'en' : 'fa';
    const texts = summaryTexts[language];
    // The key under which an answer is found again. The title is no part of it, so the same text
    // under another title shares the answer.
    const question = ['summary', language, wanted].join('|');
    const isUsable = (summary: string) => !this.doubted.has(summary);
    // The title counts as source too: a dose named there alone is not unknown. Without isWanted
    // the search runs to its end, which is why the known answer below may rely on a result that is
    // not null.
    const findUnknown = (summary: string, isWanted = () => true) =>
      inPieces(unknownMeasures(summary, `${title}\n${wanted}`), isWanted);
    const show = async (summary: string, unknown: readonly string[]) => {
      if (unknown.length) this.doubted.add(summary);
      const warning = unknown.length ? resultTexts.unknownMeasures(unknown) : '';
      await this.results.showResultDialog(texts.header, summary, title, texts.direction, warning);
    };
    const known = await this.paid.find(question);
    if (known && isUsable(known)) return show(known, (await findUnknown(known))!);
    const sheet = await this.sheets.open({ title, language, mode: 'summarize' });
    const begin = performance.now();
    sheet.setProgress(0.02, texts.working);
    const timer = setInterval(() => sheet.setProgress(simulatedProgress(performance.now() - begin, wanted.length)), 250);
    try {
      // An answer that is on its way costs the same: it serves the next who asks.
      const ask = async () => {
        // Asked again right before the request, so that a sheet cancelled by then costs no paid
        // answer.
        if (sheet.signal.aborted) throw new SummarizeCancelledError();
        return this.requestSummary(wanted, { ...context, language });
      };
      const summary = await untilAborted(this.paid.findOrAsk(question, isUsable, ask, longestWaitMs), sheet.signal);
      // Null stands for a search cut short by the cancel button; an empty list means that no
      // number is in doubt.
      const unknown = await findUnknown(summary, () => !sheet.signal.aborted);
      if (!unknown) throw new SummarizeCancelledError();
      // Stops before the sheet completes, or a late tick would set the bar back below its end.
      clearInterval(timer);
      await sheet.complete(texts.ready);
      await show(summary, unknown);
    } catch (error) {
      clearInterval(timer);
      // The signal decides, not the kind of error: whatever was thrown after a cancel is reported
      // as a cancel.
      if (sheet.signal.aborted) {
        await sheet.close('cancel');
        await this.notices.showToast(texts.cancelled);
      } else {
        await sheet.fail(error, summaryTexts.serviceFailed);
        await this.notices.showToast(failureMessage(error, summaryTexts.serviceFailed));
      }
    }
  }

  private async requestSummary(text: string, context: ContentAiContext): Promise<string> {
    const { bookId, contentId, bookVersion, language } = context;
    const body = this.auth.buildAuthenticatedPayload({ text, bookId, contentId, bookVersion, language });
    const call = this.api.postPlain<SummarizeContentReply>('/pwa/book/summarizeContent', body);
    const reply = await firstValueFrom(call);
    const summary = reply.summary?.trim();
    // A reply without an error but with a blank summary fails too. The server's own words come
    // first, the fixed text only when it gave none.
    if (reply.error || !summary) throw new Error(String(reply.error || '').trim() || summaryTexts.failed);
    return summary;
  }
}
