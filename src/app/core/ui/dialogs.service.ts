import { createEnvironmentInjector, EnvironmentInjector, inject, Injectable, type Type } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import type { ActionSheetOptions, AlertOptions, ModalOptions, PopoverOptions, ToastOptions } from '@ionic/angular';
import { coverStep, overlayEntriesGone } from '../back/cover-step';
import { commonTexts } from '../texts';
import { loadAhead } from './load-ahead';

const actionSheetController = () => import('@ionic/angular/action-sheet-controller').then((m) => m.ActionSheetController);
const alertController = () => import('@ionic/angular/alert-controller').then((m) => m.AlertController);
const modalController = () => import('@ionic/angular/modal-controller').then((m) => m.ModalController);
const popoverController = () => import('@ionic/angular/popover-controller').then((m) => m.PopoverController);
const toastController = () => import('@ionic/angular/toast-controller').then((m) => m.ToastController);

export interface Question {
  header: string;
  message?: string;
  /** What the button that agrees says; it names the deed, not "yes". */
  action: string;
  /** The deed cannot be taken back. */
  danger?: boolean;
}

/** What covers the page while it waits for an answer. */
export interface Cover {
  /** Ends when the reader does not want to wait any longer: the answer then opens nothing. */
  signal: AbortSignal;
  /** Ends when the cover has gone. */
  uncover(): Promise<void>;
}

type Leaving = Pick<HTMLIonModalElement, 'dismiss' | 'onDidDismiss'>;

const overlays = 'ion-action-sheet, ion-alert, ion-modal:not(.force-update-modal), ion-popover, ion-toast';

/** Does not wait for the overlay to arrive: a quick answer would come before anybody listens for it. */
async function open<T extends { present(): Promise<void> }>(created: Promise<T>): Promise<T> {
  const overlay = await created;
  void overlay.present();
  return overlay;
}

/** Escape and a phone's Back go to what stands last in the document. A toast, which takes neither, must not be that. */
function besideOverlays(toast: HTMLIonToastElement): HTMLIonToastElement {
  toast.parentElement?.prepend(toast);
  return toast;
}

/** Screen readers say what has opened: a modal bears the name of its heading, unless it was given another one. */
function nameByHeading(modal: HTMLIonModalElement): HTMLIonModalElement {
  modal.addEventListener('ionModalDidPresent', () => {
    const dialog = modal.shadowRoot?.querySelector('[role="dialog"]:not([aria-label])');
    const name = modal.querySelector('h1, h2, h3, [role="heading"]')?.textContent.trim();
    if (name) dialog?.setAttribute('aria-label', name);
  });
  return modal;
}

/** The browser's Back answers a question with no: it never stays over the page before. */
function closeOnBack(alert: HTMLIonAlertElement): void {
  const close = () => void alert.dismiss();
  // Not before it is there: an overlay that closed just now may still be taking its own step back.
  alert.addEventListener('ionAlertDidPresent', () => window.addEventListener('popstate', close), { once: true });
  void alert.onDidDismiss().then(() => window.removeEventListener('popstate', close));
}

/**
 * The one way to say or ask something over the page. The screen kit's overlays are loaded after the first
 * page, so that none carries them from the start. Texts are shown as text, line breaks included.
 */
@Injectable({ providedIn: 'root' })
export class DialogsService {
  private readonly injector = inject(EnvironmentInjector);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly loaded = new Map<Type<unknown>, EnvironmentInjector>();
  /**
   * Ends when the last menu has gone. What its tap opens at once waits for that: closed together with the menu, it would
   * leave the page hidden from screen readers.
   */
  menuGone: Promise<unknown> = Promise.resolve();

  constructor() {
    loadAhead(actionSheetController, alertController, modalController, popoverController, toastController);
  }

  /** A short line at the bottom that goes by itself. */
  async toast(message: string, options: ToastOptions = {}): Promise<void> {
    const toasts = await this.load(toastController);
    await open(toasts.create({ message, duration: 2200, position: 'bottom', ...options }).then(besideOverlays));
  }

  /** Something that must be read, with one button; ends when it was closed. */
  async inform(header: string, message: string, button: string = commonTexts.gotIt): Promise<void> {
    const alert = await this.alert({ header, message, buttons: [{ text: button, role: 'cancel' }] });
    await alert.onDidDismiss();
  }

