import type { Injector } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { deviceCall, type DeviceCallName } from '../../core/platform/device-call';
import { isDesktopShell } from '../../core/platform/runtime';

/** iPhones have no folders to look through. */
export const importCall = <Name extends DeviceCallName>(name: Name) =>
  Capacitor.getPlatform() === 'ios' ? undefined : deviceCall(name);

/** Whether this device can look through folders for books. */
export function canImportStoredBooks(): boolean {
  return !!importCall('scanLegacyBooksDirectory');
}

/** The import is large and most devices have nothing to import: it is loaded where there are folders to look through. */
const loadMigration = async (injector: Injector) =>
  injector.get((await import('./legacy-migration.service')).LegacyMigrationService);

/** Takes in the books of the current storage path, once for each path and without alerts. */
export async function indexStoredBooks(injector: Injector): Promise<void> {
  if (canImportStoredBooks()) await (await loadMigration(injector)).ensureStorageBooksIndexed();
}

/** On Android the import waits for a signed-in user by itself, and nobody waits for it. */
export async function indexStoredBooksOnStartup(injector: Injector): Promise<void> {
  if (!canImportStoredBooks()) return;
  const books = await loadMigration(injector);
  if (isDesktopShell()) await books.ensureStorageBooksIndexed();
}
