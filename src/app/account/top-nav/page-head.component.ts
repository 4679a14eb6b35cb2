/*
 * Draws the top bar and, below it, a back button and a heading, followed by whatever the parent
 * places inside the element. The heading comes in as an input and a tap on the back button goes
 * out as an event, so the parent decides where the way back leads. The connection state is read
 * here and passed down to the bar.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBackOutline } from 'ionicons/icons';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { SharedModule } from '../../core/ui/shared.module';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { TopNavComponent } from './top-nav.component';

/** The head of an English page: the app's bar, then the way back and the page's name. What it is given stands at its end. */
@Component({
  selector: 'app-page-head',
  imports: [MixedTextDirective, SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <app-top-nav [offline]="offline()" />
      <div class="t-bar t-fit">
        <button type="button" class="t-tap" aria-label="Back" (click)="left.emit()">
          <ion-icon name="arrow-back-outline" aria-hidden="true" />
        </button>
        <h1 class="t-latin" [appMixedText]="heading()"></h1>
        <ng-content />
      </div>
    </ion-header>
  `,
  styles: `
    :host {
      position: relative;
      z-index: 10;
      flex: none;
    }
  `,
})
export class PageHeadComponent {
  private readonly connectivity = inject(ConnectivityService);
  readonly heading = input.required<string>();
  readonly left = output();
  /**
   * Derived from the service's signal, so the badge follows the connection without a subscription
   * to end.
   */
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());

  constructor() {
    // The template asks for the icon by name; arrowBackOutline is registered as
    // "arrow-back-outline", without which the button would stay empty.
    addIcons({ arrowBackOutline });
  }
}
