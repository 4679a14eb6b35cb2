import type { Platform } from '@ionic/angular/platform';
import type { Subscription } from 'rxjs';
import { isNativeMobile } from '../../core/platform/runtime';

export interface OverlayBackLayer {
  isOpen(): boolean;
  /** With `fromBack` the page only closes the overlay; otherwise it then calls `notifyOverlayClosed`. */
  close(fromBack: boolean): void;
}

export interface OverlayBackOptions {
  platform: Pick<Platform, 'backButton'>;
  /** Where page changes caused by the browser's Back are noticed. */
  updateContext?: { run<T>(work: () => T): T };
  /** The page's overlays, the topmost last. */
  getLayers(): OverlayBackLayer[];
  /** The page's own way back, for when no overlay is open. */
  onScreenBack(): void;
}

/** Above the pages' own handlers of the back button (10) and the app's (0). */
const priority = 100;

/**
 * Lets every kind of Back close the topmost overlay of a page before the page itself is left. In a browser each
 * open overlay has a history entry of its own, which Back uses up, and which closing by a button takes back.
 *
 * The screen kit keeps pages alive behind the next one: `bind` when the page is entered, `unbind` when it is left.
 */
export class OverlayBackTrap {
  private backButton: Subscription | null = null;
  /** Overlays that should have a history entry, and entries that are there. */
  private openCount = 0;
  private trapCount = 0;
  /** A step back of our own is on its way; the browser takes its time, and takes only one at a time. */
  private closingFromPop = false;

  constructor(private readonly options: OverlayBackOptions) {}

  /** The browser has not done yet with the entries of closed overlays. */
  get isSteppingBack(): boolean {
    return this.closingFromPop;
  }

  bind(): void {
    if (this.backButton) return;
    this.backButton = this.options.platform.backButton.subscribeWithPriority(priority, () => void this.handleBack(false));
    window.addEventListener('popstate', this.onPop);
  }

  unbind(): void {
    this.backButton?.unsubscribe();
    this.backButton = null;
    window.removeEventListener('popstate', this.onPop);
    this.openCount = this.trapCount = 0;
    this.closingFromPop = false;
  }

  notifyOverlayOpened(): void {
    if (isNativeMobile()) return;
    this.openCount++;
    this.matchHistory();
  }

  notifyOverlayClosed(): void {
    if (!this.openCount) return;
    this.openCount--;
    this.matchHistory();
  }

  /** For the page's back button: whether it was used up by an overlay. */
  handleScreenBack(): boolean {
    return this.tryCloseTopOverlay(false);
  }

  /** Answers whether an overlay, or our own step back, used the event. */
  handleBack(fromPop: boolean): boolean {
    if (fromPop && this.closingFromPop) {
      this.closingFromPop = false;
      this.matchHistory();
      return true;
    }
    if (this.tryCloseTopOverlay(fromPop)) return true;
    // The router answers the browser's own Back.
    if (!fromPop) this.options.onScreenBack();
    return false;
  }

  private readonly onPop = () => {
    const { updateContext } = this.options;
    if (updateContext) updateContext.run(() => this.handleBack(true));
    else this.handleBack(true);
  };

  private tryCloseTopOverlay(fromPop: boolean): boolean {
    const layer = this.findTopOpenLayer();
    if (!layer) return false;
    if (fromPop) this.trapCount = Math.max(0, this.trapCount - 1);
    layer.close(true);
    this.notifyOverlayClosed();
    return true;
  }

  private findTopOpenLayer(): OverlayBackLayer | undefined {
    return this.options.getLayers().findLast((layer) => layer.isOpen());
  }

  private matchHistory(): void {
    if (this.closingFromPop) return;
    for (; this.trapCount < this.openCount; this.trapCount++) history.pushState({ talvoraReaderOverlay: true }, '');
    if (this.trapCount === this.openCount) return;
    this.trapCount--;
    this.closingFromPop = true;
    history.back();
  }
}
