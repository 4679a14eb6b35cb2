import { CommonModule } from '@angular/common';
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { FailureNoticeComponent } from './failure-notice.component';
import { PageMainDirective } from './page-main.directive';

/** The parts of the screen kit that the first pages show; rarer ones are imported by the page that needs them. */
const screenKit = [IonButton, IonContent, IonHeader, IonIcon, IonSpinner];

/** Common imports of the root module and of every page module. Pages with fields add the forms module themselves. */
@NgModule({
  imports: [CommonModule, RouterModule, FailureNoticeComponent, PageMainDirective, ...screenKit],
  exports: [CommonModule, RouterModule, FailureNoticeComponent, PageMainDirective, ...screenKit],
})
export class SharedModule {}
