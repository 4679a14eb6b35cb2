import { statfs } from 'node:fs/promises';
import { formatBytes } from '../../src/app/library/downloads/byte-text.ts';
import { downloadTexts, packageErrorTexts } from '../../src/app/library/downloads/texts.ts';
import { shellTexts, ToldFailure } from '../texts.ts';

/** A disk is never filled to its end: other programs, and the shell's own notes, need some room. */
export const headroom = 64 * 1024 ** 2;

/** Says in words what is missing when the disk has no room for so many more bytes. */
export async function ensureSpace(folder: string, bytes: number): Promise<void> {
  const { bavail, bsize } = await statfs(folder);
  const available = bavail * bsize;
  const needed = bytes + headroom;
  if (available < needed) throw new ToldFailure(downloadTexts.spaceNeededOf(formatBytes(needed), formatBytes(available)));
}

/** What a reader can do something about. */
const refusals: Readonly<Record<string, string>> = {
  ENOSPC: packageErrorTexts.noSpace,
  EDQUOT: packageErrorTexts.noSpace,
  EACCES: shellTexts.notWritable,
  EPERM: shellTexts.notWritable,
  EROFS: shellTexts.notWritable,
};

/** The words for a file that could not be written, else `otherwise`; other failures as they are. */
export function inWords(error: unknown, otherwise = ''): unknown {
  const { code, syscall } = error as NodeJS.ErrnoException;
  if (!syscall || !code || error instanceof ToldFailure) return error;
  const text = refusals[code] ?? otherwise;
  return text ? new ToldFailure(`${text} (${code})`, { cause: error }) : error;
}
