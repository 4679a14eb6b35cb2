/*
 * Shows the model, font and text size held by ChatLook and passes presses on to it. The component
 * keeps no state of its own: the labels, the limits of the size and the actions are asked of
 * ChatLook in the template, so a new setting belongs there and gets just its button here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { chatTexts } from '../texts';
import { ChatLook } from './chat-look';

/** Model, font and text size, above the composer. */
@Component({
  selector: 'app-look-bar',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" [attr.aria-label]="texts.chooseModel + ': ' + look.modelLabel()" (click)="look.openModelPicker()">
      {{ look.modelLabel() }}<ion-icon name="chevron-down-outline" aria-hidden="true" />
    </button>
    <button
      type="button"
      class="t-latin"
      [style.font-family]="look.fontFamilyCss()"
      [attr.aria-label]="texts.fontFamily"
      (click)="look.openFontFamilyPicker()"
    >
      Aa
    </button>
    <div class="size" dir="ltr">
      <button
        type="button"
        class="t-latin"
        [attr.aria-label]="texts.smaller"
        [disabled]="!look.canDecreaseFont()"
        (click)="look.decreaseFontSize()"
      >
        A−
      </button>
      <span class="t-latin">{{ look.fontScaleLabel() }}</span>
      <button
        type="button"
        class="t-latin"
        [attr.aria-label]="texts.larger"
        [disabled]="!look.canIncreaseFont()"
        (click)="look.increaseFontSize()"
      >
        A+
      </button>
    </div>
  `,
  styles: `
    :host,
    .size {
      display: flex;
      align-items: center;
    }
    button {
      display: inline-flex;
      align-items: center;
      justify-content: center;
      gap: 5px;
      min-width: 44px;
      height: 44px;
      padding: 0 8px;
      border: 0;
      border-radius: var(--t-round);
      background: none;
      color: var(--t-ink-2);
      font: 600 var(--t-s) / 1 var(--t-ui);
      cursor: pointer;
    }
    button:disabled {
      opacity: 0.4;
      cursor: default;
    }
    ion-icon {
      margin-top: -4px;
      color: var(--t-ink-3);
      font-size: 14px;
    }
    .size {
      margin-inline-end: auto;
    }
    .size span {
      min-width: 44px;
      color: var(--t-ink-2);
      font-size: var(--t-xs);
      text-align: center;
    }
  `,
})
export class LookBarComponent {
  /**
   * Protected, because the template reads it and could not reach a private field. Its
   * canDecreaseFont and canIncreaseFont disable the size buttons, so a step beyond the limits
   * cannot be pressed.
   */
  protected readonly look = inject(ChatLook);
  protected readonly texts = chatTexts;

  constructor() {
    // The template names its icon as a string, so nothing but this call ties the two together:
    // without it the button would have no arrow. ionicons files the camel-case key under
    // chevron-down-outline as well.
    addIcons({ chevronDownOutline });
  }
}
