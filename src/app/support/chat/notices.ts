import { DestroyRef, inject, Injectable } from '@angular/core';
import { DialogsService } from '../../core/ui/dialogs.service';

/** The chat's only way of telling the user something. Silent once the page is gone. */
@Injectable()
export class Notices {
  private readonly dialogs = inject(DialogsService);
  private isGone = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.isGone = true));
  }

  done(message: string): void {
    this.show(message, 'success', 4500);
  }

  failed(message: string): void {
    this.show(message, 'danger', 3500);
  }

  private show(message: string, color: string, duration: number): void {
    if (!this.isGone) void this.dialogs.toast(message, { color, duration, position: 'top' });
  }
}
