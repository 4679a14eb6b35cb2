import { signal, type Signal } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';

/** A value that others watch: templates read the signal, services follow the stream (current value first). */
export class Watched<T> {
  private readonly subject: BehaviorSubject<T>;
  private readonly writable;
  readonly signal: Signal<T>;
  readonly stream: Observable<T>;

  constructor(initial: T) {
    this.subject = new BehaviorSubject(initial);
    this.writable = signal(initial, { equal: () => false });
    this.signal = this.writable.asReadonly();
    this.stream = this.subject.asObservable();
  }

  get value(): T {
    return this.subject.value;
  }

  /** Every call is announced, also when the value is the same. */
  set(value: T): void {
    this.writable.set(value);
    this.subject.next(value);
  }
}
