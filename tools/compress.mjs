// Leaves a packed twin beside each text file of the built client; the server sends it to browsers that read it.
import { readdir, readFile, rename, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';

const pack = promisify(brotliCompress);
const modifiedAt = (path) =>
  stat(path).then(
    (file) => file.mtimeMs,
    () => 0,
  );

async function compressFile(path) {
  const twin = `${path}.br`;
  if ((await modifiedAt(twin)) >= (await modifiedAt(path))) return;
  const draft = `${twin}.${process.pid}`;
  await writeFile(draft, await pack(await readFile(path)));
  await rename(draft, twin);
}

export async function compressFolder(folder) {
  const files = await readdir(folder, { recursive: true });
  await Promise.all(
    files.filter((file) => /\.(js|css|html|svg|json)$/.test(file)).map((file) => compressFile(join(folder, file))),
  );
}
