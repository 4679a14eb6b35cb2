/*
 * Puts a table on the clipboard as a styled HTML page with plain text beside it. Both forms are
 * built from one cleaned copy of the element, then up to four ways of writing are tried until one
 * reports success. The two that carry HTML come before the two that carry text alone. A way that
 * fails answers false instead of throwing, which lets the next one run.
 */
import { plainTextOf } from '../html/plain-text';
import { copyWithoutControls } from './table-markup';

/** Word processors take these over into the pasted table. */
const pastedStyles = (start: 'left' | 'right') => `
table { border-collapse: collapse; width: 100%; }
th, td { border: 1px solid #9aa5a0; padding: 6px 8px; text-align: ${start}; vertical-align: top; }
th { background: #eef1ef; font-weight: bold; }
p { margin: 0.5rem 0; }`;

interface TableCopy {
  html: string;
  text: string;
}

/** Copies a table as a table, with its plain text beside it; rejects when no way of copying worked. */
export async function copyTableToClipboard(element: HTMLElement): Promise<void> {
  const content = copyWithoutControls(element);
  const text = plainTextOf(content);
  // An empty table inside the element still counts as content.
  if (!text && !element.querySelector('table')) throw new Error('No table content to copy.');
  const styles = pastedStyles(content.dir === 'rtl' ? 'right' : 'left');
  const html = `<!DOCTYPE html><html><head><meta charset="utf-8"><style>${styles}</style></head><body>${content.outerHTML}</body></html>`;
  const copy = { html, text };
  // `editable` moves `content` into its stage, so `html` and `text` have to be finished before
  // this chain starts.
  const copied =
    (await writeRich(copy)) || copySelected(editable(content), copy) || (await writePlain(text)) || copySelected(textArea(text));
  if (!copied) throw new Error('Could not copy table.');
}

async function writeRich({ html, text }: TableCopy): Promise<boolean> {
  if (typeof ClipboardItem === 'undefined' || !navigator.clipboard?.write) return false;
  const typed = (type: string, content: string) => ({ [type]: new Blob([content], { type }) });
  return succeeds(() =>
    navigator.clipboard.write([new ClipboardItem({ ...typed('text/html', html), ...typed('text/plain', text || ' ') })]),
  );
}

async function writePlain(text: string): Promise<boolean> {
  return !!navigator.clipboard?.writeText && succeeds(() => navigator.clipboard.writeText(text));
}

/**
 * Takes a function rather than a promise, so that an exception thrown while the clipboard item is
 * being built is caught like a rejected write.
 */
async function succeeds(write: () => Promise<void>): Promise<boolean> {
  try {
    await write();
    return true;
  } catch {
    return false;
  }
}

function editable(content: Node): HTMLElement {
  const stage = document.createElement('div');
  stage.contentEditable = 'true';
  stage.append(content);
  return stage;
}

function textArea(text: string): HTMLTextAreaElement {
  const stage = document.createElement('textarea');
  stage.value = text || ' ';
  return stage;
}

/**
 * The browser's older copy command, for pages without the clipboard service (plain http, old web views). It copies a
 * selection, so `stage` stands on the page for a moment, out of sight.
 */
function copySelected(stage: HTMLElement, copy?: TableCopy): boolean {
  stage.style.cssText = 'position:fixed;left:-9999px;top:0;width:1px;height:1px;opacity:0';
  document.body.append(stage);
  const selection = document.getSelection();
  // The value of a text area is not a child node that a document selection could cover, so it
  // needs its own `select`.
  if (stage instanceof HTMLTextAreaElement) stage.select();
  else selection?.selectAllChildren(stage);

  // Swaps the prepared HTML and text in for what the browser would take from the selection;
  // without `preventDefault` the browser would ignore both. When `copy` is absent, the selected
  // text is copied as usual.
  const giveBoth = (event: ClipboardEvent) => {
    if (!copy || !event.clipboardData) return;
    event.clipboardData.setData('text/html', copy.html);
    event.clipboardData.setData('text/plain', copy.text || ' ');
    event.preventDefault();
  };
  document.addEventListener('copy', giveBoth, { capture: true });
  try {
    return document.execCommand('copy');
  } catch {
    return false;
  } finally {
    // Runs after either return, so neither listener nor stage outlives the attempt. Whatever the
    // user had selected before is deselected too.
    document.removeEventListener('copy', giveBoth, { capture: true });
    selection?.removeAllRanges();
    stage.remove();
  }
}
