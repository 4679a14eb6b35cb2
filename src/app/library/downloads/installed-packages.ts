import { legacyOfflinePackageKey, offlinePackagesKey } from '../../core/settings/storage-keys';
import { readJson, readText, removeText, tryWriteText } from '../../core/storage/local-store';
import { normalizeBookId } from '../records/book-id';
import type { OfflinePackageRecord } from '../records/package-records';

type ByBook = ReadonlyMap<string, OfflinePackageRecord>;

const isRecord = (value: unknown): value is OfflinePackageRecord =>
  !!normalizeBookId((value as OfflinePackageRecord | null)?.bookId);

function parseRecords(text: string | null): ByBook {
  const byBook = new Map<string, OfflinePackageRecord>();
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '[]');
  } catch {
    return byBook;
  }
  for (const record of Array.isArray(stored) ? stored.filter(isRecord) : []) {
    const bookId = normalizeBookId(record.bookId);
    if (!byBook.has(bookId)) byBook.set(bookId, { ...record, bookId });
  }
  return byBook;
}

/**
 * The records of the packages on this device, at most one for each book. The stored text is the truth, since other
 * windows write it too; it is parsed again only when it has changed.
 */
export class InstalledPackages {
  private text: string | null = null;
  private byBook: ByBook = new Map();

  constructor(private readonly changed: () => void) {
    this.adoptLegacyRecord();
  }

  /** Oldest first. */
  all(): OfflinePackageRecord[] {
    return [...this.read().values()];
  }

  of(bookId: unknown): OfflinePackageRecord | null {
    return this.read().get(normalizeBookId(bookId)) ?? null;
  }

  save(record: OfflinePackageRecord): void {
    this.write([...this.all().filter(({ bookId }) => bookId !== record.bookId), record]);
  }

  remove(bookId: unknown): void {
    const id = normalizeBookId(bookId);
    this.write(this.all().filter((record) => record.bookId !== id));
  }

  /** The old record would come back as an installed package at the next start. */
  forgetLegacyRecord(bookId: unknown): void {
    const old = readJson<OfflinePackageRecord>(legacyOfflinePackageKey);
    if (!old || normalizeBookId(old.bookId) === normalizeBookId(bookId)) removeText(legacyOfflinePackageKey);
  }

  private adoptLegacyRecord(): void {
    const old = readJson<OfflinePackageRecord>(legacyOfflinePackageKey);
    if (isRecord(old) && !this.of(old.bookId)) this.save(old);
  }

  private read(): ByBook {
    const text = readText(offlinePackagesKey);
    if (text !== this.text) {
      this.text = text;
      this.byBook = parseRecords(text);
    }
    return this.byBook;
  }

  private write(records: OfflinePackageRecord[]): void {
    tryWriteText(offlinePackagesKey, JSON.stringify(records));
    this.changed();
  }
}
