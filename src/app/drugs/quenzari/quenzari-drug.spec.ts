import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter } from '@angular/router';
import { NEVER } from 'rxjs';
import { QuenzariEditions } from '../../library/drug-references/quenzari-editions.service';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { QuenzariDrugPage } from './quenzari-drug.page';

const old = { bookId: 'old', folderName: 'Quenzari_20260601' };
const newest = { id: 'new', folderName: 'Quenzari_20270101' };

it.each([
  [
    'offline from the edition that took the place of the one in the address',
    'offline',
    newest,
    ['new', newest.folderName, 'offline'],
  ],
  ['offline by its address where nothing is installed', 'offline', null, ['old', old.folderName, 'offline']],
  ['online by its address', undefined, newest, ['old', old.folderName, 'online']],
])('reads a drug %s', (_, offlineMode, installed, [bookId, folderName, mode]) => {
  const quenzari = { setContext: vi.fn(), drug: () => NEVER };
  const snapshot = {
    paramMap: convertToParamMap({ id: '9016' }),
    queryParamMap: convertToParamMap({ ...old, ...(offlineMode && { offlineMode }) }),
  };
  TestBed.overrideComponent(QuenzariDrugPage, { set: { template: '', imports: [] } });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: ActivatedRoute, useValue: { snapshot } },
      { provide: QuenzariEditions, useValue: { installed: () => installed } },
      { provide: QuenzariService, useValue: quenzari },
    ],
  });
  TestBed.createComponent(QuenzariDrugPage);
  expect(quenzari.setContext).toHaveBeenCalledWith({ bookId, folderName, mode });
});
