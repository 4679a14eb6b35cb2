import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { textNodesUnder } from '../html/text-nodes';
import { ArticleTextMap, readLetters, type TextPlace } from './article-text-map';
import { neverMarked } from './highlightable-text';

/** Which of several equal texts is marked, in a form that still tells after the article was changed. */
export interface MarkedPlace {
  /** The letters before it. */
  before: string;
  /** How many equal texts stand before it. */
  nth: number;
}

/** The whole text of an article, marked or not. */
export const wholeText = (root: Element, leftOut = neverMarked) => atOnce(readWholeText(root, leftOut));

function* readWholeText(root: Element, leftOut = neverMarked): Pieces<ArticleTextMap> {
  return new ArticleTextMap(root, yield* readLetters(textNodesUnder(root, leftOut)));
}

/** Where a text is marked in an article; nothing when it stands there only once. */
export function* findMarkedPlaces(root: Element, text: string, isMarked: (node: Text) => boolean): Pieces<MarkedPlace[]> {
  const places = (yield* readWholeText(root)).placesOf(text);
  if (places.length < 2) return [];
  return places.flatMap(({ before, node, last }, nth) => (isMarked(node) && isMarked(last.node) ? { before, nth } : []));
}

/** The place that has most of the letters before it in common; of equal ones, the nearest in their order. */
export function nearestPlace(places: readonly TextPlace[], { before, nth }: MarkedPlace): TextPlace | undefined {
  let best: TextPlace | undefined;
  let mostAlike = -1;
  let leastApart = Infinity;
  places.forEach((place, index) => {
    const alike = sameEnd(place.before, before);
    const apart = Math.abs(index - nth);
    if (alike < mostAlike || (alike === mostAlike && apart >= leastApart)) return;
    [best, mostAlike, leastApart] = [place, alike, apart];
  });
  return best;
}

/** How many letters two texts have in common at their ends. */
function sameEnd(one: string, other: string): number {
  let same = 0;
  while (same < one.length && same < other.length && one.at(-1 - same) === other.at(-1 - same)) same++;
  return same;
}
