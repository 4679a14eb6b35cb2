import { environment } from '../../../environments/environment';
import type { DialogsService } from '../../core/ui/dialogs.service';

/** What is known of the last article that was read from a package; the device adds its own findings. */
export interface OfflineContentDebug {
  stage?: string;
  mode?: string;
  topicId?: string;
  contentId?: string;
  offlineMode?: string;
  bookType?: string;
  folderName?: string;
  safeFolder?: string;
  packageReady?: boolean;
  bridgeAvailable?: boolean;
  bookExtracted?: boolean;
  treeStorage?: boolean;
  contentDbExists?: boolean;
  contentDbBytes?: number;
  contentDbPath?: string;
  hasGzipColumn?: boolean;
  hasJsonColumn?: boolean;
  rowFound?: boolean;
  rowId?: string | number;
  gzipHexLength?: number;
  contentHtmlChars?: number;
  outlineHtmlChars?: number;
  contentHtmlCacheFile?: string;
  contentHtmlCachePath?: string;
  contentRowCount?: number;
  tocMatchCount?: number;
  candidatesTried?: unknown;
  parseError?: string;
  nativeError?: string;
  error?: string;
}

/** What is known of the last search in a package. */
export interface OfflineSearchDebug extends OfflineContentDebug {
  searchText?: string;
  resultCount?: number;
  ftsDbExists?: boolean;
  tocDbExists?: boolean;
  ftsStage?: string;
  ftsHits?: number;
  tocHits?: number;
  fallbackHits?: number;
  ftsDbPath?: string;
}

/** The fields in the order in which support reads them, with other names where those are shorter. */
const lines: (keyof OfflineContentDebug | [keyof OfflineContentDebug, string])[] = [
  'stage',
  'mode',
  'topicId',
  'contentId',
  'offlineMode',
  'bookType',
  ['folderName', 'folder'],
  'safeFolder',
  'packageReady',
  ['bridgeAvailable', 'bridge'],
  'bookExtracted',
  'treeStorage',
  ['contentDbExists', 'content.db'],
  'contentDbBytes',
  'contentDbPath',
  'hasGzipColumn',
  'hasJsonColumn',
  'rowFound',
  'rowId',
  'gzipHexLength',
  'contentHtmlChars',
  'outlineHtmlChars',
  'contentHtmlCacheFile',
  'contentHtmlCachePath',
  ['contentRowCount', 'contentRows'],
  ['tocMatchCount', 'tocMatches'],
  ['candidatesTried', 'candidates'],
  'parseError',
  'nativeError',
  'error',
];

export function offlineDebugText(record: OfflineContentDebug | null): string {
  if (!record) return 'debug: (no diagnostics returned)';
  const told = lines.flatMap((line) => {
    const [field, label] = typeof line === 'string' ? [line, line] : line;
    const value = record[field];
    return value === undefined || value === null || value === '' ? [] : [`${label}: ${String(value)}`];
  });
  return told.join('\n') || 'debug: (empty diagnostics)';
}

/** The dialog that tells already, until it is being closed. */
let shown: Promise<HTMLIonAlertElement> | null = null;

/**
 * Shows what went wrong in a package, for whoever helps the reader. Ends when it was closed. When an outline and then its
 * topic fail, one dialog tells of both.
 */
export async function showOfflineContentDebugAlert(
  dialogs: DialogsService,
  header: string,
  record: OfflineContentDebug | null,
  { force = false } = {},
): Promise<void> {
  const hasFailed = !!(record?.error || record?.parseError || record?.nativeError);
  if (!force && !environment.offlineContentDebug && !hasFailed) return;
  console.error(`[OfflineContentDebug] ${header}`, record);
  const message = offlineDebugText(record);
  if (shown) {
    const dialog = await shown;
    dialog.message = `${dialog.message as string}\n\n${header}\n${message}`;
    await dialog.onDidDismiss();
    return;
  }
  shown = dialogs.alert({ header, message, buttons: [{ text: 'باشه', role: 'cancel' }] });
  const forget = () => (shown = null);
  shown.then((dialog) => dialog.onWillDismiss()).then(forget, forget);
  await (await shown).onDidDismiss();
}
