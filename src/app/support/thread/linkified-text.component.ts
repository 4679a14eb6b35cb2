import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { withIsolatedIslands } from '../../toolkit/html/english-islands';
import { linkifyText } from '../client/chat-text';

const persianLetter = /[\u0620-\u064a\u066e-\u06d5\u06fa-\u06ff]/;

/** Names and measures within a Persian line keep their order: "< 30 mL/min" must not turn round. */
const readable = (text: string) =>
  text
    .split('\n')
    .map((line) => (persianLetter.test(line) ? withIsolatedIslands(line) : line))
    .join('\n');

/** A plain text with its web addresses as links. */
@Component({
  selector: 'app-linkified-text',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p dir="auto" [class]="className()">
      @for (part of parts(); track $index) {
        @if (part.type === 'url') {
          <a class="support-link" dir="ltr" target="_blank" rel="noopener noreferrer" [href]="part.value">{{ part.value }}</a>
        } @else {
          <span>{{ part.value }}</span>
        }
      }
    </p>
  `,
})
export class LinkifiedTextComponent {
  readonly text = input('');
  readonly className = input('');
  protected readonly parts = computed(() =>
    linkifyText(this.text() ?? '').map(({ type, value }) => ({ type, value: type === 'url' ? value : readable(value) })),
  );
}
