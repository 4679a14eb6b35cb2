import { foldLetters } from '../../src/app/core/text/fold-name.ts';
import { writeScriptsOnLine } from '../../src/app/toolkit/html/plain-text-scripts.ts';
import { onOneLine } from '../../src/app/toolkit/html/plain-text-writer.ts';
import { htmlToPlainText } from './plain-text.ts';

/** Text as the index holds it and as queries are written. */
export const searchableText = (text: string): string => foldLetters(writeScriptsOnLine(text));

const notices = /<(\w+)\b[^>]*\sdata-nosnippet\b[^>]*>[^]*?<\/\1\s*>/gi;

/** What a reader sees of an article, on one line, without notices that are no part of its text. */
export const visibleText = (html: string): string => onOneLine(htmlToPlainText(html.replace(notices, ' ')));
