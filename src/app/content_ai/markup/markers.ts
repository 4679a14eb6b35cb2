/*
 * Text travels to the translator between numbered markers: <<TX|n>>…<</TX|n>> around each stretch of text, <<MX|n>>
 * in the place of a picture or film, <<BLK|n>>…<</BLK|n>> around a block. Answers bring them back whole, escaped,
 * escaped twice, or without a bracket.
 */
const open = '(?:<|&(?:amp;)*lt;)';
const close = '(?:>|&(?:amp;)*gt;)';

/** One marker in any of its forms. */
const marker = (kind: string, number: string, isEnd: boolean) =>
  isEnd ? `${open}{1,2}\\s*/${kind}\\|${number}(?!\\d)${close}{0,2}` : `${open}{2}${kind}\\|${number}(?!\\d)${close}{0,2}`;

const anyMarker = new RegExp(`${open}{1,2}\\s*/?(?:TX|BLK|MX)\\|\\d+${close}{0,2}`, 'gi');
/** What is left of markers that lost their name. No article writes double brackets around nothing. */
const debris = new RegExp(`${open}{2}\\s*/?\\s*${close}{1,2}`, 'gi');

export function decodeBasicEntities(text: string): string {
  return text
    .replace(/&lt;/gi, '<')
    .replace(/&gt;/gi, '>')
    .replace(/&quot;/gi, '"')
    .replace(/&#39;/g, "'")
    .replace(/&amp;/gi, '&');
}

export function textMarkers(number: number, text: string): string {
  return `<<TX|${number}>>${text}<</TX|${number}>>`;
}

export function mediaMarker(number: number): string {
  return `<<MX|${number}>>`;
}

export function blockMarkers(number: number, text: string): string {
  return `<<BLK|${number}>>${text}<</BLK|${number}>>`;
}

/** The answer for one block of a batch; null when one of its markers is missing. */
export function betweenBlockMarkers(reply: string, number: number): string | null {
  const begin = new RegExp(marker('BLK', String(number), false), 'i').exec(reply);
  if (!begin) return null;
  const rest = reply.slice(begin.index + begin[0].length);
  const end = new RegExp(marker('BLK', String(number), true), 'i').exec(rest);
  return end ? rest.slice(0, end.index) : null;
}

/**
 * The stretches of text of a marked block by their numbers, as plain text: "ALT &lt;ULN" and "ALT <ULN" both mean
 * the same words. A stretch whose end was lost runs to the next marker or bracket pair.
 */
export function markedTexts(marked: string): Map<number, string> {
  const texts = new Map<number, string>();
  const begin = new RegExp(marker('TX', '(\\d+)', false), 'gi');
  for (let match = begin.exec(marked); match; match = begin.exec(marked)) {
    const rest = marked.slice(begin.lastIndex);
    const ownEnd = new RegExp(marker('TX', match[1], true), 'i').exec(rest)?.index;
    const nextBegin = new RegExp(marker('TX', '\\d+', false), 'i').exec(rest)?.index ?? rest.length;
    const end = ownEnd !== undefined && ownEnd <= nextBegin ? ownEnd : Math.min(nextBegin, brokenEnd(rest));
    texts.set(Number(match[1]), withoutMarkers(decodeBasicEntities(rest.slice(0, end))));
  }
  return texts;
}

/** Where a marker or what is left of one begins. */
function brokenEnd(text: string): number {
  const next = text.search(new RegExp(`${open}{2}|${open}/(?:TX|BLK)`, 'i'));
  return next < 0 ? text.length : next;
}

/** Plain text without markers and their remains. A lone "<" stays: it may mean "less than". */
export function withoutMarkers(text: string): string {
  return text.replace(anyMarker, '').replace(debris, '');
}

export function hasMarkers(html: string): boolean {
  return html.search(anyMarker) >= 0 || html.search(debris) >= 0;
}

/** Markers that stand in HTML as they were sent would be read as elements, so they go before it is parsed. */
export function withoutWholeMarkers(html: string): string {
  return html.replace(anyMarker, '');
}
