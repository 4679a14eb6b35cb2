import { inject, Injectable, signal, type OnDestroy } from '@angular/core';
import { ArticleAi } from '../../article/article-ai';
import { ArticleBookmark } from '../../article/article-bookmark';
import { ArticleBrands } from '../../article/brands/article-brands';
import { ReaderBook } from '../../article/reader-book';
import { PlaceKeeper, type ReadingPlace } from '../../article/reading-place';
import { ArticleHighlights } from '../../article/selection/article-highlights';
import { LinkFollower } from '../../article/taps/link-follower';
import { loadReadingFonts } from '../../core/ui/load-reading-fonts';
import { keepMeasuresOnLine } from '../../toolkit/doses/keep-on-line';
import { markArticleParts } from '../../toolkit/chapter-layout/article-parts';
import { wrapContentTables } from '../../toolkit/chapter-layout/wrap-tables';
import { Visits } from '../../article/visits';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import type { TopicQuery } from '../topic-query';
import type { LoadedTopic } from './open-topic';
import { TopicLinks } from './topic-links';
import { TopicTools } from './topic-tools';

/** How long, in milliseconds, a freshly shown topic stands before highlights are painted over it. */
const highlightsAfter = 100;

/** Brings everything that works on a topic to the one that the page shows, and takes it off again. */
@Injectable()
export class TopicStage implements OnDestroy {
  private readonly ai = inject(ArticleAi);
  private readonly book = inject(ReaderBook);
  private readonly bookmarks = inject(ArticleBookmark);
  private readonly brands = inject(ArticleBrands);
  private readonly highlights = inject(ArticleHighlights);
  private readonly links = inject(LinkFollower);
  private readonly topicLinks = inject(TopicLinks);
  private readonly tools = inject(TopicTools);
  private readonly visits = new Visits();
  private keeper: PlaceKeeper | null = null;
  /** The topic's element once its text stands in it. */
  readonly body = signal<HTMLElement | null>(null);

  ngOnDestroy(): void {
    this.clear();
  }

  /** `body` was rendered just now and not painted yet. `place`: the line at which the reader goes on. */
  async show(
    topic: LoadedTopic,
    body: HTMLElement,
    scroller: ContentScroller,
    query: TopicQuery,
    place?: ReadingPlace,
  ): Promise<void> {
    // The tools stand beside the text from its first moment: a tap on them must not be missed.
    this.ai.show({ ...topic, isFromPackage: this.book.isReadFromPackage() });
    wrapContentTables(body);
    markArticleParts(body);
    keepMeasuresOnLine(body);
    this.links.show(this.topicLinks.of(topic, query, scroller, () => this.step()));
    this.body.set(body);
    const area = await scroller.getScrollElement();
    if (!body.isConnected) return;
    this.keeper = new PlaceKeeper(body, area, scroller);
    if (place) void this.keeper.returnTo(place);
    const { bookId, contentId, bookTitle, title, html: topicHtml } = topic;
    const folderName = this.book.resolveActiveBook().folderName ?? '';
    this.brands.show({ bookId, contentId, folderName, titles: `${bookTitle} ${title}`, topicHtml }, body);
    await new Promise((done) => setTimeout(done, highlightsAfter));
    void loadReadingFonts();
    if (!body.isConnected) return;
    void this.highlights.restore(topic, body, query.highlightText, scroller);
    if (!place) await this.links.reveal({ ...query.anchor, fragment: '', outlineLabel: '' });
  }

  /** The page goes to an address, or back to one. Answers with the line at which the reader goes on. */
  begin(visit: string, isReturning: boolean): ReadingPlace | undefined {
    return this.visits.begin(visit, isReturning);
  }

  /** Remembers the line for whoever comes back. */
  leave(): void {
    if (this.keeper) this.visits.leave(this.keeper.place);
  }

  /** Returns to the line before the newest step within the topic; false when there is none. */
  stepBack(): boolean {
    const place = this.keeper && this.visits.stepBack(this.keeper.place);
    if (place) this.returnTo(place);
    return !!place;
  }

  returnTo(place: ReadingPlace): void {
    void this.keeper?.returnTo(place);
  }

  clear(): void {
    this.keeper?.stop();
    this.keeper = null;
    this.body.set(null);
    this.highlights.forget();
    this.links.show(null);
    this.brands.reset();
    this.tools.reset();
    this.ai.show(null);
    this.bookmarks.show(false);
  }

  private step(): void {
    if (this.keeper) this.visits.step(this.keeper.place);
  }
}
