const longestName = 80;
const refusedByFileSystems = /[<>:"/\\|?*\u0000-\u001f]/g;

/** A title as a file name that every system accepts. */
export function toSafeFileName(title: string, fallback = 'content'): string {
  const name = title.replace(refusedByFileSystems, '').replace(/\s+/g, ' ').trim();
  return name.slice(0, longestName) || fallback;
}

/** Words in a MIME type and the extensions they stand for; the first that fits wins. */
const extensionsByType = {
  image: { words: { jpeg: 'jpg', jpg: 'jpg', png: 'png', gif: 'gif', webp: 'webp', svg: 'svg' }, otherwise: 'png' },
  audio: { words: { mpeg: 'mp3', mp3: 'mp3', ogg: 'ogg', wav: 'wav' }, otherwise: 'webm' },
} as const;

const imageSubtypes: Record<string, string> = { jpeg: 'jpg', 'svg+xml': 'svg' };

function extensionFromAddress(address: string): string | undefined {
  const subtype = /^data:image\/([a-z0-9.+-]+)/i.exec(address)?.[1].toLowerCase();
  if (subtype) return imageSubtypes[subtype] ?? subtype.replace(/[^a-z0-9]/g, '');
  if (/^data:/i.test(address)) return undefined;
  return /\.([a-z0-9]{2,5})(?=[?#]|$)/i.exec(address)?.[1].toLowerCase();
}

/** The name under which a picture or a voice message is stored. */
export function mediaFileName(kind: 'image' | 'audio', address: string, title?: string, mimeType = ''): string {
  const base = toSafeFileName(title || (kind === 'image' ? 'image' : 'voice'), 'image');
  const { words, otherwise } = extensionsByType[kind];
  const byType = Object.entries(words).find(([word]) => mimeType.toLowerCase().includes(word))?.[1];
  return `${base}.${extensionFromAddress(address) || byType || otherwise}`;
}
