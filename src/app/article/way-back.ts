import { goOnFrom } from '../core/ui/go-on-from';
import type { ContentScroller } from '../toolkit/reading/content-scroller';
import { scrollToElement } from '../toolkit/reading/scroll-to-element';
import type { ReaderOverlays } from './reader-overlays';

/**
 * Lets Back return from a place in an article to the link that led there. Make it when the link is tapped, and offer
 * it when the place is reached.
 */
export class WayBack {
  private readonly top: number;
  private readonly newestOverlay: unknown;

  constructor(
    private readonly link: Element,
    private readonly overlays: ReaderOverlays,
  ) {
    this.top = link.getBoundingClientRect().top;
    this.newestOverlay = overlays.newest;
  }

  async offer(scroller: ContentScroller): Promise<void> {
    if (this.link.getBoundingClientRect().top === this.top) return;
    const area = await scroller.getScrollElement();
    const below = this.top - area.getBoundingClientRect().top;
    const returnToLink = (isBack: boolean) => {
      sight.disconnect();
      if (!isBack) return;
      goOnFrom(this.link);
      void scrollToElement(this.link, scroller, () => below, 0);
    };
    let forget: (() => void) | undefined;
    const sight = new IntersectionObserver(
      ([{ isIntersecting }]) => {
        const isCovered = !forget && this.overlays.newest !== this.newestOverlay;
        if (!isIntersecting && !isCovered) {
          forget ??= this.overlays.opened(returnToLink);
          return;
        }
        // Who sees the link needs no way back to it.
        sight.disconnect();
        forget?.();
      },
      { root: area },
    );
    sight.observe(this.link);
  }
}
