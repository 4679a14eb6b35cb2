import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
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
import { isTocFolder } from '../../core/toc/toc';
import { isSessionConflictMessage } from '../../core/transport/api-error-message';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { ListSkeletonComponent } from '../lists/list-skeleton.component';
import { contentsTexts, listTexts } from '../texts';
import { HubContents } from './hub-contents';

/** The card with a level of the book's contents. */
@Component({
  selector: 'app-hub-contents',
  imports: [IonIcon, ListSkeletonComponent, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', '[attr.dir]': "contents.isPersian() ? 'rtl' : 'ltr'" },
  templateUrl: './hub-contents.component.html',
  styleUrl: './hub-contents.component.css',
})
export class HubContentsComponent {
  protected readonly contents = inject(HubContents);
  protected readonly texts = { ...contentsTexts, ...listTexts };
  protected readonly isFolder = isTocFolder;
  protected readonly isSessionConflict = isSessionConflictMessage;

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
}
