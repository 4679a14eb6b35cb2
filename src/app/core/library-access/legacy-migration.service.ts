import { Injectable } from '@angular/core';

/** What became of the book folders that an import found. */
export interface LegacyMigrationResult {
  scannedPath: string;
  scannedFolders: number;
  matched: number;
  linked: number;
  alreadyReady: number;
  unmatched: number;
  failed: number;
  usedStoragePathSwitch: boolean;
  /** One outcome for each scanned folder. */
  items: unknown[];
}

/** Import of books that are already on the device. The library provides it; without it nothing is found. */
@Injectable({ providedIn: 'root', useFactory: () => new NoLegacyMigration() })
export abstract class LegacyMigrationService {
  /** Whether this device can look through folders for books. */
  abstract isSupported(): boolean;
  abstract bootstrapStorageBooksOnStartup(): Promise<void>;
  /** Imports the books of the current storage path, once for each path and without alerts. */
  abstract ensureStorageBooksIndexed(): Promise<void>;
  abstract importBooksAfterStoragePathPick(
    path: string,
    options?: { presentBookAlerts?: boolean },
  ): Promise<LegacyMigrationResult>;
  /** Brings over the books that the app's previous version on Android downloaded. */
  abstract migrateAndroidLegacyBooksManually(): Promise<LegacyMigrationResult>;
  /** The result in one Persian line. */
  abstract formatResultMessage(result: LegacyMigrationResult, context?: 'migration' | 'storage-pick'): Promise<string>;
}

class NoLegacyMigration extends LegacyMigrationService {
  isSupported = () => false;
  bootstrapStorageBooksOnStartup = async () => {};
  ensureStorageBooksIndexed = async () => {};
  importBooksAfterStoragePathPick = async (path: string) => nothingFound(path);
  migrateAndroidLegacyBooksManually = async () => nothingFound('');
  formatResultMessage = async (_result: LegacyMigrationResult, context = 'migration') =>
    context === 'storage-pick' ? noBooksTexts.storagePick : noBooksTexts.migration;
}

const noBooksTexts = {
  storagePick: 'کتاب دانلودشده‌ای در این پوشه پیدا نشد. دانلودهای جدید در همین مسیر ذخیره می‌شوند.',
  migration: 'هیچ کتاب معتبری در مسیر انتخاب‌شده پیدا نشد.',
};

const nothingFound = (scannedPath: string): LegacyMigrationResult => ({
  scannedPath,
  scannedFolders: 0,
  matched: 0,
  linked: 0,
  alreadyReady: 0,
  unmatched: 0,
  failed: 0,
  usedStoragePathSwitch: false,
  items: [],
});
