/** Long work that says wherever it can be interrupted. */
export type Pieces<Result> = Generator<void, Result>;

/** A key or tap that comes meanwhile is answered after one piece. */
const longestPieceMs = 10;

/** Does the work without holding up the page; null when nobody wanted it any more before it was done. */
export async function inPieces<Result>(work: Pieces<Result>): Promise<Result>;
export async function inPieces<Result>(work: Pieces<Result>, isWanted: () => boolean): Promise<Result | null>;
export async function inPieces<Result>(work: Pieces<Result>, isWanted = () => true): Promise<Result | null> {
  for (;;) {
    const end = performance.now() + longestPieceMs;
    do {
      const { done, value } = work.next();
      if (done) return value;
    } while (performance.now() < end);
    await nextTask();
    if (!isWanted()) return null;
  }
}

/** For what is short, or must be there at once. */
export function atOnce<Result>(work: Pieces<Result>): Result {
  for (;;) {
    const { done, value } = work.next();
    if (done) return value;
  }
}

/** Lets the page answer. Not by a timer: browsers hold these back for seconds while another tab is open. */
export function nextTask(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });
}
