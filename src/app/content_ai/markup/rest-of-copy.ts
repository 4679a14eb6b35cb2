import type { Pieces } from '../../core/ui/in-pieces';
import { linesInEnglish } from './block-answer';
import { markedTexts } from './markers';
import { planTranslation, type TranslationPlan } from './translation-plan';

/** What a copy that somebody else made has left in English; its Persian stays as it is. */
export function* planRestOfCopy(copy: string): Pieces<TranslationPlan> {
  const { blocks, markedHtml } = yield* planTranslation(copy, { wholeTables: false });
  return { blocks: blocks.filter((block) => linesInEnglish(block, markedTexts(block.sourceText)).length), markedHtml };
}
