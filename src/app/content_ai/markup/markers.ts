import { toAsciiDigits } from '../../core/text/phone-number';

/*
 * Text travels to the translator between numbered markers: <<TX|n>>…<</TX|n>> around each stretch of text, <<MX|n>>
 * in the place of a picture or film, <<BLK|n>>…<</BLK|n>> around a block. Answers bring them back whole, escaped,
 * escaped twice, without a bracket, in Persian quotes, with Persian numbers, or with blanks and unseen signs inside.
 */
const open = '(?:<|&(?:amp;)*lt;|«)';
const close = '(?:>{1,2}|(?:&(?:amp;)*gt;){1,2}|»{1,2})';
const unseen = '[\\s\\u200b-\\u200f\\u2066-\\u2069]*';

const anyMarker = new RegExp(
  `(${open}{1,2})${unseen}(/?)${unseen}(TX|BLK|MX)${unseen}\\|${unseen}([0-9۰-۹٠-٩]+)(?:${unseen}(${close}))?`,
  'gi',
);
/** What is left of markers that lost their name. No article writes double brackets around nothing. */
const debris = new RegExp(`${open}{2}\\s*/?\\s*${close}`, 'gi');

interface Marker {
  kind: string;
  number: number;
  isEnd: boolean;
  /** Where it stands in its text. */
  from: number;
  to: number;
}

function findMarkers(text: string): Marker[] {
  return [...text.matchAll(anyMarker)].map(({ 0: marker, 1: opened, 2: slash, 3: kind, 4: number, 5: closed = '', index }) => {
    // "<TX|0>>40": only one of these brackets is the marker's.
    const isTooLong = !slash && bracketsIn(opened) < bracketsIn(closed);
    const length = marker.length - (isTooLong ? closed.length / 2 : 0);
    return { kind: kind.toUpperCase(), number: Number(toAsciiDigits(number)), isEnd: !!slash, from: index, to: index + length };
  });
}

const bracketsIn = (text: string) => text.match(/[<>«»]|[lg]t;/gi)?.length ?? 0;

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

/** The answers of a batch by the numbers of their blocks. Where the question came back, too, the answer follows it. */
export function betweenBlockMarkers(reply: string): Map<number, string> {
  const found = new Map<number, string>();
  const markers = findMarkers(reply).filter(({ kind }) => kind === 'BLK');
  markers.forEach(({ number, isEnd, to }, place) => {
    const end = markers[place + 1];
    if (!isEnd && end?.isEnd && end.number === number) found.set(number, reply.slice(to, end.from));
  });
  return found;
}

/** A stretch of a marked block: its text, or, without a number, what stands outside the markers. */
export interface Stretch {
  number?: number;
  /** As it was sent, entities and all. */
  raw: string;
}

/** A marked block in its order. Text whose end was lost runs to the next marker or double bracket. */
export function stretchesOf(marked: string): Stretch[] {
  const stretches: Stretch[] = [];
  let number: number | undefined;
  let done = 0;
  const add = (end: number) => {
    const raw = marked.slice(done, end);
    if (raw) stretches.push({ number, raw });
  };
  for (const marker of findMarkers(marked)) {
    const isText = marker.kind === 'TX';
    // Some answers end a text as they began it.
    const isEnd = isText && (marker.isEnd || marker.number === number);
    const end = isEnd || number === undefined ? marker.from : cutEnd(marked, done, marker.from);
    add(end);
    // A picture may have got into the middle of a text.
    const goesOn = marker.kind === 'MX' && end === marker.from;
    if (!goesOn) number = isText && !isEnd ? marker.number : undefined;
    done = marker.to;
  }
  add(number === undefined ? marked.length : cutEnd(marked, done, marked.length));
  return stretches;
}

const cutMarker = new RegExp(`${open}{2}`, 'i');

function cutEnd(text: string, from: number, to: number): number {
  const cut = text.slice(from, to).search(cutMarker);
  return cut < 0 ? to : from + cut;
}

/** The texts of a marked block by their numbers, as plain text: "ALT &lt;ULN" and "ALT <ULN" both mean the same words. */
export function markedTexts(marked: string): Map<number, string> {
  const texts = stretchesOf(marked).flatMap(({ number, raw }) =>
    number === undefined ? [] : [[number, plainText(raw)] as const],
  );
  return new Map(texts);
}

export function plainText(raw: string): string {
  return withoutMarkers(decodeBasicEntities(raw));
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
