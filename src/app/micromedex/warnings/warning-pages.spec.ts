/*
 * Runs the two warning pages against a service whose answers wait until the test gives them, and
 * reads what `main` then shows. `open` builds a page with stubs, and `answer` settles a waiting
 * request by its key and lets the page draw. They share the `waiting` map, so a page must have
 * asked before it can be answered. This makes late answers, repeated requests and changes made in
 * between easy to stage.
 */
import { ChangeDetectionStrategy, Component, input, NO_ERRORS_SCHEMA, type Type } from '@angular/core';
import { TestBed, type ComponentFixture } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { convertToParamMap } from '@angular/router';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import type { PickSearch } from '../../core/ui/pick-search';
import { MicromedexInteractionDetailPage } from './micromedex-interaction-detail.page';
import { MicromedexInteractionsPage } from './micromedex-interactions.page';

/**
 * Shows its text plainly so that tests can compare it. It declares no output, so an `act` binding
 * in a page listens for a DOM event, which a test can dispatch by hand.
 */
@Component({ selector: 'app-page-state', template: '{{ text() }}', changeDetection: ChangeDetectionStrategy.OnPush })
class PageStateStub {
  readonly text = input('');
}

/** Answers that wait until the test gives them, by what was asked. */
let waiting: Map<string, (reply: object) => void>;
/**
 * The first argument, turned into text, is the key: warning 5 waits under "5", a check of drug 1
 * under "1". Asking again with the same key replaces the earlier resolver.
 */
const wait = (asked: unknown) => new Promise((answer) => waiting.set(String(asked), answer));
// A resolver left from an earlier test would answer a page that is gone.
beforeEach(() => (waiting = new Map()));

function open<Page>(page: Type<Page>, query: object): ComponentFixture<Page> {
  // An empty query never emits, so the page behaves as if no parameters had arrived.
  const book = {
    query: Object.keys(query).length ? of(convertToParamMap(query)) : NEVER,
    context: () => ({}),
    fields: () => ({}),
  };
  const micromedex = { getInteractionDetail: wait, checkInteractions: wait };
  // `set` replaces the page's own imports and providers. Child components left out remain unknown
  // elements, which the schema allows. This has to happen before the component is created.
  TestBed.overrideComponent(page, {
    set: {
      imports: [FailureNoticeComponent, PageStateStub, SafeHtmlDirective],
      providers: [{ provide: ModuleBook, useValue: book }],
      schemas: [NO_ERRORS_SCHEMA],
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: MicromedexService, useValue: micromedex }] });
  return TestBed.createComponent(page);
}

const answer = async (fixture: ComponentFixture<unknown>, asked: string, reply: object) => {
  // Throws when nothing was asked under this key, so a request that was never sent fails the test
  // here.
  waiting.get(asked)!(reply);
  // A timer runs after the promise callbacks already queued, so the page has taken in the reply
  // before it is awaited as stable.
  await new Promise((next) => setTimeout(next));
  await fixture.whenStable();
  return (fixture.nativeElement as HTMLElement).querySelector('main')!;
};

describe('the monograph of a warning', () => {
  it('is shown, and nothing in it can run', async () => {
    const fixture = open(MicromedexInteractionDetailPage, { warningId: '5' });
    const detailHtml =
      '<body><p onclick="steal()">Bleeding</p><script>steal()</script><a href="javascript:steal()">More</a></body>';
    const referenceHtml = '<cite>Study</cite><img src="x" onerror="steal()">';
    const page = await answer(fixture, '5', { success: true, detail: { detailHtml, referenceHtml, severity: 'Major' } });
    // The script's text must be gone too, not only its tag, while the link keeps its words.
    expect(page.querySelector('article')!.textContent).toBe('BleedingMore');
    expect(page.querySelector('footer')!.textContent).toBe('Study');
    expect(page.querySelectorAll('script, [onclick], [onerror], [href^="javascript"]').length).toBe(0);
  });

  it('does without whatever the answer lacks', async () => {
    const fixture = open(MicromedexInteractionDetailPage, { warningId: '5', interactionType: 'FOOD' });
    // With every field null, the one row left is the type, which comes from the query.
    const detail = { type: null, warningText: null, detailHtml: null, referenceHtml: null, onset: null, severity: null };
    const page = await answer(fixture, '5', { success: true, detail });
    expect([...page.querySelectorAll('dd')].map(({ textContent }) => textContent)).toEqual(['Drug-FOOD']);
  });

  // A refusal tells its own message; a success without a detail must not pass for an empty
  // monograph.
  it.each([
    [{ success: false, persionError: 'بسته است' }, 'بسته است'],
    [{ success: true }, 'Interaction detail was not found.'],
  ])('is not there after %j', async (reply, told) => {
    const fixture = open(MicromedexInteractionDetailPage, { warningId: '5' });
    const page = await answer(fixture, '5', reply);
    expect([page.textContent!.trim(), page.querySelector('article')]).toEqual([told, null]);
    // It may be there when it is asked for again.
    page.querySelector('app-page-state')!.dispatchEvent(new Event('act'));
    // `answer` looks up the resolver before it waits, so the event must have led to a new request
    // at once. Settling the old promise again would change nothing.
    await answer(fixture, '5', { success: true, detail: { detailHtml: 'Bleeding' } });
    expect(page.querySelector('article')!.textContent).toBe('Bleeding');
  });
});

