/** Takes away what is remembered of somebody's way through the app. The answer brings it back. */
type PutAway = () => () => void;

const memories: PutAway[] = [];

/** For whatever remembers where somebody was: it goes with their pages, and comes back with them. */
export function goesWithPages(putAway: PutAway): void {
  memories.push(putAway);
}

/** The same for a map that is kept as long as the app runs. */
export function mapOfPerson<Key, Value>(): Map<Key, Value> {
  const map = new Map<Key, Value>();
  goesWithPages(() => {
    const left = [...map];
    map.clear();
    return () => left.forEach(([key, value]) => map.set(key, value));
  });
  return map;
}

export function putAwayWays(): () => void {
  const returns = memories.map((putAway) => putAway());
  return () => returns.forEach((bringBack) => bringBack());
}
