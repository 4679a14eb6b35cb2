/*
 * Shows whether one graphic is bookmarked and switches that on a press. The bookmarks and the
 * saving state live in `GraphicBookmarksService`; the button itself only remembers whether the
 * book's bookmarks have been loaded. Until then, and during a save, it is disabled. A press by a
 * guest changes nothing and is passed on through `signIn`, which the surrounding component has to
 * handle.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { bookmark, bookmarkOutline } from 'ionicons/icons';
import { AuthService } from '../../core/session/auth.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import { GraphicBookmarksService } from '../../library/books/graphic-bookmarks.service';

/** The button that keeps a figure, table or film for later. Name it by `aria-label`. */
@Component({
  selector: 'button[appGraphicBookmark]',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    type: 'button',
    class: 't-tap',
    title: 'Bookmark',
    '[attr.aria-pressed]': 'isBookmarked()',
    '[disabled]': 'bookmarkSaving()',
    '(click)': 'toggleGraphicBookmark()',
  },
  template: `<ion-icon [name]="isBookmarked() ? 'bookmark' : 'bookmark-outline'" aria-hidden="true" />`,
})
export class GraphicBookmarkComponent implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly bookmarks = inject(GraphicBookmarksService);
  readonly appGraphicBookmark = input.required<GraphicBookmark>();
  /** A guest pressed it. */
  readonly signIn = output();

  protected readonly isBookmarked = computed(() => {
    // Reading the input here makes the button look up the state anew when it is given another
    // graphic.
    const { bookId, graphicId } = this.appGraphicBookmark();
    return this.bookmarks.isBookmarked(bookId, graphicId);
  });
  /** Before it is known whether the graphic is bookmarked, a press could do the opposite of what it shows. */
  private readonly isKnown = signal(false);
  protected readonly bookmarkSaving = computed(
    () => !this.isKnown() || this.bookmarks.isSaving(this.appGraphicBookmark().graphicId),
  );

  constructor() {
    // The template names the icons as text, so they must be registered before it is drawn.
    addIcons({ bookmark, bookmarkOutline });
  }

  ngOnInit(): void {
    // A required input has no value yet in the constructor, so loading has to wait for this hook.
    this.bookmarks.ensureLoaded(this.appGraphicBookmark().bookId).subscribe({ complete: () => this.isKnown.set(true) });
  }

  protected toggleGraphicBookmark(): void {
    // Asked at the press, so a sign-in since the button was drawn counts.
    if (this.auth.isAuthenticated) this.bookmarks.toggle(this.appGraphicBookmark()).subscribe();
    else this.signIn.emit();
  }
}
