import type { ContentScroller } from './content-scroller';

/** Scrolling that ends this far from its aim, in pixels, has arrived. */
const closeEnough = 4;
/** Frames in which the aim must have stayed where it is. */
const quietFrames = 3;
const mostFrames = 30;

/** People who get dizzy from moving pages arrive at once. */
export const prefersStillness = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

const nextFrame = () => new Promise((done) => requestAnimationFrame(done));

/**
 * Brings an element to its place below the top of the scrolling area. Parts of a long article get their real height
 * only when they come near, so the aim is followed until it stands still.
 */
export async function scrollToElement(
  element: Element,
  scroller: ContentScroller,
  place: (area: HTMLElement) => number,
  duration: number,
): Promise<void> {
  const area = await scroller.getScrollElement();
  const aim = () => {
    // The page shows something else by now, which has its own place.
    if (!element.isConnected) return area.scrollTop;
    const distance = element.getBoundingClientRect().top - area.getBoundingClientRect().top - place(area);
    return Math.min(Math.max(0, area.scrollTop + distance), area.scrollHeight - area.clientHeight);
  };
  await scroller.scrollToPoint(0, Math.max(0, aim()), prefersStillness() ? 0 : duration);
  for (let frame = 0, quiet = 0; quiet < quietFrames && frame < mostFrames; frame++) {
    await nextFrame();
    const top = aim();
    quiet = Math.abs(top - area.scrollTop) < closeEnough ? quiet + 1 : 0;
    if (!quiet) await scroller.scrollToPoint(0, top, 0);
  }
}
