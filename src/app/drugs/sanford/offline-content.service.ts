/*
 * Decides how a rendered page of the guide is shown: as a document in a frame, as a tool in a
 * frame, or as HTML with its asset addresses rewritten. `prepareOfflineRenderedContent` tries
 * these in a fixed order and takes the first that works. The other methods supply the addresses,
 * from the phone's plugin or from calls into the device, and answer with an empty string or the
 * given address when there is none.
 */
import { Injectable } from '@angular/core';
import { deviceCall } from '../../core/platform/device-call';
import { isDesktopShell, isNativeMobile } from '../../core/platform/runtime';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { resolveSanfordAssetUrl, rewriteSanfordAssetUrls } from '../../library/drug-references/sanford-assets';
import { applySanfordToolIdentifier } from '../../library/drug-references/sanford-tools';
import type { SanfordRenderedContent } from './sanford-records';

/**
 * `isToolFrame` tells which address counts: true goes with `toolFrameUrl` or `toolUrl`, false with
 * `documentFrameUrl` or with the bare `html`.
 */
export interface SanfordPreparedContent {
  html?: string;
  toolUrl?: string;
  documentFrameUrl?: string;
  toolFrameUrl?: string;
  isToolFrame: boolean;
}

/** Any file of the package does; what counts is where it would be served. */
const probe = 'sanford-asset://sanford/guide/ping.txt';
/**
 * Makes missing and blank addresses both '', so that plain truth checks suffice below.
 */
const trimmed = (text?: string | null) => text?.trim() ?? '';

/** Makes pages and tools of the downloaded guide loadable in a frame. */
@Injectable({ providedIn: 'root' })
export class SanfordOfflineContent {
  private readonly isPhone = isNativeMobile;

  async prepareOfflineRenderedContent(page: SanfordRenderedContent & { cacheKey: string }): Promise<SanfordPreparedContent> {
    const { html = '', cacheKey } = page;
    const [documentFrameUrl, toolFrameUrl, toolUrl] = [page.documentFrameUrl, page.toolFrameUrl, page.toolUrl].map(trimmed);
    // A phone would serve it beside the app, whose origin its scripts would share: there it is read as text.
    const isFramed = !(html && this.isPhone());
    if (documentFrameUrl && isFramed) return { html, documentFrameUrl, isToolFrame: false };
    if (toolFrameUrl) return { toolFrameUrl, isToolFrame: true };
    const base = await this.getSanfordAssetBaseUrl();
    const loadable = base && toolUrl ? await this.loadableToolUrl(toolUrl, base) : '';
    if (loadable && this.isLocal()) return { toolUrl: loadable, isToolFrame: true };
    // With a known base, a page is a document if no tool could be resolved; without one, if it
    // names no tool at all.
    const isDocument = isFramed && (base ? !loadable : !toolUrl);
    const url = html && isDocument ? await this.registerSanfordDocumentFrame(html, cacheKey) : '';
    if (url) return { html, documentFrameUrl: url, isToolFrame: false };
    // Without a base the tool's address is passed on as it came.
    const shownTool = base ? loadable : toolUrl;
    const text = rewriteSanfordAssetUrls(toolUrl ? applySanfordToolIdentifier(html, toolUrl) : html, base);
    return { html: text, ...(shownTool && { toolUrl: shownTool }), isToolFrame: !!shownTool };
  }

  async getSanfordAssetBaseUrl(): Promise<string> {
    if (this.isPhone()) return trimmed((await TalvoraBooks.getSanfordAssetBaseUrl()).baseUrl);
    return /^https?:\/\/[^/]+\//i.exec(await this.toldToolUrl(probe))?.[0] ?? '';
  }

  async resolveSanfordToolUrl(given: string): Promise<string> {
    const url = trimmed(given);
    return (url && (await this.toldToolUrl(url))) || url;
  }

  /** Nothing when the document cannot be served. */
  async registerSanfordDocumentFrame(html: string, cacheKey = ''): Promise<string> {
    const page = { html, key: cacheKey || 'doc' };
    try {
      return trimmed((await deviceCall('registerSanfordDocumentFrame')?.(page))?.url);
    } catch {
      return '';
    }
  }

  private async loadableToolUrl(toolUrl: string, base: string): Promise<string> {
    // A phone is asked first; if it has no answer, the address is resolved against the base.
    return (this.isPhone() && (await this.toldToolUrl(toolUrl))) || resolveSanfordAssetUrl(toolUrl, base);
  }

  private readonly isLocal = () => isDesktopShell() || this.isPhone();
  private readonly toldToolUrl = async (url: string) => trimmed((await deviceCall('resolveSanfordToolUrl')?.({ url }))?.url);
}
