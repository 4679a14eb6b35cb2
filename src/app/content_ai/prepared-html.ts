import { prepareContentHtml } from '../toolkit/html/prepare';

const worthRemembering = 20_000;
const recentlyPrepared = new Set<string>();

/**
 * The body of an article as the pages show it. On its way into Persian a chapter comes by here many times, and what
 * was prepared stays as it is: only the first time takes a while.
 */
export function preparedHtml(html: string): string {
  const wanted = html.trim();
  if (recentlyPrepared.has(wanted)) return wanted;
  const prepared = prepareContentHtml(wanted).trim();
  rememberPrepared(prepared);
  return prepared;
}

/** The page that shows an article has prepared it already. */
export function rememberPrepared(html: string): void {
  const prepared = html.trim();
  if (prepared.length >= worthRemembering) remember(prepared);
}

function remember(prepared: string): void {
  recentlyPrepared.add(prepared);
  if (recentlyPrepared.size > 4) recentlyPrepared.delete(recentlyPrepared.values().next().value!);
}
