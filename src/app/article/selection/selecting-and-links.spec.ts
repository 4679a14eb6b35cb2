/*
 * Runs the real selection menu over an article with one link and checks which taps it claims. The
 * steps build on each other: the menu, the page's selection and the memory of an ended selection
 * carry over from one tap to the next.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/session/auth.service';
import { ArticleHighlights } from './article-highlights';
import { SelectionMenuComponent } from './selection-menu.component';

it('a tap follows a link unless it selects text or ends a selection', async () => {
  document.body.innerHTML = '<article class="book-content-body"><p>Give calcium <a href="#x">at once</a></p></article>';
  const body = document.querySelector('article')!;
  const link = body.querySelector('a')!;
  TestBed.configureTestingModule({
    providers: [
      { provide: ArticleHighlights, useValue: {} },
      { provide: AuthService, useValue: { isAuthenticated: true, sessionSignal: () => ({}) } },
    ],
  });
  const menu = TestBed.createComponent(SelectionMenuComponent);
  menu.componentRef.setInput('body', body);
  // The menu starts listening to the article in an effect, which must have run before the first
  // selection.
  await menu.whenStable();
  /** Whether the menu claims the tap, and whether it stops what the browser would do. */
  const tap = ({ endsSelection = false } = {}) => {
    let claimed = false;
    link.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
    // The selection must still stand at the pointerdown and be gone at the click; otherwise the
    // pointerdown would already forget it.
    if (endsSelection) document.getSelection()!.removeAllRanges();
    const event = new MouseEvent('click', { bubbles: true, cancelable: true });
    body.addEventListener('click', (tapped) => (claimed = menu.componentInstance.claimsTap(tapped)), { once: true });
    link.dispatchEvent(event);
    return { claimed, stopped: event.defaultPrevented };
  };

  const isOpen = () => menu.componentInstance.highlightToolbarOpen();
  const select = async (element: Element) => {
    document.getSelection()!.selectAllChildren(element);
    // Browsers tell of a selection with the next frame, which a page behind others gets late.
    await vi.waitFor(() => expect(isOpen()).toBe(true), 5000);
  };

  expect(tap()).toEqual({ claimed: false, stopped: false });

  await select(body);
  expect(tap()).toEqual({ claimed: true, stopped: false });

  // Without this the menu would still be open, and the wait in `select` would end before the new
  // selection was noticed.
  menu.componentInstance.close();
  await select(link);
  expect(tap({ endsSelection: true })).toEqual({ claimed: true, stopped: true });
  expect(isOpen()).toBe(false);
  // The tap before has used up the claim.
  expect(tap()).toEqual({ claimed: false, stopped: false });

  // The notes, for one, take the selection away.
  await select(link);
  document.getSelection()!.removeAllRanges();
  // Here the pointerdown finds no selection, so the link is followed, and the same tap closes the
  // menu.
  expect(tap()).toEqual({ claimed: false, stopped: false });
  expect(isOpen()).toBe(false);
});
