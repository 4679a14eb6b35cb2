import { isLayoutElement } from './layout-elements';

const unseen = /(?:^|;)\s*(?:display\s*:\s*none|visibility\s*:\s*(?:hidden|collapse))/i;
const apart =
  /(?:^|;)\s*(?:display\s*:\s*(?:block|flex|grid|table|list-item|flow-root)|float\s*:\s*(?:left|right|inline)|position\s*:\s*(?:absolute|fixed))/i;
const inLine = /(?:^|;)\s*display\s*:\s*(?:inline|contents)/i;

/** Whether the author hid an element: the key by which a column is sorted, for one. */
export const hidesText = (style: string) => unseen.test(style);

/** The same for selectors, for the ways in which publishers write it. */
export const hiddenByStyle = ['display:none', 'display: none', 'visibility:hidden', 'visibility: hidden']
  .map((style) => `[style*="${style}" i]`)
  .join();

/**
 * The tag, in capitals, as which an element is read: a span that its style makes a block stands apart from its neighbours,
 * a block that stands in the line does not, and raised text is a power.
 */
export function nameAsShown(name: string, style: string): string {
  if (!style || /^(?:TABLE|TBODY|THEAD|TFOOT|TR|TD|TH|PRE)$/.test(name)) return name;
  if (isLayoutElement({ nodeName: name })) return inLine.test(style) ? 'SPAN' : name;
  const script = /vertical-align\s*:\s*(su[pb])/i.exec(style);
  return apart.test(style) ? 'DIV' : (script?.[1].toUpperCase() ?? name);
}
