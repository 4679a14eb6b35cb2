/*
 * The entry page of the guide, which ties the address, the book, the tiles and the search
 * together. A changed query boots GuideBook; its source then changes, and the effect reloads the
 * tiles and restarts the search. Tiles, hits and tabs lead on to the browse and content pages
 * through the visit, which is provided here together with the other services, so they all share
 * one state for as long as the page lives.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, effect, inject, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronForwardOutline,
  cloudOfflineOutline,
  globeOutline,
  megaphoneOutline,
  searchOutline,
} from 'ionicons/icons';
import { EditionNoteComponent } from '../../../article/edition-note.component';
import { openPage } from '../../../article/ways/open-page';
import { navigateBack, rebuildBackStackForHub } from '../../../core/back/back-stack';
import { DialogsService } from '../../../core/ui/dialogs.service';
import { ChoiceComponent, type Choice } from '../../../core/ui/lists/choice.component';
import { ListSkeletonComponent } from '../../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../../core/ui/page-state.component';
import { SharedModule } from '../../../core/ui/shared.module';
import { SearchBar } from '../../../core/ui/search-bar';
import { OfflineDownloadStripComponent } from '../../../library/downloads/strip/offline-download-strip.component';
import { sanfordTitle } from '../../../library/drug-references/drug-books';
import { sanfordRoutePath } from '../../../library/drug-references/drug-routes';
import { toSanfordImageSrc } from '../../../library/drug-references/sanford-assets';
import { encodeSanfordTrail } from '../../../library/drug-references/sanford-trail';
import { BookReading } from '../../../library/reading-mode/book-reading';
import type { OfflineMode } from '../../../library/records/reader-navigation';
import { canonicalSanfordUrl, sanfordBrowsePath, sanfordContentPath } from '../guide-address';
import { GuideVisit } from '../guide-visit';
import type { SanfordSearchHit, SanfordTile } from '../sanford-records';
import { clearSanfordSections } from '../section-stack';
import { frameTexts, homeTexts as texts, tabTexts } from '../texts';
import { SanfordAnnouncementsComponent } from './announcements.modal';
import { SanfordBottomNavComponent, type SanfordTab } from './bottom-nav.component';
import { GuideBook } from './guide-book';
import { GuideSearch, minSearchChars } from './guide-search';
import { HomeScreen } from './home-screen';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: texts.online, icon: 'globe-outline' },
  { value: 'offline', label: texts.offline, icon: 'cloud-offline-outline' },
];

const filters = [
  { id: 'all', label: 'All' },
  { id: 'syndromes', label: 'Syndromes' },
  { id: 'pathogens', label: 'Pathogens' },
  { id: 'antiinfectives', label: 'Anti-infectives' },
  { id: 'other', label: 'Other' },
] as const;

/** Where the antimicrobial guide begins: its tiles, its search and what its makers announce. */
@Component({
  selector: 'app-sanford-home',
  imports: [
    EditionNoteComponent,
    ChoiceComponent,
    SearchBar,
    ListSkeletonComponent,
    OfflineDownloadStripComponent,
    PageStateComponent,
    SanfordBottomNavComponent,
    SharedModule,
  ],
  providers: [BookReading, GuideBook, GuideSearch, GuideVisit, HomeScreen],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './sanford-home.page.html',
  styleUrls: ['../../../core/ui/lists/rows.css', './sanford-home.page.css'],
})
export class SanfordHomePage {
  private readonly dialogs = inject(DialogsService);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  protected readonly visit = inject(GuideVisit);
  protected readonly guide = inject(GuideBook);
  protected readonly screen = inject(HomeScreen);
  protected readonly search = inject(GuideSearch);

