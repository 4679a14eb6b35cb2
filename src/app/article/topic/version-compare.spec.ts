import { TestBed } from '@angular/core/testing';
import { VersionCompareService } from '../../library/editions/version-compare.service';
import { versionCompareTexts as texts } from '../texts';
import { VersionCompareComponent } from './version-compare.component';

describe('the choice of an older edition', () => {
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
});
