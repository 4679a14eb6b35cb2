/*
 * Checks two things about opening a drug: which edition the page reads from, and whether findDrug
 * holds on to the right drug when its number has changed meaning. The first part creates the page
 * with stubbed services and looks at the context it sets. The second calls findDrug directly
 * against a small made-up register.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter } from '@angular/router';
import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { QuenzariEditions } from '../../library/drug-references/quenzari-editions.service';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { QuenzariDrugPage } from './quenzari-drug.page';
import { findDrug } from './same-drug';

const old = { bookId: 'old', folderName: 'Quenzari_20260601' };
const newest = { id: 'new', folderName: 'Quenzari_20270101' };

// Only offline does an installed edition win over the address; online the address counts even
// though a newer one is installed.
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
  // The lookup never answers, so the test sees the context alone and nothing of what a result
  // would do.
  const quenzari = { setContext: vi.fn(), drug: () => NEVER };
  const snapshot = {
    paramMap: convertToParamMap({ id: '9016' }),
    queryParamMap: convertToParamMap({ ...old, ...(offlineMode && { offlineMode }) }),
  };
  // Without template and imports no child components are needed. The required view child is read
  // only when scrolling, so its absence does no harm here.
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
  // An undefined property counts as absent in this comparison, so the version that the stub lacks
  // does not matter.
  expect(quenzari.setContext).toHaveBeenCalledWith({ bookId, folderName, mode });
});

describe('a drug whose number was kept', () => {
  const drugs: Record<number, string> = { 1: 'digoxin', 2: 'warfarin', 3: 'hydrocortisone', 4: 'topical hydrocortisone' };
  // Number 4 is displayed as "hydrocortisone" just like number 3; only pureGeneric tells them
  // apart.
  const sheet = (id: number) => ({ drug: { displayName: drugs[id].replace('topical ', ''), pureGeneric: drugs[id] } });
  const quenzari = {
    drug: vi.fn((id: number) => (drugs[id] ? of(sheet(id)) : throwError(() => new Error('no such drug')))),
    search: vi.fn((name: string) =>
      of({
        results: Object.entries(drugs)
          .filter(([, title]) => title.includes(name.toLowerCase()))
          .map(([drugId, title]) => ({ drugId: Number(drugId), type: 'generic', title: title.toUpperCase() })),
      }),
    ),
  };
  const find = async (id: number, name: string) =>
    (await firstValueFrom(findDrug(quenzari as unknown as QuenzariService, id, name)))?.drug.pureGeneric;

  // An empty name means that the number alone decides. With "hydro" the search finds 3 and 4, but
  // neither bears that whole name, so the result is undefined and not a near match.
  it.each([
    ['is new in the history', 1, '', 'digoxin'],
    ['still means it', 2, 'Warfarin', 'warfarin'],
    ['means another one by now', 1, 'warfarin', 'warfarin'],
    ['means none by now', 9, 'warfarin', 'warfarin'],
    ['means one that is sold under the same name', 4, 'hydrocortisone', 'hydrocortisone'],
    ['means another one, and the kept one is gone', 1, 'ximelagatran', undefined],
    ['means another one, and only a part of its name is left', 1, 'hydro', undefined],
  ])('is shown by its name: the number %s', async (_, id, name, expected) => {
    expect(await find(id, name)).toBe(expected);
  });

  it('is not called missing when nobody could look for it', async () => {
    // The number fails and the search finds nothing, so the first error has to come through
    // instead of an empty result.
    await expect(find(9, 'ximelagatran')).rejects.toThrow('no such drug');
    // An answer without a list of results is a failed search; taken as an empty one, it would
    // report the drug as missing.
    quenzari.search.mockReturnValueOnce(of({ error: 'busy' } as unknown as { results: [] }));
    await expect(find(1, 'warfarin')).rejects.toThrow();
  });
});
