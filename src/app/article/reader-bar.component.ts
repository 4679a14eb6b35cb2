/*
 * Draws the row of tools over an article and passes each tap on to whoever owns the state. Theme
 * and bookmark belong to injected services, text size to the `look` that the page hands in, and
 * the way back is left to the page through an output. The bar keeps no state of its own: icons,
 * labels and disabled buttons follow the signals of those owners.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, model, output, ViewEncapsulation } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBackOutline, bookmark, bookmarkOutline, moonOutline, searchOutline, sunnyOutline } from 'ionicons/icons';
import { topNavTexts } from '../account/texts';
import { ThemeService } from '../core/ui/theme.service';
import { ToolButtonComponent } from '../core/ui/tool-button.component';
import { ArticleBookmark } from './article-bookmark';
import type { ReadingLook } from './reading-look';
import type { ShownArticle } from './shown-article';

/** The toolbar over an article. What only one page offers stands in it as content: `class="last"` keeps to the far end. */
@Component({
  selector: 'app-reader-bar',
  imports: [ToolButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // What stands in it as content is placed from here.
  encapsulation: ViewEncapsulation.None,
  host: { class: 't-bar t-fit' },
  template: `
    <button appTool="Back" icon="arrow-back-outline" (click)="back.emit()"></button>
    <button [appTool]="themeLabel()" [icon]="isDark() ? 'sunny-outline' : 'moon-outline'" (click)="toggleTheme()"></button>
    <button
      appTool="Bookmark"
      [icon]="bookmarks.isBookmarked() ? 'bookmark' : 'bookmark-outline'"
      [on]="bookmarks.isBookmarked()"
      [attr.aria-pressed]="bookmarks.isBookmarked()"
      [disabled]="!article() || bookmarks.bookmarkSaving()"
      (click)="bookmarks.toggleBookmark(article()!)"
    ></button>
    <button
      appTool="Decrease font size"
      letters="A-"
      [disabled]="isLoading() || !look().canDecreaseFont()"
      (click)="look().decreaseFontSize()"
    ></button>
    <button
      appTool="Increase font size"
      letters="A+"
      [disabled]="isLoading() || !look().canIncreaseFont()"
      (click)="look().increaseFontSize()"
    ></button>
    <button
      appTool="Search in article"
      icon="search-outline"
      [on]="searchOpen()"
      [attr.aria-expanded]="searchOpen()"
      [disabled]="!canSearch()"
      (click)="searchOpen.set(!searchOpen())"
    ></button>
    <ng-content />
  `,
  styles: `
    app-reader-bar.t-bar {
      gap: 2px;
      /* The last tools must not lie outside the smallest phones. */
      .t-tap {
        flex: 0 1 44px;
        min-width: 32px;
      }
      .translate {
        margin-inline-start: auto;
      }
      .last {
        margin-inline: auto -11px;
      }
      .translate + .last {
        margin-inline-start: 0;
      }
    }
  `,
})
export class ReaderBarComponent {
  private readonly theme = inject(ThemeService);
  /**
   * The template gives it `article()!`, which holds because the button is disabled while `article`
   * is null. It is disabled during a save too, so a second tap cannot start another.
   */
  protected readonly bookmarks = inject(ArticleBookmark);
  /** What a bookmark is kept under; null while nothing can be bookmarked. */
  readonly article = input.required<ShownArticle | null>();
  /**
   * Shared with the page: the buttons call its methods directly, and its signals disable A- or A+
   * where the scale ends.
   */
  readonly look = input.required<ReadingLook>();
  readonly isLoading = input.required<boolean>();
  readonly canSearch = input.required<boolean>();
  /**
   * Two-way, since the button flips it here and the page may set it as well.
   */
  readonly searchOpen = model.required<boolean>();
  readonly back = output();
  protected readonly isDark = this.theme.isDark;
  /**
   * Names what a tap brings, not what is there: in the dark it is the day text, beside the sun
   * icon.
   */
  protected readonly themeLabel = computed(() => (this.isDark() ? topNavTexts.day : topNavTexts.night));

  constructor() {
    // Registers each icon under its kebab-case name too, so `arrowBackOutline` answers to
    // `arrow-back-outline` in the template. A new icon there has to be added here.
    addIcons({ arrowBackOutline, bookmark, bookmarkOutline, moonOutline, searchOutline, sunnyOutline });
  }

  protected toggleTheme(): void {
    this.theme.toggle();
  }
}
