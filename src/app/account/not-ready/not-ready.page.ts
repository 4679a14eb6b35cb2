import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute, Router, type CanActivateFn, type Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowBackOutline, hourglassOutline } from 'ionicons/icons';
import { navigateBackWithFallback } from '../../core/back/back-stack';
import { notReadyTexts } from '../texts';
import { TopNavComponent } from '../top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';

/** Stands where a page will be that this version does not have yet. */
@Component({
  selector: 'app-not-ready',
  imports: [IonContent, IonHeader, IonIcon, PageStateComponent, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <app-top-nav />
      <div class="t-bar t-fit">
        <button type="button" class="t-tap" [attr.aria-label]="texts.back" (click)="back()">
          <ion-icon name="arrow-back-outline" aria-hidden="true" />
        </button>
        <h1>{{ title }}</h1>
      </div>
    </ion-header>
    <ion-content>
      <app-page-state icon="hourglass-outline" tone="hello" [text]="texts.comingSoon" [action]="texts.home" (act)="home()" />
    </ion-content>
  `,
})
export class NotReadyPage {
  private readonly router = inject(Router);
  protected readonly texts = notReadyTexts;
  protected readonly title: string = inject(ActivatedRoute).snapshot.data['title'];

  constructor() {
    // Registers the icons under their dashed names, so arrowBackOutline is what the template finds
    // as "arrow-back-outline"; an unregistered name would not resolve to these drawings.
    addIcons({ arrowBackOutline, hourglassOutline });
  }

  protected back(): void {
    navigateBackWithFallback(this.router, '/home');
  }

  protected home(): void {
    void this.router.navigateByUrl('/home');
  }
}

/** Answers a page module's every address until its pages are there. */
export function notReadyRoutes(title: string, canActivate: CanActivateFn[] = []): Routes {
  // The empty path answers the module's own address and "**" anything below it. The wildcard has
  // to stay last because the router takes the first match.
  return ['', '**'].map((path) => ({ path, component: NotReadyPage, canActivate, data: { title } }));
}
