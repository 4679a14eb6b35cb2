import { decodeHTML } from 'entities';
import { hidesText, nameAsShown } from '../../src/app/toolkit/html/own-style.ts';
import { PlainTextWriter, unreadElements, wordsOfPicture } from '../../src/app/toolkit/html/plain-text-writer.ts';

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

/** An open element that its style hides or shows as another one. Those within it with the same name are counted. */
interface Styled {
  name: string;
  shownAs: string | null;
  within: number;
}

/** Their end tags may be missing, and a publisher's own page may open whole blocks that it hides: both are read on. */
const staysHidden = /^(?:A|B|EM|FONT|I|LABEL|SMALL|SPAN|STRONG|SUB|SUP|U)$/;

/** The text that a person reads in some HTML, the same as in the app, for programs without a page. */
export function htmlToPlainText(html: string): string {
  const writer = new PlainTextWriter();
  const styled: Styled[] = [];
  const text = (data: string) => {
    if (styled.every(({ shownAs }) => shownAs !== null)) writer.text(decodeHTML(data));
  };
  let done = 0;
  for (const { 0: all, 2: slash, 3: tag, index } of html.matchAll(markup)) {
    text(html.slice(done, index));
    done = index + all.length;
    if (!tag) continue;
    const name = tag.toUpperCase();
    const around = styled.at(-1)?.name === name ? styled.at(-1) : undefined;
    if (slash) {
      if (around && !around.within--) writer.close(styled.pop()!.shownAs ?? name);
      else writer.close(name);
      continue;
    }
    const classes = attribute(all, 'class');
    if (name === 'IMG') {
      text(wordsOfPicture(decodeHTML(attribute(all, 'alt')), classes));
      continue;
    }
    const style = attribute(all, 'style');
    const isHidden = staysHidden.test(name) && (hidesText(style) || /\shidden(?=[\s=>])/i.test(all));
    const shownAs = isHidden ? null : nameAsShown(name, style);
    if (shownAs !== name && !all.endsWith('/>')) styled.push({ name, shownAs, within: 0 });
    else if (around) around.within++;
    writer.open(shownAs ?? name, classes);
    if (all.endsWith('/>')) writer.close(shownAs ?? name);
  }
  text(html.slice(done));
  return writer.finish();
}

function attribute(tag: string, name: string): string {
  const found = new RegExp(String.raw`\s${name}\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>]*))`, 'i').exec(tag);
  return found?.[1] ?? found?.[2] ?? found?.[3] ?? '';
}
