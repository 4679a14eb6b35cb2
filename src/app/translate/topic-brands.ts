/*
 * Marks the drug links of a shown text with brand badges and keeps the state of the sheet that a
 * tapped badge opens. `decorate` looks up the linked drugs in one request and writes what it finds
 * into each badge; `tryOpenQuenzariDrug` later reads the badge's data back and sets `shownDrug`.
 * That signal is null while the sheet is closed, and opening and closing are also reported to
 * `ReaderOverlays`.
 */
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { isQuenzariEnabled } from '../core/library-access/quenzari-flag';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { latestRequest } from '../core/state/latest-request';
import { ConnectivityService } from '../core/transport/connectivity.service';
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { findUnchippedDrugLinks, getDrugLinkUtdId } from '../library/drugs/drug-links';
import { insertLocalBrandChip } from '../library/drugs/local-brand-chip';
import type { QuenzariSourceMatch } from '../library/drugs/quenzari-records';
import { QuenzariService } from '../library/drugs/quenzari.service';
import { BrandsNeedInternet } from '../reader/drug-sheet/brands-need-internet';
import { ReaderOverlays } from '../reader/tools/reader-overlays';
import { translateTexts } from './texts';

/** The drug whose brands the sheet shows. */
export interface ShownDrug {
  drugId: number;
  /** The topic that the text names the drug by. */
  utdId: string;
  routeForm: string;
}

/**
 * A match counts only if it has at least one product and is neither a 'part' nor a 'related' one.
 */
const isSoldHere = ({ kind, productCount }: QuenzariSourceMatch) => kind !== 'part' && kind !== 'related' && productCount > 0;

/** The Iranian brands of the drugs that a topic of the clinical reference links to: badges in the text, and their sheet. */
@Injectable()
export class TopicBrands {
  private readonly connectivity = inject(ConnectivityService);
  private readonly needInternet = inject(BrandsNeedInternet);
  private readonly overlays = inject(ReaderOverlays);
  private readonly quenzari = inject(QuenzariService);
  private readonly lookups = latestRequest();
  /**
   * Reports the closing to the overlays; does nothing until a first sheet has been opened.
   */
  private sheetClosed = () => {};
  readonly shownDrug = signal<ShownDrug | null>(null);

  /** Badges the drugs of a freshly shown text. Without a connection it stays without them. */
  async decorate(body: HTMLElement, { bookId, bodyShell }: ContentTranslateState): Promise<void> {
    // Begun before the early returns, so that a text which gets no badges also outdates the lookup
    // of the text before it.
    const isCurrent = this.lookups.begin();
    const hasBrands = bookId === uptodateBookId && bodyShell !== 'content-outline';
    if (!hasBrands || !isQuenzariEnabled() || !this.connectivity.isOnline) return;
    const links = findUnchippedDrugLinks(body);
    // Repeated links ask once, and ids that aren't all digits are left out.
    const ids = [...new Set(links.map(getDrugLinkUtdId))].filter((id) => /^\d+$/.test(id));
    if (!ids.length) return;
    const matches = await firstValueFrom(this.quenzari.byUtd(ids));
    // During the lookup another text may have come or this one may have left the page; then the
    // answer is dropped.
    if (!isCurrent() || !body.isConnected) return;
    // Goes through the links, not the ids, so a drug linked three times gets three badges.
    for (const link of links) {
      const utdId = getDrugLinkUtdId(link);
      const match = matches[utdId]?.find(isSoldHere);
      if (match) insertLocalBrandChip(link, { ...match, utdId });
    }
  }

  /** `badge`: what the tapped badge says of its drug. */
  tryOpenQuenzariDrug(badge: DOMStringMap, { bookId, contentId }: ContentTranslateState): void {
    // A missing or non-numeric id becomes 0, which opens nothing.
    const drugId = Number(badge['drugId']) || 0;
    if (!drugId) return;
    if (!this.connectivity.isOnline) {
      this.closeQuenzariSheet();
      void this.needInternet.tell(translateTexts.fine);
      return;
    }
    // A badge without a topic of its own counts as naming the drug by the article it stands in.
    const utdId = badge['utdId']?.trim() || contentId.trim();
    // Registered only when the sheet was closed. A badge tapped while it is open just swaps the
    // drug, so there is one overlay to close.
    if (!this.shownDrug()) this.sheetClosed = this.overlays.opened(() => this.shownDrug.set(null));
    this.shownDrug.set({ drugId, utdId, routeForm: badge['routeForm']?.trim() ?? '' });
    const drugName = badge['drugName'] ?? '';
    this.quenzari.logBrandClick({ drugId, drugName, source: 'ir-badge', utdContentId: utdId, bookId }).subscribe();
  }

  closeQuenzariSheet(): void {
    // If the overlay's callback has already cleared the drug, this returns and `sheetClosed` isn't
    // run again.
    if (!this.shownDrug()) return;
    this.shownDrug.set(null);
    this.sheetClosed();
  }
}
