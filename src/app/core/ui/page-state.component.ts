/*
 * Shows an icon, a sentence and perhaps a button in place of content, and tells the parent when
 * the button is pressed. The tone given by the parent and the text together decide the look, from
 * which the colours and the picture follow. The screen reader role follows the tone itself, so a
 * lost connection given as 'bad' is still announced as an alert. The three icons drawn here are
 * registered by the constructor, and the parent's own icon must be registered elsewhere.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { commonTexts } from '../texts';
import { tellsOfConnection } from '../transport/failure-text';

/** Drawn here, because the icon set itself comes only with the pages. */
const drawn = (path: string) =>
  'data:image/svg+xml;utf8,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512" class="ionicon">' +
  `<path d="${path}" fill="none" stroke="currentColor" stroke-linecap="round" stroke-linejoin="round" stroke-width="32"/></svg>`;
export const noConnection = drawn(
  'M132 400h248c58 0 100-36 100-90s-42-84-92-86C378 142 322 96 256 96c-56 0-100 32-120 84-60 8-104 48-104 108 0 66 44 112 100 112zM80 64l352 384',
);
/**
 * The two signs that can stand on the button, picked by name in `sign`.
 */
const again = drawn('M400 148l-21-25a176 176 0 1 0 51 165M432 80v100H332');
const enter = drawn('M192 176V96h240v320H192v-80M80 256h240M256 192l64 64-64 64');

/**
 * What stands where a list or an article would stand: an icon, one sentence, at most one way on. It replaces
 * only that part, never the page's frame. Register the icon with `addIcons`. A lost connection looks like one on every page.
 */
@Component({
  selector: 'app-page-state',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'rtl', '[attr.role]': "tone() === 'bad' ? 'alert' : 'status'" },
  template: `
    <span class="picture" [class]="look()">
      <ion-icon [name]="look() === tone() ? icon() : 'no-connection'" aria-hidden="true" />
    </span>
    @if (text()) {
      <p dir="auto">{{ text() }}</p>
    }
    @if (action()) {
      <button type="button" class="t-button" (click)="act.emit()">
        @if (sign(); as name) {
          <ion-icon [name]="name" aria-hidden="true" />
        }
        {{ action() }}
      </button>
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
  /**
   * Required, though it gives way to the crossed-out cloud when a 'bad' text turns out to tell of
   * the connection.
   */
  readonly icon = input.required<string>();
  readonly text = input('');
  /**
   * Without a text here there is no button, and `act` is never emitted.
   */
  readonly action = input('');
  readonly tone = input<'plain' | 'bad' | 'hello' | 'offline'>('plain');
  readonly act = output();

  /**
   * Only 'bad' is looked at again. A 'bad' tone with a connection text becomes 'offline', and as
   * look and tone then differ, the template takes the 'no-connection' icon. A parent that passes
   * 'offline' itself keeps its own icon, because the two are equal.
   */
  protected readonly look = computed(() => (this.tone() === 'bad' && tellsOfConnection(this.text()) ? 'offline' : this.tone()));
  /**
   * The name of the button's icon, or an empty string for none. The tone 'hello' wins over the
   * wording; otherwise the label must equal one of the two retry texts exactly, so a retry button
   * with other words gets no icon.
   */
  protected readonly sign = computed(() => {
    if (this.tone() === 'hello') return 'enter';
    return this.action() === commonTexts.retry || this.action() === commonTexts.retryEnglish ? 'again' : '';
  });

  constructor() {
    // The keys become the icon names, and `addIcons` also registers camel case ones in kebab case:
    // that is how the template finds `noConnection` as 'no-connection'.
    addIcons({ noConnection, again, enter });
  }
}
