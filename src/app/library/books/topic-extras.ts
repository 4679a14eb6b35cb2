/*
 * Gathers what accompanies an article: ids of its graphics, contributors, abstracts and ready-made
 * graphic panels. Graphic ids and contributors are asked from the server for signed-in users,
 * while abstracts come from the device's package or the server, whichever `ReadSources` names for
 * the book. A panel is built from the graphic's own content, read like an article under the
 * graphic's id, and its pictures come from `BookMedia`. The one state kept between calls is the
 * map of abstracts already found.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, forkJoin, map, of, switchMap, tap, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { answered } from '../../core/transport/refused-call';
import { titleOfHtml } from '../../toolkit/html/element-text';
import { sanitizeGraphicHtml } from '../../toolkit/html/prepare';
import { collectNumericImageIds, replaceNumericImageSources } from '../../toolkit/media/article-graphics';
import { imageRecordToDataUrl } from '../../toolkit/media/image-data';
import { findVideoFileInHtml } from '../../toolkit/media/video-click';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import type { BookRequestOptions } from '../records/book-request';
import { decodeContentAbstracts, findAbstractByCitation, type ContentAbstract } from '../records/content-abstracts';
import type { BookImageRecord, ContributorGroup, GraphicAsset, GraphicPanel } from '../records/content-records';
import { editionFields } from './article-call';
import { ArticleSource } from './article-source';
import { BookMedia } from './media';
import { ReadSources } from './read-source';

/**
 * Stands in where a graphic brings no title: id "57" gives "Graphic 57".
 */
const titleOf = (id: string) => `Graphic ${id}`;

/**
 * A record without a type is taken as png. When no data URL can be made, `url` is an empty string,
 * which `panelFromHtml` treats as no poster.
 */
const assetOf = (record: BookImageRecord): GraphicAsset => ({
  id: String(record.id),
  title: titleOfHtml(record.text) || titleOf(String(record.id)),
  url: imageRecordToDataUrl({ ...record, type: record.type || 'png' }) ?? '',
});

