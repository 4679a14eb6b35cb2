import type { Router } from '@angular/router';
import { goingBack, goingUp, normalizeBackStackUrl } from '../core/back/back-stack';
import { mapOfPerson } from '../core/back/ways-of-person';
import { goOnFrom } from '../core/ui/go-on-from';
import { isFocusFree } from '../core/ui/lost-focus';

const controls = ['a[href]', 'button', 'input', 'textarea', 'summary', '[tabindex]']
  .map((control) => `${control}:not([tabindex="-1"])`)
  .join();
const fields = 'input, textarea';
const overlays = ['Modal', 'Popover', 'Alert', 'ActionSheet'];
const maxPlaces = 50;
/** A list that was left may come from the server again, and a heading with its article. */
const looks = { every: 200, times: 50 };

/** A control of a page that was left; what it says finds it again where the page is made anew. */
interface Place {
  control: WeakRef<HTMLElement>;
  kind: string;
  says: string;
  /** Its number among those that say the same. */
  nth: number;
}

const wordsOf = (control: Element) => (control.ariaLabel ?? control.textContent).trim().slice(0, 200);

const alike = (page: Element, { kind, says }: Pick<Place, 'kind' | 'says'>) =>
  [...page.querySelectorAll<HTMLElement>(kind)].filter((control) => wordsOf(control) === says);

function placeOf(control: HTMLElement, page: Element): Place {
  const looksLike = { kind: control.localName, says: wordsOf(control) };
  // It may have gone with the list that it stood in.
  return { ...looksLike, control: new WeakRef(control), nth: Math.max(0, alike(page, looksLike).indexOf(control)) };
}

const isShown = (element: Element) => element.getClientRects().length > 0 && !element.closest('[aria-hidden="true"], [inert]');

function focusIn(page: Element, control: HTMLElement | null | undefined): boolean {
  if (!control || !page.contains(control) || !isShown(control)) return false;
  // A finger would call its keyboard over the page.
  if (control.matches(fields) && !matchMedia('(pointer: fine)').matches) return false;
  goOnFrom(control);
  return document.activeElement === control;
}

/** Screen readers read it out, and the Tab key goes on from there. */
function focusHeading(page: Element): void {
  const heading = [...page.querySelectorAll<HTMLElement>('h1')].find(isShown);
  if (heading && heading !== document.activeElement) goOnFrom(heading);
}

/**
 * Where the keyboard is when a page opens or what lay over it closes. Back leads to the control that was left, a new page
 * begins at its heading, and a page that takes the keyboard itself keeps it.
 */
export class KeyboardPlace {
  private readonly places = mapOfPerson<string, Place>();
  private pageLeft: Element | null = null;
  private page = document.querySelector('ion-router-outlet > .ion-page:not(.ion-page-hidden)');
  /** What the keyboard or a finger used last on this page. */
  private last: HTMLElement | null = null;
  /** Whether a page is being left, and for one where the user was before. */
  private leaving: 'ahead' | 'back' | null = null;
  private looking = new AbortController();

  constructor(private readonly router: Router) {
    const remember = (used: Element | null) => {
      if (used && this.page?.contains(used)) this.last = used as HTMLElement;
    };
    document.addEventListener('focusin', ({ target }) => isFocusFree() || remember(target as Element));
    const onClick = ({ target, detail }: MouseEvent) => {
      // Some browsers do not focus what is clicked.
      remember((target as Element).closest(controls));
      // A key pressed it. Controls that are locked while they work lose the focus.
      if (!detail && this.last) void this.look(undefined, false);
    };
    document.addEventListener('click', onClick, { capture: true });
    // Whoever goes on has a place.
    for (const kind of ['keydown', 'pointerdown']) {
      document.addEventListener(kind, () => this.looking.abort(), { capture: true, passive: true });
    }
    document.addEventListener('ionViewWillEnter', ({ target }) => this.enter(target as Element), { capture: true });
    for (const kind of overlays) document.addEventListener(`ion${kind}DidDismiss`, () => setTimeout(() => this.uncover()));
    // The tour and what is printed stand beside the app and take the focus with them.
    const beside = new MutationObserver((changes) => {
      const isGone = changes.some(({ removedNodes }) => removedNodes.length);
      // A field may have been left on purpose, to close what it had opened.
      if (isGone && this.last?.matches(`:not(${fields})`)) this.uncover(false);
    });
    beside.observe(document.body, { childList: true });
  }

  /** Call it when another address is on its way, before the focus is taken off the page. */
  leave(): void {
    this.looking.abort();
    this.pageLeft = this.page;
    const { trigger, extras } = this.router.currentNavigation() ?? {};
    const isBackButton = extras?.info === goingBack || extras?.info === goingUp;
    // It is no place: nobody who comes again wants to go back at once.
    if (isBackButton) this.last = null;
    const address = this.address();
    this.places.delete(address);
    if (this.page && this.last) this.places.set(address, placeOf(this.last, this.page));
    if (this.places.size > maxPlaces) this.places.delete([...this.places.keys()][0]);
    this.leaving = isBackButton || trigger === 'popstate' || extras?.replaceUrl ? 'back' : 'ahead';
  }

  /** Call it when the page stands. */
  arrive(): void {
    if (!this.leaving) return;
    const place = this.wantedPlace();
    this.leaving = null;
    void this.look(place);
  }

  private address(): string {
    return normalizeBackStackUrl(this.router.url);
  }

  /** A page that is still there looks as it was left, by whatever way it is reached. */
  private wantedPlace(): Place | undefined {
    const place = this.places.get(this.address());
    const isKept = this.page !== this.pageLeft && place?.control.deref()?.isConnected;
    return this.leaving === 'back' || isKept ? place : undefined;
  }

  /** Already while the page comes in, as the next key may come too. */
  private enter(page: Element): void {
    if (page.parentElement?.localName !== 'ion-router-outlet') return;
    this.page = page;
    this.last = null;
    const place = this.wantedPlace();
    if (place && isFocusFree()) focusIn(page, place.control.deref());
  }

  /** The screen kit gives the focus back to what opened an overlay, unless that has lost it before. */
  private uncover(orHeading = true): void {
    if (!this.leaving && isFocusFree()) void this.look(undefined, orHeading);
  }

  private async look(place?: Place, orHeading = true): Promise<void> {
    this.looking.abort();
    const { signal } = (this.looking = new AbortController());
    for (let times = 0; times < looks.times && !signal.aborted; times++) {
      if (this.page && isFocusFree() && !this.isBack(this.page, place) && orHeading) focusHeading(this.page);
      await new Promise((next) => setTimeout(next, looks.every));
    }
  }

  private isBack(page: Element, place: Place | undefined): boolean {
    if (!place) return focusIn(page, this.last);
    return focusIn(page, place.control.deref()) || focusIn(page, alike(page, place)[place.nth]);
  }
}
