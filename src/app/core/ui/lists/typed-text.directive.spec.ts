/*
 * Checks the directive on a real search bar with a short debounce, where typing can overtake what
 * the bar has told.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { TypedTextDirective } from './typed-text.directive';

@Component({
  imports: [IonSearchbar, TypedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ion-searchbar [debounce]="20" [appTypedText]="text()" (ionInput)="hear($event.detail.value ?? '')" />`,
})
class FilterComponent {
  readonly text = signal('');
  /**
   * A replaceable field and not a method, so that the test can put its own listener in before it
   * types.
   */
  hear = (text: string) => this.text.set(text);
}

it('keeps letters that are typed while the bar tells of those before, and takes another text', async () => {
  const fixture = TestBed.createComponent(FilterComponent);
  document.body.append(fixture.nativeElement);
  await vi.waitFor(() => expect(fixture.nativeElement.querySelector('input')).not.toBeNull());
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const type = (text: string) => {
    field.value = text;
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  const page = fixture.componentInstance;
  const told = new Promise<void>((resolve) => {
    // Types one more letter while the bar is still telling of the first three, before the
    // directive's effect has seen the new text.
    page.hear = (text) => {
      page.text.set(text);
      if (text !== 'sho') return;
      type('shor');
      resolve();
    };
  });
  type('sho');
  await told;
  // Runs the effect with 'sho' in the signal and 'shor' in the field. Writing 'sho' back here
  // would lose the last letter.
  TestBed.tick();
  expect([page.text(), field.value]).toEqual(['sho', 'shor']);
  await vi.waitFor(() => expect(page.text()).toBe('shor'));
  // The bar told 'shor' last, so the empty text differs from it and has to reach the field.
  page.text.set('');
  await vi.waitFor(() => expect(field.value).toBe(''));
  fixture.nativeElement.remove();
});
