/*
 * Stands in the app's frame for the import and its alerts and passes each call on to the real
 * service. The modules behind it are fetched by dynamic imports at the first call that needs them,
 * so starting the app does not load them. The start-up calls first ask whether the device is
 * supported, while a picked folder or a manual import loads the service at once.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { LegacyMigrationService, type LegacyMigrationResult } from '../../core/library-access/legacy-migration.service';
import { MigrationAlertsService } from '../../core/library-access/migration-alerts.service';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell } from '../../core/platform/runtime';

/** The import for the app's frame, loaded where there are folders to look through. */
@Injectable()
export class LazyLegacyMigration extends LegacyMigrationService {
  /**
   * Kept in a field because inject() works only while the object is being built, and the services
   * are looked up later.
   */
  private readonly injector = inject(Injector);

  isSupported(): boolean {
    // The desktop shell must offer the scan call itself; elsewhere only Android counts as
    // supported.
    return isDesktopShell() ? !!talvoraDownload()?.['scanLegacyBooksDirectory'] : Capacitor.getPlatform() === 'android';
  }

  /** On Android the import waits for a signed-in user by itself, and nobody waits for it. */
  async bootstrapStorageBooksOnStartup(): Promise<void> {
    if (!this.isSupported()) return;
    const books = await this.load();
    if (isDesktopShell()) await books.ensureStorageBooksIndexed();
  }

  async ensureStorageBooksIndexed(): Promise<void> {
    if (this.isSupported()) await (await this.load()).ensureStorageBooksIndexed();
  }

  async importBooksAfterStoragePathPick(path: string, options?: { presentBookAlerts?: boolean }): Promise<LegacyMigrationResult> {
    return (await this.load()).importBooksAfterStoragePathPick(path, options);
  }

  async migrateAndroidLegacyBooksManually(): Promise<LegacyMigrationResult> {
    return (await this.load()).migrateAndroidLegacyBooksManually();
  }

  async formatResultMessage(result: LegacyMigrationResult, context?: 'migration' | 'storage-pick'): Promise<string> {
    // The text needs only the formatting module, so the import service is not created for it.
    return (await import('./result-summary')).formatResultMessage(result, context);
  }

  private async load() {
    // The class has to be imported first, as it is also the token by which the injector finds the
    // service.
    return this.injector.get((await import('./legacy-book-import')).LegacyBookImport);
  }
}

@Injectable()
export class LazyMigrationAlerts extends MigrationAlertsService {
  private readonly injector = inject(Injector);

  async presentMigrationResults(result: LegacyMigrationResult): Promise<void> {
    await (await this.load()).presentMigrationResults(result);
  }

  async presentAndroidLegacyTransferSummary(result: LegacyMigrationResult): Promise<void> {
    await (await this.load()).presentAndroidLegacyTransferSummary(result);
  }

  private async load() {
    return this.injector.get((await import('./import-result-alerts')).ImportResultAlerts);
  }
}
