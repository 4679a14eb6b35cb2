import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LevelFocusDirective } from './level-focus.directive';

@Component({
  imports: [LevelFocusDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <input />
    <div [appLevelFocus]="rows()">
      @if (rows() !== first) {
        <button>up</button>
      }
      @for (row of rows(); track row) {
        <button class="row" (click)="rows.set(null)">{{ row }}</button>
      }
    </div>
  `,
})
class Contents {
  readonly first = ['a', 'b'];
  readonly rows = signal<string[] | null>(this.first);
}

describe('LevelFocusDirective', () => {
  async function walkInto(rows: string[], meanwhile = () => {}) {
    const fixture = TestBed.createComponent(Contents);
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();
    expect(document.activeElement).toBe(document.body);
    const row = [...fixture.nativeElement.querySelectorAll('.row')].at(-1) as HTMLElement;
    row.focus();
    row.click();
    await fixture.whenStable();
    meanwhile();
    fixture.componentInstance.rows.set(rows);
    await fixture.whenStable();
    const focused = document.activeElement as HTMLElement;
    return focused.textContent || focused.localName;
  }

  it.each([
    ['the first row', ['c', 'd'], 'c'],
    ['the way back where no row is', [], 'up'],
  ])('leads the keyboard to %s', async (_name, rows, focused) => expect(await walkInto(rows)).toBe(focused));

  it('takes it from nobody who has gone elsewhere', async () => {
    expect(await walkInto(['c'], () => document.querySelector('input')!.focus())).toBe('input');
  });
});
