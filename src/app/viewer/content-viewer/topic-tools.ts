/*
 * Offers the actions on the shown topic as a menu, and carries out its update, PDF export,
 * translation and graphics list. What is shown comes from the signals of `OpenTopic`: `named`
 * suffices for some entries, others need `text`, and they are read again when an entry is tapped.
 * Answers may come after the reader has moved on, so the update and the graphics list each take a
 * check from `latestRequest` before they wait and drop an outdated answer. `reset` must therefore
 * run whenever the page leaves a topic.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import {
  createOutline,
  documentOutline,
  gitCompareOutline,
  imagesOutline,
  languageOutline,
  peopleOutline,
  sparklesOutline,
  textOutline,
} from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { previousBackStackEntry } from '../../core/back/back-stack';
import { contentViewerFontScaleKey } from '../../core/settings/storage-keys';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { collectGraphicIds } from '../../toolkit/media/article-graphics';
import { buildContentOutlineUrl } from '../../toolkit/links/reader-routes';
import { ArticleAi } from '../../article/article-ai';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { titleOutside } from '../../article/edition-note';
import { NotesOpener } from '../../article/notes/open-notes';
import { PdfMaking } from '../../article/pdf/pdf-making';
import { ReaderBook } from '../../article/reader-book';
import type { ReadingLook } from '../../article/reading-look';
import { LinkFollower } from '../../article/taps/link-follower';
import { pdfTexts } from '../../article/texts';
import { VersionComparePicker } from '../../article/topic/version-compare-picker';
import { topicUpdateTexts, viewerTexts } from '../texts';
import type { TopicQuery } from '../topic-query';
import type { ShownArticle } from '../../article/shown-article';
import { OpenTopic, type LoadedTopic } from './open-topic';
import { TopicLinks } from './topic-links';

/** What the menu "Tools" and the toolbar offer for the shown topic. */
@Injectable()
export class TopicTools {
  private readonly ai = inject(ArticleAi);
  private readonly book = inject(ReaderBook);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly editions = inject(VersionComparePicker);
  private readonly links = inject(LinkFollower);
  private readonly notes = inject(NotesOpener);
  private readonly open = inject(OpenTopic);
  private readonly topicLinks = inject(TopicLinks);
  private readonly windows = inject(ArticleWindows);
  /**
   * Kept apart from `updates`, so that asking for graphics does not make a running update
   * outdated.
   */
  private readonly graphics = latestRequest();
  private readonly updates = latestRequest();
  readonly pdf = new PdfMaking();
  /**
   * Both a sign for the page and a lock: `updateThisTopic` refuses to start while it is true.
   */
  readonly topicUpdating = signal(false);

  /** Only a topic in a package can be older than the server's. */
  readonly canUpdateThisTopic = computed(() => {
    const isInPackage = this.book.offlineMode() === 'offline' && this.isReference();
    // The name is enough to offer the update; `updateThisTopic` still ends with false when
    // `topic()` is null.
    return isInPackage && this.connectivity.onlineSignal() && !!this.open.named();
  });

  /**
   * Ionicons finds an icon by name once it is registered. The menu writes the names with hyphens:
   * `documentOutline` here is 'document-outline' there.
   */
  constructor() {
    this.windows.loadTopicWindowsAhead();
    addIcons({
      createOutline,
      documentOutline,
      gitCompareOutline,
      imagesOutline,
      languageOutline,
      peopleOutline,
      sparklesOutline,
      textOutline,
    });
  }

  /**
   * Asks for the active book on each call instead of keeping the answer, so the menu fits the book
   * that is open when it is built.
   */
  isReference(): boolean {
    const book = this.book.resolveActiveBook();
    return this.books.isUptodate2Book(book.id, book);
  }

  /** The page shows another topic. */
  reset(): void {
    for (const requests of [this.graphics, this.updates]) requests.cancel();
    this.pdf.reset();
    // A cancelled update returns before it lowers this flag, so it has to be lowered here;
    // otherwise the next topic could not be updated.
    this.topicUpdating.set(false);
  }

  /**
   * Whether an entry is disabled is settled when the sheet opens and does not change while it
   * stands. The comparison is left out entirely for other books, not just disabled.
   */
  async openToolsMenu(query: TopicQuery, look: ReadingLook): Promise<void> {
    const { text, named } = this.open;
    // `Topic` ties the two functions together: `act` receives just what `find` yields, a topic
    // with its text from `text` or the mere name from `named`.
    const entry = <Topic>(label: string, icon: string, find: () => Topic | null, act: (topic: Topic) => unknown) => ({
      text: label,
      icon,
      disabled: !find(),
      // Returns nothing, so the sheet closes at once while the action goes on by itself; Ionic
      // would keep it open on false.
      handler: () => {
        // Another topic may be shown by the time an entry is tapped.
        const topic = find();
        if (topic) void act(topic);
      },
    });
    await this.dialogs.actionSheet({
      header: 'Tools',
      htmlAttributes: { dir: 'ltr' },
      buttons: [
        entry('Save as PDF', 'document-outline', text, (shown) => this.exportPdf(shown, look.fontScale())),
        entry(viewerTexts.graphics, 'images-outline', named, (topic) => this.onGraphicsClick(topic)),
        entry('Contributors', 'people-outline', named, (topic) => this.openContributors(topic)),
        ...(this.isReference()
          ? [
              entry('Compare with previous version', 'git-compare-outline', text, ({ contentId, html }) =>
                this.editions.open(contentId, html, this.book.readEdition()),
              ),
            ]
          : []),
        entry('Notes', 'create-outline', named, (topic) => this.notes.openNotesModal(topic)),
        entry('Font family', 'text-outline', text, () => look.openFontFamilyPicker()),
        entry('Summarize in Persian', 'sparkles-outline', text, () => this.ai.summarizeContent('fa')),
        entry('Summarize in English', 'sparkles-outline', text, () => this.ai.summarizeContent('en')),
        entry('Translate to Persian', 'language-outline', text, () => this.translateContent(query, look)),
        { text: 'Close', role: 'cancel' },
      ],
    });
  }

