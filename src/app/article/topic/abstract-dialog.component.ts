import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { openExternalUrl } from '../../core/links/open-external-url';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { ContentAbstract } from '../../library/records/content-abstracts';
import { abstractTexts as texts } from '../texts';

/** What a work that a topic cites says in short. */
@Component({
  selector: 'app-abstract-dialog',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'ltr', lang: 'en' },
  template: `
    <header class="t-sheet-head">
      <span></span>
      <h2>{{ title() }}</h2>
      <button type="button" class="t-tap" aria-label="Close" (click)="modal?.dismiss()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </header>
    <div class="t-sheet-body">
      @if (abstractLoading()) {
        <ion-spinner name="crescent" aria-label="Loading" />
      } @else if (abstract(); as shown) {
        <h3>{{ shown.title || citation() }}</h3>
        @for (line of [shown.authors, shown.source]; track $index) {
          @if (line) {
            <p class="source">{{ line }}</p>
          }
        }
        @for (section of shown.sections; track $index) {
          @if (section.name) {
            <h4>{{ section.name }}</h4>
          }
          <p>{{ section.text }}</p>
        } @empty {
          <p class="t-notice">{{ texts.noText }}</p>
        }
        @if (shown.affiliation) {
          <p class="source">{{ shown.affiliation }}</p>
        }
        @if (shown.pmid || shown.links.length) {
          <footer>
            @if (shown.pmid) {
              <span>PMID: {{ shown.pmid }}</span>
            }
            @for (link of shown.links; track link.url) {
              <button type="button" class="t-button t-line" (click)="openAbstractLink(link.url)">{{ link.label }}</button>
            }
          </footer>
        }
      } @else {
        <p class="t-notice t-danger" role="alert">{{ texts.notAvailable }}</p>
        <p class="source">{{ citation() }}</p>
      }
    </div>
  `,
  styles: `
    ion-modal.topic-abstract {
      --max-height: min(760px, 80%);
    }
    @media (min-width: 640px) {
      ion-modal.topic-abstract {
        --width: min(760px, 96%);
      }
    }
    app-abstract-dialog {
      ion-spinner {
        display: block;
        margin: 60px auto;
        color: var(--t-brand);
      }
      h3 {
        margin: 0 0 10px;
        font-size: var(--t-l);
        font-weight: 700;
        line-height: 1.5;
      }
      h4 {
        margin: 20px 0 4px;
        color: var(--t-brand-ink);
        font-size: var(--t-s);
        font-weight: 700;
      }
      .t-sheet-body p {
        margin: 0 0 4px;
        line-height: 1.75;
      }
      .source {
        color: var(--t-ink-2);
        font-size: var(--t-s);
      }
      p + .source {
        margin-top: 16px;
      }
      footer {
        display: flex;
        flex-wrap: wrap;
        align-items: center;
        gap: 10px 16px;
        margin-top: 20px;
        color: var(--t-ink-2);
        font-size: var(--t-s);
      }
    }
  `,
})
export class AbstractDialogComponent implements OnInit {
  private readonly books = inject(BookService);
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly bookId = input.required<string>();
  readonly contentId = input.required<string>();
  readonly citationNumber = input.required<string>();
  /** The reference as the topic lists it. */
  readonly citation = input('');
  readonly options = input<BookRequestOptions>({});

  protected readonly texts = texts;
  protected readonly title = computed(() => texts.title(this.citationNumber()));
  protected readonly abstractLoading = signal(true);
  protected readonly abstract = signal<ContentAbstract | null>(null);

  constructor() {
    addIcons({ closeOutline });
  }

  async ngOnInit(): Promise<void> {
    const isOpen = this.loading.begin();
    const asked = this.books.loadContentAbstract(this.bookId(), this.contentId(), this.citationNumber(), this.options());
    const found = await firstValueFrom(asked).catch(() => null);
    if (!isOpen()) return;
    this.abstract.set(found);
    this.abstractLoading.set(false);
  }

  protected openAbstractLink(url: string): void {
    void openExternalUrl(url, { navigateCurrentTabFallback: false });
  }
}
