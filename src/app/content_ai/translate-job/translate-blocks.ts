import { inject, Injectable } from '@angular/core';
import { TranslateCancelledError } from '../ai-errors';
import type { ContentAiContext } from '../content-ai-records';
import { mapWithConcurrency } from '../map-with-concurrency';
import { isUntranslatedResult } from '../markup/english-text';
import { MarkedArticle, translatedTexts } from '../markup/marked-article';
import type { TranslationBlock, TranslationPlan } from '../markup/translation-plan';
import {
  buildBatchTranslationPrompt,
  buildTranslationBatches,
  splitBatchReply,
  type TranslationBatch,
} from '../markup/translation-prompts';
import { orNothing, Translator } from '../translator';

/** What became of a block: its translation, "unchanged" (names, references), or "missing" when nobody answered. */
type BlockAnswer = { text: string } | 'unchanged' | 'missing';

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
  /** After each answer; `html` is the article as far as it got. */
  onProgress?: (translated: number, html: string) => void;
}

const batchesAtATime = 8;
const retriesAtATime = 2;

/** Has the blocks of an article translated, several requests at a time. */
@Injectable({ providedIn: 'root' })
export class BlockTranslator {
  private readonly translator = inject(Translator);

  /** Ends with the server's refusal, or when the signal ends, and then asks nothing more. */
  async translate(
    plan: TranslationPlan,
    context: ContentAiContext,
    { signal, singly, onProgress }: TranslateBlocksOptions = {},
  ): Promise<BlocksTranslation> {
    const article = new MarkedArticle(plan);
    const run = new AbortController();
    const stop = () => run.abort();
    signal?.addEventListener('abort', stop);
    if (signal?.aborted) stop();
    let translated = 0;
    let missing = 0;
    const translateBatch = async (batch: TranslationBatch) => {
      const answers = await this.requestBatchTranslation(batch, context, run.signal);
      if (run.signal.aborted) throw new TranslateCancelledError();
      const before = translated;
      batch.blocks.forEach((block, index) => {
        const answer = answers[index];
        if (answer === 'missing') missing++;
        else if (answer !== 'unchanged' && article.applyBlockTranslation(block, answer.text)) translated++;
      });
      if (translated > before) onProgress?.(translated, article.html);
    };
    try {
      const batches = singly ? plan.blocks.flatMap((block) => buildTranslationBatches([block])) : buildTranslationBatches(plan.blocks);
      await mapWithConcurrency(batches, translateBatch, singly ?? batchesAtATime);
      return { html: article.html, translated, missing };
    } finally {
      stop();
      signal?.removeEventListener('abort', stop);
    }
  }

  /** The answers in the order of the batch's blocks. Those that came back damaged are asked once more, alone. */
  private async requestBatchTranslation(
    batch: TranslationBatch,
    context: ContentAiContext,
    signal: AbortSignal,
  ): Promise<BlockAnswer[]> {
    const replies = batch.blocks.length > 1 ? await this.askTogether(batch, context, signal) : new Map<number, string>();
    const answerFor = async (block: TranslationBlock): Promise<BlockAnswer> => {
      const first = judge(block, replies.get(block.id));
      if (typeof first === 'object') return first;
      const reply = await orNothing(this.translator.requestSingleBlockTranslation(block, context, signal));
      return judge(block, reply);
    };
    return mapWithConcurrency(batch.blocks, answerFor, retriesAtATime);
  }

  private async askTogether(batch: TranslationBatch, context: ContentAiContext, signal: AbortSignal) {
    const prompt = buildBatchTranslationPrompt(batch);
    const known = this.translator.getCachedTranslation(prompt);
    const reply = known ?? (await orNothing(this.translator.requestTranslation(prompt, context, { selection: true, signal })));
    return splitBatchReply(reply ?? '', batch.blocks);
  }
}

function judge(block: TranslationBlock, reply: string | undefined): BlockAnswer {
  if (!reply || !translatedTexts(block, reply)) return 'missing';
  return isUntranslatedResult(block.sourceText, reply) ? 'unchanged' : { text: reply };
}
