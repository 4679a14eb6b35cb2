/**
 * The first match of a selector in the page that the user sees. The screen kit keeps the pages that were left in the
 * document, and during a page's entrance the one before it still shows: the newest one counts.
 */
export function findInVisiblePage<Found extends Element = HTMLElement>(selector: string): Found | null {
  const shown = [...document.querySelectorAll<Found>(selector)].filter((element) => element.getClientRects().length);
  const page = shown.at(-1)?.closest('.ion-page');
  return shown.find((element) => element.closest('.ion-page') === page) ?? null;
}
