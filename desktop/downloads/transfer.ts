import { existsSync, statSync, truncateSync } from 'node:fs';
import { open, type FileHandle } from 'node:fs/promises';
import { uptime } from 'node:os';
import { dirname } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { ensureSpace } from '../storage/free-space.ts';
import { shellTexts, ToldFailure } from '../texts.ts';

/** A file on its way. */
export interface Transfer {
  url: string;
  /** Where its bytes are kept. */
  path: string;
  /** By these the server tells one edition of the file from the next. */
  tag?: string;
  modified?: string;
  /** 0 until the server has told. */
  total: number;
}

export interface TransferWatch {
  signal: AbortSignal;
  /** The server has told what it sends, and from where on. */
  begins: (start: number) => void;
  moves: (bytes: number) => void;
}

/** A failure after which it is worth trying again. That of a connection bears the system's name for it. */
export class PassingFailure extends Error {}

const attempts = 4;
const longestSilence = 30_000;
/** A package that is unpacked measures about so many times its archive, which stays until then. */
const unpackedRatio = 2;
/** How much a loss of power can cost. */
const keptEvery = 8 * 1024 ** 2;
/** Of what had arrived when a connection breaks, so much may never be seen. */
const lostInBreak = 256 * 1024;

export const sizeOf = (path: string) => statSync(path, { throwIfNoEntry: false })?.size ?? 0;

/** When the machine itself stopped, the last bytes may be missing although the file has their length. */
export function dropUncertainEnd(path: string): void {
  const machineStartedAt = Date.now() - uptime() * 1000;
  if (existsSync(path) && statSync(path).mtimeMs < machineStartedAt) truncateSync(path, Math.max(0, sizeOf(path) - keptEvery));
}

/**
 * Fetches what is missing of a file. A broken connection is taken up again for as long as it gets further. Where a file that
 * is sent from its beginning ends twice at the same place, the server has no more of it, whatever it tells.
 */
export async function fetchFile(transfer: Transfer, watch: TransferWatch): Promise<void> {
  let furthest = sizeOf(transfer.path);
  for (let failures = 0; !transfer.total || sizeOf(transfer.path) !== transfer.total;) {
    const begun = { ...transfer };
    let start = furthest;
    const begins = (from: number) => {
      start = from;
      watch.begins(from);
    };
    try {
      await fetchRest(transfer, { ...watch, begins });
    } catch (error) {
      watch.signal.throwIfAborted();
      if (!(error instanceof PassingFailure)) throw error;
      const size = sizeOf(transfer.path);
      const isOther = !!begun.total && !isSameFile(transfer, begun);
      const isAnew = furthest > 0 && start === 0 && !isOther;
      if (isAnew && Math.abs(size - furthest) < Math.min(lostInBreak, furthest / 10))
        throw new ToldFailure(shellTexts.wrongSize, { cause: error });
      failures = !isOther && size > furthest ? 0 : failures + 1;
      furthest = isOther ? size : Math.max(furthest, size);
      if (failures === attempts) throw error;
      await pause(250 * 2 ** failures, null, { signal: watch.signal });
    }
  }
}

async function fetchRest(transfer: Transfer, watch: TransferWatch): Promise<void> {
  const silence = new AbortController();
  const timer = setTimeout(() => silence.abort(new PassingFailure('ETIMEDOUT')), longestSilence);
  try {
    const { response, start, total, tag, modified } = await askForRest(transfer, AbortSignal.any([watch.signal, silence.signal]));
    const pieces = received(response);
    // What was fetched before stays until the answer proves to be the archive.
    const first = start ? null : await firstOfArchive(response, pieces);
    const file = await open(transfer.path, start ? 'a' : 'w');
    try {
      // Not before the bytes of an older edition are gone: under the new name they would be taken for its beginning.
      Object.assign(transfer, { total, tag, modified });
      watch.begins(start);
      await ensureSpace(dirname(transfer.path), total - start + unpackedRatio * total);
      await write(joined(first, pieces), transfer.path, file, start, (bytes) => {
        timer.refresh();
        watch.moves(bytes);
      });
      const size = sizeOf(transfer.path);
      transfer.total ||= size;
      // Asked for the rest, a server may send a part of it.
      const goesOn = start > 0 && size > start && size < transfer.total;
      if (size !== transfer.total && !goesOn) {
        await file.truncate();
        throw new ToldFailure(shellTexts.wrongSize);
      }
    } finally {
      await file.close();
    }
  } finally {
    clearTimeout(timer);
  }
}

/** A tag for the very bytes: a weak one stands for what they mean, and no server sends the rest of a file by it. */
const hasStrongTag = ({ tag }: Transfer) => !!tag && !tag.startsWith('W/');

