import { Fling } from '../../../toolkit/frames/fling';
import { findHorizontalScrollers, SidewaysPan } from './sideways-pan';

const axisAfter = 6;
const articleMeasures = [0, 60, 200, 500, 1200];
const frameProbes = [0, 150, 400, 900, 1800];
const lastFrameResize = 2600;
/** Room below the view's top, and how much taller than it the view may be, before its height is set. */
const leastRoom = 40;
const heightSlack = 4;
const overflowSlack = 4;

const baseCss = 'html, body { touch-action: pan-x !important; }';
const expandCss = `html, body { height: auto !important; min-height: 0 !important; max-height: none !important; overflow-y: visible !important; position: static !important; }
body { padding-bottom: 2rem !important; }`;

function addStyle(page: Document, id: string, text: string): void {
  if (page.getElementById(id)) return;
  const style = Object.assign(page.createElement('style'), { id, textContent: text });
  (page.head ?? page.documentElement).append(style);
}

const scrollerOf = (page: Document) => (page.scrollingElement ?? page.documentElement) as HTMLElement;

function canScrollProgrammatically(element: HTMLElement): boolean {
  if (element.scrollHeight - element.clientHeight <= overflowSlack) return false;
  const before = element.scrollTop;
  // At its very end it can only go up.
  element.scrollTop = before + 2;
  if (element.scrollTop === before) element.scrollTop = before - 2;
  const hasMoved = Math.abs(element.scrollTop - before) >= 1;
  element.scrollTop = before;
  return hasMoved;
}

function readablePage(frame: HTMLIFrameElement): Document | null {
  try {
    return frame.contentDocument;
  } catch {
    return null;
  }
}

interface Drag {
  startX: number;
  startY: number;
  startOffset: number;
  lastOffset: number;
  axis: '' | 'x' | 'y';
  pan: SidewaysPan;
}

/**
 * Scrolls a page that web views on phones leave standing still. An article, or a frame that cannot scroll itself, is moved
 * as a whole; a frame that can is told where to stand.
 */
export class CanvasScroller {
  private offsetY = 0;
  private maxOffsetY = 0;
  private frame: HTMLIFrameElement | null = null;
  private framePage: Document | null = null;
  private frameScroller: HTMLElement | null = null;
  private isFrameModeResolved = false;
  private drag: Drag | null = null;
  private timers: ReturnType<typeof setTimeout>[] = [];
  private viewListeners = new AbortController();
  private pageListeners = new AbortController();
  private sizes?: ResizeObserver;
  private readonly fling = new Fling((pixels) => this.moveBy(pixels));
  /** How far the finger came in the last gesture. */
  dragTotal = 0;

  constructor(
    private readonly viewport: HTMLElement,
    private readonly canvas: HTMLElement,
  ) {}

  mountArticle(): void {
    this.teardown();
    this.bindView();
    this.measureWhenLoaded(this.canvas);
    this.later(articleMeasures, () => this.measure());
  }

  mountFrame(frame: HTMLIFrameElement): void {
    this.teardown();
    this.frame = frame;
    const page = readablePage(frame);
    if (!page) {
      // Nobody can scroll it from here: it takes the taps and scrolls itself.
      this.viewport.style.touchAction = 'auto';
      frame.style.height = `${this.viewHeight()}px`;
      this.bindView();
      return;
    }
    this.bindView();
    this.framePage = page;
    addStyle(page, 'sg_frame_base', baseCss);
    this.listen(page, this.pageListeners.signal);
    frame.style.height = `${this.viewHeight()}px`;
    this.measureWhenLoaded(page);
    this.later(frameProbes, (isLast) => this.resolveFrameMode(isLast));
    this.later([lastFrameResize], () => this.resizeFrame());
  }

  /** The app is in front again. */
  resume(): void {
    this.resizeFrame();
    this.measure();
  }

  teardown(): void {
    this.fling.stop();
    this.timers.forEach(clearTimeout);
    this.timers = [];
    this.viewListeners.abort();
    this.pageListeners.abort();
    this.sizes?.disconnect();
    this.viewListeners = new AbortController();
    this.pageListeners = new AbortController();
    this.frame = this.framePage = this.frameScroller = this.drag = null;
    this.isFrameModeResolved = false;
    this.offsetY = this.maxOffsetY = this.dragTotal = 0;
    this.canvas.style.transform = this.viewport.style.touchAction = '';
  }

  setOffset(wanted: number): void {
    const offset = Math.min(Math.max(0, wanted), this.maxOffsetY);
    if (offset === this.offsetY) return;
    this.offsetY = offset;
    this.applyOffset();
  }

  measure(): void {
    const height = this.viewHeight();
    const { canvas, frameScroller } = this;
    const whole = frameScroller
      ? frameScroller.scrollHeight - frameScroller.clientHeight
      : Math.max(canvas.getBoundingClientRect().height, canvas.scrollHeight, canvas.offsetHeight) - height;
    this.maxOffsetY = Math.max(0, Math.ceil(whole));
    this.setOffset(this.offsetY);
  }

