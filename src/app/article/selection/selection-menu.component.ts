import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
  type OnDestroy,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { colorFillOutline, copyOutline, trashOutline, volumeHighOutline } from 'ionicons/icons';
import { highlightRequiresOnlineMessage } from '../texts';
import { AuthService } from '../../core/session/auth.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { highlightColourId, highlightColours, type HighlightStyle } from '../../toolkit/highlights/highlight-colours';
import { plainTextOfHighlight } from '../../toolkit/highlights/highlighted-text';
import { getHighlightAtSelection, getSelectionRangeWithin, positionSelectionToolbar } from '../../toolkit/highlights/selection';
import { plainTextOf } from '../../toolkit/html/plain-text';
import { speakText, stopSpeaking } from '../../toolkit/speech/read-aloud';
import { selectionTexts, type SelectionTexts } from '../texts';
import { ArticleHighlights } from './article-highlights';
import { PressDirective } from './press.directive';

/** What the menu acts on: a selected passage, or the highlight that was tapped. */
type Chosen = { range: Range; mark?: undefined } | { mark: HTMLElement; range?: undefined };

/**
 * The menu over selected text of an article: highlight it, copy it, have it translated or read aloud. Place it beside
 * the page's scrolling area, and ask `claimsTap` before a tap in the article follows a link.
 */
