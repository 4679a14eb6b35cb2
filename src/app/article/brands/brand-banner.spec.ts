/*
 * Renders the banner with given matches, presses its buttons by number and compares the texts and
 * the drugs handed to the parent. Each call of show() starts with an empty list of opened drugs.
 * After a press the view is refreshed by hand, so the next expectation sees the list opened or
 * closed.
 */
import { TestBed } from '@angular/core/testing';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { BrandBannerComponent } from './brand-banner.component';

/**
 * The count is of unknown type because the reference also sends texts or nothing.
 */
const match = (drugId: number, productCount: unknown, more = {}) =>
  ({ drugId, productCount, displayName: `Drug ${drugId}`, kind: 'brand', ...more }) as QuenzariSourceMatch;

describe('the Iranian brands over an article', () => {
  let opened: number[];

  function show(matches: QuenzariSourceMatch[], isOfTopic = true) {
    opened = [];
    const banner = TestBed.createComponent(BrandBannerComponent);
    banner.componentRef.setInput('matches', matches);
    banner.componentRef.setInput('isOfTopic', isOfTopic);
    banner.componentInstance.openDrug.subscribe(({ drugId }) => opened.push(Number(drugId)));
    banner.detectChanges();
    const page = banner.nativeElement as HTMLElement;
    const press = (button: number) => {
      // Button 0 is the head; the rows follow from 1 while the list is open.
      page.querySelectorAll('button')[button].click();
      banner.detectChanges();
    };
    return { page, press };
  }

  it('open at once when there is one drug', () => {
    const { page, press } = show([match(1, 12)]);
    expect(page.querySelector('small')?.textContent).toBe('12 محصول · لمس برای مشاهده');
    press(0);
    expect([opened, page.querySelector('ul')]).toEqual([[1], null]);
  });

  it('count the products of all drugs, and name the form or the kind of each', () => {
    const { page, press } = show([
      match(1, '3', { routeForm: 'ophthalmic' }),
      match(2, 4, { kind: 'part' }),
      match(3, undefined),
    ]);
    // '3' + 4 + nothing, counted as 0, makes 7.
    expect(page.querySelector('small')?.textContent).toBe('7 محصول · لمس برای انتخاب');
    press(0);
    expect([...page.querySelectorAll('li')].map((row) => row.querySelector('.kind')?.textContent)).toEqual([
      'چشمی',
      'جزء ترکیب',
      undefined,
    ]);
    // The second row hands over drug 2 and leaves the list open; the head then closes it.
    press(2);
    press(0);
    expect([opened, page.querySelector('ul')]).toEqual([[2], null]);
  });

  it('of a book are counted themselves, and a part of the drug is called so whatever its form', () => {
    // Two drugs are counted, not their 7 products. The first is a plain brand and has no label.
    const { page, press } = show([match(1, 3), match(2, 4, { routeForm: 'ophthalmic', kind: 'part' })], false);
    expect(page.querySelector('small')?.textContent).toBe('2 مورد · لمس برای انتخاب');
    press(0);
    expect([...page.querySelectorAll('.kind')].map(({ textContent }) => textContent)).toEqual(['جزء ترکیب']);
  });
});
