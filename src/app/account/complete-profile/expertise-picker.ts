import { signal } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { catchError, debounceTime, finalize, of, Subject, switchMap, type Observable, type Subscription } from 'rxjs';
import type { ExpertiseOption } from './profile-api.service';

const typingPauseMs = 300;
/** Long enough for a tap on the list, which takes the focus from the field, to arrive. */
const blurPauseMs = 150;

/**
 * A field that searches the server's list of expertises. What is typed there only searches: the form's value is
 * the id of an expertise that was chosen from the list.
 */
export class ExpertisePicker {
  readonly expertiseSearchText = signal('');
  readonly selectedExpertiseTitle = signal('');
  readonly expertiseSuggestions = signal<ExpertiseOption[]>([]);
  readonly showExpertiseSuggestions = signal(false);
  readonly searchingExpertise = signal(false);
  /** Place of the suggestion that the arrow keys have reached. */
  readonly highlighted = signal(-1);

  private readonly expertiseSearch$ = new Subject<string>();
  /** Whether the user is still looking for one: an answer that comes later opens no list over the form. */
  private isLooking = false;
  private readonly searches: Subscription;

  constructor(
    private readonly expertiseId: FormControl<string>,
    search: (query: string) => Observable<ExpertiseOption[]>,
  ) {
    this.searches = this.expertiseSearch$
      .pipe(
        debounceTime(typingPauseMs),
        switchMap((query) => {
          this.searchingExpertise.set(true);
          return search(query).pipe(
            catchError(() => of([])),
            finalize(() => this.searchingExpertise.set(false)),
          );
        }),
      )
      .subscribe((found) => {
        this.expertiseSuggestions.set(found);
        this.showSuggestions(this.isLooking && found.length > 0);
      });
  }

  /** An expertise that the user already has. */
  prefill(title: string): void {
    this.expertiseSearchText.set(title);
    this.selectedExpertiseTitle.set(title);
  }

  onExpertiseInput(typed: string): void {
    const text = typed.trimStart();
    this.expertiseSearchText.set(text);
    const chosen = this.selectedExpertiseTitle();
    if (chosen && text !== chosen) {
      this.expertiseId.setValue('');
      this.selectedExpertiseTitle.set('');
    }
    this.look();
  }

  onExpertiseFocus(): void {
    this.look();
  }

  onExpertiseBlur(): void {
    this.isLooking = false;
    setTimeout(() => this.isLooking || this.showSuggestions(false), blurPauseMs);
  }

  onExpertiseKey(event: KeyboardEvent): void {
    const suggestions = this.expertiseSuggestions();
    const reached = suggestions[this.highlighted()];
    const isArrow = event.key === 'ArrowDown' || event.key === 'ArrowUp';
    if (isArrow && suggestions.length) {
      this.showExpertiseSuggestions.set(true);
      const place = event.key === 'ArrowDown' ? this.highlighted() + 1 : Math.max(this.highlighted(), 0) - 1;
      this.highlighted.set((place + suggestions.length) % suggestions.length);
    } else if (event.key === 'Enter' && reached) this.selectExpertise(reached);
    else if (event.key === 'Escape' && this.showExpertiseSuggestions()) this.showSuggestions(false);
    else return;
    event.preventDefault();
  }

  selectExpertise({ _id, title }: ExpertiseOption): void {
    this.isLooking = false;
    this.expertiseId.setValue(_id);
    this.expertiseId.markAsTouched();
    this.prefill(title);
    this.showSuggestions(false);
  }

  /** The page is gone: what still runs is dropped. */
  end(): void {
    this.searches.unsubscribe();
  }

  private look(): void {
    this.isLooking = true;
    this.expertiseSearch$.next(this.expertiseSearchText());
  }

  private showSuggestions(shown: boolean): void {
    this.showExpertiseSuggestions.set(shown);
    this.highlighted.set(-1);
  }
}
