/*
 * Draws one level of a table of contents purely from its inputs and reports back through outputs,
 * so the parent has to load the levels and keep the path. The entries pass through `drawnInSteps`
 * on their way to the template, and the error text decides whether signing in is what helps.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronBackOutline,
  chevronForwardOutline,
  documentTextOutline,
  folderOutline,
} from 'ionicons/icons';
import { isTocFolder, type TocNode } from '../../core/records/toc';
import { isSessionConflictMessage, sessionEndedMessage } from '../../core/transport/api-error-message';
import { drawnInSteps, levelSteps } from '../../core/ui/lists/drawn-in-steps';
import { LevelFocusDirective } from '../../core/ui/lists/level-focus.directive';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { contentsTexts } from '../texts';

/** A card with one level of a book's contents, the way up, and what there is to say while it shows none. */
@Component({
  selector: 'app-contents-card',
  imports: [LevelFocusDirective, IonIcon, IonSpinner, ListSkeletonComponent, MixedTextDirective, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', '[attr.dir]': "isPersian() ? 'rtl' : 'ltr'" },
  templateUrl: './contents-card.component.html',
  styleUrl: './contents-card.component.css',
})
export class ContentsCardComponent {
  /**
   * Has to be declared before `drawn`, whose initializer reads this field.
   */
  readonly items = input.required<readonly TocNode[]>();
  /** Name of the level; it stands on the way up. */
  readonly name = input.required<string>();
  readonly canGoUp = input.required<boolean>();
  readonly loading = input.required<boolean>();
  /** The entry that is about to open. */
  readonly opening = input<unknown>(null);
  /**
   * Empty means that nothing failed. The text is compared as a whole with `sessionEndedMessage`,
   * so a parent that rewords or wraps that message loses the offer to sign in.
   */
  readonly error = input('');
  /**
   * Turns the whole card from right to left through the `dir` attribute of the host.
   */
  readonly isPersian = input(false);
  readonly picked = output<TocNode>();
  readonly wentUp = output();
  readonly retried = output();
  readonly signedIn = output();

  /**
   * Takes the signal itself and not its present value, so that it can follow when the parent
   * passes another level.
   */
  protected readonly drawn = drawnInSteps(this.items, levelSteps);
  protected readonly texts = contentsTexts;
  /**
   * The template reaches only members of the class, so imported functions and texts need a field
   * here.
   */
  protected readonly isFolder = isTocFolder;
  protected readonly isSessionConflict = isSessionConflictMessage;
  /** Asking again helps only after another sign-in. */
  protected readonly needsSignIn = computed(() => this.error() === sessionEndedMessage);

  constructor() {
    // Icons are registered under their names for `ion-icon`; one that is added to the template
    // belongs in this list too.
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
