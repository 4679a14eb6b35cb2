import { TestBed } from '@angular/core/testing';
import { NEVER, Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { NotesDialogComponent } from './notes-dialog.component';

const article = { bookId: 'b', bookTitle: 'Book', contentId: '1', title: 'Chapter' };

describe('notes of an article', () => {
  let loads: Subject<{ notes?: string; error?: string }>[];
  let saves: { notes: string; reply: Subject<{ error?: string }> }[];
  let toasts: string[];

  beforeEach(() => {
    localStorage.clear();
    loads = [];
    saves = [];
    toasts = [];
    provide();
  });

  // Apart from `beforeEach`, so that a test can reset the module and set it up once more.
  function provide(): void {
    const books = {
      loadArticleNotes: () => (loads.push(new Subject()), loads.at(-1)),
      saveArticleNotes: ({ notes }: { notes: string }) => (saves.push({ notes, reply: new Subject() }), saves.at(-1)!.reply),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: BookService, useValue: books },
        { provide: AuthService, useValue: { username: 'sara', session$: NEVER, whileSameUser: () => () => true } },
        { provide: DialogsService, useValue: { toast: (text: string) => toasts.push(text) } },
      ],
    });
  }

  async function open(reply: { notes?: string; error?: string }, shown = article) {
    const fixture = TestBed.createComponent(NotesDialogComponent);
    fixture.componentRef.setInput('article', shown);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    // Dismissing destroys the component, as closing the modal would, so the dialog's own clean-up
    // runs too.
    const dismiss = vi.fn(async () => (fixture.destroy(), true));
    fixture.componentInstance.modal = { dismiss } as unknown as HTMLIonModalElement;
    // Real time, in which the dialog's chain of awaits and the rendering can finish.
    const settled = () => new Promise((done) => setTimeout(done, 20));
    const answer = async (subject: Subject<object>, value: object) => {
      subject.next(value);
      subject.complete();
      await settled();
    };
    await answer(loads.at(-1)!, reply);
    const field = () => page.querySelector('textarea');
    const button = () => [...page.querySelectorAll('button')].at(-1)!;
    const type = async (text: string) => {
      // Setting the value from a script fires no event, so the input event is sent separately.
      field()!.value = text;
      field()!.dispatchEvent(new Event('input'));
      await settled();
    };
    /** Notes that another device stored meanwhile are told with `now`. */
    const save = async (now = reply) => {
      button().click();
      // The click has already started the second read, so the last load is the one to answer. By
      // default it repeats the first reply: nothing changed elsewhere.
      await answer(loads.at(-1)!, now);
    };
    return { page, field, button, type, save, answer, dismiss, close: () => fixture.destroy() };
  }

  it('cannot be saved before the stored ones were read', async () => {
    const dialog = await open({ error: 'offline' });
    expect([dialog.field(), dialog.button().disabled]).toEqual([null, true]);
    expect(dialog.page.textContent).toContain('Could not load notes.');
    [...dialog.page.querySelectorAll('button')].find((button) => button.textContent.includes('تلاش مجدد'))!.click();
    await dialog.answer(loads.at(-1)!, { notes: 'check potassium' });
    expect([dialog.field()!.value, dialog.button().disabled]).toEqual(['check potassium', false]);
  });

  it('stay in the field when they are refused, and close the dialog when they are stored', async () => {
    const dialog = await open({ notes: 'old' });
    await dialog.type('new');
    await dialog.save();
    await dialog.answer(saves[0].reply, { error: 'Too long' });
    expect([dialog.field()!.value, dialog.page.textContent.includes('Too long')]).toEqual(['new', true]);
    await dialog.save();
    // The service's words about a highlight are replaced by the dialog's own about notes.
    await dialog.answer(saves[1].reply, { error: 'Could not save highlight.' });
    expect(dialog.page.textContent).toContain('Could not save notes.');
    await dialog.save();
    await dialog.answer(saves[2].reply, {});
    expect(saves.map(({ notes }) => notes)).toEqual(['new', 'new', 'new']);
    expect(dialog.dismiss).toHaveBeenCalledOnce();
    // A successful save dropped the draft, so the text stored later is shown without "new" below
    // it.
    expect((await open({ notes: 'later elsewhere' })).field()!.value).toBe('later elsewhere');
  });

  it('never replace what another device stored since they were read', async () => {
    const dialog = await open({ notes: 'old' });
    await dialog.type('old, here');
    // When the second read fails, the dialog stops before it sends anything, which is why `saves`
    // is still empty below.
    await dialog.save({ error: 'offline' });
    await dialog.save({ notes: 'old, elsewhere' });
    expect([saves.length, dialog.field()!.value]).toEqual([0, 'old, elsewhere\n\nold, here']);
    expect(dialog.page.textContent).toContain('Both texts are here');
    // The joined text now rests on "old, elsewhere". Reading the same again means no further
    // change, so this time it is sent.
    await dialog.save({ notes: 'old, elsewhere' });
    expect(saves.map(({ notes }) => notes)).toEqual(['old, elsewhere\n\nold, here']);
  });

  it('are there again when the dialog was closed before saving failed', async () => {
    const dialog = await open({ notes: 'old' });
    await dialog.type('new');
    await dialog.save();
    dialog.close();
    // The dialog is gone when the refusal arrives, so only a toast can tell of it.
    await dialog.answer(saves[0].reply, { error: 'cut off' });
    expect(toasts).toHaveLength(1);
    // The draft's key holds the article's id, so another article does not get the text.
    expect((await open({ notes: 'old' }, { ...article, contentId: '2' })).field()!.value).toBe('old');
    expect((await open({ notes: 'old' })).page.textContent).toContain('not saved yet');
    // The app was loaded anew, and notes were stored on another device.
    TestBed.resetTestingModule();
    provide();
    // The draft was typed over "old", which is no longer what is stored, so both texts are joined
    // instead of the draft replacing the other.
    expect((await open({ notes: 'elsewhere' })).field()!.value).toBe('elsewhere\n\nnew');
  });

  it('are there again when the app ended while they were typed, in two windows too', async () => {
    // Both are open before either has typed, so neither takes over the other's draft.
    const windows = [await open({ notes: 'old' }), await open({ notes: 'old' })];
    await windows[0].type('old, first window');
    await windows[1].type('second window');
    const again = await open({ notes: 'old' });
    // Drafts are joined in the order of their keys, which end in a time and a random number;
    // sorting makes the check independent of it.
    expect(again.field()!.value.split('\n\n').sort()).toEqual(['old, first window', 'second window']);
    await again.save();
    await again.answer(saves[0].reply, {});
    // Saving also removed the two drafts that went into the text, or they would appear again here.
    expect((await open({ notes: 'stored' })).field()!.value).toBe('stored');
  });

  it('are kept while the app runs when the store has no room', async () => {
    const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    const dialog = await open({ notes: '' });
    await dialog.type('check potassium');
    dialog.close();
    expect((await open({ notes: '' })).field()!.value).toBe('check potassium');
    // The spy sits on the prototype that all storage shares, so it must not outlast this test.
    full.mockRestore();
  });
});
