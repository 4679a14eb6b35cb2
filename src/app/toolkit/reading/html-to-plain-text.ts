import { foldSpaces } from '../../core/text/fold-text';
import { isLayoutElement } from '../html/layout-elements';
import { readHtml } from '../html/read-html';

/** The text of an article with its paragraphs apart, as it goes to the AI and into comparisons. */
export function htmlToPlainText(html: string): string {
  const source = html.trim();
  if (!source) return '';
  if (typeof DOMParser === 'undefined') return foldSpaces(source.replace(/<[^>]*>/g, ' '));
  return readableText(readHtml(source).body)
    .replace(/[^\S\n]+\n/g, '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}

/**
 * The text content, in which words that the page shows apart never run together: two cells "5" and "10" without a
 * blank between their tags would otherwise read as 510.
 */
function readableText(body: HTMLElement): string {
  const parts: string[] = [];
  let separator = '';
  const partWith = (own: string) => (separator = own === '\n' ? own : separator || own);
  const collect = (parent: Node) => {
    for (const node of parent.childNodes) {
      if (node.nodeType === Node.TEXT_NODE) {
        const text = (node as Text).data;
        if (separator && /^\S/.test(text) && /\S$/.test(parts[parts.length - 1] ?? ' ')) parts.push(separator);
        parts.push(text);
        separator = '';
      } else if (node.nodeName === 'BR') {
        partWith('\n');
      } else if (node.nodeType === Node.ELEMENT_NODE && !/^(script|style)$/i.test(node.nodeName)) {
        const own = /^T[DH]$/.test(node.nodeName) ? ' ' : isLayoutElement(node) ? '\n' : '';
        partWith(own);
        collect(node);
        partWith(own);
      }
    }
  };
  collect(body);
  return parts.join('');
}
