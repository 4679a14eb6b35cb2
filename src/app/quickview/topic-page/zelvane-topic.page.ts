/*
 * Ties a topic to its address, to the back button and to taps inside its text. Each change of the
 * query runs through followQuery, which notes the topic and loads it; once the load calls back,
 * TopicView is reset and a section named in the query is opened. ShownTopic and TopicView are
 * provided by the component itself, so the page and its child components share one pair that lives
 * as long as the page. Taps in the topic's HTML are caught by one listener on the host and sent on
 * by kind: another topic, a place in this one, graphics or an outside link.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, signal, ViewEncapsulation } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  arrowForwardOutline,
  chevronDownOutline,
  chevronUpOutline,
  documentTextOutline,
  flashOutline,
  flaskOutline,
  gitNetworkOutline,
  gridOutline,
  homeOutline,
  imageOutline,
  informationCircleOutline,
  listOutline,
  medkitOutline,
  pulseOutline,
  schoolOutline,
  warningOutline,
} from 'ionicons/icons';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { ImageViewer } from '../../article/figures/image-viewer';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { ReaderOverlays } from '../../article/reader-overlays';
import { openPage } from '../../article/ways/open-page';
import { navigateBack } from '../../core/back/back-stack';
import { openExternalUrl } from '../../core/links/open-external-url';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { ChoiceComponent } from '../../core/ui/lists/choice.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { addressOf, filledQuery } from '../../toolkit/links/reader-routes';
import { zelvaneRoles, type ZelvaneRole } from '../cards/roles';
import { graphicTexts, topicTexts, zelvaneTexts } from '../texts';
import type { RichMediaLink } from '../topic/rich-media';
import { ExamPrepComponent } from './exam-prep.component';
import { ExtractBlocksComponent } from './extract-blocks.component';
import { LabelledCardsComponent } from './labelled-cards.component';
import { ShownTopic } from './shown-topic';
import { readZelvaneTap } from './topic-taps';
import { TopicView } from './topic-view';

/** An opened section stands there after this many milliseconds. */
const sectionStandsAfter = 80;

/**
 * The record must have an entry for every kind of link, or it does not compile. The names are
 * those of icons registered in the constructor.
 */
const mediaIcons: Readonly<Record<RichMediaLink['kind'], string>> = {
  algorithm: 'git-network-outline',
  table: 'grid-outline',
  graphic: 'image-outline',
};

/** A topic of the clinical reference for the bedside: short cards for a role and a depth, section by section. */
@Component({
  selector: 'app-zelvane-topic',
  imports: [
    ChoiceComponent,
    ExamPrepComponent,
    ExtractBlocksComponent,
    LabelledCardsComponent,
    MixedTextDirective,
    PageStateComponent,
    SafeHtmlDirective,
    SharedModule,
    ToolButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the topic, which no template knows.
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'onHtmlClick($event)' },
  providers: [ArticlePdf, ArticleWindows, ImageViewer, ReaderOverlays, ShownTopic, TopicView],
  templateUrl: './zelvane-topic.page.html',
  styleUrl: './zelvane-topic.page.css',
})
export class ZelvaneTopicPage {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly location = inject(Location);
  private readonly overlays = inject(ReaderOverlays);
  private readonly router = inject(Router);
  private readonly windows = inject(ArticleWindows);
  protected readonly topic = inject(ShownTopic);
  protected readonly view = inject(TopicView);
  /**
   * Where both sets of texts have the same key, topicTexts wins, being spread last.
   */
  protected readonly texts = { ...zelvaneTexts, ...topicTexts };
  protected readonly roles = zelvaneRoles;
  protected readonly mediaIcons = mediaIcons;
  protected readonly depths = [
    { value: '30', label: '30s' },
    { value: '3', label: '3 min' },
    { value: 'full', label: 'Full' },
  ] as const;
  protected readonly modes = [
    { value: 'clinical', label: 'Clinical' },
    { value: 'exam', label: 'Exam' },
  ] as const;

  /**
   * Plain fields do, as no computed signal reads them. They are filled from the query before a
   * load and read by handlers afterwards.
   */
  private contentId = '';
  /**
   * A section still to be opened once the topic is there. It is cleared when taken, so loading the
   * same topic again does not jump to it a second time.
   */
  private pendingSectionName = '';
  private returnTocPath = '';
  /**
   * Decides whether going back leads to returnTocPath or to the plain start of the reference.
   */
  private fromToc = false;
  private readonly routeTitle = signal('');
  /**
   * An empty title in the model also gives way to the one from the address.
   */
  protected readonly title = computed(() => this.topic.model()?.title || this.routeTitle());
  /**
   * Id and address of the topic last asked for. The address tells followQuery whether a query is
   * new, and both go into the link to the full article.
   */
  private readonly shown = signal<Record<string, string>>({});
  protected readonly fullArticle = computed(() => filledQuery({ bookId: uptodateBookId, title: this.title(), ...this.shown() }));

  constructor() {
    // Ionic finds icons by name at run time, so an icon that a template names but this list lacks
    // would stay blank.
    addIcons({
      ...{ alertCircleOutline, arrowBackOutline, arrowForwardOutline, chevronDownOutline, chevronUpOutline },
      ...{ documentTextOutline, flashOutline, flaskOutline, gitNetworkOutline, gridOutline, homeOutline, imageOutline },
      ...{ informationCircleOutline, listOutline, medkitOutline, pulseOutline, schoolOutline, warningOutline },
    });
    this.windows.loadTopicWindowsAhead();
    // The route hands over its current query on subscribing, so this also loads the first topic.
    // The call without arguments to takeUntilDestroyed needs the injection context of the
    // constructor.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.followQuery(query));
  }

