import { inject, Injectable } from '@angular/core';
import { deviceCall } from '../../core/platform/device-call';
import { Watched } from '../../core/state/watched';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { resolveBookIconUrl } from './book-icon-url';

/** Icons out of downloaded packages, so that tiles keep theirs offline. Each is read once. */
@Injectable({ providedIn: 'root' })
export class LocalIconsService {
  private readonly downloads = inject(DownloadManagerService);
  private readonly revisions = new Watched(0);
  private readonly cache = new Map<string, string>();
  private readonly inFlight = new Map<string, Promise<string | null>>();
  private readonly failed = new Set<string>();

  /** Rises with every icon that arrives, or turns out not to: the server's then takes its place. */
  readonly revision$ = this.revisions.stream;

  /**
   * What to show now. A downloaded book has no icon until its own one is read; asking for that is up to `prefetch`.
   * Templates that call this draw again when an icon or a package arrives.
   */
  displayIconUrl(book: MedicalBook | null | undefined): string {
    this.revisions.signal();
    this.downloads.revision();
    if (!book?.id) return '';
    if (!this.isReady(book)) return resolveBookIconUrl(book);
    return this.cache.get(book.id) ?? (this.failed.has(book.id) ? resolveBookIconUrl(book) : '');
  }

  prefetch(books: readonly (MedicalBook | null | undefined)[]): void {
    books.forEach((book) => book && void this.ensureLocalIcon(book));
  }

  async ensureLocalIcon(book: MedicalBook | null | undefined): Promise<string | null> {
    if (!book?.id) return null;
    const { id } = book;
    if (!this.isReady(book)) {
      this.cache.delete(id);
      return null;
    }
    if (this.cache.has(id) || this.failed.has(id)) return this.cache.get(id) ?? null;
    return this.inFlight.get(id) ?? this.load(book);
  }

  /** For a package that was replaced: its icon is read anew. */
  invalidate(bookId: unknown): void {
    const id = normalizeBookId(bookId);
    if (!id) return;
    this.cache.delete(id);
    this.failed.delete(id);
    this.inFlight.delete(id);
    this.announce();
  }

  private isReady({ id, folderName }: MedicalBook): boolean {
    return this.downloads.isBookReady(id, folderName);
  }

  private load(book: MedicalBook): Promise<string | null> {
    const { id } = book;
    const reading = this.readFromPackage(book)
      .catch(() => null)
      .then((icon) => {
        // Invalidated meanwhile: this icon is the old package's.
        if (this.inFlight.get(id) !== reading) return icon;
        this.inFlight.delete(id);
        if (icon) this.cache.set(id, icon);
        else this.failed.add(id);
        this.announce();
        return icon;
      });
    this.inFlight.set(id, reading);
    return reading;
  }

  private async readFromPackage(book: MedicalBook): Promise<string | null> {
    const folders = [this.downloads.getOfflineFolderName(book), book.folderName, book.id];
    const folderName = folders.map(normalizeBookId).find(Boolean) ?? '';
    const iconFile = book.iconFile?.trim() ?? '';
    const answer = await deviceCall('resolveLocalBookIcon')?.({ folderName, ...(iconFile && { iconFile }) });
    return (answer?.ok && answer.dataUrl) || null;
  }

  private announce(): void {
    this.revisions.set(this.revisions.value + 1);
  }
}
