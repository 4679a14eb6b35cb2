import { decodePart } from '../../toolkit/links/percent-encoding';

/** Pictures of the guide's tiles come as an address, a data URL or bare base64 of a PNG. */
export function toSanfordImageSrc(image: string | null | undefined): string | null {
  const source = (image ?? '').trim();
  if (!source) return null;
  return /^iVBOR/i.test(source) ? `data:image/png;base64,${source}` : source;
}

/** "sanford-asset://host/path" in texts: the path ends where the address does. */
const assetAddress = /sanford-asset:\/\/[^/\s"']*\/([^\s"']+)/gi;

/** Where the file behind an address of the guide lies; other addresses stay as they are. */
export function resolveSanfordAssetUrl(url: string | null | undefined, assetBase: string | null | undefined): string {
  const address = (url ?? '').trim();
  const base = (assetBase ?? '').trim();
  if (!address || !base) return address;
  const [file] = address.split('?', 1);
  const path = /^sanford-asset:\/\/[^/]*\/(.+)$/is.exec(file)?.[1];
  return path ? assetUrl(base, path) + address.slice(file.length) : address;
}

export function rewriteSanfordAssetUrls(html: string, assetBase: string | null | undefined): string {
  const base = (assetBase ?? '').trim();
  if (!html || !base) return html;
  return html.replace(assetAddress, (_address, path: string) => assetUrl(base, path));
}

/** Packages made on Windows have backslashes in their paths. */
function assetUrl(base: string, path: string): string {
  const segments = decodePart(path).replaceAll('\\', '/').split('/');
  return `${base.replace(/\/?$/, '/')}${segments.map(encodeURIComponent).join('/')}`;
}
