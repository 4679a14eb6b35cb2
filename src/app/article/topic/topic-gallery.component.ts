/*
 * Loads the panels of a topic's graphics and shows them in a modal, with taps on films, pictures
 * and links led to the right place. On start the ids are loaded once, and every panel is prepared
 * by shownAs before it reaches the signal that holds the list. In Persian the list is first filled
 * with what is at hand, then each panel is replaced in place as its translation arrives. Work that
 * goes on after an await asks isOpen before it writes to a signal. Clicks are handled on the host,
 * since the panels' markup comes as HTML without listeners of its own.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  signal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline, playOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { openExternalUrl } from '../../core/links/open-external-url';
import { describeVideoUrl } from '../../core/platform/download-server';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService } from '../../core/ui/dialogs.service';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { countPersianLetters } from '../../content_ai/markup/english-text';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { GraphicPanel } from '../../library/records/content-records';
import { wrapContentTables } from '../../toolkit/chapter-layout/wrap-tables';
import { markEnglishIslands } from '../../toolkit/html/english-islands';
import { readHtml } from '../../toolkit/html/read-html';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { leadsOutside } from '../../toolkit/links/classify-link';
import { linkAt } from '../../toolkit/links/link-attributes';
import { setPictureWords } from '../../toolkit/media/picture-words';
import { mediaTexts } from '../../toolkit/texts';
import { resolveVideoLinkClick, resolveVideoPlayerClick, type VideoLinkTarget } from '../../toolkit/media/video-click';
import { htmlHasTable } from '../../toolkit/tables/find-table';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import type { EditionNote } from '../edition-note';
import { EditionNoteComponent } from '../edition-note.component';
import { GraphicBookmarkComponent } from '../figures/graphic-bookmark.component';
import type { ViewedImage } from '../figures/image-viewer.component';
import { pressByKeyboard } from '../press-by-keyboard';
import { galleryTexts, videoTexts } from '../texts';
import { wantsToSignIn } from '../ways/sign-in-from-window';
import { graphicBookmarkOf, type MarkedArticle } from './graphic-bookmark';
import { pictureOfPanel } from './panel-picture';
import { TableToolsComponent } from './table-tools.component';

/**
 * Direction is kept for each panel, not for the gallery, because translated and English panels can
 * stand side by side.
 */
interface ShownPanel extends GraphicPanel {
  direction: 'rtl' | 'ltr';
  hasTable: boolean;
}

/** What the gallery says while and when it has nothing to show. */
export interface GalleryTexts {
  /**
   * Stands in the status label until the panels have come. The text none is for an empty list of
   * ids, failed for an answer without anything to show.
   */
  loading: string;
  none: string;
  failed: string;
}

