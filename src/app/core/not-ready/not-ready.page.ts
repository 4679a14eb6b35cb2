import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands where a page will be that this version does not have yet. */
@Component({
  selector: 'app-not-ready',
  standalone: false,
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ion-content><p dir="rtl">این بخش هنوز آماده نیست.</p></ion-content>`,
})
export class NotReadyPage {}
