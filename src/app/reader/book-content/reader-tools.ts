/*
 * Builds the "Tools" menu for the shown article and carries out or hands on what its entries ask
 * for. Most entries look the article up in OpenArticle when they are tapped and pass it to the
 * service that does the work. A PDF export runs from exportPdf through PdfMaking to makePdf, which
 * builds the HTML and sends it to BookService together with the book and its offline mode. The
 * state of an export, including its error text, lives in the `pdf` field. Translation and export
 * are also open to callers outside the menu, which pass the article themselves.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { createOutline, documentOutline, languageOutline, newspaperOutline, sparklesOutline, textOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { isNativeMobile } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { bookContentFontScaleKey } from '../../core/settings/storage-keys';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { bookTypeOf } from '../../library/records/book-kinds';
import { pdfTexts } from '../../article/texts';
import { titleOutside } from '../../article/edition-note';
import { NotesOpener } from '../../article/notes/open-notes';
import type { ReadingLook } from '../../article/reading-look';
import { ArticleAi } from '../../article/article-ai';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { PdfMaking } from '../../article/pdf/pdf-making';
import { ArticlePictures } from './article-pictures';
import { OpenArticle, type LoadedArticle } from './open-article';
import { ReaderBook } from '../../article/reader-book';

/** What the menu "Tools" offers for the shown article. */
@Injectable()
export class ReaderTools {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly dialogs = inject(DialogsService);
  private readonly book = inject(ReaderBook);
  private readonly open = inject(OpenArticle);
  private readonly pictures = inject(ArticlePictures);
  private readonly notes = inject(NotesOpener);
  private readonly ai = inject(ArticleAi);
  private readonly articlePdf = inject(ArticlePdf);
  private readonly router = inject(Router);
  /**
   * Made here and not injected, so each ReaderTools has its own export state.
   */
  readonly pdf = new PdfMaking();

  constructor() {
    // The menu below names its icons by string, so each must be registered first: documentOutline
    // becomes 'document-outline'. An icon added to the menu needs an entry here too.
    addIcons({ createOutline, documentOutline, languageOutline, newspaperOutline, sparklesOutline, textOutline });
  }

  async openToolsMenu(look: ReadingLook): Promise<void> {
    // Read once, as the menu opens, to settle whether "View article PDF" is listed. The handler
    // passes the pdfId of the article shown at the tap.
    const pdfId = this.open.article()?.pdfId;
    // Also a snapshot: an error present at opening disables each entry built by withArticle, while
    // Notes and Close stay usable.
    const disabled = !!this.open.error();
    // Another article may be shown by the time an entry is tapped.
    const withArticle = (act: (shown: LoadedArticle) => unknown) => ({
      disabled,
      // Does nothing when no article is shown at the tap. It returns nothing either, so the menu
      // is not handed the promise of a long action such as an export.
      handler: () => {
        const shown = this.open.article();
        if (shown) void act(shown);
      },
    });
    // Spreading withArticle into an entry supplies both `disabled` and `handler`. An entry written
    // without it, such as Notes, has to check for its article itself.
    await this.dialogs.actionSheet({
      header: 'Tools',
      htmlAttributes: { dir: 'ltr' },
      buttons: [
        { text: 'Save as PDF', icon: 'document-outline', ...withArticle((shown) => this.exportPdf(shown, look.fontScale())) },
        ...(pdfId
          ? [
              {
                text: 'View article PDF',
                icon: 'newspaper-outline',
                ...withArticle((shown) => this.articlePdf.openArticlePdf(shown.bookId, shown.pdfId)),
              },
            ]
          : []),
        { text: 'Notes', icon: 'create-outline', handler: () => this.openNotes() },
        { text: 'Font family', icon: 'text-outline', ...withArticle(() => look.openFontFamilyPicker()) },
        { text: 'Summarize in Persian', icon: 'sparkles-outline', ...withArticle(() => this.ai.summarizeContent('fa')) },
        { text: 'Summarize in English', icon: 'sparkles-outline', ...withArticle(() => this.ai.summarizeContent('en')) },
        {
          text: 'Translate to Persian',
          icon: 'language-outline',
          ...withArticle((shown) => this.translateContent(shown, look)),
        },
        { text: 'Close', role: 'cancel' },
      ],
    });
  }

  /** Opens the article in Persian, at a passage that was marked there. */
  async translateContent({ bookTitle, bookType, imageIds }: LoadedArticle, look: ReadingLook, passage?: string): Promise<void> {
    // The return address is read at the call, so it is the page the reader leaves. From the menu
    // no passage is given, and pendingFocusHighlightText stays undefined.
    await this.ai.translateContent({
      bodyShell: 'book-content',
      returnUrl: this.router.url,
      fontScaleStorageKey: bookContentFontScaleKey,
      fontFamilyId: look.fontFamilyId(),
      isSpringerContent: bookType === 'springer',
      imageIds,
      bookTitle,
      bookType,
      pendingFocusHighlightText: passage,
    });
  }

  /**
   * Takes the article as an argument, so the export keeps to the one it began with even if another
   * is shown meanwhile.
   */
  async exportPdf(article: LoadedArticle, fontScale: number): Promise<void> {
    // Signed out, the export ends here: the message goes into the `pdf` state and no HTML is
    // built.
    if (!this.auth.isAuthenticated) return this.pdf.pdfError.set(pdfTexts.signInFirst);
    // The abort signal that `make` hands in travels through makePdf into the download request.
    await this.pdf.make((signal) => this.makePdf(article, fontScale, signal), pdfTexts.exportFailed);
  }

  private openNotes(): void {
    // Without a noted article the tap has no effect.
    const { notedArticle } = this.open;
    if (notedArticle) void this.notes.openNotesModal(notedArticle);
  }

  private async makePdf(article: LoadedArticle, fontScale: number, signal: AbortSignal): Promise<void> {
    const { bookId, contentId, title, bookType } = article;
    const contentTitle = titleOutside({ title, edition: this.book.editionNote() });
    // Decided once, because the HTML and the request must agree on it: both receive the same flag
    // for the pictures.
    const deferEmbeddedImages = this.shouldDeferPdfImagesToNative();
    // Taken before the wait below, so that book and mode are those of the moment the export began.
    const options = this.book.options();
    const htmlContent = await this.pictures.buildExportHtml(article, deferEmbeddedImages);
    const request = { bookId, contentId, contentTitle, htmlContent, bookType, fontScale, deferEmbeddedImages, signal };
    // The options are spread last and add `book` and `offlineMode`. The default value lets a
    // download that completes without emitting count as done; without it firstValueFrom would
    // reject with an EmptyError.
    await firstValueFrom(this.books.downloadContentPdf({ ...request, ...options }), { defaultValue: undefined });
  }

  /** The phone's own PDF maker takes the pictures from the book's package. */
  private shouldDeferPdfImagesToNative(): boolean {
    // All four conditions must hold. An offline book on a phone whose folder name is missing or
    // just spaces gives false, since the trimmed name is empty.
    const { book, offlineMode } = this.book.options();
    return isNativeMobile() && offlineMode === 'offline' && bookTypeOf(book) !== 'uptodate2' && !!book.folderName?.trim();
  }
}