/** Figures, tables, people and abstracts that stand behind a topic of the clinical reference. */
@Injectable({ providedIn: 'root' })
export class TopicExtras {
  private readonly api = inject(ApiClient);
  private readonly articles = inject(ArticleSource);
  private readonly auth = inject(AuthService);
  private readonly media = inject(BookMedia);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);
  /**
   * Holds lists with at least one abstract and lives as long as the app, since the service is a
   * root singleton.
   */
  private readonly abstracts = new Map<string, ContentAbstract[]>();

  loadGraphicIds(bookId: string, contentId: string, options?: BookRequestOptions): Observable<string[]> {
    const ids = this.ask<unknown>('loadContentGraphics', { bookId, contentId }, 'graphics', options);
    // Null ids become empty strings and drop out, so [12, null, "7"] gives ["12", "7"]. Turning
    // them into text before filtering keeps a numeric 0, as "0".
    return ids.pipe(map((graphics) => graphics.map((id) => String(id ?? '')).filter(Boolean)));
  }

  loadContributors(bookId: string, contentId: string, options?: BookRequestOptions): Observable<ContributorGroup[]> {
    return this.ask<ContributorGroup>('loadContentContributors', { bookId, contentId }, 'contributors', options);
  }

  /**
   * The source is chosen at each subscription, so a stream kept by a page follows a later change
   * of mode or package.
   */
  loadAbstracts(bookId: string, contentId: string, options?: BookRequestOptions): Observable<ContentAbstract[]> {
    return defer(() => {
      // Trimmed before it enters the key, so " 12 " and "12" share one entry.
      const id = String(contentId ?? '').trim();
      const { book, fromPackage, archiveFolderName } = this.sources.of(bookId, options);
      // Each edition numbers its citations anew.
      const key = JSON.stringify([bookId, id, fromPackage, archiveFolderName]);
      const known = this.abstracts.get(key);
      // Subscribers with the same key receive the very same array from the map, so none may change
      // it in place.
      if (!bookId || !id || known) return of(known ?? []);
      const found = fromPackage ? this.reader.loadContentAbstracts(book!, id) : this.loadAbstractsOnline(bookId, id, options);
      // An empty list is not kept: `loadAbstractsOnline` also gives one to guests and after a
      // failure, and keeping it would hide the abstracts from later attempts.
      return found.pipe(tap((list) => list.length && this.abstracts.set(key, list)));
    });
  }

  /**
   * Once a list is in the map, further citations of the same article are looked up without another
   * load.
   */
  loadAbstract(bookId: string, contentId: string, citation: unknown, options?: BookRequestOptions) {
    return this.loadAbstracts(bookId, contentId, options).pipe(map((list) => findAbstractByCitation(list, citation)));
  }

  loadGraphics(bookId: string, contentId: string, imageIds: string[], options?: BookRequestOptions): Observable<GraphicAsset[]> {
    return this.media.loadBinaryImages(bookId, contentId, imageIds, options).pipe(map((records) => records.map(assetOf)));
  }

  /** One panel for each id, in their order; one that cannot be loaded has only its title. */
  loadPanels(bookId: string, graphicIds: readonly string[], options?: BookRequestOptions): Observable<GraphicPanel[]> {
    // `forkJoin` of an empty array completes without a value, and the caller would wait in vain
    // for its list.
    if (!graphicIds.length) return of([]);
    return forkJoin(graphicIds.map((id) => this.loadPanel(bookId, id, options)));
  }

  /**
   * Tries the graphic's content first. An error in the reply, missing HTML or a failure on the
   * way, even while the pictures of the HTML are loading, leads to the picture alone.
   */
  private loadPanel(bookId: string, id: string, options?: BookRequestOptions): Observable<GraphicPanel> {
    const loadPictures = (imageIds: string[]) => this.loadGraphics(bookId, id, imageIds, options);
    // Takes the graphic's id as the id of its image too. With no record in the answer, `asset` is
    // undefined and the panel carries just an id and "Graphic 57".
    const pictureOnly = () =>
      loadPictures([id]).pipe(
        map(([asset]) => (asset ? { id, title: asset.title, imageUrl: asset.url } : { id, title: titleOf(id) })),
      );
    return this.articles.loadContent(bookId, id, options).pipe(
      switchMap(({ error, contentHtml, title }) =>
        error || !contentHtml
          ? pictureOnly()
          : this.panelFromHtml(id, titleOfHtml(title) || titleOf(id), contentHtml, loadPictures),
      ),
      catchError(pictureOnly),
    );
  }

  private panelFromHtml(
    id: string,
    title: string,
    source: string,
    loadPictures: (imageIds: string[]) => Observable<GraphicAsset[]>,
  ): Observable<GraphicPanel> {
    // The video is looked for in the HTML as it came, before sanitizing rewrites it.
    const videoFile = findVideoFileInHtml(source) ?? undefined;
    const isMovie = !!videoFile;
    const html = sanitizeGraphicHtml(source);
    // Collected from the sanitized HTML, so pictures are loaded only for what the panel can still
    // show.
    const imageIds = collectNumericImageIds(html);
    const panel = { id, title, ...(videoFile && { videoFile }), isMovie };
    return loadPictures(imageIds).pipe(
      map((assets) => {
        const urls = Object.fromEntries(assets.map((asset) => [asset.id, asset.url]));
        // The first picture named in a movie's HTML is its poster, and such a panel has no `html`.
        // Without ids or with an empty URL, the movie falls back to its HTML like any other
        // graphic.
        const poster = isMovie ? urls[imageIds[0]] : undefined;
        return poster ? { ...panel, imageUrl: poster } : { ...panel, html: replaceNumericImageSources(html, urls) };
      }),
    );
  }

  /**
   * A list that cannot be unpacked ends as an empty one as well, because `catchError` stands after
   * the decoding.
   */
  private loadAbstractsOnline(bookId: string, abstractId: string, options?: BookRequestOptions): Observable<ContentAbstract[]> {
    if (!this.auth.isAuthenticated) return of([]);
    const body = this.auth.buildAuthenticatedPayload({ bookId, abstractId, ...editionFields(options) });
    return this.api.postEncoded<{ abstractsRecord?: { gzip?: string } }>('/pwa/book/loadAbstracts', body).pipe(
      map(({ abstractsRecord }) => (abstractsRecord?.gzip ? decodeContentAbstracts(abstractsRecord.gzip) : [])),
      catchError(() => of([])),
    );
  }

  /** Empty for guests and after a failure. */
  private ask<Item>(
    call: string,
    article: { bookId: string; contentId: string },
    list: string,
    options?: BookRequestOptions,
  ): Observable<Item[]> {
    // The session is read at subscription, so the user name in the path and the payload belong to
    // whoever is signed in then.
    return defer(() => {
      if (!this.auth.isAuthenticated) return of([]);
      const path = `/pwa/book/${call}/${encodeURIComponent(this.auth.username)}`;
      const body = this.auth.buildAuthenticatedPayload({ ...article, ...editionFields(options) });
      const reply = this.api.postPlain<Record<string, Item[]>>(path, body);
      return reply.pipe(
        answered(list),
        map((lists) => lists[list]),
        catchError(() => of([])),
      );
    });
  }
}
