/*
 * Shows a heading handed in by its parent and reports a tap on the back button through an output,
 * so it does no navigation itself. The connection state runs from the connectivity service's
 * signal through a computed value into the bar, which is how an OnPush view still follows it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBackOutline } from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { SharedModule } from '../../core/ui/shared.module';
import { frameTexts } from './texts';

/** The head of a section or page of the guide: the app's bar, the way back and what is shown. */
@Component({
  selector: 'app-sanford-head',
  imports: [SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <app-top-nav [offline]="isOffline()" />
      <div class="t-bar t-fit">
        <button type="button" class="t-tap" [attr.aria-label]="texts.back" (click)="left.emit()">
          <ion-icon name="arrow-back-outline" aria-hidden="true" />
        </button>
        <h1 class="t-latin" dir="auto">{{ heading() }}</h1>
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
export class SanfordHeadComponent {
  private readonly connectivity = inject(ConnectivityService);
  readonly heading = input.required<string>();
  readonly left = output();
  protected readonly texts = frameTexts;
  protected readonly isOffline = computed(() => !this.connectivity.onlineSignal());

  constructor() {
    // The template asks for the icon by the name arrow-back-outline, which ionicons can draw only
    // after it is registered; the camel-case key is turned into that name.
    addIcons({ arrowBackOutline });
  }
}
