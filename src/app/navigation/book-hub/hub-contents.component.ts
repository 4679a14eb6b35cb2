import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronBackOutline,
  chevronForwardOutline,
  documentTextOutline,
  folderOutline,
} from 'ionicons/icons';
import { isTocFolder } from '../../core/records/toc';
import { isSessionConflictMessage, sessionEndedMessage } from '../../core/transport/api-error-message';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { contentsTexts, hubTexts, listTexts } from '../texts';
import { HubBook } from './hub-book';
import { HubContents } from './hub-contents';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** The card with a level of the book's contents. */
@Component({
  selector: 'app-hub-contents',
  imports: [IonIcon, ListSkeletonComponent, MixedTextDirective, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', '[attr.dir]': "contents.isPersian() ? 'rtl' : 'ltr'" },
  templateUrl: './hub-contents.component.html',
  styleUrl: './hub-contents.component.css',
})
export class HubContentsComponent {
  private readonly hub = inject(HubBook);
  private readonly router = inject(Router);
  protected readonly contents = inject(HubContents);
  protected readonly texts = { ...contentsTexts, ...listTexts, signIn: hubTexts.signIn };
  protected readonly isFolder = isTocFolder;
  protected readonly isSessionConflict = isSessionConflictMessage;
  /** Asking again helps only after another sign-in. */
  protected readonly needsSignIn = computed(() => this.contents.tocError() === sessionEndedMessage);

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      chevronBackOutline,
      chevronForwardOutline,
      documentTextOutline,
      folderOutline,
    });
  }

  protected signIn(): void {
    void openPage(this.router, signInFirst(this.hub.returnUrl()));
  }
}