  protected readonly texts = { ...frameTexts, ...texts };
  protected readonly headerTitle = sanfordTitle;
  protected readonly modes = modes;
  protected readonly filters = filters;
  /**
   * Built from the same constant that the search checks, so the hint and the real minimum cannot
   * drift apart.
   */
  protected readonly typeMore = texts.typeMore(minSearchChars);
  protected readonly toSanfordImageSrc = toSanfordImageSrc;

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      chevronForwardOutline,
      cloudOfflineOutline,
      globeOutline,
      megaphoneOutline,
      searchOutline,
    });
    // Null equals no address, so the first query always boots the guide.
    let shown: string | null = null;
    this.visit.query.subscribe((query) => {
      // Rebuilds the query as text, with the values encoded so that a title such as 'A&B' becomes
      // 'A%26B' and stays one value. Comparing the canonical form keeps a query that comes to the
      // same address from booting the guide again.
      const address = canonicalSanfordUrl(
        `?${query.keys.map((key) => `${key}=${encodeURIComponent(query.get(key) ?? '')}`).join('&')}`,
      );
      if (address === shown) return;
      shown = address;
      void this.guide.bootstrap();
    });
    // Only the source is tracked here. GuideBook compares sources by content, so an equal one does
    // not run this again.
    effect(() => {
      this.guide.source();
      // `load` and `restart` read further signals, among them the search text. Tracked, they would
      // make each keystroke reload the tiles.
      untracked(() => {
        void this.screen.load();
        this.search.restart();
      });
    });
  }

  /**
   * Ionic keeps a page alive beneath those opened from it, so the constructor does not run on the
   * way back, but this hook does. If `resume` finds another reading mode, the source changes and
   * the effect loads everything anew.
   */
  ionViewWillEnter(): void {
    clearSanfordSections();
    rebuildBackStackForHub(this.router.url, sanfordRoutePath);
    this.guide.resume();
  }

  protected onBack(): void {
    navigateBack(this.location, this.router, '/pharmasuite');
  }

  /**
   * After an error of the book there is no source, and `load` alone would stop at once; the book
   * has to be booted first, and its new source then brings the tiles. Any other error needs only
   * the tiles again.
   */
  protected retry(): void {
    if (this.guide.error()) void this.guide.bootstrap();
    else void this.screen.load();
  }

  /**
   * A tile without an id leads nowhere. Only 'content' opens a page; any other value, or none,
   * opens a section.
   */
  protected openTile({ ploneId, title, openAs }: SanfordTile): void {
    if (!ploneId) return;
    if (openAs === 'content') this.visit.open(sanfordContentPath, { uuid: ploneId, pageTitle: title });
    else this.openSection(ploneId, title);
  }

  /**
   * A section can be opened by uuid only. A hit marked 'browse' that has just a contentId
   * therefore goes to the content page, and one with neither id opens nothing.
   */
  protected openSearchHit({ uuid, contentId, title, openAs }: SanfordSearchHit): void {
    if (uuid && openAs === 'browse') this.openSection(uuid, title);
    else if (uuid || contentId) this.visit.open(sanfordContentPath, { uuid, contentId, pageTitle: title });
  }

  /**
   * 'guide' has no branch, since it is this page. Bookmarks use the browse page without a parent,
   * and calculators the content page with a tool key in place of an id.
   */
  protected onBottomNavSelect(tab: SanfordTab): void {
    if (tab === 'bookmarks') this.visit.open(sanfordBrowsePath, { sectionTitle: tabTexts.bookmarks });
    if (tab === 'calculator') this.visit.open(sanfordContentPath, { toolKey: 'calculators', pageTitle: tabTexts.calculators });
    // This tab and the next leave the guide, so they go through the router and not through the
    // visit.
    if (tab === 'addons') void openPage(this.router, { path: '/pharmasuite', query: {} });
    if (tab === 'account') void openPage(this.router, { path: '/profile', query: {} });
  }

  protected openAnnouncements(): void {
    // The source is read when the sheet opens; a later change of the visit does not replace the
    // value handed over.
    const componentProps = { source: this.visit.source() };
    void this.dialogs.modal({ component: SanfordAnnouncementsComponent, componentProps, cssClass: 't-sheet' });
  }

  /**
   * The trail begins with the section itself: a tile with id 't' and title 'Tile' gives parentUuid
   * 't', sectionTitle 'Tile' and a trail of that one step.
   */
  private openSection(parentUuid: string, sectionTitle: string): void {
    const trail = encodeSanfordTrail([{ uuid: parentUuid, title: sectionTitle }]);
    this.visit.open(sanfordBrowsePath, { parentUuid, sectionTitle, trail });
  }
}
