/** The messages of a long thread that are drawn: nobody reads two thousand at once. */
export interface DrawnPart {
  from: number;
  /** The first one that is not drawn; Infinity: down to the newest, whatever still comes in. */
  to: number;
}

const atFirst = 40;
/** Few enough for one frame. */
const atOnce = 20;
const atMost = 160;

export const newestPart = (count: number): DrawnPart => ({ from: Math.max(0, count - atFirst), to: Infinity });

/** For a message that stands outside of what is drawn. */
export const partAround = (place: number, count: number): DrawnPart =>
  downTo({ from: Math.max(0, place - atFirst / 2), to: place + atFirst / 2 }, count);

/** The reader comes near the upper edge: what is far below goes. */
export function withEarlier({ from, to }: DrawnPart, count: number): DrawnPart {
  const start = Math.max(0, from - atOnce);
  return Math.min(to, count) - start > atMost ? { from: start, to: start + atMost } : { from: start, to };
}

/** The reader comes near the lower edge: what is far above goes. */
export function withLater({ from, to }: DrawnPart, count: number): DrawnPart {
  const end = Math.min(to + atOnce, count);
  return downTo({ from: Math.max(from, end - atMost), to: end }, count);
}

const downTo = ({ from, to }: DrawnPart, count: number): DrawnPart => ({ from, to: to >= count ? Infinity : to });
