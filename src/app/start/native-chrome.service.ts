import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { isNativeMobile } from '../core/platform/runtime';
import { ThemeService } from '../core/ui/theme.service';

/** The bar settles only some time after the app has come up or back, so it is read again at these delays. */
const resyncDelaysMs = [0, 50, 250, 750, 1500, 2500];
const androidStatusBarHeight = 24;
const insetVariable = '--safe-area-inset-top';
const kitInsetVariable = '--ion-safe-area-top';

const loadStatusBar = () => import('@capacitor/status-bar');

/**
 * The phone's status bar, which lies over the page: its style follows the theme, and the page keeps its height
 * free. A phone without such a bar, or a failing call, leaves everything as it was.
 */
@Injectable({ providedIn: 'root' })
export class NativeChromeService {
  private readonly theme = inject(ThemeService);
  private isInitialized = false;

  initialize(): void {
    if (this.isInitialized || !isNativeMobile()) return;
    this.isInitialized = true;
    document.documentElement.classList.add(`native-${Capacitor.getPlatform()}`);
    void this.configureNativeChrome();
    this.theme.isDark$.subscribe((dark) => void this.applyStyle(dark));
  }

  async configureNativeChrome(): Promise<void> {
    await attempt(async () => (await loadStatusBar()).StatusBar.setOverlaysWebView({ overlay: true }));
    await this.applyStyle(this.theme.isDark());
    await this.syncSafeAreaInsets();
    this.scheduleSafeAreaResync();
    await attempt(async () => {
      const { StatusBar } = await loadStatusBar();
      await StatusBar.addListener('statusBarOverlayChanged', () => void this.syncSafeAreaInsets());
    });
    await attempt(async () => {
      const { App } = await import('@capacitor/app');
      await App.addListener('resume', () => {
        void this.syncSafeAreaInsets();
        this.scheduleSafeAreaResync();
      });
    });
  }

  scheduleSafeAreaResync(): void {
    for (const delay of resyncDelaysMs) setTimeout(() => void this.syncSafeAreaInsets(), delay);
  }

  async applyStyle(dark: boolean): Promise<void> {
    if (!isNativeMobile()) return;
    await attempt(async () => {
      const { StatusBar, Style } = await loadStatusBar();
      await StatusBar.setStyle({ style: dark ? Style.Dark : Style.Light });
    });
  }

  async syncSafeAreaInsets(): Promise<void> {
    if (!isNativeMobile()) return;
    await attempt(async () => {
      const { StatusBar } = await loadStatusBar();
      const bar = await StatusBar.getInfo();
      const root = document.documentElement;
      if (!bar.overlays) {
        root.style.removeProperty(insetVariable);
        root.style.setProperty(kitInsetVariable, '0px');
        return;
      }
      const known = parseFloat(getComputedStyle(root).getPropertyValue(insetVariable)) || 0;
      const measured = Math.max(known, Math.round(bar.height ?? 0));
      const inset = measured || (Capacitor.getPlatform() === 'android' ? androidStatusBarHeight : 0);
      if (inset <= 0) return;
      root.style.setProperty(insetVariable, `${inset}px`);
      root.style.setProperty(kitInsetVariable, `${inset}px`);
    });
  }
}

async function attempt(call: () => Promise<unknown>): Promise<void> {
  try {
    await call();
  } catch {
    // Without the service the phone's own bar stays as it is.
  }
}
