/** A book type as exported documents name it. */
export function normalizeBookType(bookType?: string): string {
  return (bookType || 'clinicalkey').trim().toLowerCase();
}
