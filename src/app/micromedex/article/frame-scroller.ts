/*
 * Moves the document inside a frame by setting its scroll position from touch and wheel events,
 * and fits the height of the frame to the window. One frame is served at a time: attaching lets go
 * of the one before. A touch notes where it began, each move sets the position from there and
 * feeds the fling, and the end releases it.
 */
import { Fling } from '../../toolkit/frames/fling';

const styleId = 'mm_offline_scroll';
const style = `
html, body { overflow-x: hidden !important; overflow-y: auto !important; -webkit-overflow-scrolling: touch !important; touch-action: pan-y !important; }
body { padding-bottom: 1.5rem !important; }`;

/**
 * A shorter move is left to the web view, so that a tap can still become a click.
 */
const leastMove = 4;
const leastHeight = 240;
/**
 * Milliseconds after attaching at which the height is measured again, since the layout may still
 * shift.
 */
const pinsAfterLoad = [0, 120, 400, 900];
const pinsAfterClick = [40, 220];

/**
 * Scrolls the document in a frame by hand: web views on phones leave frames standing still. The document moves up and down only,
 * and a table that is wider than it sideways in itself: else its last columns were out of reach, and doses with them.
 */
export class MicromedexFrameScroller {
  private frame: HTMLIFrameElement | null = null;
  private scroller: HTMLElement | null = null;
  private listeners = new AbortController();
  private timers: ReturnType<typeof setTimeout>[] = [];
  /**
   * startY and startTop stay as they were through a drag; lastY follows the finger.
   */
  private drag: { startY: number; startTop: number; lastY: number } | null = null;
  /** What stands over the frame may come late and grow, as the brands of a drug do. */
  private readonly sizes = new ResizeObserver(() => this.pinFrameHeight());
  private readonly fling = new Fling((pixels) => this.scrollBy(pixels));

  attach(frame: HTMLIFrameElement): void {
    // Comes first, so that listeners and timers never double, even for the same frame.
    this.detach();
    const doc = documentOf(frame);
    if (!doc) return;
    this.frame = frame;
    // This is the body in quirks mode and the root element otherwise.
    this.scroller = (doc.scrollingElement ?? doc.documentElement ?? doc.body) as HTMLElement;
    this.addStyle(doc);
    frame.setAttribute('scrolling', 'yes');
    this.listen(doc);
    // Needs frame and scroller set above; without a frame it does nothing.
    this.pinFrameHeight();
    this.pinLater(pinsAfterLoad);
    if (frame.previousElementSibling) this.sizes.observe(frame.previousElementSibling);
  }

  detach(): void {
    this.fling.stop();
    this.listeners.abort();
    this.sizes.disconnect();
    this.timers.forEach(clearTimeout);
    this.timers = [];
    this.drag = null;
    this.frame = this.scroller = null;
  }

  /** The frame reaches from its top to the lower edge of the window. */
  pinFrameHeight(): void {
    if (!this.frame) return;
    const { top } = this.frame.getBoundingClientRect();
    // In a window 800 high, a top at 120.5 gives 679; a top at 700 leaves 100, so 240 is taken.
    const height = `${Math.max(leastHeight, Math.floor(window.innerHeight - top))}px`;
    // Limits from a style sheet would win over height alone, so all three are set.
    Object.assign(this.frame.style, { height, minHeight: height, maxHeight: height });
    this.freeWideTables();
  }

  private freeWideTables(): void {
    const page = this.scroller!.ownerDocument;
    const edge = page.documentElement.clientWidth;
    // Overflow does not scroll a table laid out as a table, only as a block. The styles are not
    // taken back when the window widens.
    for (const table of page.querySelectorAll('table'))
      if (table.getBoundingClientRect().right > edge)
        Object.assign(table.style, { display: 'block', maxWidth: '100%', overflowX: 'auto' });
  }

  private addStyle(doc: Document): void {
    if (doc.getElementById(styleId)) return;
    const element = doc.createElement('style');
    element.id = styleId;
    element.textContent = style;
    (doc.head ?? doc.documentElement).append(element);
  }

  private listen(doc: Document): void {
    // An aborted controller cannot be used again, and attach has just aborted the last one.
    this.listeners = new AbortController();
    const { signal } = this.listeners;
    const passive = { passive: true, signal };
    doc.addEventListener('touchstart', (event) => this.onTouchStart(event), passive);
    // Browsers may take touch and wheel listeners on a document as passive, where preventDefault
    // does nothing.
    doc.addEventListener('touchmove', (event) => this.onTouchMove(event), { passive: false, signal });
    doc.addEventListener('touchend', () => this.onTouchEnd(), passive);
    doc.addEventListener('touchcancel', () => this.onTouchEnd(), passive);
    doc.addEventListener('wheel', (event) => this.onWheel(event), { passive: false, signal });
    // Capturing sees the click even if the article stops it further down.
    doc.addEventListener('click', () => this.pinLater(pinsAfterClick), { capture: true, signal });
    window.addEventListener('resize', () => this.pinFrameHeight(), passive);
  }

  private pinLater(delays: readonly number[]): void {
    this.timers.push(...delays.map((delay) => setTimeout(() => this.pinFrameHeight(), delay)));
  }

  private onTouchStart({ touches: [touch] }: TouchEvent): void {
    if (!touch || !this.scroller) return;
    this.fling.hold();
    // A second finger begins the drag anew from the first finger's place and the present position.
    this.drag = { startY: touch.screenY, startTop: this.scroller.scrollTop, lastY: touch.screenY };
  }

  private onTouchMove(event: TouchEvent): void {
    const { drag, scroller } = this;
    if (!drag || !scroller || event.touches.length !== 1) return;
    const { screenY } = event.touches[0];
    const moved = drag.startY - screenY;
    if (Math.abs(moved) < leastMove) return;
    if (event.cancelable) event.preventDefault();
    // The fling gets only the piece since the last move: 300, 280, 250 gives 20, then 30.
    this.fling.drag(drag.lastY - screenY);
    drag.lastY = screenY;
    // Counted from the start, so rounding cannot add up: from position 100, a finger going from
    // 300 to 250 gives 150.
    scroller.scrollTop = drag.startTop + moved;
  }

  private onTouchEnd(): void {
    if (!this.drag) return;
    this.drag = null;
    this.fling.release();
  }

  private onWheel(event: WheelEvent): void {
    // A purely sideways wheel stays with the browser, which can move a wide table.
    if (!this.scroller || !event.deltaY) return;
    if (event.cancelable) event.preventDefault();
    this.fling.stop();
    this.scrollBy(event.deltaY);
  }

  private scrollBy(pixels: number): boolean {
    if (!this.scroller) return false;
    const before = this.scroller.scrollTop;
    this.scroller.scrollTop = before + pixels;
    // The browser keeps the position within its ends, so false means that nothing moved.
    return this.scroller.scrollTop !== before;
  }
}

function documentOf(frame: HTMLIFrameElement): Document | null {
  try {
    return frame.contentDocument;
  } catch {
    return null;
  }
}
