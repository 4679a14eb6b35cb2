/*
 * Decides when folders on the device are searched for books and where, and leaves the import of a
 * single place to the directory import. Indexing of the storage folder, a folder picked by the
 * user and both Android imports go through one queue, so no two of them change storage or library
 * at once. The Android imports try the folder of earlier app versions first and then the other
 * likely places, merging the results. What has been done is remembered in memory for the storage
 * folder and in local storage for the app version.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { environment } from '../../../environments/environment';
import { AuthService } from '../../core/session/auth.service';
import { phoneAppId } from '../../core/settings/fixed-ids';
import { legacyImportDoneKey, legacyImportVersionKey } from '../../core/settings/storage-keys';
import { readText, removeText, tryWriteText } from '../../core/storage/local-store';
import { BookStoragePathService } from '../storage/book-storage-path.service';
import { DirectoryImport } from './directory-import';
import { comparablePath, parentBooksRoot } from './folder-places';
import { importDevice } from './import-device';
import { emptyResult, mergeResults, type LegacyMigrationResult } from './import-records';
import { MigrationAlertsService } from './migration-alerts.service';
import { formatResultMessage } from './result-summary';
import { canImportStoredBooks } from './stored-books';

const isAndroid = () => Capacitor.getPlatform() === 'android';
/**
 * Drops blank paths and exact repeats; the order stays, so earlier places are searched first.
 */
const known = (paths: string[]) => [...new Set(paths.filter((path) => path.trim()))];
const foundBooks = ({ linked, alreadyReady }: LegacyMigrationResult) => linked + alreadyReady > 0;

/**
 * The occasions on which books that lie on the device come into the library. They run one after another. The app's
 * frame and the first pages load it through `stored-books.ts`.
 */
@Injectable({ providedIn: 'root' })
export class LegacyMigrationService {
  private readonly alerts = inject(MigrationAlertsService);
  private readonly auth = inject(AuthService);
  private readonly directories = inject(DirectoryImport);
  private readonly storage = inject(BookStoragePathService);

  /**
   * Null means that the storage folder is to be looked through at the next request. It lasts only
   * as long as this service.
   */
  private lastIndexedStoragePath: string | null = null;
  /**
   * Set before the first wait, so that several session changes in a row do not queue several
   * imports.
   */
  private androidMigrationInFlight = false;
  /**
   * The end of the queue. It never rejects, or one failed run would stop all later ones.
   */
  private runs: Promise<unknown> = Promise.resolve();

  constructor() {
    // The promise can be dropped because the method catches a failed import itself.
    this.auth.session$.subscribe(() => void this.maybeMigrateAndroidLegacyBooksAfterUpdate());
  }

  /** Whether this device can look through folders for books. */
  readonly isSupported = canImportStoredBooks;

  /** The result in one Persian line. */
  readonly formatResultMessage = formatResultMessage;

  /** Once for each storage folder; a run that fails is made up for by the next. */
  ensureStorageBooksIndexed(): Promise<void> {
    return this.inTurn(async () => {
      // Read inside the turn: a call that waited sees what the run before it has indexed and can
      // stop here.
      const path = (await this.storage.refresh()).path.trim();
      if (!path || path === this.lastIndexedStoragePath) return;
      await this.directories.index(path);
      // Stands after the indexing so that a failure leaves the path open for another try.
      this.lastIndexedStoragePath = path;
    });
  }

  async importBooksAfterStoragePathPick(
    directory: string,
    { presentBookAlerts = true }: { presentBookAlerts?: boolean } = {},
  ): Promise<LegacyMigrationResult> {
    const result = await this.inTurn(async () => {
      // Cleared first, so that after a failed import the next indexing looks again. On success the
      // trimmed path is stored, as indexing compares trimmed paths.
      this.lastIndexedStoragePath = null;
      const found = await this.directories.importFrom(directory, { storagePathAlreadySet: true, byUser: true });
      this.lastIndexedStoragePath = directory.trim();
      return found;
    });
    // Shown outside the turn; otherwise an open alert would hold up every waiting import.
    if (presentBookAlerts) await this.alerts.presentMigrationResults(result);
    return result;
  }

  migrateAndroidLegacyBooksManually(): Promise<LegacyMigrationResult> {
    return this.inTurn(async () => {
      const folder = isAndroid() ? await this.oldAppFolder() : '';
      if (!folder) return emptyResult();
      const result = await this.directories.importFrom(folder, { byUser: true });
      // The wider search starts only if no folder at all was found. The import after an update is
      // less easily content: folders that yield no linked or ready book send it on searching.
      return result.scannedFolders ? result : mergeResults(result, await this.searchEverywhere(true));
    });
  }

  /** Once for each version of the app, as soon as somebody is signed in. */
  async maybeMigrateAndroidLegacyBooksAfterUpdate(): Promise<void> {
    const version = environment.appVersion.trim();
    if (!isAndroid() || !this.auth.isAuthenticated || this.androidMigrationInFlight) return;
    if (!version || version === readText(legacyImportVersionKey)) return;
    this.androidMigrationInFlight = true;
    try {
      await this.inTurn(() => this.importAfterUpdate());
      // Written only after the whole run succeeded. After an error the old version remains, and
      // the next session change tries again.
      tryWriteText(legacyImportVersionKey, version);
      removeText(legacyImportDoneKey);
    } catch (error) {
      console.warn('[LegacyMigrationService] Android post-update migration failed:', error);
    } finally {
      this.androidMigrationInFlight = false;
    }
  }

  /** Null when the reader chose no folder. */
  pickLegacyDirectory(): Promise<string | null> {
    return importDevice.pickFolder();
  }

  private async importAfterUpdate(): Promise<void> {
    const folder = await this.oldAppFolder();
    let result = folder ? await this.directories.importFrom(folder) : emptyResult();
    if (!foundBooks(result)) result = mergeResults(result, await this.searchEverywhere(false));
    const { scannedFolders, linked, alreadyReady, failed } = result;
    console.info(
      `[LegacyMigrationService] Android post-update migration: path=${folder || '(none)'} scanned=${scannedFolders} ` +
        `linked=${linked} alreadyReady=${alreadyReady} failed=${failed}`,
    );
  }

  private async searchEverywhere(byUser: boolean): Promise<LegacyMigrationResult> {
    // Asked anew because the import before may have moved the storage folder.
    const { path, defaultPath } = await this.storage.refresh();
    let result = emptyResult();
    for (const candidate of known([path, defaultPath, ...(await importDevice.defaultPaths())])) {
      result = mergeResults(result, await this.directories.importFrom(candidate, { byUser }));
    }
    return result;
  }

  /** The files of the app's earlier versions, else the first place where they may be. */
  private async oldAppFolder(): Promise<string> {
    const { path, defaultPath } = await this.storage.refresh();
    // The default path goes before the current one, each without a final "books":
    // ".../files/books" becomes ".../files".
    const candidates = known([parentBooksRoot(defaultPath), parentBooksRoot(path), ...(await importDevice.defaultPaths())]);
    // The candidate is in lower case here but the app id is taken as it stands, so the id has to
    // be in lower case to match.
    const ofApp = candidates.find((candidate) => comparablePath(candidate).includes(`${phoneAppId}/files`));
    return (ofApp ?? candidates[0] ?? '').trim();
  }

  /**
   * The caller gets the run's own result or error, while the queue continues either way. A run
   * must not wait for another call of this method, as that call would wait for the run itself.
   */
  private inTurn<T>(run: () => Promise<T>): Promise<T> {
    const turn = this.runs.then(run);
    this.runs = turn.catch(() => undefined);
    return turn;
  }
}
