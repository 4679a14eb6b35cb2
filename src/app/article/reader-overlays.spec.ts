/*
 * Checks that a page which has been left gets undefined from `present`, and that no modal is even
 * asked for.
 */
import { TestBed } from '@angular/core/testing';
import { Platform } from '@ionic/angular/platform';
import { DialogsService } from '../core/ui/dialogs.service';
import { ReaderOverlays } from './reader-overlays';

it('shows nothing over the next page that a left one had waited for', async () => {
  const modal = vi.fn(async () => ({ onWillDismiss: async () => ({ data: 'seen' }) }));
  const backButton = { subscribeWithPriority: () => ({ unsubscribe() {} }) };
  TestBed.configureTestingModule({
    providers: [
      ReaderOverlays,
      { provide: DialogsService, useValue: { modal } },
      { provide: Platform, useValue: { backButton } },
    ],
  });
  const overlays = TestBed.inject(ReaderOverlays);
  // Entering first matters: `isEntered` starts as false, so without this the test would pass even
  // if `leave` did nothing to it.
  overlays.enter(() => {});
  overlays.leave();
  expect(await overlays.present({ component: 'figure' })).toBeUndefined();
  expect(modal).not.toHaveBeenCalled();
});
