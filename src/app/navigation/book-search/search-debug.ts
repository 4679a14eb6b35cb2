/*
 * Turns the record of a search in a package into labelled lines and shows them in one dialog. The
 * table sets their order and labels, and a check up front decides whether there is a reason to
 * show them.
 */
import { environment } from '../../../environments/environment';
import type { DialogsService } from '../../core/ui/dialogs.service';
import type { OfflineSearchDebug } from '../../library/offline/offline-diagnostics';

/** In the order in which support reads them. */
const lines: [label: string, field: keyof OfflineSearchDebug][] = [
  ['stage', 'stage'],
  ['mode', 'offlineMode'],
  ['query', 'searchText'],
  ['folder', 'folderName'],
  ['safeFolder', 'safeFolder'],
  ['bookType', 'bookType'],
  ['packageReady', 'packageReady'],
  ['bridge', 'bridgeAvailable'],
  ['bookExtracted', 'bookExtracted'],
  ['treeStorage', 'treeStorage'],
  ['fts.db', 'ftsDbExists'],
  ['content.db', 'contentDbExists'],
  ['toc.db', 'tocDbExists'],
  ['ftsStage', 'ftsStage'],
  ['ftsHits', 'ftsHits'],
  ['tocHits', 'tocHits'],
  ['fallbackHits', 'fallbackHits'],
  ['results', 'resultCount'],
  ['error', 'error'],
  ['ftsPath', 'ftsDbPath'],
  ['contentPath', 'contentDbPath'],
];

/** What a search in a package found or stumbled over, for whoever helps the reader. */
export async function showOfflineSearchDebugAlert(
  dialogs: DialogsService,
  header: string,
  record: OfflineSearchDebug,
  force = false,
): Promise<void> {
  // A missing count is not taken for zero hits.
  const foundNothing = typeof record.resultCount === 'number' && record.resultCount <= 0;
  // One reason is enough: the caller's force, the switch in the environment, a recorded error or a
  // search without hits.
  if (!force && !environment.offlineSearchDebug && !record.error && !foundNothing) return;
  const told = lines.flatMap(([label, field]) => {
    const value = record[field];
    // False and 0 are kept as findings, so zero hits give "ftsHits: 0"; an unset or empty value
    // drops its line.
    return value === undefined || value === null || value === '' ? [] : [`${label}: ${String(value)}`];
  });
  await dialogs.inform(header, told.join('\n') || 'debug: (empty diagnostics)', 'باشه');
}
