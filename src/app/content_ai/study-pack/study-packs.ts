import { inject, Injectable } from '@angular/core';
import { timeout } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import type { ServerReply } from '../../core/transport/server-reply';
import { withTimeLimit } from '../../core/transport/time-limit';
import { DialogsService } from '../../core/ui/dialogs.service';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { longPlainText } from '../../toolkit/html/plain-text';
import { failureMessage } from '../ai-errors';
import { AiNotices } from '../ai-notices';
import type { ContentAiContext } from '../content-ai-records';
import { unknownMeasures } from '../faithful/unknown-measures';
import { AiResults } from '../results';
import { answerOf } from '../translator';
import type { ShownStudyPack, StudyPack, StudyPackJump } from './study-pack-records';
import { textsOfPack } from './study-pack-view';
import { studyPackTexts as texts } from './texts';

interface StudyPackReply extends ServerReply {
  /** Whether the chapter has a pack. */
  cached?: boolean;
  pack?: StudyPack;
  title?: string;
  emptyViews?: string[];
}

export interface StudyPackOptions {
  title?: string;
  /** The chapter as it is read: what the pack says is compared with it. */
  html?: string;
}

const answerLimitMs = 45_000;

/** Shows the study pack of a chapter; packs are prepared on the server, never here. */
@Injectable({ providedIn: 'root' })
export class StudyPacks {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogsService);
  private readonly notices = inject(AiNotices);
  private readonly results = inject(AiResults);

  /** The heading to go to, or null when the reader chose none. */
  async showStudyPack(
    context: ContentAiContext,
    { title = '', html = '' }: StudyPackOptions = {},
  ): Promise<StudyPackJump | null> {
    if (!(await this.notices.ensureOnline(texts.action))) return null;
    if (!context.bookId.trim() || !context.contentId.trim()) return this.giveUp(texts.noChapter, 'warning');
    const { signal, uncover } = await this.dialogs.busy(texts.loading);
    let reply: StudyPackReply;
    let unknown: string[];
    try {
      // The cover goes first: who reads what went wrong may already be on the way to another page.
      [reply, unknown] = await this.load(context, html, signal).finally(uncover);
    } catch (error) {
      if (signal.aborted) return null;
      return this.giveUp(failureMessage(error, texts.failed), 'danger');
    }
    if (signal.aborted) return null;
    if (reply.error) return this.giveUp(String(reply.persionError || reply.error), 'danger');
    if (!reply.cached || !reply.pack) return this.giveUp(texts.notReady, 'warning');
    const emptyViews = Array.isArray(reply.emptyViews) ? reply.emptyViews : [];
    return this.show({ title: title || reply.title || '', pack: reply.pack, emptyViews, unknownMeasures: unknown });
  }

  /** The answer, and the amounts in its pack that the chapter does not hold. */
  private async load(
    { bookId, contentId, bookVersion }: ContentAiContext,
    html: string,
    signal: AbortSignal,
  ): Promise<[StudyPackReply, unknown: string[]]> {
    const body = this.auth.buildAuthenticatedPayload({ bookId: bookId.trim(), contentId: contentId.trim(), bookVersion });
    const call = this.api.postPlain<StudyPackReply>('/pwa/book/studyPack', body, withTimeLimit(answerLimitMs));
    const reply = await answerOf(call.pipe(timeout(answerLimitMs)), signal);
    const unknown = reply.pack && html ? await inPieces(unknownIn(reply.pack, html), () => !signal.aborted) : [];
    return [reply, unknown ?? []];
  }

  private async show(shown: ShownStudyPack): Promise<StudyPackJump | null> {
    const modal = await this.dialogs.modal({
      component: import('./study-pack-sheet.component').then((m) => m.StudyPackSheetComponent),
      componentProps: { ...shown },
      cssClass: ['study-pack-sheet-modal', 't-sheet'],
    });
    const { role, data } = await modal.onDidDismiss<StudyPackJump>();
    const headingId = role === 'jump' ? data?.headingId?.trim() : '';
    return headingId ? { headingId } : null;
  }

  private async giveUp(message: string, color: 'warning' | 'danger'): Promise<null> {
    await this.results.showCopyToast(message, color);
    return null;
  }
}

function* unknownIn(pack: StudyPack, html: string): Pieces<string[]> {
  return yield* unknownMeasures(textsOfPack(pack).join('\n'), yield* longPlainText(html));
}
