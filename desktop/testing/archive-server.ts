import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import { readRange } from '../../local-service/transport/download.ts';

const piece = 16 * 1024;

/** A download server that can be slow, break off or stop. */
export class ArchiveServer {
  /** Where each request began to read. */
  readonly starts: number[] = [];
  bytesPerSecond = Infinity;
  /** Drops each connection after so many bytes. */
  breaksAfter = Infinity;
  /** Rises with each edition that it publishes under the same address. */
  edition = 1;
  /** How it names its editions. */
  tags: 'strong' | 'weak' | 'none' = 'strong';
  /** What it says that an archive measures, when that is not true. */
  claims = 0;
  /** How much of the rest it sends at a time. */
  slice = Infinity;
  /** Compresses what it sends, with its own length or with that of the archive. */
  compresses: 'honestly' | 'wrongly' | false = false;
  /** What stands between the shell and the archive. */
  answersInstead: { type: string; body: string } | null = null;
  private readonly server = createServer(async (request, response) => {
    const archive = this.archives[request.url ?? ''];
    if (!archive) return response.writeHead(404).end();
    const name = `"${this.edition}"`;
    const validators = {
      strong: { etag: name },
      weak: { etag: `W/${name}` },
      none: { 'last-modified': new Date(this.edition * 86_400_000).toUTCString() },
    }[this.tags];
    const isSame = (request.headers['if-range'] ?? name) === name;
    const range = isSame ? (readRange(request.headers.range, archive.length) as { start: number } | null) : null;
    const start = range?.start ?? 0;
    this.starts.push(start);
    if (this.answersInstead) {
      const { type, body } = this.answersInstead;
      return response.writeHead(200, { 'content-type': type, 'content-length': body.length }).end(body);
    }
    if (this.compresses) {
      const body = gzipSync(archive);
      const isHonest = this.compresses === 'honestly';
      const length = isHonest ? body.length : archive.length + body.length;
      response.writeHead(200, { 'content-encoding': 'gzip', 'content-length': length }).write(body);
      return void (isHonest ? response.end() : pause(50).then(() => response.destroy()));
    }
    const end = start ? Math.min(archive.length, start + this.slice) : archive.length;
    const place = range && { 'content-range': `bytes ${start}-${end - 1}/${archive.length}` };
    response.writeHead(range ? 206 : 200, { ...validators, 'content-length': (this.claims || end) - start, ...place });
    for (let at = start; at < end && !response.destroyed; at += piece) {
      const isLast = at - start >= this.breaksAfter;
      // Not before all of it is on its way, so that each answer breaks at the same byte.
      response.write(archive.subarray(at, Math.min(end, at + piece)), () => isLast && response.destroy());
      if (isLast) return;
      if (this.bytesPerSecond < Infinity) await pause((1000 * piece) / this.bytesPerSecond);
    }
    return response.end();
  });

  constructor(private readonly archives: Record<string, Buffer>) {}

  async listen(): Promise<string> {
    await new Promise<void>((resolve) => this.server.listen(0, '127.0.0.1', resolve));
    return `http://127.0.0.1:${(this.server.address() as AddressInfo).port}`;
  }

  close(): void {
    this.server.close();
    this.server.closeAllConnections();
  }
}
