/*
 * Offers a search field for drugs or solutions and the matches below it. It keeps neither the
 * typed text nor the results: the parent hands in the search object and the suggestions, and picks
 * go back to it as events. Under the field one thing shows at a time, in this order: why picking
 * is closed, the suggestions, the running search, or that nothing was found.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { leaveOffers } from '../../core/ui/lists/leave-entry';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { SharedModule } from '../../core/ui/shared.module';
import { splitAtFirstMatch } from '../../library/drug-references/split-at-match';
import type { IvSelectedAgent } from '../micromedex-records';
import type { PickSearch } from '../../core/ui/pick-search';
import { checkerTexts, infusionTexts as texts } from '../texts';

/** A field in which drugs or solutions are found. What was picked is handed in. */
@Component({
  selector: 'app-agent-field',
  imports: [SearchFieldComponent, SharedModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>
      {{ heading() }} ({{ count() }}) <small>{{ optional() }}</small>
    </h2>
    <div class="line">
      <button type="button" class="t-tap" [attr.aria-label]="texts.filter" (click)="filtered.emit()">
        <ion-icon name="funnel-outline" aria-hidden="true" />
      </button>
      <app-search-field
        [label]="'Find a ' + name()"
        [placeholder]="'Find a ' + name()"
        [clearLabel]="'Clear ' + name().toLowerCase() + ' search'"
        [query]="search().text()"
        [busy]="search().searching()"
        (queryChange)="search().onInput($event)"
        (cleared)="search().clear()"
        (submitted)="search().run()"
      />
      <button type="button" class="t-tap" [attr.aria-label]="name() + ' info'" (click)="informed.emit()">
        <ion-icon name="information-circle-outline" aria-hidden="true" />
      </button>
    </div>
    <ng-content />
    @if (closedText() && search().text().trim()) {
      <p class="empty" role="status">{{ closedText() }}</p>
    } @else if (suggestions().length) {
      <div class="t-panel offers" role="group" [attr.aria-label]="heading()">
        @for (one of marked(); track one.agent.agent) {
          <button type="button" (click)="leaveOffers($event); picked.emit(one.agent)">
            <span
              >{{ one.prefix }}<b>{{ one.match }}</b
              >{{ one.suffix }}</span
            >
          </button>
        }
      </div>
    } @else if (search().searching()) {
      <p class="t-panel waits" role="status"><ion-spinner name="crescent" aria-hidden="true" />{{ texts.searching }}</p>
    } @else if (emptyText()) {
      <p class="empty" role="status">{{ emptyText() }}</p>
    }
  `,
  styleUrls: ['../picking.css', './agent-field.component.css'],
})
export class AgentFieldComponent {
  /** "Drug" or "Solution". */
  readonly name = input.required<string>();
  /**
   * Also names the group of suggestions for screen readers and, in lower case, goes into the
   * message that nothing was found.
   */
  readonly heading = input.required<string>();
  readonly optional = input('');
  readonly count = input.required<number>();
  /**
   * Owned by the parent but driven from here: typing, clearing and submitting call its methods
   * directly and are not emitted as events.
   */
  readonly search = input.required<PickSearch<IvSelectedAgent>>();
  /**
   * Handed in beside the search, so an answered search can still come with an empty list, for
   * instance when all its matches are already picked.
   */
  readonly suggestions = input.required<readonly IvSelectedAgent[]>();
  /**
   * Tells the two kinds of empty list apart, so the reader is not told that a drug already picked
   * does not exist.
   */
  readonly allPicked = input(false);
  /** Why nothing can be picked now; empty when it can. */
  readonly closedText = input('');
  readonly filtered = output();
  readonly informed = output();
  readonly picked = output<IvSelectedAgent>();

  protected readonly texts = texts;
  /**
   * The template runs this with the click before it emits the pick, so before the parent can react
   * by changing the offers.
   */
  protected readonly leaveOffers = leaveOffers;
  /**
   * Depends on the typed text too, so the bold part follows each keystroke even while the old
   * suggestions are still shown. The template prints the three parts without a gap, so they read
   * as one title.
   */
  protected readonly marked = computed(() =>
    this.suggestions().map((agent) => ({ agent, ...splitAtFirstMatch(agent.displayTitle, this.search().text()) })),
  );

  /** Only an answer to what the field says can tell that there is nothing. */
  protected readonly emptyText = computed(() => {
    // Silent until the search has answered for the present text, and while there is something to
    // offer.
    if (!this.search().isAnswered() || this.suggestions().length) return '';
    if (this.allPicked()) return `${checkerTexts.picked}.`;
    // With the heading "Drugs" and " zzz " typed in, this reads: No drugs found for "zzz".
    return `No ${this.heading().toLowerCase()} found for "${this.search().text().trim()}".`;
  });
}
