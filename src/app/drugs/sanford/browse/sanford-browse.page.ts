/*
 * Shows the list of sections and pages under one parent of the guide, and leads on to a deeper
 * level, to a page, or back up the trail. The address is the source of state: a query sets parent,
 * title and trail, records the address and then loads the items. Opening an item or a breadcrumb
 * goes through GuideVisit with a new query instead of changing the signals here. Loads can
 * overlap, so a reply is used only while its request is still the latest.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline, chevronForwardOutline, documentTextOutline, fileTrayOutline } from 'ionicons/icons';
import { EditionNoteComponent } from '../../../article/edition-note.component';
import { latestRequest } from '../../../core/state/latest-request';
import { errorText } from '../../../core/transport/failure-text';
import { isRefusal } from '../../../core/transport/server-reply';
import { LevelFocusDirective } from '../../../core/ui/lists/level-focus.directive';
import { ListSkeletonComponent } from '../../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../../core/ui/page-state.component';
import { SharedModule } from '../../../core/ui/shared.module';
import { decodeSanfordTrail, encodeSanfordTrail, type SanfordTrailEntry } from '../../../library/drug-references/sanford-trail';
import { sanfordBrowsePath, sanfordContentPath } from '../guide-address';
import { GuideVisit, trimmedField } from '../guide-visit';
import { PageHeadComponent } from '../../../account/top-nav/page-head.component';
import type { SanfordNavItem } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { recordSanfordSection } from '../section-stack';
import { browseTexts as texts, frameTexts } from '../texts';
import { shouldBrowseItem, syncTrailWithParent } from './section-tree';

/** One level of the guide's sections. */
@Component({
  selector: 'app-sanford-browse',
  imports: [
    EditionNoteComponent,
    LevelFocusDirective,
    ListSkeletonComponent,
    PageStateComponent,
    PageHeadComponent,
    SharedModule,
  ],
  providers: [GuideVisit],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './sanford-browse.page.html',
  styleUrls: ['../../../core/ui/lists/rows.css', './sanford-browse.page.css'],
})
export class SanfordBrowsePage {
  private readonly sanford = inject(SanfordService);
  private readonly requests = latestRequest();
  protected readonly visit = inject(GuideVisit);
  /**
   * Empty at the top level. Kept as a field so that loadNavigation, which takes no arguments, can
   * load the same level again.
   */
  private parentUuid = '';

  protected readonly texts = { ...frameTexts, ...texts };
  protected readonly sectionTitle = signal('');
  /**
   * The sections from the top down to the one shown, which is the last entry; empty at the top
   * level.
   */
  protected readonly trail = signal<readonly SanfordTrailEntry[]>([]);
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly items = signal<readonly SanfordNavItem[]>([]);
  protected readonly headerTitle = computed(() => this.sectionTitle() || this.visit.book().bookTitle);
  protected readonly shouldBrowseItem = shouldBrowseItem;

  constructor() {
    addIcons({ alertCircleOutline, chevronForwardOutline, documentTextOutline, fileTrayOutline });
    // Runs for a new query on the same page instance too, so show has to replace whatever the
    // former level left.
    this.visit.query.subscribe((query) => this.show(query));
  }

  private show(query: ParamMap): void {
    this.parentUuid = trimmedField(query, 'parentUuid');
    const title = trimmedField(query, 'sectionTitle');
    // The top level is the guide itself, by whatever name a tab called it.
    this.sectionTitle.set(this.parentUuid ? title : '');
    // Uses headerTitle after sectionTitle was set: a link with a parent but no title gets the
    // book's title for its trail entry, not the title of the former section.
    this.trail.set(syncTrailWithParent(decodeSanfordTrail(query.get('trail')), this.parentUuid, title || this.headerTitle()));
    // Records the mended trail, not the one from the query, so the address kept for this section
    // ends at this section.
    recordSanfordSection(this.visit.addressOf(sanfordBrowsePath, this.sectionQuery(this.parentUuid, title, this.trail())));
    void this.loadNavigation();
  }

  protected async loadNavigation(): Promise<void> {
    // From here on, earlier calls find their own isCurrent false.
    const isCurrent = this.requests.begin();
    this.loading.set(true);
    this.error.set('');
    // Emptied before the request, so rows of the former level cannot be opened under the new
    // title.
    this.items.set([]);
    try {
      const reply = await this.sanford.getNavigation(this.parentUuid, this.visit.source());
      if (!isCurrent()) return;
      // A refusal arrives as an ordinary reply, not as an exception, and brings its own text if it
      // has one.
      if (isRefusal(reply, 'result')) this.error.set(reply.error || texts.failed);
      else this.items.set(reply.result ?? []);
    } catch (failure) {
      if (isCurrent()) this.error.set(errorText(failure, texts.failed));
    }
    // A late reply must leave this alone, or it would end the loading state of the request that
    // replaced it.
    if (isCurrent()) this.loading.set(false);
  }

  protected openItem(item: SanfordNavItem): void {
    const { uuid, title, contentId } = item;
    // Without a uuid there is no address to go to, so the tap does nothing.
    if (!uuid) return;
    if (shouldBrowseItem(item)) {
      // The opened section is added to its own trail: from A, B a tap on C gives A, B, C, which
      // syncTrailWithParent then finds in order.
      this.visit.open(sanfordBrowsePath, this.sectionQuery(uuid, title, [...this.trail(), { uuid, title }]));
      return;
    }
    // The page itself is not added; its trail ends at the section it was opened from.
    const trail = encodeSanfordTrail(this.trail());
    this.visit.open(sanfordContentPath, { uuid, contentId, pageTitle: title, trail });
  }

  protected openBreadcrumb(place: number): void {
    const { uuid, title } = this.trail()[place];
    // Keeps the chosen entry as the end of the way: place 1 in A, B, C leaves A, B.
    this.visit.open(sanfordBrowsePath, this.sectionQuery(uuid, title, this.trail().slice(0, place + 1)));
  }

  private sectionQuery(parentUuid: string, sectionTitle: string, trail: readonly SanfordTrailEntry[]) {
    return { parentUuid, sectionTitle, trail: encodeSanfordTrail(trail) };
  }
}
