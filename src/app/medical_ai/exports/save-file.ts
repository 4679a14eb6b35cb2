import { isNativeMobile } from '../../core/platform/runtime';
import { fromBase64, toBase64 } from '../../core/transport/base64';
import { downloadBlob } from '../../toolkit/media/browser-download';
import { toSafeFileName } from '../../toolkit/media/file-name';
import { isShareCancelled, shareFile, writeCacheFile } from '../../toolkit/media/phone-files';
import type { MessageFile } from '../media/artifacts';
import { mediaKinds } from '../media/media-kinds';

/** Phones offer a file in their share sheet; each gets a name of its own there. Elsewhere the browser downloads it. */
export async function saveFile(file: Blob, name: string, dialogTitle: string): Promise<void> {
  if (!isNativeMobile()) return downloadBlob(file, name);
  const data = toBase64(new Uint8Array(await file.arrayBuffer()));
  const address = await writeCacheFile(`medical-ai/${Date.now()}-${name}`, data);
  try {
    await shareFile(name, address, dialogTitle);
  } catch (error) {
    if (!isShareCancelled(error)) throw error;
  }
}

const pageNameBlanks = (title: string) => title.replace(/[\s-]+/g, '-').replace(/^-|-$/g, '');

/** The server's or the model's name for a file may lead out of its folder; it keeps its extension. */
export function generatedFileName({ kind, info }: Pick<MessageFile, 'kind' | 'info'>): string {
  const { stem, extension } = mediaKinds[kind];
  const safe = (name: string) => toSafeFileName(name.replace(/^[.\s]+/, ''), '');
  const given = info?.filename?.trim() ?? '';
  const [, base, ending] = /^(.*?)(\.[a-z0-9]{1,8})?$/is.exec(given.split(/[/\\]/).at(-1) ?? '') ?? [];
  if (base && safe(base)) return safe(base) + (ending ?? extension);
  const title = safe(info?.title ?? '');
  return ((kind === 'html' ? pageNameBlanks(title) : title) || stem) + extension;
}

export function saveGeneratedFile(file: MessageFile, base64: string): Promise<void> {
  const blob = new Blob([fromBase64(base64)], { type: file.mimetype });
  return saveFile(blob, generatedFileName(file), file.info?.title || mediaKinds[file.kind].title);
}
