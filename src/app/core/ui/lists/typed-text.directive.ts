import { Directive, effect, inject, input } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';

/**
 * Fills a search bar that tells of typing after a pause only. What it told is never written back: letters that were typed
 * since would be lost.
 */
@Directive({ selector: 'ion-searchbar[appTypedText]', host: { '(ionInput)': 'told = $event.detail.value ?? ""' } })
export class TypedTextDirective {
  readonly appTypedText = input.required<string>();
  protected told = '';

  constructor() {
    const bar = inject(IonSearchbar);
    effect(() => {
      const text = this.appTypedText();
      if (text !== this.told) bar.value = this.told = text;
    });
  }
}
