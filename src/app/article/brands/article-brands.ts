/*
 * Finds the drugs of a shown text, asks the drug reference for their brands and holds what the
 * banner and the sheet show. A new text begins a new turn in the shared lookups; the banner's
 * matches and the badges in the text then load independently, and each answer is dropped unless
 * its text is still the shown one. A tap on a row or a badge comes back through
 * tryOpenQuenzariDrug, which uses the ids of the text kept from show() or showOver(). The sheet is
 * also entered with the overlays, so that it can be closed from there.
 */
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { isQuenzariEnabled } from '../../core/settings/quenzari-flag';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import {
  createLocalBrandChip,
  insertLocalBrandChip,
  isFollowedByBrandChip,
} from '../../library/drug-references/local-brand-chip';
import type { QuenzariSourceMatch, QuenzariSourceMatches } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { extractDrugLinkRefs } from '../../library/drug-references/drug-links';
import { BrandsNeedInternet } from '../drug-sheet/brands-need-internet';
import { isImageId } from '../figures/article-figures';
import { ReaderOverlays } from '../reader-overlays';
import { brandSources, isDrugChapterBook, type BrandedText, type BrandSource } from './brand-sources';
import { matchesOfTopic, topicsToAskFor } from './topic-matches';

/** The drug whose brands the sheet shows. */
export interface ShownDrug {
  drugId: number;
  /** The topic that the text names the drug by; empty outside the clinical reference. */
  utdId: string;
  /**
   * Empty when the tap named no form.
   */
  routeForm: string;
}

export interface DrugTap {
  source: 'banner-row' | 'ir-badge';
  drugName?: string;
  utdId?: string;
  routeForm?: string;
}

/** The Iranian brands of the drugs in the shown article: badges in the text, a banner over it, and their sheet. */
@Injectable()
export class ArticleBrands {
  private readonly quenzari = inject(QuenzariService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly needInternet = inject(BrandsNeedInternet);
  private readonly lookups = latestRequest();
  /**
   * Kept for later taps, which need its ids for the topic and the log.
   */
  private text: BrandedText | null = null;
  /**
   * Replaced by the overlays' own function each time the sheet opens.
   */
  private sheetClosed = () => {};
  /** Closes the notice that brands need the internet. */
  noticeButton?: string;
  /** Drugs that the article as a whole is about. */
  readonly quenzariMatches = signal<readonly QuenzariSourceMatch[]>([]);
  readonly shownDrug = signal<ShownDrug | null>(null);

  /** Looks for brands in a freshly shown text. Without a connection it stays without them. */
  show(text: BrandedText, body: HTMLElement): void {
    // Begun before the early return, so that a text without lookups also makes the answers for the
    // one before it stale.
    const isCurrent = this.lookups.begin();
    this.text = text;
    this.quenzariMatches.set([]);
    if (!isQuenzariEnabled() || !this.connectivity.isOnline) return;
    // The body may have left the page although no other text was shown since.
    const isShown = () => isCurrent() && body.isConnected;
    // Articles and pictures have ids of the same form.
    const isChapter = isDrugChapterBook(text) && isImageId(text.contentId.trim());
    if (isChapter) void this.loadMatches(text.contentId.trim(), (quenzari, ids) => quenzari.byHid(ids), isShown);
    if (text.topicHtml && text.bookId === uptodateBookId) void this.loadTopicMatches(text.contentId, text.topicHtml, isShown);
    for (const source of brandSources) if (source.isBook(text)) void this.decorate(body, source, isShown);
  }

  /** For an article that is about one drug, and into which the page cannot look. */
  showOver(text: BrandedText, lookUp: BrandSource['lookUp']): void {
    // Unlike show(), this also closes a sheet that is still open. There is no body to watch, so
    // only the turn decides whether an answer counts.
    this.reset();
    const isCurrent = this.lookups.begin();
    this.text = text;
    if (isQuenzariEnabled() && this.connectivity.isOnline) void this.loadMatches(text.contentId, lookUp, isCurrent);
  }

  /** The page shows another article. */
  reset(): void {
    this.lookups.cancel();
    this.text = null;
    this.quenzariMatches.set([]);
    this.closeQuenzariSheet();
  }

  tryOpenQuenzariDrug(drugId: number, { source, drugName = '', ...drug }: DrugTap): void {
    if (!drugId) return;
    if (!this.connectivity.isOnline) {
      this.closeQuenzariSheet();
      void this.needInternet.tell(this.noticeButton);
      return;
    }
    const { contentId = '', bookId = '' } = this.text ?? {};
    // The topic named by the tap goes first. Without one, an article of the clinical reference is
    // itself the topic; in other books it stays empty, and the log below takes the article's id
    // instead.
    const utdId = drug.utdId?.trim() || (bookId === uptodateBookId ? contentId.trim() : '');
    // With a sheet already open, another tap only changes its drug; entering it again would leave
    // two entries for one sheet.
    if (!this.shownDrug()) this.sheetClosed = this.overlays.opened(() => this.shownDrug.set(null));
    this.shownDrug.set({ drugId, utdId, routeForm: drug.routeForm?.trim() ?? '' });
    this.quenzari.logBrandClick({ drugId, drugName, source, utdContentId: utdId || contentId, bookId }).subscribe();
  }

  closeQuenzariSheet(): void {
    // When the overlays have closed the sheet, the drug is already null and they are not told
    // again.
    if (!this.shownDrug()) return;
    this.shownDrug.set(null);
    this.sheetClosed();
  }

  private async loadMatches(id: string, lookUp: BrandSource['lookUp'], isShown: () => boolean): Promise<void> {
    const matches = await firstValueFrom(lookUp(this.quenzari, [id]));
    // Takes parts and relatives too: source.isMeant is for badges only.
    if (isShown()) this.quenzariMatches.set(matches[id] ?? []);
  }

  private async loadTopicMatches(topicId: string, html: string, isShown: () => boolean): Promise<void> {
    // Needed twice: to choose the topics to ask for, and to match each answer with the form that
    // linked to it.
    const forms = extractDrugLinkRefs(html);
    const answers = await firstValueFrom(this.quenzari.byUtd(topicsToAskFor(topicId, forms)));
    if (isShown()) this.quenzariMatches.set(matchesOfTopic(topicId, forms, answers));
  }

  private async decorate(body: HTMLElement, source: BrandSource, isShown: () => boolean): Promise<void> {
    const named = source.find(body).filter((element) => source.idOf(element));
    const ids = [...new Set(named.map((element) => source.idOf(element)))];
    const portions: string[][] = [];
    // 650 ids with at most 300 each are cut at 0, 300 and 600. With Infinity the first slice takes
    // all and the loop ends; without ids there is no request.
    for (let first = 0; first < ids.length; first += source.mostIds) portions.push(ids.slice(first, first + source.mostIds));
    const answers = await Promise.all(portions.map((portion) => firstValueFrom(source.lookUp(this.quenzari, portion))));
    if (!isShown()) return;
    const matches: QuenzariSourceMatches = Object.assign({}, ...answers);
    // Goes over the elements, not the ids, so a drug named twice gets a badge in both places.
    for (const element of named) {
      const id = source.idOf(element);
      const match = matches[id]?.find(source.isMeant);
      // Checked again, because a badge may have been added while the answers were on their way.
      if (!match || isFollowedByBrandChip(element)) continue;
      if (source.namesTopics) insertLocalBrandChip(element, { ...match, utdId: id });
      else element.after(createLocalBrandChip(match));
    }
  }
}
