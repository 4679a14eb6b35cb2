import { readHtml } from '../../toolkit/html/read-html';
import { sanitiseHtml } from '../../toolkit/html/sanitise';
import { holdsEnglishWords } from './english-text';
import { markedTexts, withoutMarkers } from './markers';
import { blockAttribute, blockTextNodes, type TranslationBlock, type TranslationPlan } from './translation-plan';

/**
 * The texts of a translated block in the order of its source's texts; null when one of them is missing. What the
 * translator made of the markup between them does not matter: only words ever go back into an article.
 */
export function translatedTexts(block: TranslationBlock, translation: string): string[] | null {
  const sources = markedTexts(block.sourceText);
  const answers = markedTexts(translation);
  if (sources.size === 1 && !answers.size) answers.set(0, withoutMarkers(translation));
  const texts = [...sources].map(([number, source]) => {
    const text = answers.get(number)?.trim();
    return text || (holdsEnglishWords(source) ? null : source);
  });
  return texts.every((text) => text !== null) ? texts : null;
}

/** An article while its blocks turn Persian one after another. Links, pictures and every other tag stay as they were. */
export class MarkedArticle {
  private readonly body: HTMLElement;
  private readonly textNodes = new Map<number, Text[]>();

  constructor({ markedHtml }: Pick<TranslationPlan, 'markedHtml'>) {
    this.body = readHtml(markedHtml).body;
    // Found before anything changes: a block may hold others, which are translated by themselves too.
    for (const element of this.body.querySelectorAll(`[${blockAttribute}]`)) {
      this.textNodes.set(Number(element.getAttribute(blockAttribute)), blockTextNodes(element));
    }
  }

  /** Puts a translated block into its place; false, and nothing changes, when it is not whole. */
  applyBlockTranslation(block: TranslationBlock, translation: string): boolean {
    const texts = translatedTexts(block, translation);
    const nodes = this.textNodes.get(block.id);
    if (!texts || nodes?.length !== texts.length) return false;
    nodes.forEach((node, index) => {
      const [, before, after] = /^(\s*)[^]*?(\s*)$/.exec(node.data) ?? ['', '', ''];
      node.data = before + texts[index].trim() + after;
    });
    return true;
  }

  /** What can be shown and kept of it now. */
  get html(): string {
    const copy = this.body.cloneNode(true) as HTMLElement;
    for (const element of copy.querySelectorAll(`[${blockAttribute}]`)) element.removeAttribute(blockAttribute);
    return sanitiseHtml(copy.innerHTML);
  }
}
