import { referencePublisherUrl } from '../../../environments/environment';
import { openableUrl } from '../../core/links/open-external-url';
import { scriptExternalAddress } from './click-script';
import { decodePart } from './percent-encoding';

const publisherPrefixes = [referencePublisherUrl, referencePublisherUrl.replace(/^https:/, 'http:')];

/**
 * The address that a publisher's link means: free of the publisher's own site put before it and of its
 * leave-this-site page. Relative addresses stay relative. Empty when the address may not be opened.
 */
export function normalizeExternalUrl(address: string): string {
  // Most links of an article lead to no other site.
  if (!address) return '';
  const text = withoutPublisherSite(address.replaceAll('&quot;', '"').replaceAll('&amp;', '&').trim());
  const behindLeavePage = readUrl(text)?.searchParams.get('target_url');
  const target = behindLeavePage ? decodePart(behindLeavePage, text) : text;
  return isOpenable(target) ? target : '';
}

export function scriptExternalLink(script: string | null | undefined): string | null {
  const address = scriptExternalAddress(script);
  return address ? normalizeExternalUrl(address) || null : null;
}

/** Whether the browser would read the address, complete or relative, as one that may be followed. */
export function isOpenable(address: string): boolean {
  const url = readUrl(address);
  return !url || openableUrl(url.href) !== '';
}

function withoutPublisherSite(text: string): string {
  const lower = text.toLowerCase();
  const site = publisherPrefixes.find((prefix) => lower.startsWith(prefix));
  const rest = site ? text.slice(site.length) : '';
  return /^https?:\/\//i.test(rest) ? rest : text;
}

function readUrl(address: string): URL | null {
  try {
    return new URL(address, referencePublisherUrl);
  } catch {
    return null;
  }
}
