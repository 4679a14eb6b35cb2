/*
 * Frames one list panel as a modal sheet and works out its title and its way back. It keeps no
 * selection of its own: which article or group of figures is open is read from the marks of the
 * HubLists it is given, so the sheet follows whatever changes there. Closing hands the chosen item
 * to whoever opened the modal.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { arrowBackOutline, closeOutline, downloadOutline } from 'ionicons/icons';
import type { KeptItem } from '../../article/ways/item-ways';
import { ChoiceComponent } from '../../core/ui/lists/choice.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { highlightTexts, panelTexts } from '../texts';
import { bookmarkTabs, type HubLists, type HubPanel } from './hub-lists';
import { KeptItemsComponent } from './kept-items.component';

/** A sheet with one of the reader's own lists of a book. It closes with the item that is to be opened. */
@Component({
  selector: 'app-hub-panel',
  imports: [ChoiceComponent, IonIcon, IonSpinner, KeptItemsComponent, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hub-panel.modal.html',
  styleUrl: './hub-panel.modal.css',
})
export class HubPanelModal {
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly panel = input.required<HubPanel>();
  readonly lists = input.required<HubLists>();

  protected readonly texts = { ...panelTexts, ...highlightTexts };
  protected readonly tabs = bookmarkTabs;
  protected readonly marks = computed(() => this.lists().marks);
  protected readonly article = computed(() => this.marks().selectedHighlightArticle());
  protected readonly figures = computed(() => this.marks().selectedGraphicContentGroup());
  /**
   * An open group of figures gives its own title; otherwise the title belongs to the panel.
   */
  protected readonly title = computed(() => this.figures()?.contentTitle ?? panelTexts.titles[this.panel()]);

  constructor() {
    addIcons({ arrowBackOutline, closeOutline, downloadOutline });
  }

  /**
   * Without an item the sheet is dismissed with undefined, which means that nothing was chosen.
   */
  protected close(item?: KeptItem): void {
    void this.modal?.dismiss(item);
  }

  /**
   * Goes up one level. An open article of highlights is left first; otherwise the group of figures
   * is.
   */
  protected back(): void {
    if (this.article()) this.marks().backToHighlightArticles();
    else this.marks().backToGraphicContents();
  }
}
