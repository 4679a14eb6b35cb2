import { foldText } from '../../core/text/fold-text';
import { isNetworkErrorMessage } from '../../core/transport/network-error';
import type { DownloadQueueItem, PackageErrorKind } from '../records/package-records';
import { packageErrorTexts } from './texts';

/** A failure that the app has judged itself, whatever its words: never a lost network. */
export class PackageError extends Error {
  constructor(
    readonly kind: PackageErrorKind,
    message: string = packageErrorTexts[kind],
  ) {
    super(message);
  }
}

/** The download stopped for lack of a network, hence goes on by itself later. */
export function isNetworkLoss(error: unknown): boolean {
  return !(error instanceof PackageError) && isNetworkErrorMessage(error);
}

/** The error that an item shows, as it was raised. */
export function errorOf(item: DownloadQueueItem | null): Error | null {
  if (!item?.errorMessage) return null;
  return item.errorKind ? new PackageError(item.errorKind, item.errorMessage) : new Error(item.errorMessage);
}

const damagedPackagePhrases = [
  'dataerror',
  'dataformatexception',
  'invalid code lengths',
  'invalid block type',
  'bad signature',
  'loc header',
  'ناقص یا خراب',
  'incorrect header check',
  'invalid distance',
  'نهایی نشده',
].map(foldText);

/** Tells a damaged package from other failures of the unpackers, whose errors come as text only. */
export function isCorruptPackageError(error: unknown): boolean {
  const said = foldText(String((error as Error | null)?.message ?? error ?? ''));
  return damagedPackagePhrases.some((phrase) => said.includes(phrase));
}
