/*
 * Looks up brands for the drugs of an article once it is shown, and keeps the state of the sheet
 * that tells about one of them. show starts up to three lookups, depending on which books the
 * article matches: one fills the banner's matches, the others put chips after drug names in the
 * text. Answers that come late are dropped by a shared request marker and by asking whether the
 * body is still in the page. Opening the sheet registers it with the reader's overlays, so that it
 * can be closed from either side.
 */
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { isQuenzariEnabled } from '../../core/library-access/quenzari-flag';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { createLocalBrandChip, isFollowedByBrandChip } from '../../library/drugs/local-brand-chip';
import type { QuenzariSourceMatch, QuenzariSourceMatches } from '../../library/drugs/quenzari-records';
import { QuenzariService } from '../../library/drugs/quenzari.service';
import { BrandsNeedInternet } from '../drug-sheet/brands-need-internet';
import { isImageId } from '../tools/figures/article-figures';
import { ReaderOverlays } from '../tools/reader-overlays';
import { isBrandBook, type BrandBook } from './brand-books';
import { briggsSections, harrisonLinks, type BrandLinks } from './brand-links';
import type { LoadedArticle } from './open-article';
import { ReaderBook } from './reader-book';

/** Not one that only holds it or is used beside it. */
const isTheDrugItself = ({ kind }: QuenzariSourceMatch) => kind !== 'part' && kind !== 'related';

/** So many ids fit into one address. */
const mostIds = 300;

/** The Iranian brands of the drugs in the shown article: badges in the text, a banner over it, and their sheet. */
@Injectable()
export class DrugBrands {
  private readonly quenzari = inject(QuenzariService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly book = inject(ReaderBook);
  private readonly overlays = inject(ReaderOverlays);
  private readonly needInternet = inject(BrandsNeedInternet);
  private readonly lookups = latestRequest();
  private article: LoadedArticle | null = null;
  /**
   * Tells the overlays that the sheet is gone. It does nothing until a sheet was first opened.
   */
  private sheetClosed = () => {};
  /** Drugs that the article as a whole is about. */
  readonly quenzariMatches = signal<readonly QuenzariSourceMatch[]>([]);
  /** 0 while no drug is shown. */
  readonly quenzariSheetDrugId = signal(0);

  /** Looks for brands in a freshly shown article. Without a connection it stays without them. */
  show(article: LoadedArticle, body: HTMLElement): void {
    // Comes before the checks, so that an article without brands, or one shown offline, does not
    // keep the matches and sheet of the last one.
    this.reset();
    this.article = article;
    if (!isQuenzariEnabled() || !this.connectivity.isOnline) return;
    const isCurrent = this.lookups.begin();
    const book = this.brandBookOf(article);
    // Both are needed: a newer lookup makes this one stale, and a body taken out of the page must
    // get no chips even when no newer lookup began.
    const isShown = () => isCurrent() && body.isConnected;
    if (isBrandBook('hid', book)) void this.loadHidMatches(article.contentId, isShown);
    if (isBrandBook('briggs', book)) void this.decorate(body, briggsSections, (ids) => this.quenzari.byBriggs(ids), isShown);
    if (isBrandBook('harrison', book)) void this.decorate(body, harrisonLinks, (ids) => this.quenzari.byHarrison(ids), isShown);
  }

  reset(): void {
    this.lookups.cancel();
    this.article = null;
    this.quenzariMatches.set([]);
    this.closeQuenzariSheet();
  }

  tryOpenQuenzariDrug(drugId: number, drugName: string, source: 'banner-row' | 'ir-badge'): void {
    if (!drugId) return;
    if (!this.connectivity.isOnline) {
      this.closeQuenzariSheet();
      void this.needInternet.tell();
      return;
    }
    // Registered only when no sheet is open. Going from drug 5 to drug 9 changes the id and keeps
    // the one registration.
    if (!this.quenzariSheetDrugId()) this.sheetClosed = this.overlays.opened(() => this.quenzariSheetDrugId.set(0));
    this.quenzariSheetDrugId.set(drugId);
    const { contentId = '', bookId = '' } = this.article ?? {};
    this.quenzari.logBrandClick({ drugId, drugName, source, utdContentId: contentId, bookId }).subscribe();
  }

  closeQuenzariSheet(): void {
    if (!this.quenzariSheetDrugId()) return;
    // Set to 0 before the overlays are told, so a call that comes back here ends at the check
    // above.
    this.quenzariSheetDrugId.set(0);
    this.sheetClosed();
  }

  private brandBookOf({ bookId, bookTitle, title }: LoadedArticle): BrandBook {
    return { bookId, folderName: this.book.resolveActiveBook().folderName ?? '', titles: `${bookTitle} ${title}` };
  }

  private async loadHidMatches(contentId: string, isShown: () => boolean): Promise<void> {
    const id = contentId.trim();
    // Articles and pictures have ids of the same form.
    if (!isImageId(id)) return;
    const matches = await firstValueFrom(this.quenzari.byHid([id]));
    if (isShown()) this.quenzariMatches.set(matches[id] ?? []);
  }

  private async decorate(
    body: HTMLElement,
    links: BrandLinks,
    lookUp: (ids: string[]) => Observable<QuenzariSourceMatches>,
    isShown: () => boolean,
  ): Promise<void> {
    const named = links.find(body).filter((element) => links.idOf(element) && !isFollowedByBrandChip(element));
    // A drug named ten times is asked for once, but each of its places in the text can still get a
    // chip.
    const ids = [...new Set(named.map((element) => links.idOf(element)))];
    // Cuts the ids into groups that fit an address: 700 ids make three groups, 0 to 299, 300 to
    // 599 and 600 to 699. No ids make no groups and no request.
    const chunks = Array.from({ length: Math.ceil(ids.length / mostIds) }, (_, place) =>
      ids.slice(place * mostIds, (place + 1) * mostIds),
    );
    const answers = await Promise.all(chunks.map((chunk) => firstValueFrom(lookUp(chunk))));
    if (!isShown()) return;
    const matches: QuenzariSourceMatches = Object.assign({}, ...answers);
    for (const element of named) {
      const match = matches[links.idOf(element)]?.find(isTheDrugItself);
      // Asked again because a chip may have been added while the answers were on their way.
      if (match && !isFollowedByBrandChip(element)) element.after(createLocalBrandChip(match));
    }
  }
}
