/*
 * Loads the guide's announcements and shows them in a sheet, as a list or one at a time. Opening
 * the sheet or pressing the retry button runs loadAnnouncements, which fills four signals; the
 * template tests them in a fixed order: loading, error, the selected announcement, the list, and
 * last the note that there are none. A tap on a row sets the selection and the back button clears
 * it, both without a new request. Clicks anywhere in the sheet also reach follow, which deals with
 * links inside an announcement.
 */
import { ChangeDetectionStrategy, Component, inject, input, OnInit, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline, chevronBackOutline, chevronForwardOutline, closeOutline, megaphoneOutline } from 'ionicons/icons';
import { latestRequest } from '../../../core/state/latest-request';
import { isRefusal } from '../../../core/transport/server-reply';
import { ListSkeletonComponent } from '../../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../../core/ui/page-state.component';
import { sanitizeGraphicHtml } from '../../../toolkit/html/prepare';
import { SafeHtmlDirective } from '../../../toolkit/html/safe-html.directive';
import type { SanfordAnnouncement } from '../sanford-records';
import { followGuideLink } from '../guide-link';
import { SanfordService, type SanfordRequestOptions } from '../sanford.service';
import { announcementTexts, frameTexts } from '../texts';

/** What the guide's makers have to say: a list, and one announcement in full. */
@Component({
  selector: 'app-sanford-announcements',
  imports: [IonIcon, ListSkeletonComponent, PageStateComponent, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(click)': 'follow($event)' },
  template: `
    <header class="t-sheet-head" dir="ltr" lang="en" [class.one]="selectedAnnouncement()">
      @if (selectedAnnouncement(); as announcement) {
        <button type="button" class="back" (click)="selectedAnnouncement.set(null)">
          <ion-icon name="chevron-back-outline" [flipRtl]="false" aria-hidden="true" />{{ texts.backToList }}
        </button>
        <h2 class="t-latin">{{ announcement.title || texts.title }}</h2>
      } @else {
        <span></span>
        <h2 class="t-latin">{{ texts.title }}</h2>
        <button type="button" class="t-tap" [attr.aria-label]="texts.close" (click)="modal?.dismiss()">
          <ion-icon name="close-outline" aria-hidden="true" />
        </button>
      }
    </header>
    <div class="t-sheet-body" dir="ltr" lang="en">
      @if (announcementsLoading()) {
        <app-list-skeleton role="status" [attr.aria-label]="texts.loading" [rows]="4" />
      } @else if (announcementsError()) {
        <app-page-state
          icon="alert-circle-outline"
          tone="bad"
          [text]="announcementsError()"
          [action]="texts.tryAgain"
          (act)="loadAnnouncements()"
        />
      } @else if (selectedAnnouncement(); as announcement) {
        <article [appSafeHtml]="clean(announcement.html)"></article>
      } @else if (announcements().length) {
        <div class="t-panel rows">
          @for (announcement of announcements(); track announcement.id) {
            <button type="button" class="row" (click)="selectedAnnouncement.set(announcement)">
              <span>{{ announcement.title || texts.title }}</span>
              <ion-icon class="into" name="chevron-forward-outline" [flipRtl]="false" aria-hidden="true" />
            </button>
          }
        </div>
      } @else {
        <app-page-state icon="megaphone-outline" [text]="texts.none" />
      }
    </div>
  `,
  styleUrls: ['../../../core/ui/lists/rows.css'],
  styles: `
    .one {
      grid-template-columns: 1fr;
      justify-items: start;
      padding: 8px 20px 4px;
    }
    .one h2 {
      text-align: left;
    }
    .back {
      min-height: 44px;
      display: flex;
      align-items: center;
      gap: 4px;
      margin-left: -4px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--t-brand-ink);
      font: 600 var(--t-s) / 1.5 var(--t-ui);
      cursor: pointer;
    }
    .back ion-icon {
      font-size: var(--t-icon-s);
    }
    .row span {
      flex: 1;
    }
    article {
      color: var(--t-ink);
      font-size: var(--t-m);
      line-height: 1.7;
    }
    app-page-state {
      padding-block: var(--t-6);
    }
  `,
})
export class SanfordAnnouncementsComponent implements OnInit {
  /**
   * The replies come from here; nothing is kept in this component beyond the signals below.
   */
  private readonly sanford = inject(SanfordService);
  private readonly requests = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;
  /**
   * Passed on with each request. It is read at the time of loading, so a retry uses the value of
   * that moment.
   */
  readonly source = input<SanfordRequestOptions>({});

  /**
   * With a name in both, the announcements' own text wins, because it is spread last.
   */
  protected readonly texts = { ...frameTexts, ...announcementTexts };
  /**
   * A template reaches only members of its class, so the imported function needs a field.
   */
  protected readonly clean = sanitizeGraphicHtml;
  /**
   * Starts as true so that the first rendering shows the skeleton and not the note that there are
   * none.
   */
  protected readonly announcementsLoading = signal(true);
  /**
   * An empty text means no error; the template tests the text itself.
   */
  protected readonly announcementsError = signal('');
  protected readonly announcements = signal<readonly SanfordAnnouncement[]>([]);
  /**
   * Null stands for the list. The header goes by this signal alone, so it has to be cleared
   * whenever its announcement is no longer on show.
   */
  protected readonly selectedAnnouncement = signal<SanfordAnnouncement | null>(null);

  /**
   * The icons are registered under these names, and the template asks for them in their hyphenated
   * form, such as close-outline. An icon newly used there has to be added here too.
   */
  constructor() {
    addIcons({ alertCircleOutline, chevronBackOutline, chevronForwardOutline, closeOutline, megaphoneOutline });
  }

  ngOnInit(): void {
    void this.loadAnnouncements();
  }

  /**
   * Bound to the host, so currentTarget is the whole sheet and an anchor is looked up only within
   * it. Taps on the sheet's buttons pass through here as well and change nothing, since they are
   * in no link. Anchors and outside links leave the sheet open; a link to a page of the guide
   * closes it.
   */
  protected follow(event: Event): void {
    const sheet = event.currentTarget as HTMLElement;
    // The page would open under the sheet.
    if (followGuideLink(event, sheet, (target) => target.scrollIntoView())) void this.modal?.dismiss();
  }

  /**
   * Used for the first loading and for the retry. Loading is set and the old error cleared before
   * the wait, so a retry shows the skeleton at once.
   */
  protected async loadAnnouncements(): Promise<void> {
    const isCurrent = this.requests.begin();
    this.announcementsLoading.set(true);
    this.announcementsError.set('');
    const reply = await this.sanford.getAnnouncements(this.source());
    // Asked after the wait, because another loading may have begun meanwhile. An outdated reply
    // must touch no signal, or it would overwrite the newer one's state.
    if (!isCurrent()) return;
    // Null marks a failure and an empty array a good reply with nothing in it. The two must stay
    // apart, because the next lines choose the error by whether there is a list, and an empty
    // array counts as one.
    const list = isRefusal(reply, 'result') ? null : (reply.result ?? []);
    this.announcementsLoading.set(false);
    // The reply's own reason goes first; the general text fills in when it is missing or empty.
    this.announcementsError.set(list ? '' : reply.error || announcementTexts.failed);
    this.announcements.set(list ?? []);
    // A single announcement opens at once, and its back button then leads to a list of one row.
    // With two, with none or after a failure the selection is null.
    this.selectedAnnouncement.set(list?.length === 1 ? list[0] : null);
  }
}
