/*
 * Draws a button for each choice and marks the one whose value equals `value` as pressed. It keeps
 * no state of its own: a tap only emits `picked`, and the mark moves once the parent passes the
 * new value back in. The invisible `::after` of a button widens what can be tapped: its 5 px above
 * and below are the 4 px padding and 1 px border of the host.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

export interface Choice<Value extends string = string> {
  value: Value;
  label: string;
  /** Registered with `addIcons` by whoever offers the choice. */
  icon?: string;
}

/** A few short answers beside each other, of which one holds. */
@Component({
  selector: 'app-choice',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'group', '[attr.aria-label]': 'label()', '[class.quiet]': 'quiet()' },
  template: `
    @for (choice of choices(); track choice.value) {
      <button type="button" [attr.aria-pressed]="choice.value === value()" (click)="picked.emit(choice.value)">
        @if (choice.icon) {
          <ion-icon aria-hidden="true" [name]="choice.icon" />
        }
        {{ choice.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      height: 44px;
      padding: 4px;
      border: 1px solid var(--t-line);
      border-radius: var(--t-pill);
      background: var(--t-page);
    }
    button {
      position: relative;
      flex: 1;
      padding: 0.2em var(--choice-space, 15px) 0;
      border: 0;
      border-radius: var(--t-pill);
      background: none;
      color: var(--t-ink-2);
      font: 600 var(--t-s) / 1.5 var(--t-ui);
      white-space: nowrap;
      cursor: pointer;
    }
    ion-icon {
      display: var(--choice-icon, inline-block);
      margin-inline-end: 5px;
      vertical-align: -0.18em;
      font-size: var(--t-icon-s);
    }
    button::after {
      content: '';
      position: absolute;
      inset: -5px 0;
    }
    [aria-pressed='true'] {
      background: var(--t-brand);
      color: var(--t-on-brand);
      box-shadow: var(--t-shadow);
    }
    :host(.quiet) {
      height: 34px;
      padding: 3px;
      border: 0;
      border-radius: var(--t-round);
    }
    :host(.quiet) button {
      min-width: 44px;
      padding-inline: 8px;
      border-radius: var(--t-round);
      font-size: var(--t-xs);
    }
    :host(.quiet) button::after {
      inset: -8px 0;
    }
    :host(.quiet) [aria-pressed='true'] {
      background: var(--t-surface);
      color: var(--t-brand-ink);
    }
  `,
})
export class ChoiceComponent<Value extends string> {
  readonly choices = input.required<readonly Choice<Value>[]>();
  /**
   * A value that none of the choices has leaves every button unmarked.
   */
  readonly value = input.required<Value>();
  /**
   * Names the group for screen readers; it is not drawn.
   */
  readonly label = input.required<string>();
  /** Smaller and without the brand's colour, for a choice inside a field. */
  readonly quiet = input(false);
  /**
   * Also emits when the choice that already holds is tapped, so a listener has to bear the same
   * value again.
   */
  readonly picked = output<Value>();
}
