import { ChangeDetectionStrategy, Component, input, output, ViewEncapsulation } from '@angular/core';
import { PageHeadComponent } from './page-head.component';
import { SearchBar } from '../../core/ui/search-bar';

/** The head of a page with one long list: the way back, the page's name, and the search of its list. */
@Component({
  selector: 'app-search-head',
  imports: [SearchBar, PageHeadComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The bar in which the search stands belongs to the page's head.
  encapsulation: ViewEncapsulation.None,
  template: `
    <app-page-head [heading]="heading()" (left)="left.emit()">
      <ion-searchbar
        dir="ltr"
        showClearButton="focus"
        [placeholder]="search()"
        [value]="query()"
        (ionInput)="typed.emit($event.target.value ?? '')"
        (keydown.enter)="submitted.emit()"
      />
    </app-page-head>
  `,
  styles: `
    app-search-head {
      display: contents;
      .t-bar {
        flex-wrap: wrap;
      }
      .t-bar ion-searchbar {
        flex: 1 0 100%;
        min-height: 48px;
        margin-bottom: 12px;
        padding: 0;
      }
    }
    @media (min-width: 900px) {
      app-search-head {
        .t-bar {
          flex-wrap: nowrap;
          min-height: 72px;
        }
        .t-bar ion-searchbar {
          flex: 0 0 384px;
          margin: 0;
        }
      }
    }
  `,
})
export class SearchHeadComponent {
  readonly heading = input.required<string>();
  /** What the field asks for. */
  readonly search = input.required<string>();
  readonly query = input.required<string>();
  readonly left = output();
  readonly typed = output<string>();
  readonly submitted = output();
}
