import { createEnvironmentInjector, EnvironmentInjector, inject, Injectable, type Type } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import type { ModalController } from '@ionic/angular/modal-controller';
import { Platform } from '@ionic/angular/platform';
import type { PopoverController } from '@ionic/angular/popover-controller';
import type { ActionSheetOptions, AlertOptions, ModalOptions, PopoverOptions, ToastOptions } from '@ionic/angular';
import { coverStep, overlayEntriesGone } from '../back/cover-step';
import { commonTexts } from '../texts';
import { tellsOfConnection } from '../transport/failure-text';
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

type Overlay = Pick<HTMLIonModalElement, 'present' | 'dismiss' | 'animated' | 'style'>;

type Leaving = Overlay & Pick<HTMLIonModalElement, 'onDidDismiss'>;

type Loading<T extends { component: unknown }> = Omit<T, 'component'> & { component: T['component'] | Promise<T['component']> };

const updateClass = 'force-update-modal';
const overlays = `ion-action-sheet, ion-alert, ion-modal:not(.${updateClass}), ion-popover, ion-toast`;

/** The screen kit keeps the page hidden from screen readers, and from scrolling, when two overlays go at the same time. */
function uncoverPage(): void {
  if (document.querySelector(':is(ion-action-sheet, ion-alert, ion-modal, ion-popover):not(.overlay-hidden)')) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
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
  /** What was asked for and does not stand yet, by what it shows. */
  private readonly coming = new Map<unknown, { staysOpen: boolean; isMade: boolean }>();
  /** How often everything was closed. */
  private closings = 0;

  constructor() {
    loadAhead(actionSheetController, alertController, modalController, popoverController, toastController);
    for (const kind of ['ActionSheet', 'Alert', 'Modal', 'Popover'])
      document.addEventListener(`ion${kind}DidDismiss`, () => setTimeout(uncoverPage));
  }

  /** A short line at the bottom that goes by itself. */
  async toast(message: string, options: ToastOptions = {}): Promise<void> {
    const color = options.color === 'danger' && tellsOfConnection(message) ? 'warning' : options.color;
    const shown = { message, duration: 2200, position: 'bottom', ...options, color } as const;
    await this.open(toastController, shown, (toasts) => toasts.create(shown).then(besideOverlays));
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
    const alert = await this.openAlert(options);
    closeOnBack(alert);
    return alert;
  }

  /** Ends when no alert is open any more. */
  async closeAlert(): Promise<void> {
    const alerts = await this.load(alertController);
    await (await alerts.getTop())?.dismiss();
  }

  /** Nothing stays open over the pages, or comes late, except the update that everybody needs. Ends when another page may open. */
  async closeAll(): Promise<void> {
    this.closings++;
    for (const [what, { staysOpen }] of this.coming) if (!staysOpen) this.coming.delete(what);
    const open = [...document.querySelectorAll<HTMLIonModalElement>(overlays)].reverse();
    await Promise.all(open.map((overlay) => this.close(overlay)));
    await overlayEntriesGone();
  }

  /** A choice of deeds, each with its handler. */
  actionSheet(options: ActionSheetOptions): Promise<HTMLIonActionSheetElement> {
    const opening = this.open(actionSheetController, options.header, (sheets) => sheets.create(options));
    return this.leaveWithPage(options, opening);
  }

  /** A modal. With the class "t-sheet" it takes its height from its content. What it shows may still have to be loaded. */
  modal(options: Loading<ModalOptions>): Promise<HTMLIonModalElement> {
    const staysOpen = options.cssClass === updateClass;
    const opening = async () => {
      const component = await options.component;
      const create = (modals: ModalController) => modals.create({ ...options, component }).then(nameByHeading);
      return this.open(modalController, component, create, staysOpen);
    };
    return this.leaveWithPage(options, opening());
  }

  /** Covers the page while it waits for something. The reader can always cancel. */
  async busy(message: string): Promise<Cover> {
    const cancelled = new AbortController();
    const cover = await this.openAlert({
      message,
      htmlAttributes: { 'aria-label': message },
      cssClass: 't-busy',
      // A tap beside it is impatience, not a wish to stop.
      backdropDismiss: false,
      buttons: [{ text: commonTexts.cancel, role: 'cancel' }],
    });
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
  popover(options: PopoverOptions): Promise<HTMLIonPopoverElement> {
    const create = (popovers: PopoverController) => popovers.create(options);
    return this.leaveWithPage(options, this.open(popoverController, options.component, create));
  }

  /**
   * The browser's Back takes along what lies over the page, except what must be answered, and what comes late does not open
   * over the next one, or for the next person.
   */
  private async leaveWithPage<T extends Leaving>(
    { backdropDismiss, cssClass }: Pick<ModalOptions, 'backdropDismiss' | 'cssClass'>,
    opening: Promise<T>,
  ): Promise<T> {
    const { page, closings } = this;
    const overlay = await opening;
    if (backdropDismiss === false) return overlay;
    if ((page !== this.page || closings !== this.closings) && cssClass !== updateClass) void this.close(overlay);
    const steps = this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart && event.navigationTrigger === 'popstate') void overlay.dismiss();
    });
    void overlay.onDidDismiss().then(() => steps.unsubscribe());
    return overlay;
  }

  private get page(): string {
    return this.router.url.split('?')[0];
  }

  /** Out of sight at once, for a window in the background closes nothing before it is looked at again. */
  private async close(overlay: Overlay): Promise<void> {
    overlay.style.display = 'none';
    overlay.animated = false;
    // What it covered work for is given up.
    await overlay.dismiss(undefined, 'cancel').catch(() => false);
    overlay.style.display = '';
  }

  private openAlert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const shown = `${options.header} ${options.message}`;
    return this.open(alertController, shown, (alerts) => alerts.create(options));
  }

  /**
   * Does not wait for the overlay to arrive: a quick answer would come before anybody listens for it. Of several taps while
   * the same is on its way one opens it, and to whoever waits for the others they were cancelled. The newest counts, for the
   * reader may have taken back an earlier one, or chosen something else to be shown; but not once it comes into sight.
   */
  private async open<Controller, T extends Overlay>(
    controller: () => Promise<Type<Controller>>,
    shown: unknown,
    create: (controller: Controller) => Promise<T>,
    staysOpen = false,
  ): Promise<T> {
    const request = { staysOpen, isMade: false };
    if (!this.coming.get(shown)?.isMade) this.coming.set(shown, request);
    const isWanted = () => this.coming.get(shown) === request;
    const end = () => isWanted() && this.coming.delete(shown);
    try {
      const overlay = await create(await this.load(controller));
      request.isMade = true;
      const arrived = overlay.present();
      if (isWanted()) void arrived.finally(end);
      else void this.close(overlay);
      return overlay;
    } catch (failure) {
      end();
      throw failure;
    }
  }

  /** What the overlay shows is made within the same injector, so it finds its controller there too. */
  private async load<T>(loading: () => Promise<Type<T>>): Promise<T> {
    const controller = await loading();
    const injector = this.loaded.get(controller) ?? createEnvironmentInjector([controller], this.injector);
    this.loaded.set(controller, injector);
    return injector.get(controller);
  }
}
