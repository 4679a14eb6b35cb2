import { computed, inject, signal } from '@angular/core';
import { DialogsService } from '../core/ui/dialogs.service';
import { loadReadingFonts } from '../core/ui/load-reading-fonts';
import {
  canDecreaseFontScale,
  canIncreaseFontScale,
  decreaseFontScale,
  increaseFontScale,
  readFontScale,
  saveFontScale,
} from '../toolkit/reading/font-scale';
import { latinReadingFonts } from '../toolkit/reading/reading-font-families';
import {
  defaultLatinFontId,
  readFontFamilyPreference,
  resolveFontFamilyCss,
  saveFontFamilyPreference,
} from '../toolkit/reading/reading-fonts';

/**
 * Text size and font of a reading page, as its reader chose them. Make it where injection works:
 * `readonly look = new ReadingLook(bookContentFontScaleKey)`.
 */
export class ReadingLook {
  private readonly dialogs = inject(DialogsService);
  readonly fontScale = signal(1);
  readonly fontFamilyId = signal('');
  readonly fontFamilyCss = computed(() => resolveFontFamilyCss(this.fontFamilyId()));
  readonly canIncreaseFont = computed(() => canIncreaseFontScale(this.fontScale()));
  readonly canDecreaseFont = computed(() => canDecreaseFontScale(this.fontScale()));

  constructor(private readonly scaleKey: string) {
    this.read();
    // All others get them after their text: a new sheet has the browser lay out the page once more.
    if (this.fontFamilyId() !== defaultLatinFontId) void loadReadingFonts();
  }

  /** Another page may have changed the choice while this one was left. */
  read(): void {
    this.fontScale.set(readFontScale(this.scaleKey));
    this.fontFamilyId.set(readFontFamilyPreference());
  }

  increaseFontSize(): void {
    this.setFontScale(increaseFontScale(this.fontScale()));
  }

  decreaseFontSize(): void {
    this.setFontScale(decreaseFontScale(this.fontScale()));
  }

  async openFontFamilyPicker(): Promise<void> {
    const buttons = latinReadingFonts.map(({ id, label }) => ({
      text: id === this.fontFamilyId() ? `✓ ${label}` : label,
      handler: () => this.setFontFamily(id),
    }));
    await this.dialogs.actionSheet({
      header: 'Font',
      htmlAttributes: { dir: 'ltr' },
      buttons: [...buttons, { text: 'Cancel', role: 'cancel' }],
    });
  }

  private setFontScale(scale: number): void {
    this.fontScale.set(scale);
    saveFontScale(this.scaleKey, scale);
  }

  private setFontFamily(id: string): void {
    this.fontFamilyId.set(id);
    saveFontFamilyPreference(id);
  }
}
