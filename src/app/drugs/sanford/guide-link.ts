import { guidePublisherDomain } from '../../../environments/environment';
import { goOnFrom } from '../../core/ui/go-on-from';
import { decodePart } from '../../toolkit/links/percent-encoding';
import type { GuideMessage } from './frame-bridge';

/** What a tap on a link asks for. Nothing else may happen: the frame or the app would leave its page. */
export type GuideLink = GuideMessage | { type: 'anchor'; id: string } | { type: 'nothing' };

const isOwnHost = (host: string) =>
  ['', 'localhost', '127.0.0.1', location.hostname, guidePublisherDomain].includes(host) ||
  host.endsWith(`.${guidePublisherDomain}`);

export function readGuideLink(link: Element): GuideLink {
  const href = link.getAttribute('href')?.trim() ?? '';
  const uuid = link.getAttribute('data-sanford-uuid')?.trim() || /\/resolveuid\/([0-9a-f-]+)/i.exec(href)?.[1];
  if (uuid) return { type: 'sanford-navigate', uuid };
  if (href.startsWith('#')) return { type: 'anchor', id: decodePart(href.slice(1)) };
  if (!href || link.getAttribute('data-linktype')?.toLowerCase() === 'anchor') return { type: 'nothing' };
  if (!/^([a-z][a-z0-9+.-]*:|\/\/)/i.test(href)) return { type: 'sanford-navigate', urlPath: href };
  const url = URL.canParse(href, location.href) && new URL(href, location.href);
  const isWeb = url && /^https?:$/.test(url.protocol) && !isOwnHost(url.hostname);
  return isWeb ? { type: 'sanford-external', url: url.href } : { type: 'nothing' };
}

/**
 * Follows a tap inside a text of the guide. `reveal` scrolls to a place in it; the keyboard goes on from there. Answers
 * whether another page of the guide opens.
 */
export function followGuideLink(event: Event, root: ParentNode, reveal: (target: Element) => void): boolean {
  const link = (event.target as Element).closest('a');
  if (!link) return false;
  event.preventDefault();
  event.stopImmediatePropagation();
  const found = readGuideLink(link);
  if (found.type === 'anchor') {
    const id = CSS.escape(found.id);
    const target = found.id && root.querySelector(`[id="${id}"], a[name="${id}"]`);
    if (target) {
      reveal(target);
      goOnFrom(target);
    }
  } else if (found.type !== 'nothing') window.postMessage(found, location.origin);
  return found.type === 'sanford-navigate';
}
