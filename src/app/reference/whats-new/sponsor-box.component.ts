/*
 * Shows a sponsor's message in a marked box, with a header line that names it as sponsored and a
 * body filled through the app's HTML directive. Both inputs are optional, and the header stays
 * even when there is no message. A single listener on the host hides whatever in the box fails to
 * load.
 */
import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { megaphoneOutline } from 'ionicons/icons';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { whatsNewTexts } from './texts';

/** An advert beside medical words: it always says what it is, and whose. */
@Component({
  selector: 'app-sponsor-box',
  imports: [IonIcon, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'complementary', dir: 'ltr', '[attr.aria-label]': 'texts.sponsoredContent' },
  template: `
    <header>
      <ion-icon name="megaphone-outline" aria-hidden="true" />
      <span class="t-latin">{{ texts.sponsored }}{{ name() ? ' · ' + name() : '' }}</span>
    </header>
    @if (html(); as message) {
      <div dir="auto" [appSafeHtml]="message"></div>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 8px 14px 10px;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round);
      background: var(--t-surface-2);
      color: var(--t-ink-2);
      font-size: var(--t-s);
    }
    header {
      display: flex;
      align-items: center;
      gap: 8px;
      font-weight: 600;
    }
    ion-icon {
      flex: none;
      color: var(--t-ink-3);
      font-size: var(--t-icon-m);
    }
    div {
      margin-top: 4px;
      color: var(--t-ink);
    }
  `,
})
export class SponsorBoxComponent {
  /**
   * Joined to the sponsored label with a middle dot; when missing or empty, the label stands
   * alone.
   */
  readonly name = input<string>();
  /**
   * When missing or empty, the body element is not created.
   */
  readonly html = input<string>();
  protected readonly texts = whatsNewTexts;

  constructor() {
    addIcons({ megaphoneOutline });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Nobody misses the picture of an advert, and its failure does not bubble.
    const hide = ({ target }: Event) => ((target as HTMLElement).hidden = true);
    // In the capture phase the host hears errors of elements below it, including those the
    // directive inserts later, so pictures need no listeners of their own.
    host.addEventListener('error', hide, { capture: true });
  }
}
