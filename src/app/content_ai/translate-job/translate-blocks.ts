import { inject, Injectable } from '@angular/core';
import { inPieces, nextTask } from '../../core/ui/in-pieces';
import { TranslateCancelledError } from '../ai-errors';
import type { ContentAiContext } from '../content-ai-records';
import { mapWithConcurrency } from '../map-with-concurrency';
import { MarkedArticle } from '../markup/marked-article';
import type { TranslationPlan } from '../markup/translation-plan';
import { buildTranslationBatches, packBlocks, type TranslationBatch } from '../markup/translation-prompts';
import { TranslationRun } from '../translation-run';
import { Translator } from '../translator';
import { BlockRequests, type BlockAnswer } from './block-requests';

export interface BlocksTranslation {
  html: string;
  /** How many blocks turned Persian. */
  translated: number;
  /** How many got no answer: only without any is the translation whole. */
  missing: number;
}

export interface TranslateBlocksOptions {
  signal?: AbortSignal;
  /** Asks for each block by itself, this many at a time. */
  singly?: number;
  /** After each answer; `html` makes the article as far as it got, which takes a while for a long one. */
  onProgress?: (translated: number, html: () => string) => void;
}

const batchesAtATime = 8;

/** Has the blocks of an article translated, several requests at a time. */
@Injectable({ providedIn: 'root' })
export class BlockTranslator {
  private readonly translator = inject(Translator);
  /** What was answered for the last article that did not get whole: the next try asks for the rest only. */
  private unfinished = { markedHtml: '', answers: new Map<number, BlockAnswer>() };

  /** Ends with the server's refusal, or when the signal ends, and then asks nothing more. */
  async translate(
    plan: TranslationPlan,
    context: ContentAiContext,
    { signal, singly, onProgress }: TranslateBlocksOptions = {},
  ): Promise<BlocksTranslation> {
    const article = await inPieces(MarkedArticle.read(plan));
    const answers = singly ? new Map<number, BlockAnswer>() : this.answersFor(plan);
    const isMissing = (id: number) => !answers.has(id);
    let translated = 0;
    const take = (id: number, answer: BlockAnswer) => {
      if (answer === 'missing') return;
      const isApplied = answer !== 'unchanged' && article.applyBlockTranslation(plan.blocks[id], answer);
      if (isApplied) translated++;
      if (isApplied || answer === 'unchanged') answers.set(id, answer);
    };
    for (const [id, answer] of answers) take(id, answer);

    const run = new AbortController();
    const stop = () => run.abort();
    signal?.addEventListener('abort', stop);
    if (signal?.aborted) stop();
    const requests = new BlockRequests(new TranslationRun(this.translator, context, { selection: true, signal: run.signal }));
    const translateBatch = async (batch: TranslationBatch) => {
      // The first ones are asked for at the same time: a page answers keys and taps between them.
      await nextTask();
      const batchAnswers = await requests.requestBatchTranslation(batch);
      if (run.signal.aborted) throw new TranslateCancelledError();
      const before = translated;
      batch.blocks.forEach(({ id }, place) => take(id, batchAnswers[place]));
      if (translated > before) onProgress?.(translated, () => article.html);
    };
    try {
      const rest = plan.blocks.filter(({ id }) => isMissing(id));
      const batches = singly ? rest.flatMap((block) => buildTranslationBatches([block])) : await inPieces(packBlocks(rest));
      await mapWithConcurrency(batches, translateBatch, singly ?? batchesAtATime);
      const missing = plan.blocks.filter(({ id }) => isMissing(id)).length;
      if (!singly && !missing) this.unfinished = { markedHtml: '', answers: new Map() };
      return { html: article.html, translated, missing };
    } finally {
      stop();
      signal?.removeEventListener('abort', stop);
    }
  }

  private answersFor({ markedHtml }: TranslationPlan): Map<number, BlockAnswer> {
    if (this.unfinished.markedHtml !== markedHtml) this.unfinished = { markedHtml, answers: new Map() };
    return this.unfinished.answers;
  }
}
