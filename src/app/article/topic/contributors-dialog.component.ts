/*
 * Shows the people behind a topic in a sheet, grouped by their role. On opening it asks the
 * library once; a list that is not empty is shown as it came. An empty or failed answer hands over
 * to a callback from the opener, which may show the authors within the topic itself, and the sheet
 * then closes. If that fails to find any as well, the sheet stays open with a message. After each
 * wait the code checks that its request still counts before it touches the screen.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal, ViewEncapsulation, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { ContributorGroup } from '../../library/records/content-records';
import { contributorsTexts as texts } from '../texts';

/** Who wrote a topic. Where the library does not know, the topic itself may say. */
@Component({
  selector: 'app-contributors-dialog',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'ltr', lang: 'en' },
  template: `
    <header class="t-sheet-head">
      <span></span>
      <h2>{{ texts.title }}</h2>
      <button type="button" class="t-tap" aria-label="Close" (click)="close()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </header>
    <div class="t-sheet-body">
      @if (contributorsLoading()) {
        <ion-spinner name="crescent" aria-label="Loading" />
      }
      @if (contributorsError()) {
        <p class="t-notice t-danger" role="alert">{{ contributorsError() }}</p>
      }
      @for (group of contributorGroups(); track $index) {
        <section>
          <h3>{{ group.typeName }}</h3>
          @for (person of group.contributors; track $index) {
            <article class="t-panel">
              <h4>{{ person.name }}</h4>
              @for (association of person.associations; track $index) {
                <p>{{ association }}</p>
              }
              @if (person.disclosure) {
                <p class="disclosure">{{ person.disclosure }}</p>
              }
            </article>
          }
        </section>
      }
    </div>
  `,
  styles: `
    ion-modal.topic-contributors {
      --max-height: min(760px, 80%);
    }
    @media (min-width: 640px) {
      ion-modal.topic-contributors {
        --width: min(720px, 96%);
      }
    }
    app-contributors-dialog {
      ion-spinner {
        display: block;
        margin: 60px auto;
        color: var(--t-brand);
      }
      h3 {
        margin: 0 0 10px;
        color: var(--t-ink-2);
        font-size: var(--t-s);
        font-weight: 600;
      }
      section + section {
        margin-top: 24px;
      }
      .t-panel {
        padding: 14px 16px;
        box-shadow: none;
      }
      .t-panel + .t-panel {
        margin-top: 10px;
      }
      h4 {
        margin: 0 0 4px;
        font-size: var(--t-m);
        font-weight: 600;
      }
      .t-panel p {
        margin: 0;
        color: var(--t-ink-2);
        font-size: var(--t-s);
        line-height: 1.6;
      }
      .t-panel .disclosure {
        margin-top: 8px;
      }
    }
  `,
})
export class ContributorsDialogComponent implements OnInit {
  private readonly books = inject(BookService);
  /**
   * Its begin() returns the check that ngOnInit asks after each wait.
   */
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly bookId = input.required<string>();
  readonly contentId = input.required<string>();
  /**
   * Passed on unchanged with the request; an opener that has nothing special to ask for can leave
   * it out.
   */
  readonly options = input<BookRequestOptions>({});
  /** Shows the authors that the topic names itself; false when it names none. */
  readonly showInTopic = input.required<() => Promise<boolean>>();

  protected readonly texts = texts;
  /**
   * Starts as true, so the spinner is there from the first drawing, before ngOnInit has asked for
   * anything.
   */
  protected readonly contributorsLoading = signal(true);
  /**
   * The empty string means no error, and the template then leaves the alert out.
   */
  protected readonly contributorsError = signal('');
  protected readonly contributorGroups = signal<readonly ContributorGroup[]>([]);

  constructor() {
    addIcons({ closeOutline });
  }

  async ngOnInit(): Promise<void> {
    const isOpen = this.loading.begin();
    // A failed request becomes an empty list, so that failure and "no contributors known" take the
    // same path: first the topic, then the message.
    const groups = await firstValueFrom(
      this.books.loadContentContributors(this.bookId(), this.contentId(), this.options()),
    ).catch(() => []);
    if (!isOpen()) return;
    // The callback is asked only when the list is empty, because && stops before it otherwise. If
    // it answers true the sheet closes without ending the loading state, so no error flashes up on
    // the way out.
    if (!groups.length && (await this.showInTopic()())) return this.close();
    // Asked a second time because the callback is a wait of its own, during which the sheet may
    // have been left.
    if (!isOpen()) return;
    this.contributorsLoading.set(false);
    this.contributorGroups.set(groups);
    // Reached with an empty list only if the topic named no authors either.
    if (!groups.length) this.contributorsError.set(texts.notAvailable);
  }

  protected close(): void {
    // Before the modal is set this does nothing. The promise is dropped on purpose, as no step
    // here waits for the closing.
    void this.modal?.dismiss();
  }
}
