/*
 * Shows small articles in the document body and reads back which drugs got a badge, which ids were
 * asked for and what the banner holds. One function answers for three lookups and records each
 * portion of ids, so the tests can count the requests. Answers come at once, but the badges follow
 * only after some promises, hence the wait in show().
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { ReaderOverlays } from '../reader-overlays';
import { ArticleBrands } from './article-brands';

const match = (drugId: number, kind = 'brand') =>
  ({ drugId, kind, displayName: `D${drugId}`, productCount: 1 }) as QuenzariSourceMatch;

describe('Iranian brands in an article', () => {
  let asked: string[][];
  let brands: ArticleBrands;
  // A timer runs after the promise steps that are already queued.
  const settled = () => new Promise((done) => setTimeout(done));

  beforeEach(() => {
    asked = [];
    // An id that ends in 7 has only a relative of the drug. Any other has a part first and then
    // the drug itself, so taking the first match would give the wrong badge.
    const answer = (ids: string[]) => {
      asked.push(ids);
      return of(
        Object.fromEntries(
          ids.map((id) => [id, id.endsWith('7') ? [match(1, 'related')] : [match(2, 'part'), match(Number(id))]]),
        ),
      );
    };
    TestBed.configureTestingModule({
      providers: [
        ArticleBrands,
        { provide: QuenzariService, useValue: { byBriggs: answer, byHarrison: answer, byHid: answer } },
        { provide: ConnectivityService, useValue: { isOnline: true } },
        { provide: ReaderOverlays, useValue: {} },
      ],
    });
    brands = TestBed.inject(ArticleBrands);
  });

  async function show(bookId: string, html: string, contentId = '1'): Promise<(string | undefined)[]> {
    document.body.innerHTML = html;
    brands.show({ bookId, contentId, folderName: '', titles: 'B T' }, document.body);
    await settled();
    return [...document.querySelectorAll<HTMLElement>('.quenzari-ir')].map((badge) => badge.dataset['drugId']);
  }

  it('follow each section of a drug that is meant itself, and are asked for in portions', async () => {
    const headings = Array.from(
      { length: 650 },
      (_, place) => `<h2 class="content-section-header" id="${100000 + place}">D</h2>`,
    );
    // The last heading has an id of two digits, too short for a section of this book, and is not
    // asked for.
    const badges = await show('Briggs-9', `${headings.join('')}<h2 class="content-section-header" id="12">Short</h2>`);
    expect(asked.map(({ length }) => length)).toEqual([300, 300, 50]);
    // 65 of the 650 ids end in 7 and get no badge: 650 - 65 = 585.
    expect(badges).toHaveLength(585);
  });

  it('follow the links of a drug once', async () => {
    const html = '<a class="drugLink" data-mh-drug-id="11">a</a><a class="drugLink">b</a><a data-mh-drug-id="12">c</a>';
    expect(await show('access_medicine_3541', html)).toEqual(['11', '12']);
    // The links already have their badges, so nothing is left to ask for.
    expect(await show('access_medicine_3541', document.body.innerHTML)).toEqual(['11', '12']);
    expect(asked).toHaveLength(1);
  });

  it('stand over a chapter that is about a drug, whatever the tie', async () => {
    // The id ends in 7: a relative gets no badge in the text, but it does stand in the banner.
    await show('ovid_B02249989', '<p>x</p>', '17');
    expect(brands.quenzariMatches()).toHaveLength(1);
    await show('another', '<a class="drugLink" data-mh-drug-id="11">a</a>');
    expect([brands.quenzariMatches(), document.querySelector('.quenzari-ir')]).toEqual([[], null]);
  });
});
