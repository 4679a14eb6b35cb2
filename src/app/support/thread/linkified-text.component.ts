import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { withMeasuresWhole } from '../../toolkit/html/english-islands';
import { linkifyText } from '../client/chat-text';

const persianLetter = /[\u0620-\u064a\u066e-\u06d5\u06fa-\u06ff]/;

/** Browsers put a line on the side of its first letter, also where that belongs to the name of a drug. */
const fromTheRight = '\u200f';

/** Names and measures keep their order within a Persian line, and stay on one: "< 30 mL/min" must not turn round. */
const readable = (text: string, isAfterLink: boolean) =>
  text
    .split('\n')
    .map((line, place) => {
      const isLedFromRight = persianLetter.test(line) && (place || !isAfterLink);
      return (isLedFromRight ? fromTheRight : '') + withMeasuresWhole(line);
    })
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
    linkifyText(this.text() ?? '').map(({ type, value }, place) => ({
      type,
      value: type === 'url' ? value : readable(value, place > 0),
    })),
  );
}
