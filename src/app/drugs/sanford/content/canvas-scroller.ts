/*
 * Turns touches on a viewport into scrolling: up and down moves the viewport itself, sideways is
 * handed to a SidewaysPan for the wide parts under the finger. A gesture starts a Drag, takes one
 * axis after a few pixels and keeps it until the finger lifts, when a vertical one is released
 * into a Fling. The owner calls setOffset to jump, reads dragTotal to tell a tap from a drag, and
 * must call teardown at the end.
 */
import { Fling } from '../../../toolkit/frames/fling';
import { findHorizontalScrollers, SidewaysPan } from './sideways-pan';

/**
 * Pixels the finger must exceed before an axis is chosen; at exactly 6 it is still undecided.
 */
const axisAfter = 6;

interface Drag {
  startX: number;
  startY: number;
  startTop: number;
  /**
   * Where the last move left the view, so that the fling is fed single steps and not the whole
   * way.
   */
  lastTop: number;
  axis: '' | 'x' | 'y';
  pan: SidewaysPan;
}

/**
 * Scrolls an article under the finger, which web views on phones do not always do. Where it stands is told by the view
 * alone: links, the keyboard and the search of the web view move it too, and the finger goes on from there.
 */
export class CanvasScroller {
  private drag: Drag | null = null;
  private readonly listeners = new AbortController();
  private readonly fling = new Fling((pixels) => this.moveBy(pixels));
  /** How far the finger came in the last gesture. */
  dragTotal = 0;

  constructor(private readonly viewport: HTMLElement) {
    const { signal } = this.listeners;
    const passive = { passive: true, signal };
    viewport.addEventListener('touchstart', (event) => this.onTouchStart(event), passive);
    // Not passive, because onTouchMove calls preventDefault, which a passive listener may not.
    viewport.addEventListener('touchmove', (event) => this.onTouchMove(event), { passive: false, signal });
    viewport.addEventListener('touchend', () => this.onTouchEnd(), passive);
    viewport.addEventListener('touchcancel', () => this.onTouchEnd(), passive);
    viewport.addEventListener('wheel', () => this.fling.stop(), passive);
  }

  teardown(): void {
    this.fling.stop();
    this.listeners.abort();
  }

  setOffset(wanted: number): void {
    this.fling.stop();
    this.viewport.scrollTop = wanted;
  }

  /**
   * Reads the position back, since the browser keeps scrollTop within its range: at either end
   * nothing changes and the answer is false.
   */
  private moveBy(pixels: number): boolean {
    const before = this.viewport.scrollTop;
    this.viewport.scrollTop = before + pixels;
    return this.viewport.scrollTop !== before;
  }

  private onTouchStart({ touches: [touch], target }: TouchEvent): void {
    if (!touch) return;
    this.fling.hold();
    this.dragTotal = 0;
    const { screenX: startX, screenY: startY } = touch;
    const { scrollTop } = this.viewport;
    const pan = new SidewaysPan(findHorizontalScrollers(target as Element));
    this.drag = { startX, startY, startTop: scrollTop, lastTop: scrollTop, axis: '', pan };
  }

  private onTouchMove(event: TouchEvent): void {
    const { drag, viewport } = this;
    if (!drag || event.touches.length !== 1) return;
    // Positive when the finger moves up, as scrollTop then grows: from 500 to 470 gives 30.
    const down = drag.startY - event.touches[0].screenY;
    const right = event.touches[0].screenX - drag.startX;
    this.dragTotal = Math.max(Math.abs(down), Math.abs(right));
    if (!drag.axis && this.dragTotal <= axisAfter) return;
    // Decided once per gesture. A move of 30 sideways and 2 down goes to the pan if something
    // there can scroll, otherwise to the view.
    drag.axis ||= drag.pan.isPossible && Math.abs(right) > Math.abs(down) ? 'x' : 'y';
    // When the pan does not take the move, the event is left to the browser.
    const isOurs = drag.axis === 'y' || drag.pan.moveTo(right);
    if (isOurs && event.cancelable) event.preventDefault();
    if (drag.axis === 'x') return;
    // Counted from the start of the gesture, so skipped events add no error.
    viewport.scrollTop = drag.startTop + down;
    this.fling.drag(viewport.scrollTop - drag.lastTop);
    drag.lastTop = viewport.scrollTop;
  }

  private onTouchEnd(): void {
    const isVertical = this.drag?.axis === 'y';
    this.drag = null;
    if (isVertical) this.fling.release();
  }
}
