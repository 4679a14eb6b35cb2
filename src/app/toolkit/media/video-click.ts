import { scriptVideoFile } from '../links/click-script';
import { textOf } from '../html/element-text';
import { readHtml } from '../html/read-html';
import { normalizeVideoId } from '../html/video-marks';

/** The video that a click asks for. */
export interface VideoLinkTarget {
  /** File name in the book. */
  videoFile?: string;
  videoId?: string;
  posterUrl?: string;
  title?: string;
}

const articleBodies = '.book-content-body, .content-viewer-body, .content-graphic-html';

/** For a click on or inside a video link of a shown article or graphic panel. */
export function resolveVideoLinkClick(clicked: Element): VideoLinkTarget | null {
  const link = clicked.closest('.content-clinicalkey-video-link');
  if (!link?.closest(articleBodies)) return null;
  const videoFile = link.getAttribute('data-video-file')?.trim();
  const videoId = normalizeVideoId(link.getAttribute('data-video-id'));
  return videoFile || videoId ? given({ videoFile, videoId, title: textOf(link) }) : null;
}

/** For a click on the player or the picture of a video box; other words of the box ask for nothing. */
export function resolveVideoPlayerClick(clicked: Element): VideoLinkTarget | null {
  const playerWithFile = '.videoplayer[data-video-file]';
  const box = clicked.closest('.cntnt');
  const player = clicked.closest(playerWithFile) ?? box?.querySelector(playerWithFile);
  const videoFile = player?.getAttribute('data-video-file')?.trim();
  if (!player || !videoFile) return null;

  const onPoster = clicked.matches('.content-video-poster, .cntnt img');
  const onPlayer = clicked.matches('.content-video-player') || clicked.closest('.content-video-player') === player;
  if (!onPoster && !onPlayer) return null;

  return given({
    videoFile,
    posterUrl: box?.querySelector('img.content-video-poster, .cntnt img')?.getAttribute('src'),
    title: figureTitle(box) || figureTitle(player),
  });
}

/** The first player's file: a panel that has one is a movie. Panels are asked before they are cleaned. */
export function findVideoFileInHtml(html: string): string | null {
  const player = readHtml(html).querySelector('.videoplayer');
  return player?.getAttribute('data-video-file')?.trim() || scriptVideoFile(player?.getAttribute('onclick'));
}

function figureTitle(element: Element | null): string {
  return textOf(element?.closest('.figure')?.querySelector('.ttl'));
}

function given(fields: { [Name in keyof VideoLinkTarget]: string | null }): VideoLinkTarget {
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
}
