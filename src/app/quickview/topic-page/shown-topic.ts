/*
 * Loads one topic and then its extract, and publishes both as signals. The topic comes first: once
 * its model is built the page can be read, while the text goes on to the AI service. One
 * `latestRequest` covers both stages, so opening another topic makes each later step of the old
 * one stop at its next check.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { unknownMeasures } from '../../content_ai/faithful/unknown-measures';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { latestRequest } from '../../core/state/latest-request';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { htmlToPlainText, longPlainText } from '../../toolkit/html/plain-text';
import { textsOfExtract, type ZelvaneExtract } from '../extract/extract';
import { buildTopicDigest, digestLimit } from '../extract/topic-digest';
import { cutAtWholeLine } from '../extract/whole-lines';
import { ZelvaneAiService, type ExtractRequest } from '../extract/zelvane-ai.service';
import { ReferenceTopics } from '../reference-topic';
import { topicTexts, zelvaneTexts } from '../texts';
import { buildTopicModel, type ZelvaneTopicModel } from '../topic/topic-model';

export type ZelvaneAiStatus = 'idle' | 'loading' | 'ready' | 'error';

const statusLabels: Readonly<Record<ZelvaneAiStatus, string>> = {
  idle: '',
  loading: topicTexts.extracting,
  ready: '',
  error: topicTexts.noExtract,
};

/** The topic on the page, and what the server draws out of it. */
@Injectable()
export class ShownTopic {
  private readonly zelvaneAi = inject(ZelvaneAiService);
  private readonly router = inject(Router);
  private readonly topics = inject(ReferenceTopics);
  private readonly loads = latestRequest();
  readonly loading = signal(true);
  readonly errorMessage = signal('');
  readonly model = signal<ZelvaneTopicModel | null>(null);
  readonly extract = signal<ZelvaneExtract | null>(null);
  /** Doses and other measures of the extract that its topic nowhere holds. */
  readonly unknownMeasures = signal<readonly string[]>([]);
  readonly aiStatus = signal<ZelvaneAiStatus>('idle');
  readonly aiStatusLabel = computed(() => statusLabels[this.aiStatus()]);
  readonly displayTags = computed(() => {
    const tags = this.extract()?.tags ?? [];
    // The topic's own tags fill in until the extract arrives, and also when it brings an empty
    // list.
    return tags.length ? tags : (this.model()?.tags ?? []);
  });

  /** `onShown` runs once the topic can be read; the extract follows. */
  async loadTopic(contentId: string, title: string, onShown: (model: ZelvaneTopicModel) => void): Promise<void> {
    // Begun before the id is checked, so that even a call without an id makes an earlier load
    // stale.
    const isCurrent = this.loads.begin();
    this.loading.set(!!contentId);
    this.errorMessage.set(contentId ? '' : zelvaneTexts.missingId);
    this.model.set(null);
    this.extract.set(null);
    this.unknownMeasures.set([]);
    this.aiStatus.set('idle');
    if (!contentId) return;
    const topic = await this.topics.load(contentId);
    if (!isCurrent()) return;
    this.loading.set(false);
    if ('failure' in topic) {
      // A null failure means the reader has to sign in first; the present address goes along. The
      // message below then falls back to the general one.
      if (topic.failure === null) void openPage(this.router, signInFirst(this.router.url));
      this.errorMessage.set(topic.failure ?? zelvaneTexts.topicFailed);
      return;
    }
    const { html, bookVersion } = topic;
    // The title the topic brings wins; the one passed in serves when that is empty.
    const model = buildTopicModel(topic.title || title, html);
    this.model.set(model);
    onShown(model);
    // A digest that is blank falls back to the plain text of the topic, cut at a whole line within
    // the same limit.
    const text = buildTopicDigest(html, model.title).trim() || cutAtWholeLine(htmlToPlainText(html), digestLimit);
    await this.loadExtract({ text, title: model.title, bookId: uptodateBookId, contentId, bookVersion }, html, isCurrent);
  }

  private async loadExtract(request: ExtractRequest, html: string, isCurrent: () => boolean): Promise<void> {
    // Without text nothing is asked, and the state goes straight to error.
    this.aiStatus.set(request.text ? 'loading' : 'error');
    if (!request.text) return;
    const result = await firstValueFrom(this.zelvaneAi.extract(request));
    // The check for unknown measures runs before the extract is published, and in pieces, since a
    // long topic takes time to read.
    const unknown = result && (await inPieces(unknownIn(result.extract, request.title, html), isCurrent));
    // Asked again, as the topic may have changed during the request or the check.
    if (!isCurrent()) return;
    // Set together with the extract, so its cards do not appear before the measures missing from
    // the topic are known.
    this.unknownMeasures.set(unknown ?? []);
    this.extract.set(result?.extract ?? null);
    this.aiStatus.set(result ? 'ready' : 'error');
  }
}

/**
 * Both `yield*` hand on the pauses of the inner work. The title counts as part of the topic, so a
 * measure found only there is not reported.
 */
function* unknownIn(extract: ZelvaneExtract, title: string, html: string): Pieces<string[]> {
  return yield* unknownMeasures(textsOfExtract(extract).join('\n'), `${title}\n${yield* longPlainText(html)}`);
}
