import { createHash } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';

export interface ByteRange {
  start: number;
  end: number;
}

/** The one range that a `Range` header asks for: null means the whole, "unsatisfiable" lies beyond the end. */
export function readRange(header: string | undefined, size: number): ByteRange | 'unsatisfiable' | null {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header?.trim() ?? '') ?? [];
  if (!first && !last) return null;
  const start = first ? Number(first) : Math.max(0, size - Number(last));
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  return start > end ? 'unsatisfiable' : { start, end };
}

/** Sends a file that may be fetched in pieces and resumed, also by pages of other origins. */
export function sendFileBytes(request: FastifyRequest, reply: FastifyReply, bytes: Buffer, type: string): FastifyReply {
  const tag = `"${createHash('sha1').update(bytes).digest('hex')}"`;
  const condition = request.headers['if-range'];
  const isSameFile = condition === undefined || condition === tag;
  const range = isSameFile ? readRange(request.headers.range, bytes.length) : null;
  reply
    .type(type)
    .header('accept-ranges', 'bytes')
    .header('etag', tag)
    .header('access-control-allow-origin', '*')
    .header('access-control-expose-headers', 'accept-ranges, content-length, content-range, etag');
  if (range === 'unsatisfiable') return reply.status(416).header('content-range', `bytes */${bytes.length}`).send();
  if (!range) return reply.send(bytes);
  return reply
    .status(206)
    .header('content-range', `bytes ${range.start}-${range.end}/${bytes.length}`)
    .send(bytes.subarray(range.start, range.end + 1));
}
