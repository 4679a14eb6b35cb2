/*
 * Checks which editions the comparison dialog offers and what it says when there are none. Each
 * test replaces the service with a list or a failure of its own and reads the outcome from the
 * rendered text.
 */
import { TestBed } from '@angular/core/testing';
import { VersionCompareService } from '../../library/editions/version-compare.service';
import { versionCompareTexts as texts } from '../texts';
import { VersionCompareComponent } from './version-compare.component';

describe('the choice of an older edition', () => {
  // A rejected request and an empty list both leave nothing to choose, but must be told apart. The
  // loaders are functions, so the rejection only arises when the dialog calls one.
  it.each([
    ['a list that did not come', () => Promise.reject(new Error('offline')), texts.listFailed],
    ['a topic without older editions', () => Promise.resolve([]), texts.none],
  ])('tells of %s', async (_, loadArchiveVersions, told) => {
    TestBed.configureTestingModule({ providers: [{ provide: VersionCompareService, useValue: { loadArchiveVersions } }] });
    const dialog = TestBed.createComponent(VersionCompareComponent);
    dialog.componentRef.setInput('contentId', '7');
    dialog.componentRef.setInput('currentHtml', '<p>Now</p>');
    await vi.waitFor(() => expect(dialog.nativeElement.textContent).toContain(told));
  });

  it('offers none that is newer than the shown one: what it says now would stand there as removed', async () => {
    // With 202506 shown, 202512 is dropped as newer and 202506 as the shown one itself, which
    // leaves only 202412.
    const versions = [202512, 202506, 202412].map((version) => ({ id: String(version), version }));
    const useValue = { loadArchiveVersions: async () => versions };
    TestBed.configureTestingModule({ providers: [{ provide: VersionCompareService, useValue }] });
    const dialog = TestBed.createComponent(VersionCompareComponent);
    for (const [name, value] of Object.entries({ contentId: '7', currentHtml: '<p>Then</p>', shownVersion: 202506 })) {
      dialog.componentRef.setInput(name, value);
    }
    await vi.waitFor(() => expect(dialog.nativeElement.querySelectorAll('.version')).toHaveLength(1));
    expect(dialog.nativeElement.textContent).toContain('December 2024');
  });
});
