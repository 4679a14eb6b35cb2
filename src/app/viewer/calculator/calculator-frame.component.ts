import { ChangeDetectionStrategy, Component, computed, ElementRef, input, output, signal, viewChild } from '@angular/core';
import { OutsideFrameDirective } from '../../toolkit/frames/outside-frame.directive';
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
  imports: [OutsideFrameDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(window:message)': 'onMessage($event)' },
  template: `
    <iframe
      #calculatorFrame
      class="content-viewer-calculator-frame"
      title="Medical calculator"
      [appFrame]="{ html: document() }"
      [style.height.px]="height()"
      (load)="bringFont()"
    ></iframe>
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
  private readonly calculatorFrame = viewChild.required<ElementRef<HTMLIFrameElement>>('calculatorFrame');
  /** As it came, with its scripts. */
  readonly html = input.required<string>();
  readonly calculatorAlert = output<CalculatorAlert>();
  protected readonly height = signal(leastHeight);
  protected readonly document = computed(() => buildCalculatorDocument(this.html()));

  /** The page cannot ask for the app's font itself, and computes without it until it comes. */
  protected async bringFont(): Promise<void> {
    const { contentWindow } = this.calculatorFrame().nativeElement;
    const font = await import('./frame-font').catch(() => null);
    if (font) contentWindow?.postMessage({ type: 'talvora-font', font: font.frameFont }, '*');
  }

  protected onMessage({ source, data }: MessageEvent): void {
    if (!source || source !== this.calculatorFrame().nativeElement.contentWindow) return;
    const said = data as Partial<FrameMessage> | null;
    if (said?.type === 'talvora-calculator-alert') this.calculatorAlert.emit(readCalculatorAlert(String(said.message ?? '')));
    if (said?.type !== 'talvora-calculator-height') return;
    const height = Number(said.height);
    // The frame has a border of one pixel above and below.
    if (Number.isFinite(height)) this.height.set(Math.min(mostHeight, Math.max(leastHeight, Math.ceil(height) + 2)));
  }
}
