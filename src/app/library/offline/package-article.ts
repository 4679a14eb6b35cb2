/*
 * Turns what the bridge answers for an article into the payload that the reader shows. A reply
 * that only names a cache file first goes through `resolveLocalBookContentPayload`, which adds the
 * HTML or an error; `mapContentResult` then takes the completed reply, and an error set on the way
 * wins over any content. Findings for diagnostics travel along in `debug`.
 */
import { Capacitor } from '@capacitor/core';
import { localDataReadErrorMessage } from '../../core/texts';
import { isNativeMobile } from '../../core/platform/runtime';
import type { LocalArticle } from '../../core/platform/talvora-books';
import type { ContentPayload } from '../records/content-records';
import type { OfflineBridge } from './offline-bridge';
import type { OfflineContentDebug } from './offline-diagnostics';

export type PackageReply = Partial<LocalArticle> & { error?: string; debug?: unknown };

export const debugOf = (reply: { debug?: unknown }) => (reply.debug ?? {}) as OfflineContentDebug;

/** Long articles come as a file: this puts their HTML into the reply, or says why there is none. */
export async function resolveLocalBookContentPayload(reply: PackageReply, bridge: OfflineBridge): Promise<PackageReply> {
  const { contentHtmlCacheFile: cacheFile, contentHtmlCachePath: cachePath } = reply;
  // An error, HTML that came inline, or no cache file leaves nothing to fetch, so the reply passes
  // unchanged.
  if (reply.error || reply.contentHtml || !cacheFile) return reply;
  // An empty string means that the direct way gave nothing, and the bridge is asked below.
  const fetched = isNativeMobile() && cachePath?.trim() ? await fetchCacheFile(cachePath.trim()) : '';
  if (fetched) {
    const debug = { stage: 'cache-file-fetch-ok', contentHtmlCacheFile: cacheFile, contentHtmlCachePath: cachePath };
    return { ...reply, contentHtml: fetched, debug: { ...debugOf(reply), ...debug, contentHtmlChars: fetched.length } };
  }
  try {
    const cached = await bridge.readOfflineContentCache({ cacheFile });
    // Later spreads win, so what the cache read found replaces equal fields of the first reply.
    const debug = { ...debugOf(reply), ...debugOf(cached) };
    if (cached.contentHtml && !cached.error) return { ...reply, contentHtml: cached.contentHtml, debug };
    return { ...reply, error: cached.error || localDataReadErrorMessage, debug };
  } catch (error) {
    const debug = { ...debugOf(reply), stage: 'cache-read-exception', nativeError: textOfFailure(error, 'cache-read-failed') };
    return { ...reply, error: localDataReadErrorMessage, debug };
  }
}

async function fetchCacheFile(path: string): Promise<string> {
  const url = Capacitor.convertFileSrc(path.startsWith('file:') ? path : `file://${path}`);
  try {
    const answer = await fetch(url);
    if (answer.ok) return await answer.text();
    console.warn('[OfflineBookReaderService] cache file fetch failed', answer.status);
  } catch (error) {
    console.warn('[OfflineBookReaderService] cache file fetch exception', error);
  }
  // Both failures end here instead of throwing, which lets the caller go on to the bridge.
  return '';
}

export function mapContentResult(reply: PackageReply): ContentPayload {
  if (reply.error) return { error: reply.error };
  const { contentId, title, contentHtml, outlineHtml, isBookmarked = false, imageIds } = reply;
  // A damaged package may answer with nothing at all. Journals also have articles that are a PDF only.
  if (!contentHtml?.trim() && !reply.pdfId) return { error: localDataReadErrorMessage };
  return {
    success: true,
    contentId,
    title,
    contentHtml,
    outlineHtml,
    version: reply.version === undefined ? undefined : Number(reply.version),
    isBookmarked,
    imageIds,
    pathwayManifest: readPathwayManifest(contentHtml ?? ''),
  };
}

/** A clinical pathway travels as data in its article. */
export function readPathwayManifest(html: string): unknown {
  // The id may stand in either kind of quotes, closed by the same kind. The lazy body ends at the
  // first closing script tag.
  const script = /<script\b[^>]*\sid\s*=\s*(["'])pathway-manifest\1[^>]*>([^]*?)<\/script>/i.exec(html);
  if (!script) return undefined;
  try {
    return JSON.parse(script[2]);
  } catch {
    // Malformed JSON costs only the manifest; the article itself still opens.
    return undefined;
  }
}

export function textOfFailure(error: unknown, fallback: string): string {
  // Null has no properties to destructure, hence the empty object. A thrown string has no message
  // and is used itself, unless it is empty.
  const { message } = (error ?? {}) as Partial<Error>;
  return message || (typeof error === 'string' && error) || fallback;
}
