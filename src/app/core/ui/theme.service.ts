/*
 * Holds the theme in one watched value, offered as a signal and as a stream, and `apply` brings
 * the document, the storage and that value into line.
 */
import { Injectable } from '@angular/core';
import { themeKey } from '../settings/storage-keys';
import { Watched } from '../state/watched';
import { readText, tryWriteText } from '../storage/local-store';

/** Day or night. The host page's script applies the same rule before the first frame. */
@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly dark = new Watched(false);

  readonly isDark = this.dark.signal;
  readonly isDark$ = this.dark.stream;

  constructor() {
    // Nothing is stored here, since the reader has not chosen anything yet.
    this.apply(this.resolveInitialTheme(), false);
  }

  apply(dark: boolean, persist = true): void {
    const root = document.documentElement;
    root.classList.toggle('ion-palette-dark', dark);
    root.dataset['theme'] = dark ? 'dark' : 'light';
    if (persist) tryWriteText(themeKey, dark ? 'dark' : 'light');
    this.dark.set(dark);
  }

  toggle(): void {
    this.apply(!this.isDark());
  }

  resolveInitialTheme(): boolean {
    // Anything but 'dark', a missing entry included, means day.
    return readText(themeKey) === 'dark';
  }
}
