/*
 * Puts finished AI text before the reader, either as a selection beside its source in a modal or
 * as a longer result in an alert. Copying from the alert ends in a toast that tells how it went,
 * and other services can use the same toast for their own messages. Nothing is stored here: each
 * call works only with the texts it is given.
 */
import { inject, Injectable } from '@angular/core';
import { copyText } from '../core/ui/copy-text';
import { DialogsService } from '../core/ui/dialogs.service';
import { addIcons } from 'ionicons';
import { warningOutline } from 'ionicons/icons';
import { showMixedText, withMeasuresWhole } from '../toolkit/html/english-islands';
import { contentAiTexts, resultTexts } from './texts';

/** Shows what the AI wrote, to read and to copy. */
@Injectable({ providedIn: 'root' })
export class AiResults {
  private readonly dialogs = inject(DialogsService);

  /**
   * The source is used only for a selection, and the title only for the other kind of result.
   */
  async showTranslationResult(source: string, translation: string, title: string, selection = true): Promise<void> {
    if (selection) await this.showSelectionTranslationDialog(source, translation);
    else await this.showResultDialog(contentAiTexts.translationHeader, translation, title);
  }

  async showSelectionTranslationDialog(source: string, translation: string): Promise<void> {
    await this.dialogs.modal({
      component: import('./dialogs/selection-translate.modal').then((m) => m.ContentAiSelectionTranslateModalComponent),
      componentProps: { original: source.trim(), translation: translation.trim() },
      cssClass: ['content-ai-selection-translate-modal', 't-sheet'],
    });
  }

  /** A warning stands below the text, and stays in sight while that is scrolled. */
  async showResultDialog(
    header: string,
    text: string,
    title: string,
    direction: 'rtl' | 'ltr' = 'rtl',
    warning = '',
  ): Promise<void> {
    // Returning false keeps an Ionic alert open after the button is pressed, so the reader can go
    // on reading. The copying runs on by itself and reports through its toast.
    const copy = () => {
      void this.copyResultToClipboard(text);
      return false;
    };
    const alert = await this.dialogs.alert({
      header: title ? `${header} — ${title}` : header,
      message: withMeasuresWhole(text),
      cssClass: 'content-ai-result',
      htmlAttributes: { dir: direction },
      buttons: [
        { text: resultTexts.copyToClipboard, handler: copy },
        { text: contentAiTexts.close, role: 'cancel' },
      ],
    });
    // The notice can be placed only once the alert's element exists; it becomes a sibling of the
    // message, not a part of it.
    if (warning) alert.querySelector('.alert-message')?.after(warningNotice(warning));
  }

  async copyResultToClipboard(text: string): Promise<void> {
    // Blank text ends here, so whatever the clipboard holds is not overwritten.
    if (!text.trim()) return this.showCopyToast(resultTexts.nothingToCopy, 'warning');
    try {
      await copyText(text.trim());
      await this.showCopyToast(resultTexts.copied);
    } catch {
      await this.showCopyToast(resultTexts.notCopied, 'danger');
    }
  }

  async showCopyToast(message: string, color: 'success' | 'warning' | 'danger' = 'success'): Promise<void> {
    await this.dialogs.toast(message, { color });
  }
}

function warningNotice(text: string): HTMLElement {
  addIcons({ warningOutline });
  const notice = document.createElement('p');
  notice.className = 't-notice t-warn';
  notice.role = 'alert';
  // Direction and language are set on the notice itself, because the alert around it may be left
  // to right.
  notice.dir = 'rtl';
  notice.lang = 'fa';
  const icon = document.createElement('ion-icon');
  icon.name = 'warning-outline';
  icon.ariaHidden = 'true';
  const words = document.createElement('span');
  showMixedText(words, text);
  notice.append(icon, words);
  return notice;
}