  /** A question with two answers; true when the reader agreed. */
  async ask({ header, message, action, danger }: Question): Promise<boolean> {
    const buttons = [
      { text: commonTexts.cancel, role: 'cancel' },
      { text: action, role: danger ? 'destructive' : 'confirm' },
    ];
    const alert = await this.alert({ header, message, buttons });
    const { role } = await alert.onDidDismiss();
    return role === buttons[1].role;
  }

  /** Any other alert. */
  async alert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const alerts = await this.load(alertController);
    const alert = await open(alerts.create(options));
    closeOnBack(alert);
    return alert;
  }

  /** Ends when no alert is open any more. The screen kit keeps the page hidden when what lies over it goes at once. */
  async closeAlert(): Promise<void> {
    const alerts = await this.load(alertController);
    await (await alerts.getTop())?.dismiss();
  }

  /** Nothing stays open over the pages, except the update that everybody needs. Ends when another page may open. */
  async closeAll(): Promise<void> {
    const close = async (overlay: HTMLIonModalElement) => {
      // At once: a window in the background closes nothing before it is looked at again.
      overlay.style.display = 'none';
      overlay.animated = false;
      await overlay.dismiss();
      overlay.style.display = '';
    };
    await Promise.all([...document.querySelectorAll<HTMLIonModalElement>(overlays)].map(close));
    await overlayEntriesGone();
  }

  /** A choice of deeds, each with its handler. */
  async actionSheet(options: ActionSheetOptions): Promise<HTMLIonActionSheetElement> {
    const sheets = await this.load(actionSheetController);
    const sheet = await open(sheets.create(options));
    this.menuGone = sheet.onDidDismiss();
    return this.leaveWithPage(options, sheet);
  }

  /** A modal. With the class "t-sheet" it takes its height from its content. */
  async modal(options: ModalOptions): Promise<HTMLIonModalElement> {
    const modals = await this.load(modalController);
    return this.leaveWithPage(options, await open<HTMLIonModalElement>(modals.create(options).then(nameByHeading)));
  }

  /** Covers the page while it waits for something. The reader can always cancel. */
  async busy(message: string): Promise<Cover> {
    const cancelled = new AbortController();
    const alerts = await this.load(alertController);
    const cover = await open(
      alerts.create({
        message,
        htmlAttributes: { 'aria-label': message },
        cssClass: 't-busy',
        // A tap beside it is impatience, not a wish to stop.
        backdropDismiss: false,
        buttons: [{ text: commonTexts.cancel, role: 'cancel' }],
      }),
    );
    const release = this.holdBack(() => void cover.dismiss(undefined, 'cancel'));
    let isDone = false;
    const gone = cover.onDidDismiss().then(async () => {
      if (!isDone) cancelled.abort();
      await (
        await release
      )();
    });
    const uncover = async () => {
      isDone = true;
      await cover.dismiss().catch(() => false);
      await gone;
    };
    return { signal: cancelled.signal, uncover };
  }

  /** Back and Escape cancel what covers the page, until the answer is called. */
  holdBack(cancel: () => void): Promise<() => Promise<void>> {
    return coverStep(this.platform, cancel);
  }

  /** A popover; name the id of its button as `trigger`. */
  async popover(options: PopoverOptions): Promise<HTMLIonPopoverElement> {
    const popovers = await this.load(popoverController);
    return this.leaveWithPage(options, await open(popovers.create(options)));
  }

  /** The browser's Back takes along what lies over the page, except what must be answered. */
  private leaveWithPage<T extends Leaving>({ backdropDismiss }: { backdropDismiss?: boolean }, overlay: T): T {
    if (backdropDismiss === false) return overlay;
    const steps = this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart && event.navigationTrigger === 'popstate') void overlay.dismiss();
    });
    void overlay.onDidDismiss().then(() => steps.unsubscribe());
    return overlay;
  }

  /** What the overlay shows is made within the same injector, so it finds its controller there too. */
  private async load<T>(loading: () => Promise<Type<T>>): Promise<T> {
    const controller = await loading();
    const injector = this.loaded.get(controller) ?? createEnvironmentInjector([controller], this.injector);
    this.loaded.set(controller, injector);
    return injector.get(controller);
  }
}
