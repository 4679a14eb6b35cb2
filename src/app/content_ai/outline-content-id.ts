/** Outlines are cached under their article's id with this ending; earlier versions numbered it. */
const outlineEnding = '__outline_fa';
const outlineSuffix = /__outline_fa(?:_v\d+)?$/i;
const newestNumber = 20;

export function stripOutlineSuffix(contentId: string): string {
  return contentId.trim().replace(outlineSuffix, '');
}

export function canonicalOutlineContentId(contentId: string): string {
  const id = contentId.trim();
  return outlineSuffix.test(id) ? stripOutlineSuffix(id) + outlineEnding : id;
}

/** The id under which an article's outline is cached. */
export function outlineCacheId(contentId: string): string {
  const id = contentId.trim();
  return id && stripOutlineSuffix(id) + outlineEnding;
}

/** Every id under which a translation may have been saved, the surest first. */
export function cachedTranslationIdCandidates(contentId: string): string[] {
  const id = contentId.trim();
  if (!id) return [];
  if (!outlineSuffix.test(id)) return [id];
  const base = stripOutlineSuffix(id);
  const numbered = Array.from({ length: newestNumber }, (_, index) => `${base}${outlineEnding}_v${newestNumber - index}`);
  return [...new Set([base + outlineEnding, id, ...numbered])];
}
