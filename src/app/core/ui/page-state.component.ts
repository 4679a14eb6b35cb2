import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/**
 * What stands where a list or an article would stand: an icon, one sentence, at most one way on. It replaces
 * only that part, never the page's frame. Register the icon with `addIcons`.
 */
@Component({
  selector: 'app-page-state',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'rtl', '[attr.role]': "tone() === 'bad' ? 'alert' : 'status'" },
  template: `
    <span class="picture" [class]="tone()"><ion-icon [name]="icon()" aria-hidden="true" /></span>
    @if (text()) {
      <p dir="auto">{{ text() }}</p>
    }
    @if (action()) {
      <button type="button" class="t-button" [class.t-line]="tone() !== 'hello'" (click)="act.emit()">{{ action() }}</button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: 14px;
      padding: 20vh 20px 20px;
      text-align: center;
      text-wrap: balance;
      color: var(--t-ink-2);
      font-size: var(--t-m);
      line-height: 1.75;
    }
    p {
      margin: 0;
      max-width: 34em;
    }
    .picture {
      flex: none;
      width: 68px;
      height: 68px;
      display: grid;
      place-items: center;
      border-radius: var(--t-round-big);
      font-size: var(--t-xxl);
      background: var(--t-surface-2);
      border: 1px solid var(--t-line);
      color: var(--t-ink-3);
    }
    .picture.bad {
      background: var(--t-danger-soft);
      color: var(--t-danger);
      border-color: transparent;
    }
    .picture.hello {
      background: var(--t-brand-soft);
      color: var(--t-brand-ink);
      border-color: transparent;
    }
    .picture.offline {
      background: var(--t-warn-soft);
      color: var(--t-warn);
      border-color: transparent;
    }
  `,
})
export class PageStateComponent {
  readonly icon = input.required<string>();
  readonly text = input('');
  readonly action = input('');
  readonly tone = input<'plain' | 'bad' | 'hello' | 'offline'>('plain');
  readonly act = output();
}
