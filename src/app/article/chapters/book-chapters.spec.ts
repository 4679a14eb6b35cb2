/*
 * Checks where BookChapters leads the chapter links of an article, using book contents that live
 * in memory. `levels` answers for the server under keys of book id and parent id, and `asked`
 * notes each request, so a test can prove both the target of a link and how often the contents
 * were read. Links are put into the real document, and their targets are read back from
 * `data-content-id`.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { TocNode } from '../../core/records/toc';
import { BookService } from '../../library/books/book.service';
import { BookChapters, type OpenBook } from './book-chapters';

const folder = (id: number, title = 'Part') => ({ id, title, hasChild: 1 }) as TocNode;
const leaf = (contentId: string, title: string) => ({ id: Number(contentId), title, contentId, hasChild: 0 }) as TocNode;

describe('links between the chapters of a book', () => {
  // A level marked 'fails' answers with an error, and so does a key that is not in the record.
  let levels: Record<string, TocNode[] | 'fails'>;
  let asked: string[];
  let chapters: BookChapters;
  const book = (bookId: string, isOxford = false): OpenBook => ({ bookId, isOxford });

  function body(html: string): HTMLElement {
    document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
    return document.querySelector('div')!;
  }
  const leadsTo = (root: HTMLElement) => [...root.querySelectorAll('a')].map((link) => link.dataset['contentId'] ?? null);

  beforeEach(() => {
    asked = [];
    // Chapter 1 occurs twice, as 11 in the root and 13 in the folder, and the folder lists 0
    // again, which would make a walk without a memory of visited ids go round forever.
    levels = {
      'b 0': [folder(1), leaf('10', 'Preface'), leaf('11', 'Chapter 1. Blood')],
      'b 1': [leaf('12', 'Ch. 2 Lungs'), leaf('13', 'Chapter 1. Another'), folder(0)],
      'ox 0': [leaf('21', '3 Kidneys')],
    };
    const loadToc = (bookId: string, id: number) => {
      asked.push(`${bookId} ${id}`);
      const list = levels[`${bookId} ${id}`];
      return of(list === 'fails' || !list ? { list: [], error: 'no' } : { list });
    };
    TestBed.configureTestingModule({ providers: [{ provide: BookService, useValue: { loadToc } }] });
    chapters = TestBed.inject(BookChapters);
  });

  const link = (number: number) => `<a class="ChapterRef" href="#">Chapter ${number}</a>`;

  it('are read from the contents once, and only for links that need them', async () => {
    // The first link already has a content id and the second is no chapter link, so the call
    // returns before it asks for any level.
    await chapters.linkReferences(body('<a class="ChapterRef" data-content-id="5">Chapter 1</a><a href="#x">x</a>'), book('b'));
    expect(asked).toEqual([]);
    const roots = [body(link(1) + link(2) + link(9))];
    // Both calls start before the first level has arrived, so they have to share one walk.
    await Promise.all([
      chapters.linkReferences(roots[0], book('b')),
      chapters.findReferencedChapter(roots[0].querySelector('a')!, book('b')),
    ]);
    expect(leadsTo(roots[0])).toEqual(['11', '12', null]);
    // Chapter 9 is in no level, yet the finished walk is kept: asking again adds nothing to
    // `asked`.
    await chapters.linkReferences(body(link(9)), book('b'));
    expect(asked).toEqual(['b 0', 'b 1']);
  });

  it('never lead into another book, and are looked for again after a level did not arrive', async () => {
    levels['b 1'] = 'fails';
    const root = body(link(1) + link(2));
    await chapters.linkReferences(root, book('b'));
    expect(leadsTo(root)).toEqual(['11', null]);
    // The walk that broke off was not kept, so this second call reads the contents anew and fills
    // in the link that was still open.
    levels['b 1'] = [leaf('12', 'Chapter 2')];
    await chapters.linkReferences(root, book('b'));
    expect(leadsTo(root)).toEqual(['11', '12']);
    const other = body(link(1));
    await chapters.linkReferences(other, book('ox', true));
    expect(leadsTo(other)).toEqual([null]);
  });

  it('find Oxford’s chapters by their numbers, and what stands in the article itself at its place', async () => {
    const root = body(`<a class="related-object" legacysectionid="med-1-chapter-3-div1-2">there</a>
      <a class="related-object" legacysectionid="med-1-chapter-3-div1-1">here</a><h2 id="med-1-chapter-3-div1-1">Here</h2>`);
    await chapters.linkReferences(root, book('ox', true));
    expect(leadsTo(root)).toEqual(['21', null]);
    // The link got its content id from the call above, so the title is its own text, 'there', and
    // not '3 Kidneys' from the contents.
    expect(await chapters.findRelatedObject(root.querySelector('a')!, book('ox', true))).toEqual({
      kind: 'article',
      contentId: '21',
      title: 'there',
      fragment: 'med-1-chapter-3-div1-2',
    });
  });
});
