/*
 * Checks that a failed opening leaves the popup free to open again, with overlays that reject once
 * and then resolve.
 */
import { TestBed } from '@angular/core/testing';
import { ReaderOverlays } from '../../article/reader-overlays';
import { PathwayPopups, type PopupActions } from './pathway-popups';

it('opens the plan at the next try when it could not be shown at the first', async () => {
  const present = vi.fn().mockRejectedValueOnce(new Error('not loaded')).mockResolvedValue(undefined);
  TestBed.configureTestingModule({ providers: [PathwayPopups, { provide: ReaderOverlays, useValue: { present } }] });
  const popups = TestBed.inject(PathwayPopups);
  const open = () => popups.openPopup({ title: 'Plan', html: '', kind: 'assessment' }, {} as PopupActions);
  await expect(open()).rejects.toThrow('not loaded');
  await open();
  // A single call would mean that `isOpen` had stayed true and the second try had returned early.
  expect(present).toHaveBeenCalledTimes(2);
});