  private applyOffset(): void {
    const { frameScroller } = this;
    this.canvas.style.transform = frameScroller ? '' : `translate3d(0, ${-this.offsetY}px, 0)`;
    if (!frameScroller) return;
    frameScroller.scrollTop = this.offsetY;
    this.offsetY = frameScroller.scrollTop;
  }

  private moveBy(pixels: number): boolean {
    const before = this.offsetY;
    this.setOffset(before + pixels);
    return this.offsetY !== before;
  }

  private viewHeight(): number {
    const { style, clientHeight } = this.viewport;
    const room = Math.max(0, window.innerHeight - this.viewport.getBoundingClientRect().top);
    if (room <= leastRoom || (style.height && clientHeight <= room + heightSlack)) return clientHeight;
    style.height = style.maxHeight = `${room}px`;
    return room;
  }

  private resolveFrameMode(isLast: boolean): void {
    const { framePage, frame } = this;
    if (!framePage || !frame) return;
    if (!this.isFrameModeResolved) {
      const scroller = scrollerOf(framePage);
      if (canScrollProgrammatically(scroller)) this.frameScroller = scroller;
      else if (isLast) addStyle(framePage, 'sg_frame_expand', expandCss);
      else {
        frame.style.height = `${this.viewHeight()}px`;
        return;
      }
      this.isFrameModeResolved = true;
      this.applyOffset();
    }
    this.resizeFrame();
  }

  private resizeFrame(): void {
    const { frame, framePage } = this;
    if (!frame) return;
    const { documentElement: root, body } = framePage ?? {};
    const isWhole = this.isFrameModeResolved && !this.frameScroller && root && body;
    const content = isWhole ? Math.max(root.scrollHeight, body.scrollHeight, root.offsetHeight, body.offsetHeight) : 0;
    frame.style.height = `${content || this.viewHeight()}px`;
    this.measure();
  }

  private later(delays: readonly number[], work: (isLast: boolean) => void): void {
    this.timers.push(...delays.map((delay) => setTimeout(() => work(delay === delays.at(-1)), delay)));
  }

  private measureWhenLoaded(root: ParentNode): void {
    const { signal } = this.viewListeners;
    for (const image of root.querySelectorAll('img'))
      if (!image.complete)
        for (const end of ['load', 'error']) image.addEventListener(end, () => this.measure(), { once: true, signal });
  }

  private bindView(): void {
    const { signal } = this.viewListeners;
    this.listen(this.viewport, signal);
    const refit = () => {
      // A turned phone has more room than before.
      this.viewport.style.height = this.viewport.style.maxHeight = '';
      this.resume();
    };
    window.addEventListener('resize', refit, { passive: true, signal });
    this.sizes = new ResizeObserver(() => this.measure());
    this.sizes.observe(this.canvas);
    this.sizes.observe(this.viewport);
    this.measure();
  }

  private listen(target: HTMLElement | Document, signal: AbortSignal): void {
    const passive = { passive: true, signal };
    const hears = { passive: false, signal };
    target.addEventListener('touchstart', (event) => this.onTouchStart(event as TouchEvent), passive);
    target.addEventListener('touchmove', (event) => this.onTouchMove(event as TouchEvent), hears);
    target.addEventListener('touchend', () => this.onTouchEnd(), passive);
    target.addEventListener('touchcancel', () => this.onTouchEnd(), passive);
    target.addEventListener('wheel', (event) => this.onWheel(event as WheelEvent), hears);
  }

  private onTouchStart({ touches: [touch], target }: TouchEvent): void {
    if (!touch) return;
    this.fling.hold();
    this.measure();
    this.dragTotal = 0;
    const { screenX: startX, screenY: startY } = touch;
    const pan = new SidewaysPan(findHorizontalScrollers(target as Element, this.framePage && scrollerOf(this.framePage)));
    this.drag = { startX, startY, startOffset: this.offsetY, lastOffset: this.offsetY, axis: '', pan };
  }

  private onTouchMove(event: TouchEvent): void {
    const { drag } = this;
    if (!drag || event.touches.length !== 1) return;
    const down = drag.startY - event.touches[0].screenY;
    const right = event.touches[0].screenX - drag.startX;
    this.dragTotal = Math.max(Math.abs(down), Math.abs(right));
    if (!drag.axis && this.dragTotal <= axisAfter) return;
    drag.axis ||= drag.pan.isPossible && Math.abs(right) > Math.abs(down) ? 'x' : 'y';
    const isOurs = drag.axis === 'y' || drag.pan.moveTo(right);
    if (isOurs && event.cancelable) event.preventDefault();
    if (drag.axis === 'x') return;
    this.setOffset(drag.startOffset + down);
    this.fling.drag(this.offsetY - drag.lastOffset);
    drag.lastOffset = this.offsetY;
  }

  private onTouchEnd(): void {
    const isVertical = this.drag?.axis === 'y';
    this.drag = null;
    if (isVertical) this.fling.release();
  }

  private onWheel(event: WheelEvent): void {
    if (!event.deltaY) return;
    if (event.cancelable) event.preventDefault();
    this.fling.stop();
    this.moveBy(event.deltaY);
  }
}
