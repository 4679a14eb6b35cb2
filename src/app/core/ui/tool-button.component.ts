import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** A button of a toolbar: its name, and an icon or a letter or two that show it. Register the icon with `addIcons`. */
@Component({
  selector: 'button[appTool]',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    type: 'button',
    class: 't-tap',
    '[attr.aria-label]': 'appTool()',
    '[attr.aria-busy]': 'busy() || null',
    '[title]': 'appTool()',
    '[class.is-on]': 'on()',
  },
  template: `
    @if (busy()) {
      <ion-spinner name="crescent" aria-hidden="true" />
    } @else if (icon()) {
      <ion-icon [name]="icon()" aria-hidden="true" />
    } @else {
      <span>{{ letters() }}</span>
    }
  `,
  styles: `
    :host(:disabled) {
      opacity: 0.4;
      cursor: default;
    }
    :host(.is-on) {
      color: var(--t-brand);
    }
    ion-spinner {
      width: 20px;
      height: 20px;
      color: var(--t-brand);
    }
    span {
      padding-top: 0.2em;
      font: 600 var(--t-m) / 1 var(--t-ui);
    }
  `,
})
export class ToolButtonComponent {
  readonly appTool = input.required<string>();
  readonly icon = input<string>();
  readonly letters = input<string>();
  /** What it stands for is the case. */
  readonly on = input(false);
  /** What it began has not ended yet. */
  readonly busy = input(false);
}
