import { ChangeDetectionStrategy, Component, computed, ElementRef, input, output, signal, viewChild } from '@angular/core';
import { addIcons } from 'ionicons';
import { refreshOutline } from 'ionicons/icons';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { OutsideFrameDirective } from '../../toolkit/frames/outside-frame.directive';
import { viewerTexts } from '../texts';
import { readCalculatorAlert, type CalculatorAlert } from './calculator-alert';
import { buildCalculatorDocument } from './calculator-document';
import type { FrameMessage } from './frame-scripts';

const leastHeight = 420;
/** Nothing that a calculator says makes the page endless. */
const mostHeight = 20_000;

/**
 * Lets a medical calculator run and compute. Its page has no origin: it can read neither the session nor anything else
 * that the app stores, and tells the app only what it wants said and how high it is.
 */
@Component({
  selector: 'app-calculator-frame',
  imports: [OutsideFrameDirective, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(window:message)': 'onMessage($event)' },
  template: `
    @if (hasLostAnswers()) {
      <app-page-state
        icon="refresh-outline"
        [text]="texts.answersGone"
        [action]="texts.startAgain"
        (act)="hasLostAnswers.set(false)"
      />
    } @else {
      <iframe
        #calculatorFrame
        class="content-viewer-calculator-frame"
        title="Medical calculator"
        [appFrame]="{ html: document() }"
        [style.height.px]="height()"
        (load)="begin()"
      ></iframe>
    }
  `,
  styles: `
    iframe {
      display: block;
      width: 100%;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round-big);
      background: var(--t-picture);
    }
  `,
})
export class CalculatorFrameComponent {
  private readonly calculatorFrame = viewChild<ElementRef<HTMLIFrameElement>>('calculatorFrame');
  /** As it came, with its scripts. */
  readonly html = input.required<string>();
  readonly calculatorAlert = output<CalculatorAlert>();
  protected readonly height = signal(leastHeight);
  protected readonly document = computed(() => buildCalculatorDocument(this.html()));
  protected readonly texts = viewerTexts;
  protected readonly hasLostAnswers = signal(false);
  private frame?: HTMLIFrameElement;
  private shown?: Window | null;

  constructor() {
    addIcons({ refreshOutline });
  }

  /**
   * A frame that was out of the document, as while its person was signed out, has another window and begins anew. Its "0 points"
   * would then pass for the result of what was filled in.
   */
  protected begin(): void {
    const frame = this.calculatorFrame()!.nativeElement;
    const { contentWindow } = frame;
    if (frame === this.frame && contentWindow !== this.shown) this.hasLostAnswers.set(true);
    this.frame = frame;
    this.shown = contentWindow;
    void this.bringFont(contentWindow);
  }

  /** The page cannot ask for the app's font itself, and computes without it until it comes. */
  private async bringFont(contentWindow: Window | null): Promise<void> {
    const font = await import('./frame-font').catch(() => null);
    if (font) contentWindow?.postMessage({ type: 'talvora-font', font: font.frameFont }, '*');
  }

  protected onMessage({ source, data }: MessageEvent): void {
    if (!source || source !== this.calculatorFrame()?.nativeElement.contentWindow) return;
    const said = data as Partial<FrameMessage> | null;
    if (said?.type === 'talvora-calculator-alert') this.calculatorAlert.emit(readCalculatorAlert(String(said.message ?? '')));
    if (said?.type !== 'talvora-calculator-height') return;
    const height = Number(said.height);
    // The frame has a border of one pixel above and below.
    if (Number.isFinite(height)) this.height.set(Math.min(mostHeight, Math.max(leastHeight, Math.ceil(height) + 2)));
  }
}
