/** How long a busy page may hold up what can wait. */
const longestWaitMs = 3000;

/** Ends when the browser has nothing else to do. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    // Some browsers do not tell.
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: longestWaitMs });
    else setTimeout(resolve, 300);
  });
}
