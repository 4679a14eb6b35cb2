/** Book ids come as numbers or text, some with blanks around them; they are compared in this form. */
export function normalizeBookId(id: unknown): string {
  return id === null || id === undefined ? '' : String(id).trim();
}

export function getBookId(record: { id?: unknown; bookId?: unknown } | null | undefined): string {
  return normalizeBookId(record?.id ?? record?.bookId);
}

/** Ids that the server's catalogue gives, unlike those of folders found on the device. */
export function isMongoObjectId(id: unknown): boolean {
  return /^[0-9a-f]{24}$/i.test(normalizeBookId(id));
}