describe('a check', () => {
  // Opens the page's protected methods to the test by name.
  type Inner = { [name: string]: (...given: unknown[]) => unknown };
  const picked = async () => {
    const fixture = open(MicromedexInteractionsPage, {});
    const page = fixture.componentInstance as unknown as Inner;
    page['addDrug']({ moblId: '1', title: 'Warfarin' });
    // Not awaited, because it ends only after the answer that the test gives later.
    void page['analyze']();
    await fixture.whenStable();
    return { fixture, page };
  };
  // Line breaks and indents of a template would otherwise break the comparisons.
  const textOf = (element: Element) => element.textContent!.replace(/\s+/g, ' ');

  it('whose answer comes late stands under the drugs that were sent', async () => {
    const { fixture, page } = await picked();
    // Added after sending, so the request still waits under "1", and Aspirin must not appear among
    // the checked drugs.
    page['addDrug']({ moblId: '2', title: 'Aspirin' });
    const categories = [{ type: 'FOOD', label: 'Drug-FOOD', count: 0, items: [] }];
    const results = (await answer(fixture, '1', { success: true, categories })).querySelector('.results')!;
    expect(textOf(results)).toContain('Selection changed. Check again.');
    expect(textOf(results.querySelector('.asked')!)).toMatch(/^Checked drugs: ?Warfarin ?Checked allergies:/);
  });

  it('says when another copy of the database answers from now on', async () => {
    const fixture = open(MicromedexInteractionsPage, {});
    const page = fixture.componentInstance as unknown as Inner & { book: { context: () => object } };
    // The promise under "1" is settled by then, so the empty reply has no effect; the call serves
    // to wait for the drawing and read it.
    const isAsked = async () => textOf(await answer(fixture, '1', {})).includes('Another copy of the database is in use now.');
    page.book.context = () => ({ mode: 'online' });
    page['addDrug']({ moblId: '1', title: 'Warfarin' });
    void page['analyze']();
    await answer(fixture, '1', { success: true, categories: [] });
    // No Ionic outlet is at work here, so the hook is called by hand. The mode is still the one
    // that answered, so no notice may appear.
    page['ionViewWillEnter']();
    expect(await isAsked()).toBe(false);
    page.book.context = () => ({ mode: 'offline' });
    page['ionViewWillEnter']();
    expect(await isAsked()).toBe(true);
  });

  it('says what was typed beside it and not picked', async () => {
    const fixture = open(MicromedexInteractionsPage, {});
    const page = fixture.componentInstance as unknown as Inner & { drugSearch: PickSearch<object> };
    page['addDrug']({ moblId: '1', title: 'Warfarin' });
    // Typed into the search without picking anything, so only drug 1 is sent.
    page.drugSearch.text.set('Aspirin');
    void page['analyze']();
    await fixture.whenStable();
    const text = textOf(await answer(fixture, '1', { success: true, categories: [] }));
    expect(text).toContain('Not checked, because nothing was picked for it: Aspirin.');
  });

  // A missing list, a category without count or items, the text "false" and a message beside a
  // success must each avoid looking like a clean result.
  it.each<[object, string]>([
    [{ success: true }, 'The database told nothing about this selection.'],
    [{ success: true, categories: [{ type: 'FOOD', label: 'Drug-FOOD' }] }, 'Drug-FOOD (?)'],
    [{ success: 'false', categories: [] }, 'Interaction check failed.'],
    [{ success: true, persionError: 'بسته است', categories: [] }, 'بسته است'],
  ])('answered with %j finds nothing harmless', async (reply, told) => {
    const { fixture } = await picked();
    const text = textOf(await answer(fixture, '1', reply));
    expect(text).toContain(told);
    expect(text).not.toMatch(/\(0\)|No warning/);
  });
});
