import { decodeHTML } from 'entities';
import { PlainTextWriter, unreadElements } from '../../src/app/toolkit/html/plain-text-writer.ts';

const attributes = String.raw`(?:=\s*"[^"]*"|=\s*'[^']*'|[^>])*`;
const unread = [...unreadElements].join('|');

/** A comment, an element that nobody reads, or a tag; the last one may be cut off. */
const markup = new RegExp(
  [
    String.raw`<!--[^]*?(?:-->|$)`,
    String.raw`<(${unread})(?![\w-])${attributes}>[^]*?(?:</\1[^>]*(?:>|$)|$)`,
    String.raw`<(/?)([a-z][^\s/>]*)${attributes}(?:>|$)`,
    String.raw`<[!?/][^>]*(?:>|$)`,
  ].join('|'),
  'gi',
);

/** The text that a person reads in some HTML, the same as in the app, for programs without a page. */
export function htmlToPlainText(html: string): string {
  const writer = new PlainTextWriter();
  let done = 0;
  for (const { 0: all, 2: slash, 3: name, index } of html.matchAll(markup)) {
    writer.text(decodeHTML(html.slice(done, index)));
    done = index + all.length;
    if (slash) writer.close(name.toUpperCase());
    else if (name) {
      writer.open(name.toUpperCase(), /\sclass=("[^"]*"|'[^']*'|[^\s>]*)/i.exec(all)?.[1]);
      if (all.endsWith('/>')) writer.close(name.toUpperCase());
    }
  }
  writer.text(decodeHTML(html.slice(done)));
  return writer.finish();
}
