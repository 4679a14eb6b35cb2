/*
 * The phones' file service and share sheet. Their plug-ins are loaded on the first use, since no browser needs them.
 */

/** Writes a file into the app's cache directory and answers with its address. `data` is base64 unless it is a text. */
export async function writeCacheFile(path: string, data: string, content: 'base64' | 'text' = 'base64'): Promise<string> {
  const { Directory, Encoding, Filesystem } = await import('@capacitor/filesystem');
  const encoding = content === 'text' ? Encoding.UTF8 : undefined;
  const { uri } = await Filesystem.writeFile({ path, data, directory: Directory.Cache, encoding, recursive: true });
  return uri;
}

export async function shareFile(fileName: string, address: string, dialogTitle: string): Promise<void> {
  const { Share } = await import('@capacitor/share');
  await Share.share({ title: fileName, text: fileName, url: address, dialogTitle });
}

/** Whether a failed share means that the user closed the sheet. */
export function isShareCancelled(error: unknown): boolean {
  const { name, message } = (error ?? {}) as Partial<Error>;
  return name === 'AbortError' || /cancell?ed/i.test(message ?? '');
}
