import type { LegacyMigrationResult } from './legacy-migration.service';

/** Tells the user what an import of stored books brought. The library provides it. */
export abstract class MigrationAlertsService {
  /** Resolves when the user has closed the last alert; shows none when nothing was added, known or failed. */
  abstract presentMigrationResults(result: LegacyMigrationResult): Promise<void>;
  abstract presentAndroidLegacyTransferSummary(result: LegacyMigrationResult): Promise<void>;
}
