/*
 * Shows a calculator's message as a modal panel over the page, with a title, its lines and an OK
 * button. The button, a click on the backdrop, Escape and Enter all end in the same `closed`
 * event. The component doesn't hide itself: whoever shows it has to take it away on that event.
 * Its key listener sits on the window and lives as long as the component.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import type { CalculatorAlert } from './calculator-alert';

/** Says over the page what a calculator would say in a box of the browser's own. */
@Component({
  selector: 'app-calculator-alert',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    role: 'alertdialog',
    dir: 'ltr',
    lang: 'en',
    'aria-modal': 'true',
    'aria-labelledby': 'calc-host-alert-title',
    '(click)': '$event.target === $event.currentTarget && closed.emit()',
  },
  template: `
    <div class="panel">
      <span class="badge" aria-hidden="true">!</span>
      <h2 id="calc-host-alert-title">{{ alert().title }}</h2>
      @for (line of alert().lines; track $index) {
        <p>{{ line }}</p>
      }
      <button #ok type="button" class="t-button" (click)="closed.emit()">OK</button>
    </div>
  `,
  styles: `
    :host {
      position: fixed;
      inset: 0;
      /* Below the round button of the outline, over everything else. */
      z-index: 10;
      display: flex;
      justify-content: center;
      align-items: flex-start;
      padding: max(12vh, 24px) 20px 20px;
      background: rgb(8 12 10 / 0.45);
      backdrop-filter: blur(3px);
    }
    .panel {
      width: min(22rem, 100%);
      max-height: 100%;
      overflow-y: auto;
      padding: 24px 22px 20px;
      border-radius: var(--t-round-big);
      background: var(--t-surface);
      box-shadow: var(--t-shadow-up);
      text-align: center;
    }
    .badge {
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
      margin: 0 auto 12px;
      border-radius: 50%;
      background: var(--t-warn-soft);
      color: var(--t-warn);
      font-size: var(--t-xl);
      font-weight: 800;
    }
    h2 {
      margin: 0 0 10px;
      font-size: var(--t-l);
      font-weight: 700;
    }
    p {
      margin: 0 0 8px;
      color: var(--t-ink-2);
      line-height: 1.6;
      text-align: left;
    }
    .t-button {
      width: 100%;
      margin-top: 10px;
    }
  `,
})
export class CalculatorAlertComponent {
  /**
   * A required query throws when read before the view exists, so the button is first touched after
   * the next render.
   */
  private readonly ok = viewChild.required<ElementRef<HTMLElement>>('ok');
  readonly alert = input.required<CalculatorAlert>();
  readonly closed = output();

  constructor() {
    // The keyboard is still in the calculator.
    afterNextRender(() => this.ok().nativeElement.focus());
    // Aborting this controller removes the listener without keeping a reference to its handler.
    const listeners = new AbortController();
    // Capturing on the window comes before the handlers of the elements on the page, wherever in
    // it the focus is.
    window.addEventListener('keydown', (event) => this.closeByKey(event), { capture: true, signal: listeners.signal });
    // Without this the listener would outlive the alert and go on swallowing Escape and Enter.
    inject(DestroyRef).onDestroy(() => listeners.abort());
  }

  private closeByKey(event: KeyboardEvent): void {
    // Other keys pass untouched, so Tab and the arrows keep working.
    if (event.key !== 'Escape' && event.key !== 'Enter') return;
    // Keeps Enter from also pressing the focused OK button, which would emit `closed` twice.
    event.preventDefault();
    event.stopPropagation();
    this.closed.emit();
  }
}
