import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { PageHeadComponent } from '../account/top-nav/page-head.component';
import { EditionNoteComponent } from '../article/edition-note.component';
import { ModuleBook } from './module-book';

/** The head of every page of the module. An old package must not pass for what the server knows today. */
@Component({
  selector: 'app-module-head',
  imports: [EditionNoteComponent, PageHeadComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <app-page-head [heading]="heading()" (left)="left.emit()"><ng-content /></app-page-head>
    <app-edition-note [edition]="book.edition()" />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ModuleHeadComponent {
  protected readonly book = inject(ModuleBook);
  readonly heading = input.required<string>();
  readonly left = output();
}
