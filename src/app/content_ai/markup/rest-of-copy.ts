import type { Pieces } from '../../core/ui/in-pieces';
import { linesInEnglish } from './block-answer';
import { holdsEnglishWords, isCitation, isEnglishProse } from './english-text';
import { markedTexts } from './markers';
import { planTranslation, type TranslationPlan } from './translation-plan';

/** A line with another dose than its source stands there in English again, and may have no other words. */
const isLeft = (text: string) => isEnglishProse(text) || (/\d/.test(text) && holdsEnglishWords(text) && !isCitation(text));

/** What a copy that somebody else made has left in English; its Persian stays as it is. */
export function* planRestOfCopy(copy: string): Pieces<TranslationPlan> {
  const { blocks, markedHtml } = yield* planTranslation(copy, { wholeTables: false });
  return { blocks: blocks.filter((block) => linesInEnglish(block, markedTexts(block.sourceText), isLeft).length), markedHtml };
}
