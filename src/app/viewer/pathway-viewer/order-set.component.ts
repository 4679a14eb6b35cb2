import { ChangeDetectionStrategy, Component, input, output, ViewEncapsulation } from '@angular/core';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import type { OrderSetBlock } from './engine/view';
import { TypedValueDirective } from './typed-value.directive';

/** A tapped option of a question. */
export interface ChosenOption {
  block: OrderSetBlock;
  place: number;
}

/** The questions of a step and what follows from their answers. */
@Component({
  selector: 'app-order-set',
  imports: [SafeHtmlDirective, TypedValueDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the authors' texts.
  encapsulation: ViewEncapsulation.None,
  templateUrl: './order-set.component.html',
  styleUrl: './order-set.component.css',
})
export class OrderSetComponent {
  readonly blocks = input.required<readonly OrderSetBlock[]>();
  readonly chosen = output<ChosenOption>();
  /** With every key. */
  readonly typed = output<{ block: OrderSetBlock; text: string }>();
  /** The field was left, or Enter pressed. */
  readonly finished = output();

  protected hasChoice = ({ options }: OrderSetBlock): boolean => options.some(({ isSelected }) => isSelected);

  protected placeholderOf = ({ node }: OrderSetBlock): string =>
    node.type === 'input' ? 'Input a value' : 'Please provide details';

  protected onOrderSelectChange(block: OrderSetBlock, { target }: Event): void {
    const { value } = target as HTMLSelectElement;
    if (value) this.chosen.emit({ block, place: Number(value) });
  }

  protected onOrderInputEvent(block: OrderSetBlock, { target }: Event): void {
    this.typed.emit({ block, text: (target as HTMLInputElement).value });
  }
}
