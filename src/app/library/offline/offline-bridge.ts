import { deviceCall } from '../../core/platform/device-call';
import type { TalvoraBooksPlugin } from '../../core/platform/talvora-books';

/** The calls that read packages. */
const operations = [
  'loadLocalToc',
  'getLocalBookContent',
  'getLocalBookAbstracts',
  'readOfflineContentCache',
  'searchLocalBook',
  'loadLocalSuggestions',
  'getGenericBookToc',
  'getGenericBookContent',
  'getGenericBookOutline',
  'searchGenericBook',
  'loadGenericBookImages',
  'loadGenericBookThumbs',
  'loadGenericBookPdf',
  'updateLocalTopic',
] as const;

export type OfflineBridge = Pick<TalvoraBooksPlugin, (typeof operations)[number]>;

/** Without these a desktop shell cannot show a book from its package at all. */
const needed = ['loadLocalToc', 'getLocalBookContent', 'searchLocalBook'] as const;

export function isOfflineBridgeAvailable(): boolean {
  return needed.every((operation) => !!deviceCall(operation));
}

const unsupported = async () => ({ error: 'unsupported' });

/** What reads packages on this device, where an older desktop shell may lack some operations; null in a browser. */
export function offlineBridge(): OfflineBridge | null {
  const calls = operations.map((operation) => [operation, deviceCall(operation)] as const);
  if (!calls.some(([, call]) => call)) return null;
  return Object.fromEntries(calls.map(([operation, call]) => [operation, call ?? unsupported])) as unknown as OfflineBridge;
}
