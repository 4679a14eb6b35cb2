import { makerDomain } from '../../../environments/environment';
import { getDownloadServer } from '../../core/platform/download-server';
import type { MedicalBook } from '../records/medical-book';

/** Old catalogue entries name icons on the maker's site, which no longer serves them. */
const formerIconHosts = [makerDomain, `www.${makerDomain}`];

const trimmed = (text: unknown) => String(text ?? '').trim();
const withoutEndSlashes = (address: string) => address.replace(/\/+$/, '');

function leadsToAnIcon(address: string): boolean {
  return !address.startsWith('/') && URL.canParse(address) && !formerIconHosts.includes(new URL(address).hostname.toLowerCase());
}

type IconFields = Partial<Pick<MedicalBook, 'iconUrl' | 'coverUrl' | 'type' | 'folderName' | 'iconFile'>>;

/** Where a book's icon lies on the download server or elsewhere; empty when nothing is known of one. */
export function resolveBookIconUrl(book: IconFields | null | undefined, base = getDownloadServer()): string {
  if (!book) return '';
  const given = trimmed(book.iconUrl || book.coverUrl);
  if (leadsToAnIcon(given)) return given;
  const server = withoutEndSlashes(base) || getDownloadServer();
  const path = [book.type, book.folderName, book.iconFile].map(trimmed);
  if (path.every(Boolean)) return `${server}/books/${path.join('/')}`;
  return given.startsWith('/') ? server + given : given;
}
