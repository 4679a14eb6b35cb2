/*
 * Holds the wording of the guide's screens and of its service, grouped by the part that shows it,
 * so that components and tests refer to a key and not to a copied sentence. The groups are
 * read-only to the type checker, and the entries that need a number are functions.
 */
import { commonTexts } from '../../core/texts';

/** The guide speaks English; what the server and the connection do is told in Persian. */
export const serviceTexts = {
  onlyInApps: 'Sanford Guide is only available in the desktop or mobile app.',
  nativeFailed: 'Native Sanford call failed.',
  timeout: 'درخواست بیش از حد طول کشید. لطفاً دوباره تلاش کنید.',
  notConnected: 'اتصال به سرویس Sanford Guide برقرار نشد.',
} as const;

/**
 * The retry label is taken from the app's common texts, so a change there shows here too.
 */
export const frameTexts = {
  back: 'Back',
  loading: 'Loading',
  tryAgain: commonTexts.retry,
  bookTitle: 'Sanford Guide',
} as const;

/**
 * A missing database has two messages, one for the server and one for this device, where
 * downloading the book is the remedy.
 */
export const homeTexts = {
  mode: 'Reading mode',
  online: 'Online',
  offline: 'Offline',
  search: 'Search (AND, OR, NOT)',
  filter: 'Search in',
  announcements: 'Announcements',
  // The caller passes the minimum, so the text follows its rule: typeMore(3) gives 'Type at least
  // 3 characters to search.'
  typeMore: (least: number) => `Type at least ${least} characters to search.`,
  // One form serves every number, so count(1) reads '1 result(s)'.
  count: (count: number) => `${count} result(s)`,
  nothingFound: 'No results. Try another term or filter.',
  quickLinks: 'QUICK LINKS',
  bookNotFound: 'Book not found.',
  bookFailed: 'Could not load book.',
  otherBook: 'This book is not an Antimicrobial Therapy Guide resource.',
  homeFailed: 'Could not load Sanford home screen.',
  notHere: 'Sanford Guide is not available on this platform.',
  noDatabaseOnServer: 'Sanford database not found on the server.',
  noDatabase: 'Sanford database not found. Download the book for offline use.',
  searchFailed: 'Search failed.',
} as const;

export const announcementTexts = {
  title: 'Announcements',
  backToList: 'Back to list',
  close: 'Close',
  none: 'No announcements at this time.',
  failed: 'Could not load announcements.',
} as const;

export const tabTexts = {
  label: 'Sanford guide navigation',
  guide: 'Guide',
  bookmarks: 'Bookmarks',
  calculator: 'Calculator',
  addons: 'Add-Ons',
  account: 'Account',
  calculators: 'Calculators',
} as const;

export const browseTexts = {
  breadcrumb: 'Breadcrumb',
  failed: 'Could not load navigation.',
  empty: 'No items found.',
} as const;

export const contentTexts = {
  usualTitle: 'Content',
  frame: 'Sanford content',
  tool: 'Sanford tool',
  failed: 'Could not load content.',
  offlineFailed: 'Offline content could not load.',
  offlineToolFailed: 'Offline tool could not load.',
} as const;
