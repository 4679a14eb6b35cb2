/** A page that nobody sees is not painted. */
const longestWaitMs = 300;

/** Ends when what the page holds now has been painted: the moment for all that the reader does not wait for. */
export function afterPaint(): Promise<void> {
  return new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve));
    setTimeout(resolve, longestWaitMs);
  });
}
