/*
 * Keeps the font and text size of the chat as signals and offers menus for the font and the model.
 * Both signals start from stored preferences, and every change goes through a private setter that
 * updates the signal and then saves, so that the page and the stored value stay in step. The model
 * is held by ModelChoice; nothing of it is copied here.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { medicalAiFontKey, medicalAiFontScaleKey } from '../../core/settings/storage-keys';
import { commonTexts } from '../../core/texts';
import { DialogsService } from '../../core/ui/dialogs.service';
import {
  canDecreaseFontScale,
  canIncreaseFontScale,
  decreaseFontScale,
  increaseFontScale,
  readFontScale,
  saveFontScale,
} from '../../toolkit/reading/font-scale';
import { latinReadingFonts } from '../../toolkit/reading/reading-font-families';
import { readFontFamilyPreference, resolveFontFamilyCss, saveFontFamilyPreference } from '../../toolkit/reading/reading-fonts';
import { ModelChoice } from '../stream/model-choice';
import { modelTierOptions } from '../stream/model-tiers';
import { chatTexts } from '../texts';

/** How the chat looks and who answers, as the user chose it on this device. */
@Injectable()
export class ChatLook {
  private readonly dialogs = inject(DialogsService);
  private readonly model = inject(ModelChoice);
  private readonly fontFamilyId = signal(readFontFamilyPreference(medicalAiFontKey, 'vazirmatn'));

  readonly modelLabel = this.model.label;
  readonly fontFamilyCss = computed(() => resolveFontFamilyCss(this.fontFamilyId()));
  readonly fontScale = signal(readFontScale(medicalAiFontScaleKey));
  /**
   * Rounding hides the remainders of binary fractions: 1.1 * 100 is slightly more than 110 and
   * still reads 110%.
   */
  readonly fontScaleLabel = computed(() => `${Math.round(this.fontScale() * 100)}%`);
  readonly canDecreaseFont = computed(() => canDecreaseFontScale(this.fontScale()));
  readonly canIncreaseFont = computed(() => canIncreaseFontScale(this.fontScale()));

  decreaseFontSize(): void {
    // The size of a step is left to the font-scale helpers, as are the limits behind
    // canDecreaseFont and canIncreaseFont.
    this.setFontScale(decreaseFontScale(this.fontScale()));
  }

  increaseFontSize(): void {
    this.setFontScale(increaseFontScale(this.fontScale()));
  }

  async openModelPicker(): Promise<void> {
    // Built anew at each opening, so the tick stands at the model that is active then.
    const buttons = modelTierOptions.map(({ id, label, description }) => ({
      text: `${label}${id === this.model.id() ? ' ✓' : ''} — ${description}`,
      handler: () => this.model.choose(id),
    }));
    await this.choose(chatTexts.chooseModel, buttons);
  }

  async openFontFamilyPicker(): Promise<void> {
    const buttons = latinReadingFonts.map(({ id, label }) => ({ text: label, handler: () => this.setFontFamily(id) }));
    await this.choose(chatTexts.fontFamily, buttons);
  }

  private async choose(header: string, buttons: { text: string; handler: () => void }[]): Promise<void> {
    // Cancel comes last and has no handler, so it changes nothing. The promise ends once there is
    // a sheet, not once something is chosen; the choice arrives through the handlers.
    await this.dialogs.actionSheet({ header, buttons: [...buttons, { text: commonTexts.cancel, role: 'cancel' }] });
  }

  private setFontFamily(id: string): void {
    this.fontFamilyId.set(id);
    // The id goes before the key here, while saveFontScale takes its key first.
    saveFontFamilyPreference(id, medicalAiFontKey);
  }

  private setFontScale(scale: number): void {
    this.fontScale.set(scale);
    saveFontScale(medicalAiFontScaleKey, scale);
  }
}
