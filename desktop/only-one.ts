import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

function placeFor(home: string): string {
  const name = `talvora-${createHash('sha1').update(home).digest('hex').slice(0, 16)}`;
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : join(tmpdir(), `${name}.sock`);
}

const isAnswered = (place: string): Promise<boolean> =>
  new Promise((resolve) => {
    const caller = connect(place, () => resolve(true)).once('error', () => resolve(false));
    caller.once('connect', () => caller.destroy());
  });

/** Whether this is the only shell that works with these data. It stays so until the process ends, however it ends. */
export async function isOnlyShell(home: string): Promise<boolean> {
  const place = placeFor(home);
  if (await isAnswered(place)) return false;
  // A shell that was killed leaves its socket's file behind.
  if (process.platform !== 'win32') rmSync(place, { force: true });
  return new Promise((resolve) => {
    const holder = createServer((caller) => caller.destroy()).once('error', () => resolve(false));
    holder.listen(place, () => resolve(true)).unref();
  });
}
