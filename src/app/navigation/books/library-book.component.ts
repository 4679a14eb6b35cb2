import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { addIcons } from 'ionicons';
import { checkmarkCircleOutline, reorderThreeOutline, star, starOutline } from 'ionicons/icons';
import { categoryName } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import { BookCoverComponent } from '../../library/shelves/book-cover.component';
import { booksTexts } from '../texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** One book of the library list. All of it opens the book, but for its star and its handle. */
@Component({
  selector: 'app-library-book',
  imports: [MixedTextDirective, BookCoverComponent, IonIcon, IonReorder],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './library-book.component.html',
  styleUrl: './library-book.component.css',
})
export class LibraryBookComponent {
  readonly book = input.required<MedicalBook>();
  readonly pinned = input(false);
  readonly movable = input(false);
  /** Tells that it can be read from the device. */
  readonly ready = input(false);
  readonly opened = output();
  readonly pinToggled = output();
  protected readonly texts = booksTexts;
  protected readonly categoryName = categoryName;

  constructor() {
    addIcons({ checkmarkCircleOutline, reorderThreeOutline, star, starOutline });
  }
}
