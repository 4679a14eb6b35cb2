/** One step of the way to a page of the antimicrobial guide. */
export interface SanfordTrailEntry {
  uuid: string;
  title: string;
  openAs?: 'content' | 'browse';
}

/** The way as it stands in a page's address. */
export function encodeSanfordTrail(trail: readonly SanfordTrailEntry[]): string {
  return trail.length ? encodeURIComponent(JSON.stringify(trail)) : '';
}

/** Addresses can be cut or edited: what cannot be read leaves the way empty. */
export function decodeSanfordTrail(text: string | null | undefined): SanfordTrailEntry[] {
  if (!text?.trim()) return [];
  try {
    const steps: unknown = JSON.parse(decodeURIComponent(text));
    return Array.isArray(steps) ? steps.map(readStep).filter(({ uuid, title }) => uuid && title) : [];
  } catch {
    return [];
  }
}

function readStep(step: Record<string, unknown> | null): SanfordTrailEntry {
  const [uuid, title, openAs] = [step?.['uuid'], step?.['title'], step?.['openAs']].map((field) => String(field ?? '').trim());
  return { uuid, title, ...((openAs === 'content' || openAs === 'browse') && { openAs }) };
}
