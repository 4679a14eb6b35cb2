import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';

/** The screen kit calls every one of its search bars "search text": screen readers say here what is searched. */
@Directive({ selector: 'ion-searchbar' })
export class SearchPurposeDirective {
  readonly placeholder = input.required<string>();

  constructor() {
    const { nativeElement: bar } = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef);
    afterRenderEffect(() => {
      const purpose = this.placeholder();
      void bar.getInputElement().then((field) => field.setAttribute('aria-label', purpose));
    });
  }
}

/** What a page imports to have a search bar. */
export const SearchBar = [IonSearchbar, SearchPurposeDirective] as const;
