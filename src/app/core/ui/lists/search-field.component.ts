/*
 * Keeps the typed text in a two-way model and leaves the searching and the clearing to the parent,
 * which hears of them through outputs. Enter is caught on the field with its default prevented, so
 * the form does not submit as well and tell the parent twice. The clear button prevents the
 * default of the mouse press, which keeps the focus in the field.
 */
import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { arrowForwardOutline, closeCircle, searchOutline } from 'ionicons/icons';

/** A field that searches when it is sent off, by its button or the Enter key. What it is given stands before the button. */
@Component({
  selector: 'app-search-field',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr' },
  template: `
    <form class="pill" [class.disabled]="disabled()" role="search" (submit)="$event.preventDefault(); submitted.emit()">
      <ion-icon name="search-outline" aria-hidden="true" />
      <input
        type="search"
        autocomplete="off"
        spellcheck="false"
        enterkeyhint="search"
        [attr.aria-label]="label()"
        [placeholder]="placeholder()"
        [disabled]="disabled()"
        [value]="query()"
        (input)="query.set($any($event.target).value)"
        (keydown.enter)="$event.preventDefault(); submitted.emit()"
      />
      @if (query() && !disabled()) {
        <button type="button" [attr.aria-label]="clearLabel()" (mousedown)="$event.preventDefault()" (click)="cleared.emit()">
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      }
      <ng-content />
      <button type="submit" class="go" aria-label="Search" [disabled]="!canSubmit()">
        @if (busy()) {
          <ion-spinner name="dots" />
        } @else {
          <ion-icon name="arrow-forward-outline" [flipRtl]="false" aria-hidden="true" />
        }
      </button>
    </form>
  `,
  styleUrl: './search-field.component.css',
})
export class SearchFieldComponent {
  /**
   * Follows every input event, so a parent bound to it has the current text before a submission is
   * told.
   */
  readonly query = model('');
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly clearLabel = input('Clear');
  readonly disabled = input(false);
  readonly canSubmit = input(true);
  /**
   * Swaps the arrow for a spinner and locks nothing by itself.
   */
  readonly busy = input(false);
  /**
   * The text stays until the parent empties the query, for the button does no more than tell.
   */
  readonly cleared = output();
  readonly submitted = output();

  constructor() {
    addIcons({ arrowForwardOutline, closeCircle, searchOutline });
  }
}
