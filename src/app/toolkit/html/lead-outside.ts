import { openExternalUrl } from '../../core/links/open-external-url';

/** Every element that shows HTML from outside. */
const given = '.t-given';

/**
 * For the document: a link in HTML from outside that no page has followed itself never takes the place of the app. Web
 * addresses open outside, and a name leads to its place in the same text.
 */
export function leadOutside(event: MouseEvent): void {
  const link = (event.target as Element).closest(`${given} :is(a, area)[href]`);
  if (!link || event.defaultPrevented) return;
  event.preventDefault();
  // Whatever is tapped of a choice takes the choice.
  if (link.closest('button')) return;
  const address = link.getAttribute('href')!.trim();
  const name = address.startsWith('#') && CSS.escape(address.slice(1));
  if (!name) void openExternalUrl(address, { navigateCurrentTabFallback: false });
  else link.closest(given)!.querySelector(`[id="${name}"], [name="${name}"]`)?.scrollIntoView({ block: 'start' });
}
