/*
 * Drives the picker without Angular's injector or a template, on fake timers, so that its pauses
 * pass on command. Each search is logged with its query and a Subject, through which a test
 * decides when, and in what order, the answers arrive.
 */
import { FormControl } from '@angular/forms';
import { Subject, throwError, type Observable } from 'rxjs';
import { ExpertisePicker } from './expertise-picker';
import type { ExpertiseOption } from './profile-api.service';

const heart = { _id: 'e1', title: 'قلب و عروق' };
const child = { _id: 'e2', title: 'اطفال' };

describe('ExpertisePicker', () => {
  let searches: { query: string; answer: Subject<ExpertiseOption[]> }[];
  let search: (query: string) => Observable<ExpertiseOption[]>;
  let picker: ExpertisePicker;
  // Shared by all tests; as a non-nullable control it goes back to the empty text on reset().
  const id = new FormControl('', { nonNullable: true });
  const press = (key: string) => picker.onExpertiseKey(new KeyboardEvent('keydown', { key }));

  beforeEach(() => {
    vi.useFakeTimers();
    id.reset();
    searches = [];
    search = (query) => {
      const answer = new Subject<ExpertiseOption[]>();
      searches.push({ query, answer });
      return answer;
    };
    // The arrow function looks up the variable at every search, so a test can replace search after
    // the picker was made.
    picker = new ExpertisePicker(id, (query) => search(query));
  });
  afterEach(() => vi.useRealTimers());

  // Lets the 300 ms typing pause run out first, since only then does the search exist that is
  // answered here.
  function find(...options: ExpertiseOption[]) {
    vi.advanceTimersByTime(300);
    const { answer } = searches.at(-1)!;
    answer.next(options);
    answer.complete();
  }

  it('searches when typing pauses and shows only what the last search found', () => {
    picker.onExpertiseFocus();
    // Focus has queued a search for the empty text. Typing 1 ms before it is due starts the pause
    // anew, so that search is never sent.
    vi.advanceTimersByTime(299);
    picker.onExpertiseInput('  ق');
    vi.advanceTimersByTime(300);
    picker.onExpertiseInput('قلب ');
    vi.advanceTimersByTime(300);
    expect(searches.map(({ query }) => query)).toEqual(['ق', 'قلب ']);
    // The second search has replaced the first, so this late answer is dropped and the picker
    // still counts as searching.
    searches[0].answer.next([child]);
    expect([picker.showExpertiseSuggestions(), picker.searchingExpertise()]).toEqual([false, true]);
    searches[1].answer.next([heart]);
    searches[1].answer.complete();
    expect([picker.expertiseSuggestions(), picker.showExpertiseSuggestions(), picker.searchingExpertise()]).toEqual([
      [heart],
      true,
      false,
    ]);
  });

  it('takes an expertise from the list only, and forgets it when its text changes', () => {
    picker.onExpertiseInput('قلب');
    find(heart);
    expect(id.value).toBe('');
    picker.selectExpertise(heart);
    expect([id.value, picker.expertiseSearchText(), picker.showExpertiseSuggestions()]).toEqual(['e1', heart.title, false]);
    picker.onExpertiseInput('قلب و');
    // Typing the exact title again does not bring the id back: only a choice from the list sets
    // it.
    picker.onExpertiseInput(heart.title);
    expect(id.value).toBe('');
  });

  it('opens no list over the form once the user has chosen or gone on', () => {
    picker.onExpertiseFocus();
    picker.onExpertiseBlur();
    find(heart, child);
    expect(picker.showExpertiseSuggestions()).toBe(false);
    picker.onExpertiseInput('ا');
    // The choice is made before the pause ends, so the search still goes out, but its answer must
    // not open the list again.
    picker.selectExpertise(child);
    find(heart, child);
    expect(picker.showExpertiseSuggestions()).toBe(false);
  });

  it('goes on searching after a failed search', () => {
    const working = search;
    // The failure is caught inside the single search. Were it to reach the outer stream, that
    // would end and later typing would find nothing.
    search = () => throwError(() => new Error('offline'));
    picker.onExpertiseInput('ق');
    vi.advanceTimersByTime(300);
    expect([picker.expertiseSuggestions(), picker.searchingExpertise()]).toEqual([[], false]);
    search = working;
    picker.onExpertiseInput('قل');
    find(heart);
    expect(picker.showExpertiseSuggestions()).toBe(true);
  });

  it('is used by keyboard', () => {
    picker.onExpertiseFocus();
    find(heart, child);
    // With nothing highlighted, up goes to the last of two: max(-1, 0) - 1 = -1, and (-1 + 2) % 2
    // = 1. Down then wraps round: (2 + 2) % 2 = 0, the first.
    press('ArrowUp');
    expect(picker.highlighted()).toBe(1);
    press('ArrowDown');
    press('Enter');
    expect(id.value).toBe('e1');
  });
});
