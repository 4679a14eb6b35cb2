/*
 * Drives ArticleHighlights on a real page body, with a book service that leaves each save open
 * until the test answers it. `beforeEach` restores one article; a test then marks, recolours or
 * removes text, lets the service run with `settle`, and answers the entries of `waiting`. Results
 * are read from the marks in the page, the toasts and localStorage. Tests alter `user` and
 * `stored` midway, or send on `changes`, to play another account, a later load or another page.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import type { ContentInfo } from '../../library/records/content-records';
import { ArticleHighlights } from './article-highlights';
import { RememberedPlaces } from './remembered-places';

const article = { bookId: 'b', bookTitle: 'Book', contentId: '1', title: 'Chapter' };

describe('highlights of a shown article', () => {
  /** What the server was asked to store and has not answered. */
  let waiting: { record: ContentInfo; answer: (error?: string) => Promise<void> }[];
  let changes: Subject<ContentInfo>;
  let stored: ContentInfo[];
  let toasts: string[];
  let body: HTMLElement;
  let highlights: ArticleHighlights;
  let user: string;
  // Plays a restart of the app: the services are new, while localStorage, the page and `waiting`
  // stay.
  let startAnew: () => void;
  // A timer runs after the promise callbacks already queued, so the service gets as far as it can
  // without an answer.
  const settle = () => new Promise((done) => setTimeout(done));
  const shown = () => [...body.querySelectorAll('mark')].map((mark) => `${mark.textContent}:${mark.dataset['colour']}`);
  const mark = () => body.querySelector('mark')!;

  // Searches the first text node only; for text that is not in it, `setStart` throws on -1. Once
  // "calcium" is marked, that node ends before it, which still leaves "Give" to be found.
  function select(text: string): Range {
    const node = document.createTreeWalker(body, NodeFilter.SHOW_TEXT).nextNode() as Text;
    const start = node.data.indexOf(text);
    const range = document.createRange();
    range.setStart(node, start);
    range.setEnd(node, start + text.length);
    return range;
  }

  beforeEach(async () => {
    waiting = [];
    stored = [];
    localStorage.clear();
    toasts = [];
    user = 'sara';
    // Remembers who asked; the returned function tells later whether that user is still the
    // current one.
    const whileSameUser = () => {
      const asked = user;
      return () => user === asked;
    };
    changes = new Subject();
    const books = {
      contentHighlightChanges$: changes,
      loadContentInfo: () => of(stored),
      saveContentInfo: (record: ContentInfo) => {
        const reply = new Subject<{ error?: string }>();
        // Success is announced on `changes` before the reply comes, an error by the reply alone.
        // The wait at the end lets a following save go out.
        const answer = async (error?: string) => {
          if (!error) changes.next(record);
          reply.next({ error });
          reply.complete();
          await settle();
        };
        waiting.push({ record, answer });
        return reply;
      },
    };
    const start = () =>
      TestBed.configureTestingModule({
        providers: [
          ArticleHighlights,
          { provide: BookService, useValue: books },
          {
            provide: AuthService,
            useValue: {
              isAuthenticated: true,
              whileSameUser,
              // A getter, so that a new `user` counts at once for services that already exist.
              get username() {
                return user;
              },
            },
          },
          { provide: DialogsService, useValue: { toast: (text: string) => toasts.push(text) } },
        ],
      });
    start();
    startAnew = () => {
      TestBed.resetTestingModule();
      start();
      highlights = TestBed.inject(ArticleHighlights);
    };
    document.body.innerHTML = '<div class="book-content-body"><p>Give calcium at once</p></div>';
    body = document.querySelector('div')!;
    highlights = TestBed.inject(ArticleHighlights);
    await highlights.restore(article, body, '');
  });

  it('takes back what the server did not store', async () => {
    highlights.apply(select('calcium'), 'green');
    await settle();
    expect(shown()).toEqual(['calcium:green']);
    await waiting[0].answer('Server is full');
    expect([shown(), toasts]).toEqual([[], ['Server is full']]);

    highlights.apply(select('calcium'), 'green');
    await settle();
    await waiting[1].answer();
    // The server has the green mark by now, so each refusal goes back to it: pink turns green
    // again, and the removed mark returns.
    highlights.recolour(mark(), 'pink');
    await settle();
    await waiting[2].answer('no');
    expect(shown()).toEqual(['calcium:green']);
    highlights.remove(mark());
    await settle();
    await waiting[3].answer('no');
    expect(shown()).toEqual(['calcium:green']);
  });

  it('stores one change after another, and the last one counts on the page', async () => {
    highlights.apply(select('calcium'), 'green');
    highlights.recolour(mark(), 'pink');
    highlights.remove(mark());
    highlights.apply(select('calcium'), 'blue');
    await settle();
    const colours = [];
    // The second answer refuses pink, which must not undo the blue applied later. Each round finds
    // just one more save, and the removal goes out as the colour white.
    for (const error of [undefined, 'no', undefined, undefined]) {
      expect(waiting).toHaveLength(colours.length + 1);
      colours.push(waiting.at(-1)!.record.colour);
      await waiting.at(-1)!.answer(error);
      expect(shown()).toEqual(['calcium:blue']);
    }
    expect(colours).toEqual(['green', 'pink', 'white', 'blue']);
  });

  it('stores nothing in the name of the next user', async () => {
    highlights.apply(select('calcium'), 'green');
    highlights.apply(select('Give'), 'green');
    await settle();
    // The save of "Give" still waits behind the first one, whose answer must not set it off under
    // the new name.
    user = 'omid';
    await waiting[0].answer();
    expect(waiting).toHaveLength(1);
  });

  it('are sent again when the app ended before the server had them', async () => {
    highlights.apply(select('calcium'), 'green');
    highlights.apply(select('Give'), 'pink');
    await settle();
    user = 'omid';
    startAnew();
    await highlights.restore(article, body, '');
    // Still the one unanswered save from before: the restart under another name has sent nothing.
    expect(waiting).toHaveLength(1);
    user = 'sara';
    startAnew();
    void highlights.restore(article, body, '');
    await settle();
    // The refusal does not hold up pink, and green is kept for the next `restore`, which sends it
    // a fourth time in all counted saves.
    await waiting[1].answer('offline');
    await waiting[2].answer();
    void highlights.restore(article, body, '');
    await settle();
    await waiting[3].answer();
    expect(waiting.map(({ record }) => record.colour)).toEqual(['green', 'green', 'pink', 'green']);
    expect([toasts, Object.keys(localStorage)]).toEqual([[], []]);
  });

  it('whose text was rewritten since says so when it is looked for', async () => {
    await highlights.restore(article, body, 'at once');
    expect(toasts).toEqual([]);
    // The body reads "Give calcium at once", so "at once" was found above and this is not.
    await highlights.restore(article, body, 'Give magnesium');
    expect(toasts).toHaveLength(1);
  });

  it('comes back to the one of several equal texts that its person marked on this device', async () => {
    const doses = '<p>Adults: 5 mg</p><p>Children: 5 mg</p>';
    const sections = () => [...body.querySelectorAll('p:has(mark)')].map(({ textContent }) => textContent);
    const reopen = async () => {
      body.innerHTML = doses;
      await highlights.restore(article, body, '');
      return sections();
    };
    await reopen();
    const text = body.lastElementChild!.firstChild!;
    const range = document.createRange();
    // "Children: " takes ten characters, so 10 to 14 is the second "5 mg".
    range.setStart(text, 10);
    range.setEnd(text, 14);
    highlights.apply(range, 'green');
    await settle();
    await waiting[0].answer();
    // The record has only the text, which fits both lines; what tells them apart is kept on this
    // device, for this user.
    stored = [waiting[0].record];
    expect(await reopen()).toEqual(['Children: 5 mg']);

    highlights.remove(mark());
    await settle();
    await waiting[1].answer('no');
    expect(sections()).toEqual(['Children: 5 mg']);
    user = 'omid';
    expect(await reopen()).toEqual(['Adults: 5 mg']);
    user = 'sara';
    // A removal that is only heard of clears the remembered place as well.
    changes.next({ ...stored[0], colour: 'white' });
    expect(Object.keys(localStorage)).toEqual([]);
  });

  it('keeps the older of two equal texts where it is when the newer one is not stored', async () => {
    const select = (line: number) => {
      const range = document.createRange();
      const text = body.children[line].firstChild as Text;
      range.setStart(text, text.length - 4);
      range.setEnd(text, text.length);
      return range;
    };
    const lines = () => [...body.children].map((line) => line.querySelector('mark')?.dataset['colour']);
    body.innerHTML = '<p>Adults: 5 mg</p><p>Children: 5 mg</p><p>Elderly: 5 mg</p>';
    highlights.apply(select(1), 'green');
    await settle();
    await waiting[0].answer();
    stored = [waiting[0].record];
    // Drops the marks and cuts the joined text into its three lines again, so `restore` starts
    // from a plain article.
    body.innerHTML = body.textContent.replace(/(\w+: 5 mg)/g, '<p>$1</p>');
    await highlights.restore(article, body, '');
    expect(lines()).toEqual([undefined, 'green', undefined]);
    highlights.apply(select(2), 'pink');
    await settle();
    // Both marks have the same text, yet the refusal must bring green back to the middle line, not
    // to the first match.
    await waiting[1].answer('no');
    expect(lines()).toEqual([undefined, 'green', undefined]);
  });

  it('is listed as it reads where its text alone would say something else, until it is removed', async () => {
    body.innerHTML = '<p>Do <mark class="content-highlight">not</mark> give if 10<sup>9</sup></p>';
    const range = document.createRange();
    range.selectNodeContents(body);
    highlights.apply(range, 'green');
    await settle();
    const [{ record }] = waiting;
    // The server and other devices know notes only as those of an article.
    expect(Object.keys(record)).toEqual(['bookId', 'contentId', 'contentTitle', 'highlightedText', 'colour']);
    const passages = () =>
      TestBed.inject(RememberedPlaces)
        .asRead('b', [record])
        .map(({ passage }) => passage);
    expect([record.highlightedText, ...passages()]).toEqual(['Do give if 109', 'Do not give if 10^9']);
    // The first `mark` in the body is the article's own, so the highlight is looked up by its key.
    highlights.remove(body.querySelector('[data-highlight-key]')!);
    await waiting[0].answer();
    await waiting[1].answer();
    expect(passages()).toEqual([undefined]);
  });

  it('marks nothing twice that its person marked while the saved ones were on their way', async () => {
    body.innerHTML = '<p>Give 5 mg, never 5 mg twice</p>';
    const restored = highlights.restore(article, body, '');
    // Marks the first "5 mg" before the restore has ended. If that went unnoticed, the saved
    // record could take the second one, and `shown` would list two.
    highlights.apply(select('5 mg'), 'green');
    stored = [{ bookId: 'b', contentId: '1', contentTitle: '', highlightedText: '5 mg', colour: 'green' }];
    await restored;
    expect(shown()).toEqual(['5 mg:green']);
  });

  it('loses a highlight that was removed on another page, of this article only', async () => {
    highlights.apply(select('calcium'), 'green');
    await settle();
    await waiting[0].answer();
    const removed = { ...waiting[0].record, colour: 'white' };
    // Only the chapter differs here, so the mark has to stay.
    changes.next({ ...removed, contentId: '2' });
    expect(shown()).toHaveLength(1);
    changes.next(removed);
    expect(shown()).toEqual([]);
  });
});
