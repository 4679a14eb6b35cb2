import { scriptVideoFile } from '../links/click-script';
import { textOf } from './element-text';

/** Marks the players of video boxes, and their pictures, so that a tap can tell which video it asks for. */
export function decorateVideoPlayers(root: Document | Element): void {
  for (const player of root.querySelectorAll('.videoplayer')) {
    const file = (player.getAttribute('data-video-file') || scriptVideoFile(player.getAttribute('onclick')))?.trim();
    if (!file) continue;
    player.setAttribute('data-video-file', file);
    player.classList.add('content-video-player');
    makePlayButton(player, 'Play video');
  }
  for (const box of root.querySelectorAll('.cntnt')) {
    if (!box.querySelector('.videoplayer[data-video-file]')) continue;
    for (const poster of box.querySelectorAll('img')) {
      poster.classList.add('content-video-poster');
      poster.removeAttribute('onclick');
    }
  }
}

/** Marks every link that names a video by file or by id; players marked before are links too. */
export function decorateVideoLinks(root: Document): void {
  for (const link of root.querySelectorAll('.video-link, .j-inline-video-link, [data-video-file], [data-video-id]')) {
    const file = link.getAttribute('data-video-file')?.trim() || scriptVideoFile(link.getAttribute('onclick'));
    const id = normalizeVideoId(link.getAttribute('data-video-id')) ?? normalizeVideoId(addressOf(link));
    if (!file && !id) continue;
    if (file) link.setAttribute('data-video-file', file);
    if (id) link.setAttribute('data-video-id', id);
    link.classList.add('content-clinicalkey-video-link');
    if (link.localName === 'button') link.setAttribute('type', 'button');
    makePlayButton(link, `Play video ${textOf(link)}`.trim());
  }
}

/** A plain id, also behind "mm:"; an address is none. */
export function normalizeVideoId(text: string | null | undefined): string | null {
  return /^(?:mm:)?([\w.-]+)$/i.exec(text?.trim() ?? '')?.[1] ?? null;
}

function addressOf(link: Element): string | undefined {
  return ['xlink', 'xlink:href', 'href'].map((name) => link.getAttribute(name)?.trim()).find(Boolean);
}

function makePlayButton(element: Element, label: string): void {
  element.setAttribute('role', 'button');
  element.setAttribute('tabindex', '0');
  element.setAttribute('aria-label', label);
}
