import { inject, Injectable } from '@angular/core';
import { inPieces, nextTask } from '../../core/ui/in-pieces';
import { TranslateCancelledError } from '../ai-errors';
import type { ContentAiContext } from '../content-ai-records';
import { mapWithConcurrency } from '../map-with-concurrency';
import { MarkedArticle } from '../markup/marked-article';
import type { TranslationBlock, TranslationPlan } from '../markup/translation-plan';
import { buildTranslationBatches, packBlocks, type TranslationBatch } from '../markup/translation-prompts';
import { TranslationRun } from '../translation-run';
import { Translator } from '../translator';
import { BlockRequests, type BlockAnswer } from './block-requests';

export interface BlocksTranslation {
  html: string;
  /** How many blocks turned Persian. */
  translated: number;
  /** How many got no answer, or one that is partly English: only without any is the translation whole. */
  missing: number;
  /** Why the server did not translate the rest, if it told. */
  refusal?: Error;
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

  /** Ends at once with the signal, and then asks nothing more. */
  async translate(
    plan: TranslationPlan,
    context: ContentAiContext,
    { signal, singly, onProgress }: TranslateBlocksOptions = {},
  ): Promise<BlocksTranslation> {
    const article = await inPieces(MarkedArticle.read(plan));
    const run = new TranslationRun(this.translator, context, { selection: true, signal });
    const requests = new BlockRequests(run);
    let translated = 0;
    let missing = 0;
    const take = (block: TranslationBlock, answer: BlockAnswer) => {
      if (answer === 'unchanged') return;
      const isApplied = answer !== 'missing' && article.applyBlockTranslation(block, answer.texts);
      if (isApplied) translated++;
      if (!isApplied || !answer.isWhole) missing++;
    };
    const translateBatch = async (batch: TranslationBatch) => {
      // The first ones are asked for at the same time: a page answers keys and taps between them.
      await nextTask();
      const answers = await requests.requestBatchTranslation(batch);
      if (signal?.aborted) throw new TranslateCancelledError();
      const before = translated;
      batch.blocks.forEach((block, place) => take(block, answers[place]));
      if (translated > before) onProgress?.(translated, () => article.html);
    };
    // The same batches in each try: what one of them was answered is known to the next.
    const batches = singly
      ? plan.blocks.flatMap((block) => buildTranslationBatches([block]))
      : await inPieces(packBlocks(plan.blocks));
    await mapWithConcurrency(batches, translateBatch, singly ?? batchesAtATime);
    const { refusal } = run;
    return { html: article.html, translated, missing, ...(refusal && { refusal }) };
  }
}
