/*
 * Tests how HubContents asks for levels and which answers it accepts. The hub is a stub made of
 * signals, and each request leaves a Subject in asked, so a test can answer requests late or out
 * of order. The first request comes from the setup itself, which makes place 0 the root level in
 * each test.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { Subject } from 'rxjs';
import type { TocLevel } from '../../core/records/toc';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { Opening } from '../../article/ways/opening';
import { ContentsEntryService } from '../../article/ways/contents-entry.service';
import { HubBook } from './hub-book';
import { HubContents } from './hub-contents';

const folder = (id: number) => ({ id, title: `Folder ${id}`, hasChild: 1 });

describe('HubContents', () => {
  // One stub serves all tests, so beforeEach resets the signals that they change.
  const hub = {
    changes: new Subject<void>(),
    book: signal<MedicalBook | null>({ id: 'b1', title: 'Heart', hasTranslatedToc: true }),
    mode: signal('online'),
    tocLang: signal('en'),
    canShowContent: signal(true),
    showEmbeddedToc: signal(true),
  };
  // Requests in the order in which they were made; a place in this list is what answer takes.
  let asked: { parentId: number; lang: string; reply: Subject<TocLevel> }[];
  let contents: HubContents;

  beforeEach(() => {
    asked = [];
    hub.canShowContent.set(true);
    hub.mode.set('online');
    hub.tocLang.set('en');
    const loadToc = (_: string, parentId: number, { tocLang: lang }: { tocLang: string }) => {
      asked.push({ parentId, lang, reply: new Subject() });
      return asked.at(-1)!.reply;
    };
    TestBed.configureTestingModule({
      providers: [
        HubContents,
        Opening,
        provideRouter([]),
        { provide: HubBook, useValue: hub },
        { provide: BookService, useValue: { loadToc, logUserActivity: () => {} } },
        { provide: ContentsEntryService, useValue: {} },
      ],
    });
    contents = TestBed.inject(HubContents);
    // The contents load nothing by themselves when created; this emission asks for the root.
    hub.changes.next();
  });

  async function answer(place: number, level: Partial<TocLevel>): Promise<void> {
    asked[place].reply.next(level as TocLevel);
    // Waiting for a timer lets the promise callbacks behind the reply run before the test goes on.
    await new Promise((resolve) => setTimeout(resolve));
  }

  // Place 0 is the root, 1 is folder 12 and 2 is the root again after the step back. Place 1 is
  // answered last and must not replace the root. The empty parent name falls back to the title
  // 'Heart'.
  it('shows the level asked for last, however late the others come', async () => {
    await answer(0, { list: [folder(12)] });
    contents.onTocItemClick(folder(12));
    contents.onTocBack();
    await answer(2, { list: [folder(12)], parentName: '' });
    await answer(1, { list: [folder(40)], parentName: 'Folder 12' });
    expect(contents.tocItems()).toEqual([folder(12)]);
    expect([contents.tocParentName(), contents.canGoBackInToc()]).toEqual(['Heart', false]);
  });

  const parents = () => asked.map(({ parentId }) => parentId);

  it('begins a package anew with every change of the hub, but asks once for what it is just asking', async () => {
    hub.mode.set('offline');
    hub.changes.next();
    hub.changes.next();
    expect(asked).toHaveLength(2);
    await answer(1, { list: [folder(12)] });
    contents.onTocItemClick(folder(12));
    hub.changes.next();
    // The parents read: online root, package root, folder 12, and the package root again after the
    // change. The two changes in a row at the start made only one request.
    expect(parents()).toEqual([0, 0, 12, 0]);
    hub.canShowContent.set(false);
    hub.changes.next();
    // This answer comes after the lock has cleared the levels, so it must neither fill the list
    // nor leave the loading sign on.
    await answer(3, { list: [folder(12)] });
    expect([contents.tocItems(), contents.loadingToc()]).toEqual([[], false]);
  });

  it('stays on the level in which somebody reads online, and completes it when the link is back', async () => {
    await answer(0, { list: [folder(12)] });
    contents.onTocItemClick(folder(12));
    await answer(1, { list: [folder(40)] });
    hub.changes.next();
    // A change with the same book, mode and language asks for nothing while the level is whole.
    expect([parents(), contents.tocItems()]).toEqual([[0, 12], [folder(40)]]);

    hub.canShowContent.set(false);
    hub.changes.next();
    hub.canShowContent.set(true);
    hub.changes.next();
    hub.changes.next();
    // The failed answer leaves the level incomplete, so the next change asks for folder 12 once
    // more. That makes three requests for 12 in all.
    await answer(2, { error: 'Closed' });
    hub.changes.next();
    await answer(3, { list: [folder(40)] });
    expect([parents(), contents.tocItems(), contents.canGoBackInToc()]).toEqual([[0, 12, 12, 12], [folder(40)], true]);
    contents.setTocLang('fa');
    // Another language is another table of contents and begins at the root.
    expect(asked.at(-1)).toMatchObject({ parentId: 0, lang: 'fa' });
  });

  it('asks in Persian for a book that has Persian contents', async () => {
    contents.setTocLang('fa');
    // This is the English answer, which comes after the switch and must not show up in the Persian
    // contents.
    await answer(0, { list: [folder(1)] });
    await answer(1, { list: [] });
    expect(asked.map(({ lang }) => lang)).toEqual(['en', 'fa']);
    expect([contents.tocItems(), contents.tocParentName()]).toEqual([[], 'فهرست مطالب']);
  });

  // Where a reply has both texts, customError wins over error.
  it.each([
    [{ customError: 'بسته آماده نیست', error: 'x' }, 'بسته آماده نیست'],
    [{ error: 'Closed' }, 'Closed'],
  ])('says why a level cannot be shown', async (reply, expected) => {
    await answer(0, reply);
    expect(contents.tocError()).toBe(expected);
  });
});
