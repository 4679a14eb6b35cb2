/*
 * Shows the graphics of a topic in a sheet and replaces their English with Persian as translations
 * arrive. Opening it loads the panels, shows each at once, from the translation cache where
 * possible, and then starts the translations of the title and of all panels together. Each result
 * is written into its panel's place, so the list must keep its order and length after it is first
 * set. A check from the request guard is asked after the waits, so that late answers change
 * nothing. Taps on links and films are caught on the host element.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal, ViewEncapsulation, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline, playOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { openExternalUrl } from '../../core/links/open-external-url';
import { describeVideoUrl } from '../../core/platform/download-server';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { countPersianLetters } from '../../content_ai/markup/english-text';
import { BookService } from '../../library/books/book.service';
import type { GraphicPanel } from '../../library/records/content-records';
import { wrapContentTables } from '../../toolkit/chapter-layout/wrap-tables';
import { markEnglishIslands } from '../../toolkit/html/english-islands';
import { readHtml } from '../../toolkit/html/read-html';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { leadsOutside } from '../../toolkit/links/classify-link';
import { resolveVideoLinkClick, resolveVideoPlayerClick, type VideoLinkTarget } from '../../toolkit/media/video-click';
import { galleryTexts as texts, videoTexts } from '../texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/**
 * The direction is worked out from the text that is really shown, so it can differ between panels
 * of one gallery while some are still English.
 */
interface ShownPanel extends GraphicPanel {
  direction: 'rtl' | 'ltr';
}

/** Figures, tables and films of a topic. They show in English at once and turn Persian one after another. */
@Component({
  selector: 'app-persian-gallery',
  imports: [IonIcon, IonSpinner, MixedTextDirective, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'rtl', '(click)': 'follow($event)' },
  templateUrl: './persian-gallery.component.html',
  styleUrl: './persian-gallery.component.css',
})
export class PersianGalleryComponent implements OnInit {
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly dialogs = inject(DialogsService);
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly title = input('');
  readonly ids = input.required<readonly string[]>();
  readonly context = input.required<ContentAiContext>();
  /** Shows a film over the gallery. */
  readonly openVideo = input.required<(video: VideoLinkTarget) => void>();

  protected readonly graphicModalTitle = signal('');
  protected readonly graphicPanels = signal<readonly ShownPanel[]>([]);
  protected readonly graphicStatusLabel = signal('');
  protected readonly graphicError = signal('');

  constructor() {
    addIcons({ closeOutline, playOutline });
  }

  async ngOnInit(): Promise<void> {
    this.graphicModalTitle.set(this.title());
    // An empty list ends here with its own message, before any request is begun.
    if (!this.ids().length) {
      this.graphicError.set(texts.none);
      return;
    }
    const isOpen = this.loading.begin();
    this.graphicStatusLabel.set(texts.loading);
    const panels = await this.load();
    if (!isOpen()) return;
    if (!panels.length) {
      this.graphicStatusLabel.set('');
      this.graphicError.set(texts.failed);
      return;
    }
    // Kept apart from the panels, since both the first drawing and the status label need to know
    // which ones were cached.
    const known = panels.map((panel) => this.alreadyPersian(panel));
    this.graphicPanels.set(panels.map((panel, place) => shownAs(panel, known[place] || panel.html)));
    // A panel without html has nothing to translate and counts as done. With one plain picture,
    // one cached table and one uncached table, the third makes this false and the label stays on
    // "translating".
    const isAllKnown = panels.every(({ html }, place) => !html || known[place]);
    this.graphicStatusLabel.set(isAllKnown ? '' : texts.translating);
    // All requests run side by side, and each puts its own result on the screen when it arrives.
    // This also runs when all html was cached, because the titles still have to be translated.
    await Promise.all([this.translateTitle(isOpen), ...panels.map((panel, place) => this.translatePanel(panel, place, isOpen))]);
    if (isOpen()) this.graphicStatusLabel.set('');
  }

