/*
 * Checks that the label of the inner field follows the placeholder, at first and after a change.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SearchBar } from './search-bar';

@Component({
  imports: [SearchBar],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<ion-searchbar [placeholder]="purpose()" />',
})
class Page {
  readonly purpose = signal('Search books');
}

it('tells screen readers what a search bar searches', async () => {
  const page = TestBed.createComponent(Page);
  document.body.append(page.nativeElement);
  // The bar draws its field and the directive labels it asynchronously, hence the optional access
  // and the polling.
  const name = () => page.nativeElement.querySelector('input')?.ariaLabel;
  await expect.poll(name).toBe('Search books');
  page.componentInstance.purpose.set('Search journals');
  await expect.poll(name).toBe('Search journals');
});
