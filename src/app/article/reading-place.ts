import { accordionsIn, isAccordionOpen, setAccordionOpen } from '../toolkit/chapter-layout/accordions';
import type { ContentScroller } from '../toolkit/reading/content-scroller';
import { scrollToElement } from '../toolkit/reading/scroll-to-element';

/** Pieces of text that no highlight, badge or late picture adds to or takes from. */
const blocks = 'p, li, tr, h1, h2, h3, h4, h5, figcaption, dt, dd';
/** How long scrolling must have paused, in milliseconds. */
const pause = 120;

/** How somebody left an article. */
export interface ReadingPlace {
  openSections: boolean[];
  /** A piece of text and how far below the top of the page it stood; null at the beginning, where every article starts. */
  line: { block: number; below: number } | null;
}

/**
 * Knows which line of an article is being read, and holds the text there when its size, its font or the window
 * changes. Make one for each shown article and stop it when the article goes.
 */
export class PlaceKeeper {
  private readonly sizes = new ResizeObserver(() => this.holdPlace());
  private readonly onScroll = () => {
    clearTimeout(this.scrollPause);
    this.scrollPause = setTimeout(() => (this.line = this.lineInSight()), pause);
  };
  private scrollPause?: ReturnType<typeof setTimeout>;
  private line: { element: Element; below: number } | null = null;
  /** Unknown until the browser has laid out the text: to ask it earlier would make it do so twice. */
  private form?: string;

  constructor(
    private readonly body: HTMLElement,
    private readonly area: HTMLElement,
    private readonly scroller: ContentScroller,
  ) {
    area.addEventListener('scroll', this.onScroll, { passive: true });
    this.sizes.observe(body);
  }

  stop(): void {
    clearTimeout(this.scrollPause);
    this.area.removeEventListener('scroll', this.onScroll);
    this.sizes.disconnect();
  }

  get place(): ReadingPlace {
    // Something may lie over the text just now, such as the next page.
    const line = this.area.scrollTop < 1 ? null : (this.lineInSight() ?? this.lineBehind());
    return {
      openSections: accordionsIn(this.body).map(isAccordionOpen),
      line: line && { block: [...this.body.querySelectorAll(blocks)].indexOf(line.element), below: line.below },
    };
  }

  async returnTo({ openSections, line }: ReadingPlace): Promise<void> {
    for (const [index, section] of accordionsIn(this.body).entries()) setAccordionOpen(section, openSections[index]);
    const element = line && this.body.querySelectorAll(blocks)[line.block];
    if (element) await scrollToElement(element, this.scroller, () => line.below, 0);
    else if (!line) await this.scroller.scrollToPoint(0, 0, 0);
  }

  /** Pictures that arrive change the article's height too; the browser minds those itself. */
  private holdPlace(): void {
    // A page behind another one has no width.
    if (!this.body.clientWidth) return;
    const [before, now] = [this.form, this.formOfText()];
    this.form = now;
    if (before === undefined || before === now || !this.line?.element.isConnected) return;
    const { element, below } = this.line;
    void scrollToElement(element, this.scroller, () => below, 0);
  }

  private formOfText(): string {
    const { fontSize, fontFamily } = getComputedStyle(this.body);
    return [this.body.clientWidth, fontSize, fontFamily].join();
  }

  private lineBehind(): { element: Element; below: number } | null {
    const { top } = this.area.getBoundingClientRect();
    const element = [...this.body.querySelectorAll(blocks)].find((piece) => piece.getBoundingClientRect().bottom > top + 4);
    return element ? { element, below: element.getBoundingClientRect().top - top } : null;
  }

  /** The first piece of text in sight. Asking the window is quick, measuring the pieces before it is not. */
  private lineInSight(): { element: Element; below: number } | null {
    const { top, height } = this.area.getBoundingClientRect();
    const { left, width } = this.body.getBoundingClientRect();
    for (let y = top + 4; y < top + height / 2; y += 12) {
      const element = document.elementFromPoint(left + width / 2, y)?.closest(blocks);
      if (element && this.body.contains(element)) return { element, below: element.getBoundingClientRect().top - top };
    }
    return null;
  }
}
