import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { betweenBlockMarkers, blockMarkers } from './markers';
import { countBlockPlainCharacters, type TranslationBlock } from './translation-plan';

/** The blocks of one request. */
export interface TranslationBatch {
  blocks: TranslationBlock[];
  sourceText: string;
  plainCharCount: number;
}

const batchCharacters = 6400;

const translatorInstruction =
  [
    'Fluent medical Persian: you MUST translate EVERY English word/phrase inside <<TX|n>>…<</TX|n>> markers to Persian, including short outline/TOC labels, figure/graphic/table link titles, footnotes/legends, and actions (SUMMARY→خلاصه، INTRODUCTION→مقدمه، Figure 1→شکل ۱، View in article→مشاهده در مقاله، Abbreviations→مخفف\u200cها، Technical Note→نکته فنی، Source→منبع، COMPONENTS OF ALLERGEN EXTRACTS→اجزای عصاره آلرژن).',
    'Never copy English prose unchanged.',
    'Keep medical abbreviations and units in English unchanged (PAC, PRA, DRC, ARR, SI, IgE, ELISA, BAU, ng/dL, pmol/L, mU/L, ng/L, ng/mL, and similar).',
    'Keep Latin drug names, author names, journal names, and DOIs/URLs in English.',
    'Keep every HTML tag, attribute, href/data-* value, and marker (<<TX|n>>, <</TX|n>>, <<BLK|n>>, <</BLK|n>>, <<MX|n>>) exactly unchanged; never invent <> debris.',
  ].join(' ') + '\n\n';

/** Some answers begin with the whole question. */
export function stripInstructionPrefix(text: string): string {
  return text.startsWith(translatorInstruction) ? text.slice(translatorInstruction.length) : text;
}

/** Packs blocks into requests of a size that the translator answers whole. A longer block goes alone. */
export function buildTranslationBatches(blocks: readonly TranslationBlock[]): TranslationBatch[] {
  return atOnce(packBlocks(blocks));
}

/** The same for the blocks of a chapter that may be long. */
export function* packBlocks(blocks: readonly TranslationBlock[]): Pieces<TranslationBatch[]> {
  const batches: TranslationBatch[] = [];
  for (const block of blocks) {
    const length = countBlockPlainCharacters(block);
    const text = blockMarkers(block.id, block.sourceText);
    const last = batches.at(-1);
    if (last && last.plainCharCount + length <= batchCharacters) {
      last.blocks.push(block);
      last.sourceText += `\n${text}`;
      last.plainCharCount += length;
    } else {
      batches.push({ blocks: [block], sourceText: text, plainCharCount: length });
    }
    yield;
  }
  return batches;
}

export function buildBatchTranslationPrompt(batch: TranslationBatch): string {
  return translatorInstruction + batch.sourceText;
}

export function buildBlockTranslationPrompt(block: TranslationBlock): string {
  return translatorInstruction + block.sourceText;
}

/** The answers of a batch by block id; blocks that came back without both markers are missing. */
export function splitBatchReply(reply: string, blocks: readonly TranslationBlock[]): Map<number, string> {
  const answers = betweenBlockMarkers(stripInstructionPrefix(reply));
  return new Map(blocks.flatMap(({ id }) => (answers.has(id) ? [[id, answers.get(id)!] as const] : [])));
}
