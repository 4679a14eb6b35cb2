import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { isFocusFree } from '../lost-focus';

/** The button of an entry that a key has pressed. */
interface Pressed {
  button: HTMLButtonElement;
  /** Of its entry. */
  id?: string;
  /** Its entry's number in the list. */
  place: number;
  /** Its own number among the buttons of the entry. */
  nth: number;
  wasLocked: boolean;
}

const buttonsOf = (entry?: Element) => [...(entry?.querySelectorAll('button') ?? [])];

/**
 * Stands around entries (`data-entry` with what tells one from another) that one of their own buttons may move, remove or
 * lock for a while, and the focus with it. The keyboard then goes on at the same button of the same entry, else of the one
 * that took its place.
 */
@Directive({ selector: '[appEntryFocus]' })
export class EntryFocusDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private pressed: Pressed | null = null;

  constructor() {
    const left = new AbortController();
    const watch = new MutationObserver(() => this.goOn());
    inject(DestroyRef).onDestroy(() => {
      left.abort();
      watch.disconnect();
    });
    const { signal } = left;
    const onClick = (event: MouseEvent) => {
      this.pressed = event.detail ? null : this.placeOf(event.target as Element);
      if (this.pressed) watch.observe(this.host, { subtree: true, childList: true, attributeFilter: ['disabled'] });
      else watch.disconnect();
    };
    this.host.addEventListener('click', onClick, { signal, capture: true });
    // Whoever goes elsewhere has a place there. A question that the button asked is no other place.
    const onLeave = ({ target }: Event) => {
      if (!(target instanceof Element && target.closest('ion-alert'))) this.pressed = null;
    };
    for (const kind of ['pointerdown', 'ionViewWillLeave']) {
      document.addEventListener(kind, onLeave, { signal, capture: true, passive: true });
    }
  }

  private entries(): HTMLElement[] {
    return [...this.host.querySelectorAll<HTMLElement>('[data-entry]')];
  }

  private placeOf(target: Element): Pressed | null {
    const button = target.closest('button');
    const entry = button?.closest<HTMLElement>('[data-entry]');
    if (!button || !entry) return null;
    const [place, nth] = [this.entries().indexOf(entry), buttonsOf(entry).indexOf(button)];
    return { button, id: entry.dataset['entry'], place, nth, wasLocked: false };
  }

  private goOn(): void {
    const { pressed } = this;
    if (!pressed) return;
    const { button, id, place, nth, wasLocked } = pressed;
    const isThere = this.host.contains(button);
    pressed.wasLocked = isThere && button.disabled;
    if (!isFocusFree() || pressed.wasLocked || (isThere && !wasLocked)) return;
    if (isThere) return button.focus();
    const entries = this.entries();
    const entry = entries.find(({ dataset }) => dataset['entry'] === id) ?? entries[place] ?? entries.at(-1);
    (buttonsOf(entry)[nth] ?? this.host.querySelector('button'))?.focus();
  }
}
