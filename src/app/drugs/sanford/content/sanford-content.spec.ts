/*
 * Checks that a reply overtaken by a newer request changes nothing on the content page. The
 * service is replaced by one whose replies the test releases by hand, so two requests can be
 * answered in reverse order. A small template prints title, frame address and error, which lets
 * one pattern check them together.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { convertToParamMap, type ParamMap } from '@angular/router';
import { Subject } from 'rxjs';
import { ArticleBrands } from '../../../article/brands/article-brands';
import { ReaderOverlays } from '../../../article/reader-overlays';
import { GuideVisit } from '../guide-visit';
import type { SanfordContentRef, SanfordRenderedContent, SanfordResponse } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { SanfordContentPage } from './sanford-content.page';

it('never shows a page that comes late under the title of a later one', async () => {
  const answers = new Map<string, (reply: SanfordResponse<SanfordRenderedContent>) => void>();
  // Keeps the resolver under the uuid instead of answering, so both requests stay open until the
  // test decides.
  const getRenderedContent = ({ uuid = '' }: SanfordContentRef) => new Promise((answer) => answers.set(uuid, answer));
  const query = new Subject<ParamMap>();
  const book = signal({ bookId: 'g', bookTitle: 'Guide', folderName: 'sanford' });
  // The mode 'online' leads to the frame branch, so no offline preparation takes part.
  const visit = { query, book, source: () => ({ bookId: 'g', mode: 'online' }), addressOf: (path: string) => path };
  // Brands are set inside the loading itself, so calls to showOver reveal a late reply even if the
  // text on screen is right.
  const brands = { reset: () => {}, showOver: vi.fn(), quenzariMatches: signal([]), shownDrug: signal(null) };
  TestBed.configureTestingModule({ providers: [{ provide: SanfordService, useValue: { getRenderedContent } }] });
  TestBed.overrideComponent(SanfordContentPage, {
    set: {
      imports: [],
      template: '{{ headerTitle() }}: {{ frame()?.address }} {{ error() }}',
      providers: [
        { provide: GuideVisit, useValue: visit },
        { provide: ArticleBrands, useValue: brands },
        { provide: ReaderOverlays, useValue: {} },
      ],
    },
  });
  const page = TestBed.createComponent(SanfordContentPage);
  // Waits for the page to settle, so the effect of one reply is complete before the next is sent.
  const answer = async (uuid: string, contentId: number) => {
    answers.get(uuid)!({ success: true, result: { uuid, contentId, title: `Title ${uuid}` } });
    await page.whenStable();
  };
  // The second query arrives while the first request is open and makes it outdated.
  for (const uuid of ['aa', 'bb']) query.next(convertToParamMap({ uuid, pageTitle: 'Content' }));
  await answer('bb', 2);
  // The outdated reply is a success with its own title, so nothing but the check for the latest
  // request can hold it back.
  await answer('aa', 1);
  // The space before the end follows the address and stands before an empty error; an error text
  // would break the match.
  expect(page.nativeElement.textContent).toMatch(
    /^Title bb: .*\/pwa\/sanford-guide\/page\?folderName=sanford&uuid=bb&bookId=g $/,
  );
  // Once, for 'bb': the reply for 'aa' stopped before the brands.
  expect(brands.showOver).toHaveBeenCalledTimes(1);
});
