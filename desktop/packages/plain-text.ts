import { decodeHTML } from 'entities';
import { hidesText, nameAsShown } from '../../src/app/toolkit/html/own-style.ts';
import {
  PlainTextWriter,
  underlinedSigns,
  unreadElements,
  wordsOfPicture,
} from '../../src/app/toolkit/html/plain-text-writer.ts';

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

/** What was crossed out no longer holds: a dose, for one. */
const struck = /^(?:DEL|S|STRIKE)$/;
const underlined = /<u>\s*(&lt;|&gt;|[<>+])\s*<\/u>/gi;

/** An open element that its style hides or shows as another one. Those within it with the same name are counted. */
interface Styled {
  name: string;
  shownAs: string | null;
  within: number;
  isStruck: boolean;
}

/** Their end tags may be missing, and a publisher's own page may open whole blocks that it hides: both are read on. */
const staysHidden = /^(?:A|B|EM|FONT|I|LABEL|SMALL|SPAN|STRONG|SUB|SUP|U)$/;

/** The text that a person reads in some HTML, the same as in the app, for programs without a page. */
export function htmlToPlainText(source: string): string {
  const html = source.replace(underlined, (_, sign: string) => underlinedSigns[decodeHTML(sign)]);
  const writer = new PlainTextWriter();
  const styled: Styled[] = [];
  const text = (data: string) => {
    const hidden = styled.find(({ shownAs }) => shownAs === null);
    if (!hidden) writer.text(decodeHTML(data));
    // It keeps its neighbours apart.
    else if (hidden.isStruck && /\s/.test(data)) writer.text(' ');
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
    const isStruck = struck.test(name) || (staysHidden.test(name) && /text-decoration[^;]*line-through/i.test(style));
    const isHidden =
      (staysHidden.test(name) && (hidesText(style) || /\shidden(?=[\s=>])/i.test(all))) ||
      (name === 'DIALOG' && !/\sopen(?=[\s=>])/i.test(all));
    const shownAs = isHidden || isStruck ? null : nameAsShown(name, style);
    if (shownAs !== name && !all.endsWith('/>')) styled.push({ name, shownAs, within: 0, isStruck });
    else if (around) around.within++;
    const [colSpan, rowSpan] = ['colspan', 'rowspan'].map((span) => Number(attribute(all, span) || 1));
    writer.open(shownAs ?? name, classes, { colSpan, rowSpan });
    if (all.endsWith('/>')) writer.close(shownAs ?? name);
  }
  text(html.slice(done));
  return writer.finish();
}

function attribute(tag: string, name: string): string {
  const found = new RegExp(String.raw`\s${name}\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>]*))`, 'i').exec(tag);
  return found?.[1] ?? found?.[2] ?? found?.[3] ?? '';
}
