import { mapWithConcurrency } from '../map-with-concurrency';
import { answeredLines, hasLines, linesInEnglish, partsOf, withAnswers, type BlockTexts } from '../markup/block-answer';
import { countPersianLetters, isCitation, isEnglishProse, isUntranslatedResult } from '../markup/english-text';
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

/** The texts of a block, "unchanged" (names, references), or "missing" when nobody gave any of its lines whole. */
export type BlockAnswer = { texts: BlockTexts; isWhole: boolean } | 'unchanged' | 'missing';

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
      async (block) => (names.has(block) ? 'unchanged' : this.answerFor(block, answers.get(block.id))),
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

  private async requestEach(parts: readonly TranslationBlock[]): Promise<BlockAnswer[]> {
    const answers: BlockAnswer[] = [];
    for (const batch of buildTranslationBatches(parts)) answers.push(...(await this.requestBatchTranslation(batch)));
    return answers;
  }

  private async answerFor(block: TranslationBlock, first: string | undefined): Promise<BlockAnswer> {
    const source = wordsOf(block);
    const together = judge(block, first);
    if (together && (together !== 'unchanged' || isCitation(source))) return this.complete(block, together);
    const isUsable = (reply: string) => {
      const answer = judge(block, reply);
      return answer === 'unchanged' ? !isEnglishProse(source) : !!answer || hasLines(block);
    };
    const prompt = buildBlockTranslationPrompt(block);
    let reply = await this.run.ask(prompt, isUsable);
    // What was not sent with others before has a second try, too: translators err once, and seldom twice alike.
    const isFirst = first === undefined && partsOf(block).length < 2;
    if (reply && isFirst && !judge(block, reply)) reply = await this.run.askAnew(prompt);
    if (!reply) return 'missing';
    const alone = judge(block, reply);
    if (alone === 'unchanged' && isEnglishProse(source)) return 'missing';
    if (alone) return this.complete(block, alone);
    // Where texts run into each other, each line, and at last each text, is asked for by itself.
    const parts = partsOf(block);
    return parts.length < 2 ? 'missing' : this.complete(block, { texts: markedTexts(block.sourceText), refused: parts });
  }

  /** Asks once more for the lines that need it, and for no others. */
  private async complete(block: TranslationBlock, answer: Judged | 'unchanged'): Promise<BlockAnswer> {
    if (answer === 'unchanged') return answer;
    const { texts, refused } = answer;
    if (!refused.length) return { texts, isWhole: true };
    const answers = await this.requestEach(refused);
    if (refused.length === partsOf(block).length && !answers.some((one) => typeof one === 'object')) {
      return answers.includes('missing') ? 'missing' : 'unchanged';
    }
    const found = new Map(answers.flatMap((one) => (typeof one === 'object' ? [...one.texts] : [])));
    const missing = refused.filter((_, place) => answers[place] === 'missing');
    const merged = withAnswers(block, texts, found, new Set(missing.flatMap(numbersOf)));
    return merged ? { texts: merged, isWhole: !missing.length } : 'missing';
  }
}

const wordsOf = ({ sourceText }: TranslationBlock) => [...markedTexts(sourceText).values()].join(' ');

/** What came back for a block, and the parts of it that need another answer. */
interface Judged {
  texts: BlockTexts;
  refused: TranslationBlock[];
}

/** Null without a usable answer. A heading or a cell that came back in English among others is refused, too. */
function judge(block: TranslationBlock, reply: string | undefined): Judged | 'unchanged' | null {
  const answer = reply ? answeredLines(block, reply) : null;
  if (!answer) return null;
  const { texts } = answer;
  const kept = [...texts].filter(([number]) => !answer.refused.has(number));
  const words = kept.map(([, text]) => text).join(' ');
  // Names of drugs stay English, and may be most of a short text or table, whose lines are looked at one by one.
  const isPersianWithNames = countPersianLetters(words) > 0 && (hasLines(block) || !isEnglishProse(words));
  const marked = kept.map(([number, text]) => textMarkers(number, text)).join('');
  if (!isPersianWithNames && isUntranslatedResult(block.sourceText, marked)) return answer.refused.size ? null : 'unchanged';
  const english = linesInEnglish(block, texts);
  if (!hasLines(block)) return english.length ? 'unchanged' : { texts, refused: [] };
  const refused = new Set([...answer.refused, ...english.flatMap(numbersOf)]);
  return { texts, refused: partsOf(block).filter((line) => numbersOf(line).some((number) => refused.has(number))) };
}

const numbersOf = ({ sourceText }: TranslationBlock) => [...markedTexts(sourceText).keys()];
