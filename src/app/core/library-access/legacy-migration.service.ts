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

/** Import of books that are already on the device. The library provides it. */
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