async function askForRest(transfer: Transfer, signal: AbortSignal): Promise<Head & { response: Response }> {
  const response = await request(transfer, sizeOf(transfer.path), signal);
  const head = readHead(response, transfer);
  if (!head.start || isSameFile(head, transfer)) return { ...head, response };
  await response.body?.cancel();
  const whole = await request(transfer, 0, signal);
  return { ...readHead(whole, transfer), response: whole };
}

/** The end of another edition would make an archive that nobody can unpack. */
function isSameFile({ total, tag, modified }: Omit<Head, 'start'>, begun: Transfer): boolean {
  if (begun.total && total !== begun.total) return false;
  if (hasStrongTag(begun)) return !tag || tag === begun.tag;
  return tag === begun.tag && modified === begun.modified;
}

function request(transfer: Transfer, from: number, signal: AbortSignal): Promise<Response> {
  const ifSame = hasStrongTag(transfer) && { 'if-range': transfer.tag! };
  const rest = from > 0 && { range: `bytes=${from}-`, ...ifSame };
  return fetch(transfer.url, { signal, headers: { 'accept-encoding': 'identity', ...rest } }).catch(breakOff);
}

function breakOff(error: Error): never {
  if (error instanceof PassingFailure) throw error;
  const { code } = (error.cause ?? {}) as NodeJS.ErrnoException;
  throw new PassingFailure(code && !code.startsWith('UND_') ? code : 'ECONNRESET', { cause: error });
}

interface Head {
  /** The place from which the answer goes on. */
  start: number;
  total: number;
  tag?: string;
  modified?: string;
}

const isCompressed = ({ headers }: Response) => /gzip|deflate|br|zstd/i.test(headers.get('content-encoding') ?? '');

function readHead(response: Response, transfer: Transfer): Head {
  const { status, headers } = response;
  if (status === 404 || status === 410) throw new ToldFailure(shellTexts.notOnServer);
  if (status === 416) {
    truncateSync(transfer.path, 0);
    throw new PassingFailure(shellTexts.refusedByServer(status));
  }
  if (status >= 500) throw new PassingFailure(shellTexts.refusedByServer(status));
  const [, from, total] = /^bytes (\d+)-\d+\/(\d+)$/.exec(headers.get('content-range') ?? '') ?? [];
  const isRest = status === 206 && Number(from) === sizeOf(transfer.path);
  if (status !== 200 && !isRest) throw new ToldFailure(shellTexts.refusedByServer(status));
  return {
    start: isRest ? Number(from) : 0,
    // The length of what is sent compressed is not that of the file.
    total: Number(isRest ? total : isCompressed(response) ? 0 : headers.get('content-length')),
    tag: headers.get('etag') ?? undefined,
    modified: headers.get('last-modified') ?? undefined,
  };
}

/** The sign-in page of a network answers for any address, with status 200. */
async function firstOfArchive(response: Response, pieces: AsyncGenerator<Uint8Array>): Promise<Uint8Array> {
  const first = ((await pieces.next()).value as Uint8Array | undefined) ?? new Uint8Array();
  if (String.fromCharCode(...first.subarray(0, 2)) === 'PK') return first;
  if (/html/i.test(response.headers.get('content-type') ?? '')) throw new PassingFailure('ECONNRESET');
  throw new ToldFailure(shellTexts.noArchive);
}

async function* joined(first: Uint8Array | null, rest: AsyncGenerator<Uint8Array>): AsyncGenerator<Uint8Array> {
  if (first) yield first;
  yield* rest;
}

async function* received(response: Response): AsyncGenerator<Uint8Array> {
  try {
    yield* response.body as unknown as AsyncIterable<Uint8Array>;
  } catch (error) {
    // A server that compresses unasked may have told the length of the file instead: each answer then seems to break off.
    if (isCompressed(response) && response.headers.has('content-length')) {
      throw new ToldFailure(shellTexts.wrongSize, { cause: error });
    }
    breakOff(error as Error);
  }
}

async function write(
  pieces: AsyncIterable<Uint8Array>,
  path: string,
  file: FileHandle,
  start: number,
  moves: (bytes: number) => void,
): Promise<void> {
  let bytes = start;
  let kept = start;
  for await (const chunk of pieces) {
    // All of it: on a disk that is getting full the system may take a part without a word.
    await file.appendFile(chunk);
    moves((bytes += chunk.length));
    if (bytes - kept < keptEvery) continue;
    await file.datasync();
    // Other programs write too.
    await ensureSpace(dirname(path), 0);
    kept = bytes;
  }
  await file.datasync();
}
