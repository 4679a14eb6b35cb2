import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../../core/platform/runtime';
import { TalvoraBooks, type TalvoraBooksPlugin } from '../../core/platform/talvora-books';

/** The calls that read packages, in the form of the phones. */
type Operation =
  | 'loadLocalToc'
  | 'getLocalBookContent'
  | 'getLocalBookAbstracts'
  | 'readOfflineContentCache'
  | 'searchLocalBook'
  | 'loadLocalSuggestions'
  | 'getGenericBookToc'
  | 'getGenericBookContent'
  | 'getGenericBookOutline'
  | 'searchGenericBook'
  | 'loadGenericBookImages'
  | 'loadGenericBookThumbs'
  | 'loadGenericBookPdf'
  | 'updateLocalTopic';

export type OfflineBridge = Pick<TalvoraBooksPlugin, Operation>;

const unsupported = async () => ({ error: 'unsupported' });

/** The desktop shell takes positional arguments, and an older one may lack some operations. */
function desktopBridge(): OfflineBridge {
  const call = <Answer>(operation: Operation, ...values: unknown[]): Promise<Answer> => {
    const method = talvoraDownload()?.[operation];
    return method ? (method(...values) as Promise<Answer>) : (unsupported() as Promise<Answer>);
  };
  return {
    loadLocalToc: ({ folderName, parentTocId }) => call('loadLocalToc', folderName, parentTocId),
    getLocalBookContent: ({ folderName, topicId }) => call('getLocalBookContent', folderName, topicId),
    getLocalBookAbstracts: ({ folderName, topicId }) => call('getLocalBookAbstracts', folderName, topicId),
    readOfflineContentCache: ({ cacheFile }) => call('readOfflineContentCache', cacheFile),
    searchLocalBook: ({ folderName, query }) => call('searchLocalBook', folderName, query),
    loadLocalSuggestions: ({ folderName, query }) => call('loadLocalSuggestions', folderName, query),
    getGenericBookToc: ({ folderName, parentTocId }) => call('getGenericBookToc', folderName, parentTocId),
    getGenericBookContent: ({ folderName, contentId }) => call('getGenericBookContent', folderName, contentId),
    getGenericBookOutline: ({ folderName, contentId }) => call('getGenericBookOutline', folderName, contentId),
    searchGenericBook: ({ folderName, query }) => call('searchGenericBook', folderName, query),
    loadGenericBookImages: ({ folderName, imageIds }) => call('loadGenericBookImages', folderName, imageIds),
    loadGenericBookThumbs: ({ folderName, imageIds }) => call('loadGenericBookThumbs', folderName, imageIds),
    loadGenericBookPdf: unsupported,
    updateLocalTopic: ({ folderName, ...topic }) => call('updateLocalTopic', folderName, topic),
  };
}

/** Without these the shell cannot show a book from its package at all. */
const needed: Operation[] = ['loadLocalToc', 'getLocalBookContent', 'searchLocalBook'];

export function isOfflineBridgeAvailable(): boolean {
  if (!isDesktopShell()) return isNativeMobile();
  return needed.every((operation) => typeof talvoraDownload()?.[operation] === 'function');
}

/** What reads packages on this device; null in a browser. */
export function offlineBridge(): OfflineBridge | null {
  if (isDesktopShell() && talvoraDownload()) return desktopBridge();
  return isNativeMobile() ? TalvoraBooks : null;
}
