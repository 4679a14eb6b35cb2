import { Injectable } from '@angular/core';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../../core/platform/runtime';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { resolveSanfordAssetUrl, rewriteSanfordAssetUrls } from '../../library/drug-references/sanford-assets';
import { applySanfordToolIdentifier } from '../../library/drug-references/sanford-tools';
import type { SanfordRenderedContent } from './sanford-records';

export interface SanfordPreparedContent {
  html?: string;
  toolUrl?: string;
  documentFrameUrl?: string;
  toolFrameUrl?: string;
  isToolFrame: boolean;
}

/** Any file of the package does; what counts is where it would be served. */
const probe = 'sanford-asset://sanford/guide/ping.txt';
const trimmed = (text?: string | null) => text?.trim() ?? '';

/** Makes pages and tools of the downloaded guide loadable in a frame. */
@Injectable({ providedIn: 'root' })
export class SanfordOfflineContent {
  private readonly isPhone = isNativeMobile;

  async prepareOfflineRenderedContent(page: SanfordRenderedContent & { cacheKey: string }): Promise<SanfordPreparedContent> {
    const { html = '', cacheKey } = page;
    const [documentFrameUrl, toolFrameUrl, toolUrl] = [page.documentFrameUrl, page.toolFrameUrl, page.toolUrl].map(trimmed);
    if (documentFrameUrl) return { html, documentFrameUrl, isToolFrame: false };
    if (toolFrameUrl) return { toolFrameUrl, isToolFrame: true };
    const base = await this.getSanfordAssetBaseUrl();
    const loadable = base && toolUrl ? await this.loadableToolUrl(toolUrl, base) : '';
    if (loadable && this.isLocal()) return { toolUrl: loadable, isToolFrame: true };
    const isDocument = base ? !loadable : !toolUrl;
    const url = html && isDocument ? await this.registerSanfordDocumentFrame(html, cacheKey) : '';
    if (url) return { html, documentFrameUrl: url, isToolFrame: false };
    const shownTool = base ? loadable : toolUrl;
    const text = rewriteSanfordAssetUrls(toolUrl ? applySanfordToolIdentifier(html, toolUrl) : html, base);
    return { html: text, ...(shownTool && { toolUrl: shownTool }), isToolFrame: !!shownTool };
  }

  async getSanfordAssetBaseUrl(): Promise<string> {
    const resolve = this.bridge()?.['resolveSanfordToolUrl'];
    if (resolve) return /^https?:\/\/[^/]+\//i.exec(trimmed(await resolve({ url: probe })))?.[0] ?? '';
    return this.isPhone() ? trimmed((await TalvoraBooks.getSanfordAssetBaseUrl()).baseUrl) : '';
  }

  async resolveSanfordToolUrl(given: string): Promise<string> {
    const url = trimmed(given);
    if (!url) return url;
    const resolve = this.bridge()?.['resolveSanfordToolUrl'];
    if (resolve) return trimmed(await resolve({ url })) || url;
    return (this.isPhone() && trimmed((await TalvoraBooks.resolveSanfordToolUrl({ url })).url)) || url;
  }

  /** Nothing when the document cannot be served. */
  async registerSanfordDocumentFrame(html: string, cacheKey = ''): Promise<string> {
    const page = { html, key: cacheKey || 'doc' };
    try {
      const register = this.bridge()?.['registerSanfordDocumentFrame'];
      if (register) return trimmed((await register(page))?.url);
      return this.isPhone() ? trimmed((await TalvoraBooks.registerSanfordDocumentFrame(page)).url) : '';
    } catch {
      return '';
    }
  }

  private async loadableToolUrl(toolUrl: string, base: string): Promise<string> {
    const told = this.isPhone() ? trimmed((await TalvoraBooks.resolveSanfordToolUrl({ url: toolUrl })).url) : '';
    return told || resolveSanfordAssetUrl(toolUrl, base);
  }

  private readonly isLocal = () => isDesktopShell() || this.isPhone();
  private readonly bridge = () => (isDesktopShell() ? talvoraDownload() : undefined);
}
