/*
 * Builds the action sheets of the translation page and passes each choice on to the service that
 * carries it out. The state given to the menu decides only which entries appear; a tapped entry
 * reads the store again and works on that snapshot. PDF, copying, graphics and summaries take
 * their text through `htmlOnShow` or hand over the state, so they agree with the language on show
 * unless an entry names its own. Font choices go straight into the store.
 */
import { inject, Injectable } from '@angular/core';
import { DialogsService } from '../../core/ui/dialogs.service';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { stripTranslationMarkersToText } from '../../content_ai/markup/english-text';
import { ContentTranslateStore } from '../../content_ai/translate-job/content-translate.store';
import type { ContentTranslateState } from '../../content_ai/translate-job/translate-job';
import { NotesOpener } from '../../article/notes/open-notes';
import { VersionComparePicker } from '../../article/topic/version-compare-picker';
import { editionMonth } from '../../toolkit/editions/version-label';
import { fontFamilyOptions, normalizeFontFamilyId } from '../../toolkit/reading/reading-fonts';
import { ContentTranslateInteractionService } from '../content-translate-interaction.service';
import { fontTexts } from '../texts';
import { htmlOnShow } from '../translate-view';
import { TranslationPdf } from './translation-pdf';

/** What the menu "Tools" offers for the shown translation. Each entry acts on what is shown when it is tapped. */
@Injectable()
export class TranslateTools {
  private readonly contentAi = inject(ContentAiService);
  private readonly dialogs = inject(DialogsService);
  private readonly editions = inject(VersionComparePicker);
  private readonly interaction = inject(ContentTranslateInteractionService);
  private readonly notes = inject(NotesOpener);
  private readonly pdf = inject(TranslationPdf);
  private readonly store = inject(ContentTranslateStore);

  async openToolsMenu({ bookType, bodyShell }: ContentTranslateState): Promise<void> {
    const entry = (text: string, icon: string, act: (state: ContentTranslateState) => unknown) => ({
      text,
      icon,
      // The store may hold no article any more when the tap comes; then the entry does nothing.
      // `void` means that the sheet doesn't wait for the action to end.
      handler: () => {
        const state = this.store.getSnapshot();
        if (state) void act(state);
      },
    });
    // Either condition is enough: the viewer shell has the entry whatever its book type, and
    // another shell has it when the type is, say, ' UpToDate2 ', since spaces and case are dropped
    // before comparing.
    const hasEditions = bodyShell === 'content-viewer' || bookType.trim().toLowerCase() === 'uptodate2';
    await this.dialogs.actionSheet({
      header: 'Tools',
      htmlAttributes: { dir: 'ltr' },
      buttons: [
        entry('Save as PDF', 'document-outline', (state) => this.pdf.exportPdf(state)),
        entry('Graphics', 'images-outline', (state) => this.interaction.openGraphicsFromTools(htmlOnShow(state))),
        entry('Contributors', 'people-outline', () => this.interaction.openContributorsFromTools()),
        ...(hasEditions
          ? [
              entry('Compare with previous version', 'git-compare-outline', (state) =>
                this.editions.open(
                  state.contentId,
                  state.englishHtml,
                  state.isOldEdition ? editionMonth(state.bookVersion) : null,
                ),
              ),
            ]
          : []),
        entry('Notes', 'create-outline', (state) =>
          this.notes.openNotesModal(state, state.viewLanguage === 'en' ? 'ltr' : 'rtl'),
        ),
        entry('Font family', 'text-outline', (state) => this.openFontFamilyPicker(state)),
        entry('Copy translation', 'copy-outline', (state) => this.copyTranslation(state)),
        entry('Summarize in Persian', 'sparkles-outline', (state) => this.summarizeCurrent(state, 'fa')),
        entry('Summarize in English', 'sparkles-outline', (state) => this.summarizeCurrent(state, 'en')),
        { text: 'Close', role: 'cancel' },
      ],
    });
  }

  /**
   * Strips the translation markers first, so the clipboard gets text and not markup. If the shown
   * language has no text of its own, `htmlOnShow` gives `contentHtml` instead.
   */
  copyTranslation(state: ContentTranslateState): Promise<void> {
    return this.contentAi.copyTranslationText(stripTranslationMarkersToText(htmlOnShow(state)));
  }

  /**
   * The language of the summary is independent of the one on show: a reader of the Persian text
   * can ask for an English summary.
   */
  private async summarizeCurrent(state: ContentTranslateState, language: 'fa' | 'en'): Promise<void> {
    const { title, bookId, contentId, bookVersion } = state;
    // Only this copy of the state changes language, not the page. With 'en' it picks
    // `englishHtml`, with 'fa' `persianHtml`, and `contentHtml` where the chosen one is blank.
    const html = htmlOnShow({ ...state, viewLanguage: language });
    // A blank text ends here without a request.
    if (html.trim()) await this.contentAi.summarizeHtmlAndShow(html, title, { bookId, contentId, bookVersion, language });
  }

  private async openFontFamilyPicker({ viewLanguage, fontFamilyId }: ContentTranslateState): Promise<void> {
    const texts = fontTexts[viewLanguage];
    // The stored id may not suit the language on show, so it is first turned into one that does.
    const current = normalizeFontFamilyId(fontFamilyId, viewLanguage);
    // Written back before the list is built, so that the ticked entry and the font in the store
    // are the same.
    if (current !== fontFamilyId) this.store.setFontFamily(current);
    const fonts = fontFamilyOptions(viewLanguage).map(({ id, label }) => ({
      text: id === current ? `✓ ${label}` : label,
      handler: () => this.store.setFontFamily(id),
    }));
    await this.dialogs.actionSheet({
      header: texts.header,
      htmlAttributes: { dir: viewLanguage === 'en' ? 'ltr' : 'rtl' },
      buttons: [...fonts, { text: texts.close, role: 'cancel' }],
    });
  }
}
