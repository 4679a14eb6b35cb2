import { inject, Injectable } from '@angular/core';
import { BookStoragePathService } from '../storage/book-storage-path.service';
import type { LegacyBookFolder } from '../../core/platform/talvora-books';
import { FolderImport } from './folder-import';
import { findBooksContainer, isBooksRoot, isDocumentTree, isSamePlace } from './folder-places';
import { partitionFolders } from './folders-to-import';
import { ImportCatalogue } from './import-catalogue';
import { importDevice } from './import-device';
import { addItem, emptyResult, namedBy, type LegacyMigrationResult } from './import-records';
import { importTexts } from './texts';

export interface DirectoryRun {
  /** The path is the storage folder already. */
  storagePathAlreadySet?: boolean;
  /** The user asked for it, so books that the library had already move to the front too. */
  byUser?: boolean;
}

/** Brings the book folders below a path into the library, one after another. */
@Injectable({ providedIn: 'root' })
export class DirectoryImport {
  private readonly catalogue = inject(ImportCatalogue);
  private readonly folders = inject(FolderImport);
  private readonly storage = inject(BookStoragePathService);

  /** Moves the storage folder to where the books lie. */
  async importFrom(
    directory: string,
    { storagePathAlreadySet = false, byUser = false }: DirectoryRun = {},
  ): Promise<LegacyMigrationResult> {
    const path = directory.trim();
    const result = emptyResult(path);
    const found = path ? await importDevice.scan(path) : [];
    result.scannedFolders = found.length;
    if (!found.length) return result;
    result.usedStoragePathSwitch = await this.moveStorage(path, found, storagePathAlreadySet);
    await this.bringIn(found, result, byUser);
    return result;
  }

  /**
   * Takes up books that appeared in the storage folder. It runs without being asked for: the storage folder stays
   * where it is, and books that can be read already stay as they are.
   */
  async index(path: string): Promise<void> {
    const found = (await importDevice.scan(path)).filter((folder) => !this.folders.isReadable(folder));
    if (found.length) await this.bringIn(found, emptyResult(path), false);
  }

  private async bringIn(found: readonly LegacyBookFolder[], result: LegacyMigrationResult, byUser: boolean): Promise<void> {
    const catalogue = await this.catalogue.load();
    const { toImport, skipped } = partitionFolders(found);
    const done = new Set<string>();
    skipped.forEach((item) => addItem(result, item));
    for (const folder of toImport) {
      if (this.folders.isBeingDownloaded(folder)) continue;
      const { id, title } = namedBy(folder);
      if (done.has(id)) {
        const { folderName } = folder;
        addItem(result, {
          folderName,
          bookId: id,
          bookTitle: title,
          status: 'duplicate-skipped',
          message: importTexts.duplicate,
        });
        continue;
      }
      const item = await this.folders.import(folder, catalogue, byUser);
      addItem(result, item);
      if (item.status === 'linked' || item.status === 'already-ready') done.add(id);
    }
  }

  /** First to the path itself, when the books lie directly in it, then to the folder that holds most of them. */
  private async moveStorage(path: string, found: readonly LegacyBookFolder[], isSet: boolean): Promise<boolean> {
    const root = (await this.storage.refresh()).path;
    const isElsewhere = isDocumentTree(path) || (!!root && !isSamePlace(root, path));
    const movedToPath = !isSet && isElsewhere && isBooksRoot(path, found) && (await this.moveTo(path));
    const container = findBooksContainer(found);
    const isThere = isSamePlace(container, this.storage.getSnapshot().path);
    return (!isThere && (await this.moveTo(container))) || movedToPath;
  }

  private async moveTo(path: string): Promise<boolean> {
    const isMoved = await importDevice.switchStorage(path);
    if (isMoved) await this.storage.refresh();
    return isMoved;
  }
}
