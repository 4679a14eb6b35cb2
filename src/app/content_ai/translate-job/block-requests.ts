import { mapWithConcurrency } from '../map-with-concurrency';
import { linesInEnglish, partsOf, translatedTexts, type BlockTexts } from '../markup/block-answer';
import { isCitation, isEnglishProse, isUntranslatedResult } from '../markup/english-text';
import { markedTexts, textMarkers } from '../markup/markers';
import type { TranslationBlock } from '../markup/translation-plan';
import {
  buildBatchTranslationPrompt,
  buildBlockTranslationPrompt,
  buildTranslationBatches,
  splitBatchReply,
  type TranslationBatch,
} from '../markup/translation-prompts';
import type { TranslationRun } from '../translation-run';

/** The texts of a block, "unchanged" (names, references), or "missing" when nobody gave them whole. */
export type BlockAnswer = BlockTexts | 'unchanged' | 'missing';

const retriesAtATime = 2;

/** What one translation asks of the translator, and what it makes of the answers. */
export class BlockRequests {
  constructor(private readonly run: TranslationRun) {}

  /** The answers in the order of the blocks. Those that came back damaged are asked once more, alone. */
  async requestBatchTranslation(batch: TranslationBatch): Promise<BlockAnswer[]> {
    const { blocks } = batch;
    const reply = blocks.length > 1 ? await this.askTogether(batch) : undefined;
    const answers = splitBatchReply(reply ?? '', blocks);
    const names = await this.askForNamesAgain(blocks, answers);
    return mapWithConcurrency(
      blocks,
      async (block) => {
        const answer = names.has(block) ? 'unchanged' : await this.answerFor(block, answers.get(block.id));
        return typeof answer === 'object' ? this.withoutEnglishLines(block, answer) : answer;
      },
      retriesAtATime,
    );
  }

  /**
   * What came back in English has a second try, all of it in one request: there may be headings among the names. Ends with
   * those that are names.
   */
  private async askForNamesAgain(blocks: readonly TranslationBlock[], answers: Map<number, string>) {
    const isSame = (block: TranslationBlock) =>
      judge(block, answers.get(block.id)) === 'unchanged' && !isCitation(wordsOf(block));
    const [same] = buildTranslationBatches(blocks.filter(isSame));
    if (!same || same.blocks.length < 2) return new Set<TranslationBlock>();
    const reply = await this.run.ask(buildBatchTranslationPrompt(same));
    for (const [id, answer] of splitBatchReply(reply ?? '', same.blocks)) answers.set(id, answer);
    return new Set(same.blocks.filter((block) => isSame(block) && !isEnglishProse(wordsOf(block))));
  }

  /** Blocks that were answered alone when their batch was not are left out. */
  private async askTogether(batch: TranslationBatch): Promise<string | undefined> {
    const known = await this.run.find(buildBatchTranslationPrompt(batch));
    if (known) return known;
    const alone = await Promise.all(batch.blocks.map((block) => this.run.find(buildBlockTranslationPrompt(block))));
    const [rest] = buildTranslationBatches(batch.blocks.filter((_, place) => !alone[place]));
    return rest?.blocks.length > 1 ? this.run.ask(buildBatchTranslationPrompt(rest)) : undefined;
  }

  /** A heading or a cell that came back in English among others is asked for once more, by itself. */
  private async withoutEnglishLines(block: TranslationBlock, texts: BlockTexts): Promise<BlockTexts> {
    const lines = linesInEnglish(block, texts);
    if (!lines.length || lines.length === partsOf(block).length) return texts;
    const answers = await this.requestEach(lines);
    return new Map([...texts, ...answers.flatMap((answer) => (typeof answer === 'object' ? [...answer] : []))]);
  }

  private async requestEach(parts: readonly TranslationBlock[]): Promise<BlockAnswer[]> {
    const answers: BlockAnswer[] = [];
    for (const batch of buildTranslationBatches(parts)) answers.push(...(await this.requestBatchTranslation(batch)));
    return answers;
  }

  private async answerFor(block: TranslationBlock, first: string | undefined): Promise<BlockAnswer> {
    const source = wordsOf(block);
    const together = judge(block, first);
    if (together && (together !== 'unchanged' || isCitation(source))) return together;
    const isUsable = (reply: string) => {
      const answer = judge(block, reply);
      return answer === 'unchanged' ? !isEnglishProse(source) : !!answer;
    };
    const prompt = buildBlockTranslationPrompt(block);
    let reply = await this.run.ask(prompt, isUsable);
    // What was not sent with others before has a second try, too: translators err once, and seldom twice alike.
    const isFirst = first === undefined && partsOf(block).length < 2;
    if (reply && isFirst && !judge(block, reply)) reply = await this.run.askAnew(prompt);
    if (!reply) return 'missing';
    const alone = judge(block, reply);
    if (!alone) return this.requestParts(block);
    return alone === 'unchanged' && isEnglishProse(source) ? 'missing' : alone;
  }

  /** Where texts run into each other, each line, and at last each text, is asked for by itself. */
  private async requestParts(block: TranslationBlock): Promise<BlockAnswer> {
    const parts = partsOf(block);
    if (parts.length < 2) return 'missing';
    const answers = await this.requestEach(parts);
    if (answers.includes('missing')) return 'missing';
    if (answers.every((answer) => answer === 'unchanged')) return 'unchanged';
    const textsOf = (answer: BlockAnswer, place: number) =>
      typeof answer === 'object' ? answer : markedTexts(parts[place].sourceText);
    return new Map(answers.flatMap((answer, place) => [...textsOf(answer, place)]));
  }
}

const wordsOf = ({ sourceText }: TranslationBlock) => [...markedTexts(sourceText).values()].join(' ');

/** Null without a usable answer. */
function judge(block: TranslationBlock, reply: string | undefined): BlockTexts | 'unchanged' | null {
  const texts = reply ? translatedTexts(block, reply) : null;
  const marked = texts && [...texts].map(([number, text]) => textMarkers(number, text)).join('');
  return marked && isUntranslatedResult(block.sourceText, marked) ? 'unchanged' : texts;
}
