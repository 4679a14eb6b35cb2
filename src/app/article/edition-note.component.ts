import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import type { EditionNote } from './edition-note';

/** Stands in sight at every line of a text, and with each figure, that must not pass for the current one. */
@Component({
  selector: 'app-edition-note',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (edition(); as note) {
      <p class="t-notice" dir="ltr" lang="en" [class.t-warn]="note.isOlder">
        <ion-icon name="time-outline" aria-hidden="true" />{{ note.text }}
      </p>
    }
  `,
  styles: `
    p {
      justify-content: center;
      margin: 0;
      padding-block: 6px;
      border-radius: 0;
    }
  `,
})
export class EditionNoteComponent {
  readonly edition = input<EditionNote | null>(null);

  constructor() {
    addIcons({ timeOutline });
  }
}
