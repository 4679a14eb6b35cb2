import { foldSpaces } from '../../core/text/fold-text';
import { readHtml } from '../../toolkit/html/read-html';
import { textNodesUnder } from '../../toolkit/html/text-nodes';
import { isFaithful } from '../faithful/stand-in';
import { countPersianLetters, isTranslatableEnglishText, isUntranslatedResult } from '../markup/english-text';
import { addGraphicLinkLabels } from '../markup/media';
import { lookupOutlineLabel, outlineLabelByWords } from './outline-labels';

/** The English headings of an outline, and the outline with their translations. */
export interface OutlineTextSet {
  texts: string[];
  /** Takes translations in the order of `texts`. Forced, headings without one are put together from known words. */
  finish(translations: readonly string[], force?: boolean): string;
  remainingEnglishCount(): number;
}

/** Persian headings keep drug names and short forms. */
function isEnglishLabel(text: string): boolean {
  return isTranslatableEnglishText(text) && countPersianLetters(text) < (text.match(/[a-z]/gi)?.length ?? 0);
}

export function isTranslatedLabel(label: string, translation: string): boolean {
  return !!translation.trim() && !isUntranslatedResult(label, translation) && isFaithful(label, translation);
}

/** A translation that is one, else the heading as the dictionary knows it, else nothing. */
export function acceptedLabel(label: string, translation = ''): string {
  return isTranslatedLabel(label, translation) ? translation.trim() : (lookupOutlineLabel(label) ?? '');
}

export function extractOutlineTexts(html: string): OutlineTextSet {
  const { body } = readHtml(html);
  addGraphicLinkLabels(body);
  const englishNodes = () => textNodesUnder(body, 'script, style, noscript').filter(({ data }) => isEnglishLabel(data));
  const nodes = englishNodes();
  const texts = nodes.map((node) => foldSpaces(node.data));
  return {
    texts,
    finish(translations, force = false) {
      nodes.forEach((node, index) => {
        const label = texts[index];
        const text = acceptedLabel(label, translations[index]) || (force ? outlineLabelByWords(label) : null);
        if (text) node.data = node.data.replace(/\S[^]*\S|\S/, () => text);
      });
      return body.innerHTML;
    },
    remainingEnglishCount: () => englishNodes().length,
  };
}
