import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { bookOutline, libraryOutline, newspaperOutline } from 'ionicons/icons';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { LocalIconsService } from '../icons/local-icons.service';
import type { MedicalBook } from '../records/medical-book';
import { ShelfDirective } from './shelf.directive';

/** A book as it stands on a shelf: its own picture, else a plain cover with a pictogram. Its width is up to the page. */
@Component({
  selector: 'app-book-cover',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (shelf?.isOutOfSight()) {
      <!-- Nobody sees it. -->
    } @else if (hasPicture()) {
      <img loading="lazy" decoding="async" alt="" [src]="url()" (error)="failedUrl.set(url())" />
    } @else {
      <ion-icon [name]="icon()" aria-hidden="true" />
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      flex: none;
      aspect-ratio: 3 / 4;
      container-type: inline-size;
      overflow: hidden;
      border-radius: 3px 6px 6px 3px;
      background: linear-gradient(90deg, rgb(0 0 0 / 0.16) 0, transparent 9%) var(--t-tint-books);
      color: var(--t-tint-books-ink);
      box-shadow:
        0 1px 2px rgb(0 0 0 / 0.22),
        0 5px 12px rgb(0 0 0 / 0.14);
      outline: 1px solid color-mix(in srgb, var(--t-ink) 9%, transparent);
      outline-offset: -1px;
    }
    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
    ion-icon {
      font-size: 42cqi;
    }
  `,
})
export class BookCoverComponent {
  private readonly icons = inject(LocalIconsService);
  protected readonly shelf = inject(ShelfDirective, { optional: true });

  readonly book = input<MedicalBook | null>(null);
  /** Stands in for a missing picture. */
  readonly icon = input('book-outline');

  protected readonly url = computed(() => this.icons.displayIconUrl(this.book()));
  protected readonly failedUrl = signal('');
  readonly hasPicture = computed(() => !!this.url() && this.url() !== this.failedUrl());

  constructor() {
    addIcons({ bookOutline, libraryOutline, newspaperOutline });
    const { revision } = inject(DownloadManagerService);
    effect(() => {
      // A book that was downloaded while its cover is on show gets the one of its package.
      revision();
      void this.icons.ensureLocalIcon(this.book());
    });
  }
}
