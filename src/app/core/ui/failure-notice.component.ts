/*
 * Shows the text of a failure as an alert and takes its look from that same text. Where
 * `tellsOfConnection` holds for it, the notice gets the icon and colour of a missing connection,
 * otherwise those of an error. The text goes in through `textContent`, so markup in it appears as
 * plain characters.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { tellsOfConnection } from '../transport/failure-text';
import { noConnection } from './page-state.component';

/** `<p [appFailure]="error()">`: what went wrong, above or below what still stands. A way on may follow inside it. */
@Component({
  selector: 'p[appFailure]',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-notice', role: 'alert', '[class.t-warn]': 'isOffline()', '[class.t-danger]': '!isOffline()' },
  template: `
    <ion-icon [name]="isOffline() ? 'no-connection' : 'alert-circle-outline'" aria-hidden="true" />
    <span dir="auto" [textContent]="appFailure()"></span>
    <ng-content />
  `,
  styles: `
    :host {
      flex-wrap: wrap;
    }
    span {
      flex: 1;
      min-width: min(200px, 60%);
    }
  `,
})
export class FailureNoticeComponent {
  readonly appFailure = input.required<string>();
  /**
   * Both colour classes and the icon hang on this one value, so exactly one of `t-warn` and
   * `t-danger` is set.
   */
  protected readonly isOffline = computed(() => tellsOfConnection(this.appFailure()));

  constructor() {
    addIcons({ alertCircleOutline, noConnection });
  }
}
