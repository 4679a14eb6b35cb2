/*
 * Describes the account menu as data: each row pairs a caption and an icon with the name of the
 * bar's method it stands for. Conditions and notes are functions of the bar, so the rows hold no
 * state and serve all bars. The bar is imported as a type only, which leaves no import cycle at
 * run time.
 */
import { userMenuTexts as texts } from './texts';
import type { TopNavComponent } from './top-nav.component';

/** The operations of the bar that the menu offers. */
export type UserMenuAction =
  | 'transferAndroidLegacyBooks'
  | 'openDownloadManager'
  | 'openStoragePathSettings'
  | 'goToProfile'
  | 'openUserPanel'
  | 'openWallet'
  | 'contactSupport'
  | 'logout';

export interface UserMenuRow {
  action: UserMenuAction;
  text: string;
  icon: string;
  /** Absent for rows that every device has. */
  isShown?: (bar: TopNavComponent) => boolean;
  /**
   * Called when the row is drawn, so signals read inside it keep the note current.
   */
  note?: (bar: TopNavComponent) => string;
}

/**
 * Both rows about stored books depend on the same condition.
 */
const storesBooks = (bar: TopNavComponent) => bar.showStoragePathMenu;

/**
 * The order here is the order of the menu, since filtering keeps it.
 */
export const userMenuRows: readonly UserMenuRow[] = [
  {
    action: 'transferAndroidLegacyBooks',
    text: texts.transferBooks,
    icon: 'swap-horizontal-outline',
    isShown: (bar) => bar.showAndroidLegacyBooksMenu,
  },
  { action: 'openDownloadManager', text: texts.downloads, icon: 'cloud-download-outline', isShown: storesBooks },
  { action: 'openStoragePathSettings', text: texts.storage, icon: 'folder-outline', isShown: storesBooks },
  { action: 'goToProfile', text: texts.profile, icon: 'person-circle-outline' },
  { action: 'openUserPanel', text: texts.userPanel, icon: 'grid-outline' },
  { action: 'openWallet', text: texts.wallet, icon: 'wallet-outline', note: (bar) => bar.walletBalanceCaption() },
  { action: 'contactSupport', text: texts.support, icon: 'headset-outline' },
  { action: 'logout', text: texts.signOut, icon: 'log-out-outline' },
];
