import { inject, Injectable } from '@angular/core';
import { DialogsService } from '../../core/ui/dialogs.service';
import { NotesOpener } from '../tools/notes/open-notes';
import type { ReadingLook } from '../tools/reading-look';
import { ArticleAi } from './article-ai';
import { ArticlePdf } from './article-pdf';
import type { LoadedArticle } from './open-article';

/** What the menu "Tools" offers for the shown article. */
@Injectable()
export class ReaderTools {
  private readonly dialogs = inject(DialogsService);
  private readonly notes = inject(NotesOpener);
  private readonly ai = inject(ArticleAi);
  private readonly articlePdf = inject(ArticlePdf);

  /** `article` answers what the page shows when an entry is tapped. */
  async openToolsMenu(article: () => LoadedArticle | null, look: ReadingLook): Promise<void> {
    const pdfId = article()?.pdfId;
    const withArticle = (act: (shown: LoadedArticle) => unknown) => () => {
      const shown = article();
      if (shown) void act(shown);
    };
    await this.dialogs.actionSheet({
      header: 'Tools',
      htmlAttributes: { dir: 'ltr' },
      buttons: [
        ...(pdfId
          ? [{ text: 'View article PDF', icon: 'newspaper-outline', handler: withArticle((shown) => this.articlePdf.openArticlePdf(shown.bookId, shown.pdfId)) }]
          : []),
        { text: 'Notes', icon: 'create-outline', handler: withArticle((shown) => this.notes.openNotesModal(shown)) },
        { text: 'Font family', icon: 'text-outline', handler: withArticle(() => look.openFontFamilyPicker()) },
        { text: 'Summarize in Persian', icon: 'sparkles-outline', handler: () => void this.ai.summarizeContent('fa') },
        { text: 'Summarize in English', icon: 'sparkles-outline', handler: () => void this.ai.summarizeContent('en') },
        { text: 'Translate to Persian', icon: 'language-outline', handler: () => void this.ai.translateContent(look.fontFamilyId()) },
        { text: 'Close', role: 'cancel' },
      ],
    });
  }
}