  protected close(): void {
    void this.modal?.dismiss();
  }

  /**
   * A film without a file cannot be played, so the reader gets a message with a description of
   * what was missing.
   */
  protected onMoviePosterClick({ videoFile, imageUrl: posterUrl, title }: GraphicPanel): void {
    if (videoFile) this.openVideo()({ videoFile, posterUrl, title });
    else
      void this.dialogs.inform(
        videoTexts.notAvailable,
        describeVideoUrl(this.context().bookId, '', 'videoFile missing in graphic panel'),
      );
  }

  /** Panels come with the publisher's own links, of which only films and addresses lead anywhere from here. */
  protected follow(event: Event): void {
    const tapped = event.target as Element;
    const video = resolveVideoLinkClick(tapped) ?? resolveVideoPlayerClick(tapped);
    const anchor = tapped.closest('a');
    // A tap on plain content returns before preventDefault, so its normal behaviour is kept.
    if (!video && !anchor) return;
    // Stops the browser for every link, including those that lead nowhere from here; otherwise it
    // would follow the publisher's href and leave the page.
    event.preventDefault();
    const href = anchor?.getAttribute('href') ?? '';
    if (video) this.openVideo()(video);
    else if (leadsOutside(href)) void openExternalUrl(href, { navigateCurrentTabFallback: false });
  }

  private async load(): Promise<GraphicPanel[]> {
    const loaded = this.books.loadGraphicPanels(this.context().bookId, this.ids());
    const panels = await firstValueFrom(loaded).catch(() => []);
    // A film that has a poster loses its html here and so counts as having nothing to translate.
    // The filter comes after that and drops panels with neither html, picture nor film; a failed
    // request also ends as an empty list.
    return panels
      .map((panel) => (panel.isMovie && panel.imageUrl ? { ...panel, html: undefined } : panel))
      .filter(({ html, imageUrl, isMovie }) => html || imageUrl || isMovie);
  }

  private alreadyPersian({ id, html }: GraphicPanel): string | null {
    return html ? this.contentAi.peekGraphicHtmlMemoryCache(html, id, this.context()) : null;
  }

  private async translateTitle(isOpen: () => boolean): Promise<void> {
    const title = await this.contentAi.translateLabelQuietly(this.title(), this.context());
    // An empty answer keeps the title that ngOnInit set from the input.
    if (isOpen() && title) this.graphicModalTitle.set(title);
  }

  private async translatePanel(panel: GraphicPanel, place: number, isOpen: () => boolean): Promise<void> {
    const { id, html = '' } = panel;
    // The panel's title and its html are awaited together, so that the panel changes once and not
    // in two steps.
    const [title, persian] = await Promise.all([
      this.contentAi.translateLabelQuietly(panel.title, this.context()),
      this.contentAi.translateGraphicHtmlQuietly(html, id, this.context()),
    ]);
    if (!isOpen()) return;
    // Built from the loaded panel and not from the shown one, whose html has already been through
    // shownAs. Where a translation is missing, the English title or html stays.
    const translated = shownAs({ ...panel, title: title || panel.title }, persian || html);
    // Makes a new array, which the signal needs to notice the change, and swaps just the panel at
    // this place; results that others wrote meanwhile are kept.
    this.graphicPanels.update((panels) => panels.map((shown, at) => (at === place ? translated : shown)));
  }
}

function shownAs(panel: GraphicPanel, html: string | undefined): ShownPanel {
  const page = readHtml(html ?? '');
  wrapContentTables(page.body);
  // A single Persian letter is enough to turn the panel right to left. A failed translation leaves
  // English html, which has none and stays left to right, as does a panel without html.
  const isPersian = countPersianLetters(page.body.textContent) > 0;
  // Done only in Persian text, where English pieces are the exception; it has to precede reading
  // innerHTML below, or the marks would be lost.
  if (isPersian) markEnglishIslands(page);
  return { ...panel, html: page.body.innerHTML, direction: isPersian ? 'rtl' : 'ltr' };
}
