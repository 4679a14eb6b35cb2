import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { anyDose } from './brand-filters';

/** More letters than a third of a small phone has room for. */
const mostBeside = 10;

/** The doses of a drug, of which one or all are shown. How many stand in a row, and how many places a long one takes, is up to the page. */
@Component({
  selector: 'app-dose-choice',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'group', dir: 'ltr' },
  template: `
    <button type="button" [attr.aria-pressed]="chosen() === anyDose" (click)="picked.emit(anyDose)">{{ all() }}</button>
    @for (dose of doses(); track dose) {
      <button
        type="button"
        [class.long]="dose.length > mostBeside"
        [attr.aria-pressed]="chosen() === dose"
        (click)="picked.emit(dose)"
      >
        {{ dose.split(' ')[0] }}&ngsp;<small>{{ dose.split(' ')[1] }}</small>
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
    }
    button {
      min-width: var(--least-dose, 0);
      min-height: 44px;
      padding: 2px 4px 0;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round);
      background: none;
      color: inherit;
      font: 600 var(--t-m) / 1.5 var(--t-ui);
      white-space: nowrap;
      cursor: pointer;
    }
    .long {
      grid-column: span var(--long-dose, 1);
    }
    small {
      color: var(--t-ink-2);
      font-size: var(--t-xs);
      font-weight: 400;
    }
    [aria-pressed='true'] {
      border: 2px solid var(--t-brand);
      background: var(--t-brand-soft);
      color: var(--t-brand-ink);
      font-weight: 800;
    }
    [aria-pressed='true'] small {
      color: inherit;
    }
  `,
})
export class DoseChoiceComponent {
  readonly doses = input.required<readonly string[]>();
  readonly chosen = input.required<string>();
  /** What the button says that shows every dose. */
  readonly all = input.required<string>();
  readonly picked = output<string>();
  protected readonly anyDose = anyDose;
  protected readonly mostBeside = mostBeside;
}
