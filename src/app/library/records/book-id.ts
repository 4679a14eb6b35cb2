/** Book ids come as numbers or text, some with blanks around them; they are compared in this form. */
export function normalizeBookId(id: unknown): string {
  return id === null || id === undefined ? '' : String(id).trim();
}

export function getBookId(record: { id?: unknown; bookId?: unknown } | null | undefined): string {
  return normalizeBookId(record?.id ?? record?.bookId);
}