@Component({
  selector: 'app-selection-menu',
  imports: [IonIcon, IonSpinner, PressDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './selection-menu.component.html',
  styleUrl: './selection-menu.component.css',
})
export class SelectionMenuComponent implements OnDestroy {
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly highlights = inject(ArticleHighlights);
  private readonly toolbar = viewChild<ElementRef<HTMLElement>>('toolbar');

  /** The article's element while it can be read; none while the page loads or was left. */
  readonly body = input.required<HTMLElement | null>();
  /** A heading above the article. Its text can be selected too, but bears no highlights. */
  readonly heading = input<HTMLElement | null>(null);
  readonly texts = input<SelectionTexts>(selectionTexts);
  /** The selected text, to be shown in Persian. */
  readonly translateText = output<string>();

  readonly highlightToolbarOpen = signal(false);
  protected readonly place = signal({ top: 0, left: 0 });
  protected readonly canRemoveHighlight = signal(false);
  protected readonly highlightStyleMode = signal<HighlightStyle>('fill');
  protected readonly selectionMenuSpeaking = signal(false);
  protected readonly canHighlightText = computed(() => !!this.auth.sessionSignal() && this.auth.isAuthenticated);
  protected readonly highlightColors = highlightColours;

  private chosen: Chosen | null = null;
  private syncFrame = 0;
  /** The tap that ends a selection on a link does not follow it. */
  private suppressLinkClick = false;

  constructor() {
    addIcons({ colorFillOutline, copyOutline, trashOutline, volumeHighOutline });
    effect((cleanUp) => {
      const body = this.body();
      if (body) cleanUp(this.listen(body, this.heading()));
    });
    // Its real size is known only once it stands.
    afterRenderEffect({
      read: () => {
        this.canRemoveHighlight();
        if (this.toolbar()) untracked(() => this.follow());
      },
    });
  }

  ngOnDestroy(): void {
    cancelAnimationFrame(this.syncFrame);
  }

  close(): void {
    if (this.selectionMenuSpeaking()) stopSpeaking();
    this.highlightToolbarOpen.set(false);
    this.canRemoveHighlight.set(false);
    this.selectionMenuSpeaking.set(false);
    this.chosen = null;
  }

  /** Whether a tap in the article belongs to selecting text, so that it asks for nothing else. */
  claimsTap(event: Event): boolean {
    const target = event.target as Element;
    const isSelecting = !!document.getSelection()?.toString().trim();
    if (this.highlightToolbarOpen() && !isSelecting && !target.closest('mark.content-highlight')) this.close();
    const wasSuppressed = this.suppressLinkClick;
    this.suppressLinkClick = false;
    if (isSelecting) return true;
    if (!wasSuppressed) return false;
    event.preventDefault();
    event.stopPropagation();
    return true;
  }

  protected keepSelection(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
  }

  protected onHighlightColorSelect(colourId: string): void {
    if (!this.chosen || !this.mayHighlight()) return;
    const colour = highlightColourId(colourId, this.highlightStyleMode());
    const { mark, range } = this.chosen;
    if (mark) this.highlights.recolour(mark, colour);
    else this.highlights.apply(range, colour);
    this.finish();
  }

  protected onRemoveHighlight(): void {
    if (!this.chosen?.mark || !this.mayHighlight()) return;
    this.highlights.remove(this.chosen.mark);
    this.finish();
  }

  protected async onCopySelection(): Promise<void> {
    if (!this.chosen) return;
    const text = textOf(this.chosen);
    // The next passage may have its menu before this one is copied.
    this.close();
    try {
      if (!text) throw new Error('The text has left the page.');
      await copyText(text);
      void this.dialogs.toast(this.texts().copied, { color: 'success', duration: 1800 });
    } catch {
      void this.dialogs.toast(this.texts().copyFailed, { color: 'danger' });
    }
  }

  protected onTranslateSelection(): void {
    if (!this.chosen) return;
    this.translateText.emit(textOf(this.chosen));
    this.close();
  }

  protected async onSpeakSelection(): Promise<void> {
    if (!this.chosen || this.selectionMenuSpeaking()) return;
    const { chosen } = this;
    this.selectionMenuSpeaking.set(true);
    try {
      await speakText(textOf(chosen, { sourceMarks: false }));
    } catch (error) {
      const message = error instanceof Error ? error.message.trim() : '';
      void this.dialogs.toast(message || this.texts().speechFailed, { color: 'danger' });
    }
    // Another selection may have its menu by now.
    if (this.chosen === chosen) this.close();
    else this.selectionMenuSpeaking.set(false);
  }

  private listen(body: HTMLElement, heading: HTMLElement | null): () => void {
    const listeners = new AbortController();
    const { signal } = listeners;
    const sync = (released?: EventTarget | null) => this.scheduleSync(() => chosenIn(body, released) ?? selectedIn(heading));
    document.addEventListener('selectionchange', () => sync(), { signal });
    for (const release of ['mouseup', 'touchend']) {
      // The browser settles the selection after the release.
      body.addEventListener(release, (event) => setTimeout(() => sync(event.target)), { signal, passive: true });
    }
    body.addEventListener('pointerdown', () => this.forgetEndedSelection(), { signal, passive: true });
    body.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    document.addEventListener('click', ({ target }) => this.leave(target as Element, body), { signal });
    document.addEventListener('scroll', () => this.follow(), { signal, capture: true, passive: true });
    window.addEventListener('resize', () => this.follow(), { signal });
    // Another font size moves the words without a scroll.
    const growth = new ResizeObserver(() => this.follow());
    growth.observe(body);
    return () => {
      listeners.abort();
      growth.disconnect();
      cancelAnimationFrame(this.syncFrame);
      this.close();
    };
  }

  /** A selection that went without a tap in the article, as when a sheet took the focus, leaves no tap to claim. */
  private forgetEndedSelection(): void {
    if (!document.getSelection()?.toString().trim()) this.suppressLinkClick = false;
  }

  /** Somebody who presses beside the article has done with what was selected; presses in it are claimed or not. */
  private leave(pressed: Element, body: HTMLElement): void {
    const isElsewhere = !body.contains(pressed) && !pressed.closest('.content-selection-menu');
    if (isElsewhere && this.highlightToolbarOpen() && !document.getSelection()?.toString().trim()) this.close();
  }

  private scheduleSync(find: () => Chosen | null): void {
    cancelAnimationFrame(this.syncFrame);
    this.syncFrame = requestAnimationFrame(() => this.sync(find()));
  }

  private sync(found: Chosen | null): void {
    if (!found) {
      // A press on the menu itself may clear the page's selection; the menu goes on with what was chosen.
      if (!this.highlightToolbarOpen() || !this.chosen) this.close();
      return;
    }
    this.chosen = found;
    this.canRemoveHighlight.set(!!found.mark && this.canHighlightText());
    if (found.range) this.suppressLinkClick = true;
    this.follow(true);
  }

  /** Places the menu over what was chosen, wherever that has scrolled to. */
  private follow(opens = false): void {
    if (!this.chosen || !(opens || this.highlightToolbarOpen())) return;
    const { mark, range } = this.chosen;
    const { offsetWidth: width, offsetHeight: height } = this.toolbar()?.nativeElement ?? {};
    this.place.set(positionSelectionToolbar((mark ?? range).getBoundingClientRect(), { width, height }));
    this.highlightToolbarOpen.set(true);
  }

  private mayHighlight(): boolean {
    if (!this.canHighlightText() || !this.body()) return false;
    if (this.connectivity.isOnline) return true;
    void this.dialogs.toast(highlightRequiresOnlineMessage, { color: 'warning', duration: 3200 });
    return false;
  }

  private finish(): void {
    document.getSelection()?.removeAllRanges();
    this.suppressLinkClick = false;
    this.close();
  }
}

/** Read when it is wanted: a selection can hold a whole chapter, and changes with every move of a finger. */
function textOf({ mark, range }: Chosen, options?: { sourceMarks: boolean }): string {
  return mark ? plainTextOfHighlight(mark, options) : plainTextOf(range, options);
}

function chosenIn(body: HTMLElement, released?: EventTarget | null): Chosen | null {
  const mark = getHighlightAtSelection(body) ?? tappedHighlight(released);
  if (mark) return { mark };
  return selectedIn(body);
}

function selectedIn(element: HTMLElement | null): Chosen | null {
  const range = element && getSelectionRangeWithin(element);
  return range && { range };
}

/** Some phones leave the selection as it is when text is only tapped. */
function tappedHighlight(released?: EventTarget | null): HTMLElement | null {
  if (!(released instanceof Element) || !document.getSelection()?.isCollapsed) return null;
  return released.closest<HTMLElement>('mark.content-highlight');
}
