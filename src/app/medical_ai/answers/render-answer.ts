import { escapeHtml } from '../../toolkit/html/escape-html';
import { stripSlidesJsonBlocks } from '../media/slide-deck';
import { renderInlineEmphasis } from './emphasis';
import { parseMarkdownBlocks, type MarkdownBlock } from './markdown-blocks';
import { renderTable } from './markdown-tables';

/** Elements of the six levels of headings: the page and each answer have one of their own. */
const headings = ['h3', 'h3', 'h4', 'h5', 'h6', 'h6'];

function renderBlock(block: MarkdownBlock, isLead: boolean): string {
  switch (block.kind) {
    case 'heading': {
      const tag = headings[block.level - 1];
      return `<${tag} class="md-h${block.level}">${renderInlineEmphasis(block.text)}</${tag}>`;
    }
    case 'section':
      return `<h3 class="md-section-title">${renderInlineEmphasis(block.text)}</h3>`;
    case 'paragraph':
      return `<p class="md-p${isLead ? ' md-p--lead' : ''}">${renderInlineEmphasis(block.text)}</p>`;
    case 'ul':
      return `<ul class="md-ul">${block.items.map((item) => `<li class="md-li">${renderInlineEmphasis(item)}</li>`).join('')}</ul>`;
    case 'ol': {
      const items = block.items.map(
        ({ number, text }) => `<li class="md-li" value="${number}">${renderInlineEmphasis(text)}</li>`,
      );
      return `<ol class="md-ol">${items.join('')}</ol>`;
    }
    case 'table':
      return renderTable(block.header, block.align, block.rows);
  }
}

/** A message as HTML. All of its text is escaped first: it can bring no markup of its own. */
export function renderAnswerMarkdown(source: string): string {
  const text = stripSlidesJsonBlocks(source);
  if (!text) return '';
  const blocks = parseMarkdownBlocks(escapeHtml(text));
  const lead = blocks.findIndex(({ kind }) => kind === 'paragraph');
  return `<div class="md-prose">${blocks.map((block, place) => renderBlock(block, place === lead)).join('')}</div>`;
}
