/*
 * Lists the rows that apply to the given bar and lets the user pick one by pointer or arrow keys.
 * A choice only closes the popover with the action's name; the bar waits for that and runs the
 * operation. Focus starts on the first button, from where the arrow keys move it around in a
 * circle.
 */
import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  cloudDownloadOutline,
  folderOutline,
  gridOutline,
  headsetOutline,
  logOutOutline,
  personCircleOutline,
  personOutline,
  swapHorizontalOutline,
  walletOutline,
} from 'ionicons/icons';
import { userMenuTexts } from './texts';
import type { TopNavComponent } from './top-nav.component';
import { userMenuRows, type UserMenuAction } from './user-menu-rows';

/** The account menu of the whole app. It closes with the chosen operation, which its bar then runs. */
@Component({
  selector: 'app-user-menu',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'rtl', '(keydown.arrowdown)': 'step($event, 1)', '(keydown.arrowup)': 'step($event, -1)' },
  templateUrl: './user-menu.component.html',
  styleUrl: './user-menu.component.css',
})
export class UserMenuComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef);
  /** Set by the screen kit when it shows this component. */
  popover?: HTMLIonPopoverElement;

  readonly bar = input.required<TopNavComponent>();

  protected readonly texts = userMenuTexts;
  /**
   * A row without a condition counts as shown, because ?? replaces only the missing result; a
   * condition that returns false still hides its row.
   */
  protected readonly rows = computed(() => userMenuRows.filter(({ isShown }) => isShown?.(this.bar()) ?? true));

  constructor() {
    addIcons({
      cloudDownloadOutline,
      folderOutline,
      gridOutline,
      headsetOutline,
      logOutOutline,
      personCircleOutline,
      personOutline,
      swapHorizontalOutline,
      walletOutline,
    });
  }

  /** Called by the screen kit once the menu stands. */
  ionViewDidEnter(): void {
    // The arrow keys are heard on this element, so the focus has to be inside it before they work.
    this.buttons()[0].focus();
  }

  protected choose(action: UserMenuAction): void {
    // The action becomes the data of the dismissal that openUserMenu awaits.
    void this.popover?.dismiss(action);
  }

  protected step(event: Event, by: number): void {
    // Keeps the arrow keys from scrolling as well.
    event.preventDefault();
    const buttons = this.buttons();
    const place = buttons.indexOf(document.activeElement as HTMLButtonElement);
    // Wraps at both ends. With five buttons, down from the last gives 5 % 5 = 0, the first; up
    // from the first gives -1, which at() counts from the end.
    buttons.at((place + by) % buttons.length)?.focus();
  }

  private buttons(): HTMLButtonElement[] {
    return [...this.element.nativeElement.querySelectorAll('button')];
  }
}