  async translateContent(query: TopicQuery, look: ReadingLook): Promise<void> {
    const topic = this.open.topic();
    if (!topic) return;
    const { bookId, bookTitle, contentId, title } = topic;
    const { fromOutline, fromToc, tocPath, archiveFolderName } = query;
    // The way back when the previous page will not do. It carries the query's origin along, so the
    // outline opens in the same context.
    const outline = buildContentOutlineUrl(bookId, contentId, title, { fromToc, tocPath, archiveFolderName });
    // The previous page is the way back unless the topic was opened from the outline, there is no
    // such page, or it is itself a translation, which would send the reader round in a circle. In
    // these three cases `outline` is used.
    const before = previousBackStackEntry();
    await this.ai.translateContent({
      bodyShell: 'content-viewer',
      returnUrl: !fromOutline && before && !before.includes('/content-translate') ? before : outline,
      fontScaleStorageKey: contentViewerFontScaleKey,
      fontFamilyId: look.fontFamilyId(),
      bookTitle,
      bookType: 'uptodate2',
      outlineContentId: contentId,
      outlineTitle: title,
      fromOutline,
    });
  }

  /** Brings the topic up to date inside the package. Ends with true when the page should show it anew. */
  async updateThisTopic(): Promise<boolean> {
    const topic = this.open.topic();
    // These checks and the raising of the flag run before the first wait, so two quick taps cannot
    // both get through.
    if (!topic || !this.canUpdateThisTopic() || this.topicUpdating()) return false;
    const isCurrent = this.updates.begin();
    this.topicUpdating.set(true);
    const { bookId, contentId, version } = topic;
    // A rejected request, or one that ends without an answer, becomes an ordinary failed answer,
    // so the code below has one path and the flag is lowered after an error too.
    const answer = await firstValueFrom(this.books.updateThisTopic(bookId, contentId, version, this.book.options())).catch(
      () => ({ success: false, alreadyLatest: false, error: topicUpdateTexts.failed }),
    );
    // Leaves the flag alone: `reset` has lowered it already, and by now it may belong to an update
    // of the next topic.
    if (!isCurrent()) return false;
    this.topicUpdating.set(false);
    const said = answer.alreadyLatest ? topicUpdateTexts.isLatest : topicUpdateTexts.done;
    // `||` also passes over an empty error text. An answer of `{ success: false, error: 'Busy' }`
    // shows 'Busy'; without `error` it shows the general failure text.
    const message = answer.success ? said : answer.error || topicUpdateTexts.failed;
    void this.dialogs.toast(message, { duration: 2800, color: answer.success ? 'success' : 'danger' });
    // A topic that was current already counts as a success in the toast but gives false, since
    // there is nothing new to show.
    return answer.success && !answer.alreadyLatest;
  }

  private async exportPdf(topic: LoadedTopic, fontScale: number): Promise<void> {
    const { bookId, contentId, html: htmlContent } = topic;
    // Sends the HTML of the topic as loaded. The book's options are spread last, so they win over
    // a field of the same name.
    const request = {
      bookId,
      contentId,
      contentTitle: titleOutside(topic),
      htmlContent,
      bookType: 'uptodate2',
      fontScale,
      outlineContentId: contentId,
      ...this.book.options(),
    };
    // `make` supplies the abort signal, hence a function and not a running request. With a default
    // value, a download that ends without a result gives undefined instead of rejecting.
    const deliver = (signal: AbortSignal) =>
      firstValueFrom(this.books.downloadContentPdf({ ...request, signal }), { defaultValue: undefined });
    await this.pdf.make(deliver, pdfTexts.exportFailed);
  }

  /** All graphics of the topic: those that its text names and those that the library knows. */
  private async onGraphicsClick(topic: ShownArticle): Promise<void> {
    const isCurrent = this.graphics.begin();
    // If the library cannot be asked, the list falls back to the graphics that the text names.
    const known = await firstValueFrom(this.books.loadContentGraphics(topic.bookId, topic.contentId, this.book.options())).catch(
      () => [],
    );
    // Outdated after a second tap or a `reset`; without this the window could open over another
    // topic.
    if (!isCurrent()) return;
    // The text's graphics come first in their order, then those that the library adds; the Set
    // drops repeats. With a and b in the text and b and c known, the list is a, b, c. Without a
    // text the library's list stands alone.
    const ids = [...new Set([...collectGraphicIds(this.open.topic()?.html ?? ''), ...known])];
    await this.windows.openGraphics(viewerTexts.graphics, ids, this.topicLinks.openingArticle(topic));
  }

  /** Without a text nothing else could name them. */
  private openContributors(topic: ShownArticle): Promise<void> {
    return this.open.text()
      ? this.links.openContributors()
      : this.windows.openContributors(this.topicLinks.openingArticle(topic), async () => false);
  }
}
