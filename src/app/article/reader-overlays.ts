import { inject, Injectable } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { Platform } from '@ionic/angular/platform';
import { DialogsService } from '../core/ui/dialogs.service';
import { OverlayBackTrap, type OverlayBackLayer } from '../toolkit/back/overlay-back-trap';

/**
 * What lies over a reading page: dialogs, sheets, the image viewer. Back closes the newest of them before it leaves
 * the page. Each page has its own (`providers: [ReaderOverlays]`) and tells it when it is entered and left.
 */
@Injectable()
export class ReaderOverlays {
  private readonly dialogs = inject(DialogsService);
  private readonly layers: OverlayBackLayer[] = [];
  private leavePage = () => {};
  private isEntered = false;
  /** Until it has gone, a modal takes the keyboard back from any page. */
  private closing: Promise<unknown> = Promise.resolve();
  private readonly trap = new OverlayBackTrap({
    platform: inject(Platform),
    getLayers: () => this.layers,
    onScreenBack: () => this.leavePage(),
  });

  enter(leavePage: () => void): void {
    this.leavePage = leavePage;
    this.isEntered = true;
    this.trap.bind();
  }

  /** Nothing of a page stays open over the next one. */
  leave(): void {
    this.isEntered = false;
    this.closeAll();
    this.trap.unbind();
  }

  /** The page goes on with something else: Back no longer undoes what came before. */
  restart(): void {
    if (!this.layers.length) return;
    this.closeAll();
    this.trap.unbind();
    this.trap.bind();
  }

  get newest(): unknown {
    return this.layers.at(-1);
  }

  /** For the page's own back button: an open overlay uses the press up. */
  back(): void {
    if (!this.trap.handleScreenBack()) this.leavePage();
  }

  /**
   * Counts something that the page shows itself. Call the answer when it was closed by other means than `close`, which
   * hears whether Back was pressed or the page goes away.
   */
  opened(close: (isBack: boolean) => void): () => void {
    const layer: OverlayBackLayer = {
      isOpen: () => this.layers.includes(layer),
      close: (isBack) => {
        this.forget(layer);
        close(isBack);
      },
    };
    this.layers.push(layer);
    this.trap.notifyOverlayOpened();
    return () => {
      if (this.forget(layer)) this.trap.notifyOverlayClosed();
    };
  }

  /** Shows a modal and ends with what it was dismissed with, nothing for Back. What a left page waited for comes too late. */
  async present<Answer = void>(options: ModalOptions): Promise<Answer | undefined> {
    if (!this.isEntered) return undefined;
    let modal: HTMLIonModalElement | null = null;
    let isClosed = false;
    const gone = this.opened(() => {
      isClosed = true;
      if (modal) void this.dismiss(modal);
    });
    try {
      modal = await this.dialogs.modal(options);
      if (isClosed) void modal.dismiss();
      const { data } = await modal.onWillDismiss<Answer>();
      this.closing = modal.onDidDismiss();
      return data;
    } finally {
      gone();
    }
  }

  /** A question that the modal asks goes first. */
  async dismiss(modal: HTMLIonModalElement): Promise<void> {
    await this.dialogs.closeAlert();
    await modal.dismiss();
  }

  /**
   * Ends when the browser has stepped back from the entries of closed overlays, and these are out of sight. Who navigates
   * earlier is led out of the new page again.
   */
  async settled(): Promise<void> {
    await this.closing;
    const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
    for (let tries = 0; this.trap.isSteppingBack && tries < 100; tries++) await pause(30);
    // The router answers the browser's step in a moment of its own, and would take the place of a newer way.
    await pause(0);
  }

  private closeAll(): void {
    for (const layer of this.layers.splice(0)) layer.close(false);
  }

  private forget(layer: OverlayBackLayer): boolean {
    const place = this.layers.indexOf(layer);
    if (place >= 0) this.layers.splice(place, 1);
    return place >= 0;
  }
}
