/*
 * Draws a row of category tabs, the frequent emojis and the chosen category, and hands each tapped
 * emoji to its parent. A tab writes its position to emojiCatIndex, from which FrequentEmojis works
 * out the lower grid. Tapping an emoji only emits it: the lists change when use is called on the
 * same FrequentEmojis, which this component leaves to others. The template reads signals, so such
 * a change redraws it in spite of OnPush.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { emojiCategories } from './emoji-catalogue';
import { FrequentEmojis } from './frequent-emojis';

/** Emojis under the text field. It stays open while several are chosen. */
@Component({
  selector: 'app-support-emoji-panel',
  changeDetection: ChangeDetectionStrategy.OnPush,
  // A press takes no focus from the text field, so that a phone's keyboard does not jump.
  host: { dir: 'ltr', '(mousedown)': '$event.preventDefault()' },
  template: `
    <div class="tabs">
      @for (category of categories; track category.id) {
        <button
          type="button"
          [attr.aria-label]="category.labelFa"
          [attr.aria-pressed]="$index === choice.emojiCatIndex()"
          [class.is-on]="$index === choice.emojiCatIndex()"
          (click)="choice.emojiCatIndex.set($index)"
        >
          {{ category.tab }}
        </button>
      }
    </div>
    <div class="emojis">
      @if (choice.frequentEmojis().length) {
        <div class="grid frequent">
          @for (emoji of choice.frequentEmojis(); track emoji) {
            <button type="button" (click)="insertEmoji.emit(emoji)">{{ emoji }}</button>
          }
        </div>
      }
      <div class="grid">
        @for (emoji of choice.currentCategoryEmojis(); track emoji) {
          <button type="button" (click)="insertEmoji.emit(emoji)">{{ emoji }}</button>
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding-top: 8px;
    }
    button {
      min-width: 44px;
      height: 44px;
      padding: 0;
      border: 0;
      border-radius: var(--t-round);
      background: none;
      color: var(--t-ink);
      font-size: var(--t-xl);
      line-height: 1;
      cursor: pointer;
    }
    @media (hover: hover) {
      button:hover {
        background: var(--t-surface-2);
      }
    }
    .tabs {
      display: flex;
      gap: 2px;
      overflow-x: auto;
      border-bottom: 1px solid var(--t-line);
      padding-bottom: 4px;
      scrollbar-width: none;
    }
    .tabs .is-on {
      background: var(--t-brand-soft);
      box-shadow: inset 0 0 0 2px var(--t-brand);
    }
    .emojis {
      max-height: 10.5rem;
      overflow-y: auto;
      overscroll-behavior: contain;
    }
    .grid {
      display: grid;
      grid-template-columns: repeat(8, minmax(0, 1fr));
      padding: 4px 0;
    }
    .grid button {
      min-width: 0;
    }
    .frequent {
      border-bottom: 1px solid var(--t-line);
    }
  `,
})
export class EmojiPanelComponent {
  /**
   * FrequentEmojis is not provided in root or here, so an injector further up has to supply it.
   * Whoever shares that instance also shares the open tab and the list.
   */
  protected readonly choice = inject(FrequentEmojis);
  /**
   * The position of a tab serves as index into this same array in FrequentEmojis, so a sorted or
   * filtered copy here would open the wrong category.
   */
  protected readonly categories = emojiCategories;
  readonly insertEmoji = output<string>();
}
