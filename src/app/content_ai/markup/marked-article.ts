import type { Pieces } from '../../core/ui/in-pieces';
import { readLongHtml } from '../../toolkit/html/read-html';
import { sanitiseRead } from '../../toolkit/html/sanitise';
import type { BlockTexts } from './block-answer';
import {
  blockAttribute,
  blockTextNodes,
  removeBlockMarks,
  type TranslationBlock,
  type TranslationPlan,
} from './translation-plan';
import { followWordOrder } from './word-order';

/** An article while its blocks turn Persian one after another. Links, pictures and every other tag stay as they were. */
export class MarkedArticle {
  private readonly textNodes = new Map<number, Text[]>();

  private constructor(private readonly body: HTMLElement) {}

  static *read({ markedHtml }: Pick<TranslationPlan, 'markedHtml'>): Pieces<MarkedArticle> {
    const { body } = yield* readLongHtml(markedHtml);
    const article = new MarkedArticle(body);
    // Found before anything changes: a block may hold others, which are translated by themselves too.
    for (const element of body.querySelectorAll(`[${blockAttribute}]`)) {
      article.textNodes.set(Number(element.getAttribute(blockAttribute)), blockTextNodes(element));
      yield;
    }
    return article;
  }

  /** Puts a translated block into its place; false, and nothing changes, when it has none here. */
  applyBlockTranslation(block: TranslationBlock, translated: BlockTexts): boolean {
    const nodes = this.textNodes.get(block.id);
    if (nodes?.length !== translated.size) return false;
    for (const [number, text] of translated) {
      const [, before, after] = /^(\s*)[^]*?(\s*)$/.exec(nodes[number].data) ?? ['', '', ''];
      nodes[number].data = before + text.trim() + after;
    }
    followWordOrder(nodes, [...translated.keys()]);
    return true;
  }

  /** What can be shown and kept of it now. */
  get html(): string {
    const copy = this.body.cloneNode(true) as HTMLElement;
    removeBlockMarks(copy);
    return sanitiseRead(copy.innerHTML);
  }
}
