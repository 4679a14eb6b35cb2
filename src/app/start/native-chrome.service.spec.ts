/*
 * The Capacitor plugins are replaced by fakes that share one object, phone, through which the
 * tests set the bar's state and read the styles it was given. The first test follows the theme
 * from storage to the page and the bar; the second reads the top inset from the root element.
 */
import { TestBed } from '@angular/core/testing';
import { NativeChromeService } from './native-chrome.service';
import { themeKey } from '../core/settings/storage-keys';
import { ThemeService } from '../core/ui/theme.service';

/**
 * Mock factories are moved above the imports, so the state they use must be hoisted too.
 */
const phone = vi.hoisted(() => ({
  bar: { overlays: true, height: 0 },
  styles: [] as string[],
  overlayChanged: () => {},
}));

vi.mock('@capacitor/core', () => ({ Capacitor: { getPlatform: () => 'android' } }));
vi.mock('@capacitor/status-bar', () => ({
  Style: { Dark: 'DARK', Light: 'LIGHT' },
  StatusBar: {
    // This call fails on purpose: the style and the insets must still be set after it.
    setOverlaysWebView: async () => Promise.reject(new Error('not on this phone')),
    setStyle: async ({ style }: { style: string }) => void phone.styles.push(style),
    getInfo: async () => phone.bar,
    addListener: async (_event: string, listener: () => void) => void (phone.overlayChanged = listener),
  },
}));
vi.mock('@capacitor/app', () => ({ App: { addListener: async () => {} } }));

const root = document.documentElement;
const topInset = () => root.style.getPropertyValue('--ion-safe-area-top');

// The insets are inline styles on the shared root, and a height found there counts as known in the
// next measurement.
afterEach(() => root.removeAttribute('style'));

it('starts in the stored theme without writing it again, and the bar goes with it', async () => {
  localStorage.setItem(themeKey, 'dark');
  const write = vi.spyOn(Storage.prototype, 'setItem');
  const theme = TestBed.inject(ThemeService);
  TestBed.inject(NativeChromeService).initialize();
  expect([theme.isDark(), root.dataset['theme'], root.classList.contains('ion-palette-dark')]).toEqual([true, 'dark', true]);
  expect(write).not.toHaveBeenCalled();
  // The plugin is loaded on demand, so the style arrives later. Only the last one counts, as
  // start-up may set it more than once.
  await vi.waitFor(() => expect(phone.styles.at(-1)).toBe('DARK'));
  theme.toggle();
  expect([theme.isDark(), root.dataset['theme'], localStorage.getItem(themeKey)]).toEqual([false, 'light', 'light']);
  await vi.waitFor(() => expect(phone.styles.at(-1)).toBe('LIGHT'));
  localStorage.setItem(themeKey, 'Dark');
  expect(theme.resolveInitialTheme()).toBe(false);
});

it('keeps the height of the status bar free', async () => {
  const chrome = TestBed.inject(NativeChromeService);
  await chrome.syncSafeAreaInsets();
  // A height of 0 falls back to 24 on Android. Next, 31.6 rounds to 32, which beats the known 24;
  // without an overlay the kit's inset becomes 0px.
  expect(topInset()).toBe('24px');
  phone.bar = { overlays: true, height: 31.6 };
  await chrome.syncSafeAreaInsets();
  expect(topInset()).toBe('32px');
  phone.bar = { overlays: false, height: 31.6 };
  await chrome.syncSafeAreaInsets();
  expect([topInset(), root.style.getPropertyValue('--safe-area-inset-top')]).toEqual(['0px', '']);
});