  /**
   * Ionic may keep a page alive beneath others, so this runs at each return and not just once, and
   * ionViewWillLeave is its counterpart.
   */
  ionViewWillEnter(): void {
    this.overlays.enter(() => this.navigateBackFromTopic());
  }

  ionViewWillLeave(): void {
    this.overlays.leave();
  }

  protected onBack(): void {
    // Goes through the overlays and not straight to navigateBackFromTopic, which they were given
    // on entering.
    this.overlays.back();
  }

  protected openToc(): void {
    void openPage(this.router, { path: '/zelvane', query: { tocPath: this.returnTocPath }, replaces: true });
  }

  protected goHome(): void {
    resetToHome(this.router);
  }

  protected openFullExam(): void {
    const { contentId } = this;
    void openPage(this.router, { path: '/zelvane/exam', query: { contentId, title: this.title() } });
  }

  protected openRichMediaLink({ label, graphicId }: RichMediaLink): void {
    this.openGraphicModal(label, [graphicId]);
  }

  protected async loadTopic(): Promise<void> {
    // What lies over the page belongs to the topic before.
    this.overlays.restart();
    await this.topic.loadTopic(this.contentId, this.routeTitle(), () => {
      // The reset has to come before the jump, because begin closes every section and would shut
      // the one just opened.
      this.view.begin();
      const section = this.pendingSectionName;
      this.pendingSectionName = '';
      if (section) this.scrollToLinkTarget(section);
    });
  }

  protected onHtmlClick(event: Event): void {
    const tapped = event.target as Element;
    // The listener hears clicks on the whole page. Outside the topic's text closest gives null,
    // and the click goes its usual way.
    const tap = tapped.closest('.t-article') && readZelvaneTap(tapped, this.contentId);
    if (!tap) return;
    // Left to the browser, an empty link would lead to the app's first page.
    event.preventDefault();
    event.stopPropagation();
    // By now the browser's own action is off, so each kind of tap has to be carried out here; one
    // without a branch does nothing.
    if (tap.kind === 'topic') this.navigateToZelvaneTopic(tap);
    else if (tap.kind === 'place') this.scrollToLinkTarget(tap.name);
    else if (tap.kind === 'graphics') this.openGraphicModal(tap.title, tap.ids);
    else if (tap.kind === 'outside') void openExternalUrl(tap.url, { navigateCurrentTabFallback: false });
  }

  private followQuery(query: ParamMap): void {
    // Built from all parameters of the query, so a change in any of them counts as a new topic.
    // The same address is loaded again only when the last attempt left an error.
    const returnUrl = addressOf('/zelvane/topic', Object.fromEntries(query.keys.map((key) => [key, query.get(key)])));
    // Who comes back from the full article or the exam finds the section as it was left.
    if (returnUrl === this.shown()['returnUrl'] && !this.topic.errorMessage()) return;
    // A parameter that is absent or blank reads as an empty string, so the fields below never hold
    // null.
    const text = (name: string) => query.get(name)?.trim() ?? '';
    this.contentId = text('contentId');
    this.routeTitle.set(text('title') || zelvaneTexts.untitled);
    this.pendingSectionName = text('section');
    this.returnTocPath = text('tocPath');
    this.fromToc = text('fromToc') === '1';
    const { contentId } = this;
    // Set before the load starts, so the same query coming again during the load does not start a
    // second one.
    this.shown.set({ contentId, returnUrl });
    void this.loadTopic();
  }

  private navigateBackFromTopic(): void {
    const tocPath = this.fromToc ? this.returnTocPath : '';
    // The path counts only for a topic opened from the contents; in other cases, or if it is
    // empty, the way back is plain "/zelvane".
    navigateBack(this.location, this.router, tocPath ? addressOf('/zelvane', { tocPath }) : '/zelvane');
  }

  private navigateToZelvaneTopic(topic: { contentId: string; title: string; section?: string }): void {
    const { fromToc, returnTocPath } = this;
    // Passed on to the next topic, so that after following links between topics the way back still
    // leads to the same place in the contents.
    const from = fromToc ? { fromToc, tocPath: returnTocPath } : {};
    void openPage(this.router, { path: '/zelvane/topic', query: { ...topic, ...from } });
  }

  private openGraphicModal(title: string, ids: string[]): void {
    // Here an empty gallery is reported with the text for a failed load, since "none" is
    // overwritten by "failed".
    void this.windows.openGraphics(title || graphicTexts.table, ids, {
      bookId: uptodateBookId,
      contentId: this.contentId,
      galleryTexts: { ...graphicTexts, none: graphicTexts.failed },
    });
  }

  private scrollToLinkTarget(name: string): void {
    // The section must be opened first: the target is searched for in the page, and the text of a
    // closed section may not be there yet. The delay lets Angular draw it.
    this.view.openSectionOf(name);
    setTimeout(() => {
      // Names from the topic may hold quotes or backslashes that would break the selector, hence
      // the escaping. Older anchors carry a name instead of an id, so both are tried.
      const place = this.host.querySelector(`[id="${CSS.escape(name)}"], a[name="${CSS.escape(name)}"]`);
      // Short cards stand in place of the text that holds the target.
      const shown = place ?? this.host.querySelector('.section.open');
      // With neither the target nor an open section on the page, nothing scrolls.
      shown?.scrollIntoView({ behavior: 'smooth', block: 'start' });
    }, sectionStandsAfter);
  }

  protected pickRole(event: Event): void {
    // The cast checks nothing at run time, so the options of the select have to carry values of
    // ZelvaneRole.
    this.view.setRole((event.target as HTMLSelectElement).value as ZelvaneRole);
  }
}