/** Figures, tables and films of a topic. In a Persian text they show in English at once and turn Persian one after another. */
@Component({
  selector: 'app-topic-gallery',
  imports: [
    FailureNoticeComponent,
    EditionNoteComponent,
    GraphicBookmarkComponent,
    IonIcon,
    IonSpinner,
    MixedTextDirective,
    SafeHtmlDirective,
    TableToolsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: {
    '[dir]': "language() === 'fa' ? 'rtl' : 'ltr'",
    '(click)': 'follow($event)',
    '(keydown)': 'pressByKeyboard($event)',
  },
  templateUrl: './topic-gallery.component.html',
  styleUrl: './topic-gallery.component.css',
})
export class TopicGalleryComponent implements OnInit {
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly dialogs = inject(DialogsService);
  private readonly loading = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly title = input('');
  readonly ids = input.required<readonly string[]>();
  readonly context = input.required<ContentAiContext>();
  /** How the article's book is read; its graphics come the same way. */
  readonly options = input<BookRequestOptions>({});
  readonly edition = input<EditionNote | null>(null);
  readonly language = input<'en' | 'fa'>('en');
  readonly texts = input<GalleryTexts>(galleryTexts);
  /** What bookmarks of its graphics are kept under; without it there are none. */
  readonly markedArticle = input<MarkedArticle | null>(null);
  /** Shows a film over the gallery. `graphicId` names the panel that it came from. */
  readonly openVideo = input.required<(video: VideoLinkTarget, graphicId?: string) => void>();
  readonly openImage = input.required<(image: ViewedImage, graphicId: string) => void>();

  protected readonly pressByKeyboard = pressByKeyboard;
  protected readonly graphicModalTitle = signal('');
  protected readonly graphicPanels = signal<readonly ShownPanel[]>([]);
  protected readonly graphicStatusLabel = signal('');
  protected readonly graphicError = signal('');
  /** One table at a time is copied or saved. */
  protected readonly graphicTableBusy = signal(false);
  /**
   * Null for an empty gallery as well as for one with several panels.
   */
  protected readonly onlyPanel = computed(() => (this.graphicPanels().length === 1 ? this.graphicPanels()[0] : null));

  constructor() {
    addIcons({ closeOutline, playOutline });
    // Pictures tell nobody around them, but who asked before them hears it.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'error',
      ({ target }) => this.tellMissing(target as HTMLElement),
      true,
    );
  }

  async ngOnInit(): Promise<void> {
    this.graphicModalTitle.set(this.title());
    // Without ids nothing is requested, and the notice shows at once.
    if (!this.ids().length) {
      this.graphicError.set(this.texts().none);
      return;
    }
    const isOpen = this.loading.begin();
    this.graphicStatusLabel.set(this.texts().loading);
    const panels = await this.load();
    if (!isOpen()) return;
    this.graphicStatusLabel.set('');
    // One panel with content is enough to show the gallery. The empty ones stay in the list, so
    // that each can say that it did not come.
    if (!panels.some(hasContent)) this.graphicError.set(this.texts().failed);
    else if (this.language() === 'fa') await this.showInPersian(panels, isOpen);
    else this.graphicPanels.set(panels.map((panel) => shownAs(panel, panel.html)));
  }

  protected close(): void {
    void this.modal?.dismiss();
  }

  protected signIn(): void {
    // The value goes along as the modal's result, by which whoever opened it can tell this from a
    // plain close.
    void this.modal?.dismiss(wantsToSignIn);
  }

  /** A table that is saved as a picture says nothing else of its edition. */
  protected fileNameOf({ title }: GraphicPanel): string {
    const edition = this.edition();
    // A panel without a title takes that of the gallery. Title "Dosing" with edition text "June
    // 2025" gives "Dosing (June 2025)".
    const name = title || this.graphicModalTitle();
    return edition ? `${name} (${edition.text})` : name;
  }

  protected bookmarkOf({ id, title, isMovie }: GraphicPanel) {
    // Without an article or a graphic id there is nothing to keep a bookmark under, so the answer
    // is null.
    const article = this.markedArticle();
    return article && id
      ? graphicBookmarkOf(article, id, title || this.graphicModalTitle(), isMovie ? 'video' : 'graphic')
      : null;
  }

  protected onMoviePosterClick({ id, videoFile, imageUrl: posterUrl, title }: GraphicPanel): void {
    if (videoFile) this.openVideo()({ videoFile, posterUrl, title }, id);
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
    const anchor = linkAt(tapped);
    // Stills of films are left out here, so that a tap on one never opens as a picture.
    const image = tapped.closest<HTMLImageElement>('.content-graphic-gallery img:not(.content-video-poster, .film img)');
    // Taps on anything else, such as the gallery's own buttons, keep their normal effect.
    if (!video && !anchor && !image) return;
    // Also holds for links that lead nowhere from here: the tap is swallowed, or the browser would
    // follow the publisher's address inside the app.
    event.preventDefault();
    const href = anchor?.getAttribute('href') ?? '';
    // The order decides when several match: a film comes before a picture, and a picture before
    // the link around it. A linked picture is therefore enlarged and its address not opened.
    if (video) this.openVideo()(video);
    else if (image) this.openImagePreview(image);
    else if (leadsOutside(href)) void openExternalUrl(href, { navigateCurrentTabFallback: false });
  }

  private openImagePreview(image: HTMLImageElement): void {
    const picture = pictureOfPanel(image, this.graphicModalTitle());
    if (!picture) return;
    const { title, src, graphicId } = picture;
    // Only handed over here, not called: the graphic is requested when the viewer asks for it. The
    // result is undefined if no graphic comes back.
    const load = async () => {
      const [asset] = await firstValueFrom(
        this.books.loadGraphics(this.context().bookId, graphicId, [graphicId], this.options()),
      );
      return asset?.url;
    };
    this.openImage()({ src, load, caption: title, fileName: title }, graphicId);
  }

  private async load(): Promise<GraphicPanel[]> {
    const loaded = this.books.loadGraphicPanels(this.context().bookId, this.ids(), this.options());
    // A failed request becomes an empty list, which ngOnInit then reports with the failed text.
    const panels = await firstValueFrom(loaded).catch(() => []);
    // A film with a still picture loses its HTML, so it is shown by the still alone and has no
    // table tools even if that HTML held a table.
    return panels.map((panel) => (panel.isMovie && panel.imageUrl ? { ...panel, html: undefined } : panel));
  }

  /** A tap on its place asks for it once more. */
  private tellMissing(picture: HTMLElement): void {
    // The listener hears failed loads of all elements inside the gallery, not only of pictures.
    if (!picture.matches('img')) return;
    const number = picture.getAttribute('src') ?? '';
    // A src of digits only, such as "5572", is a graphic's number. It has to be saved before src
    // is removed below, as it is what a later tap asks for. A number already noted is kept.
    if (/^\d+$/.test(number)) picture.dataset['imageId'] ||= number;
    picture.removeAttribute('src');
    // Stills inside a film lose their broken src too, but get no words in their place.
    if (picture.closest('.film')) return;
    setPictureWords(picture, mediaTexts.pictureMissing(picture.getAttribute('alt') ?? ''));
  }

  private async showInPersian(panels: readonly GraphicPanel[], isOpen: () => boolean): Promise<void> {
    // Read without waiting, so panels translated earlier appear in Persian from the first moment.
    const known = panels.map((panel) => this.alreadyPersian(panel));
    this.graphicPanels.set(panels.map((panel, place) => shownAs(panel, known[place] || panel.html)));
    // Panels without HTML count as known, so a gallery of films alone does not announce a
    // translation.
    const isAllKnown = panels.every(({ html }, place) => !html || known[place]);
    this.graphicStatusLabel.set(isAllKnown ? '' : galleryTexts.translating);
    // Each task writes its own result as soon as it is done. Waiting for all of them only serves
    // to clear the status label.
    await Promise.all([this.translateTitle(isOpen), ...panels.map((panel, place) => this.translatePanel(panel, place, isOpen))]);
    if (isOpen()) this.graphicStatusLabel.set('');
  }

  private alreadyPersian({ id, html }: GraphicPanel): string | null {
    return html ? this.contentAi.peekGraphicHtmlMemoryCache(html, id, this.context()) : null;
  }

  private async translateTitle(isOpen: () => boolean): Promise<void> {
    const title = await this.contentAi.translateLabelQuietly(this.title(), this.context());
    // An empty translation leaves the English title standing.
    if (isOpen() && title) this.graphicModalTitle.set(title);
  }

  private async translatePanel(panel: GraphicPanel, place: number, isOpen: () => boolean): Promise<void> {
    const { id, html = '' } = panel;
    const [title, persian] = await Promise.all([
      this.contentAi.translateLabelQuietly(panel.title, this.context()),
      this.contentAi.translateGraphicHtmlQuietly(html, id, this.context()),
    ]);
    if (!isOpen()) return;
    // Title and HTML fall back separately, so a panel may end up with a Persian title over English
    // content.
    const translated = shownAs({ ...panel, title: title || panel.title }, persian || html);
    // Replaced by position, so the order stays the same whichever translation ends first. update
    // starts from the newest list and thus keeps panels that others have already replaced.
    this.graphicPanels.update((panels) => panels.map((shown, at) => (at === place ? translated : shown)));
  }
}

const hasContent = ({ html, imageUrl, isMovie }: GraphicPanel) => !!(html || imageUrl || isMovie);

/**
 * Prepares HTML in a separate document before it is shown. Missing HTML is read as empty text.
 */
function shownAs(panel: GraphicPanel, html: string | undefined): ShownPanel {
  const page = readHtml(html ?? '');
  wrapContentTables(page.body);
  // Makes pictures reachable by keyboard, where the host's keydown handler takes over.
  for (const image of page.querySelectorAll('img:not(.content-video-poster)')) image.setAttribute('tabindex', '0');
  // A single Persian letter turns the panel right to left. A table with only "500 mg" has none and
  // stays left to right.
  const isPersian = countPersianLetters(page.body.textContent) > 0;
  if (isPersian) markEnglishIslands(page);
  return { ...panel, html: page.body.innerHTML, direction: isPersian ? 'rtl' : 'ltr', hasTable: htmlHasTable(html) };
}
