import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyInstance } from 'fastify';

const [brotli, zip] = [promisify(brotliCompress), promisify(gzip)];
/** Below it the packed form saves no packet. */
const smallest = 1200;
const isText = (type: unknown) => /^(text\/(?!event-stream)|application\/(json|javascript)|image\/svg)/.test(String(type));

/**
 * Packs texts and JSON for browsers that read it. Downloads with ranges and event streams leave as they are, and so does
 * what goes wrong on purpose.
 */
export function compressTexts(app: FastifyInstance): void {
  app.addHook('onSend', async (request, reply, payload) => {
    const isWhole = typeof payload === 'string' || Buffer.isBuffer(payload);
    if (!isWhole || request.fault || reply.getHeader('content-encoding') || reply.getHeader('content-range')) return payload;
    const accepted = String(request.headers['accept-encoding'] ?? '');
    const coding = ['br', 'gzip'].find((name) => new RegExp(`\\b${name}\\b`).test(accepted));
    if (!coding || Buffer.byteLength(payload) < smallest || !isText(reply.getHeader('content-type'))) return payload;
    const packed =
      coding === 'br' ? await brotli(payload, { params: { [constants.BROTLI_PARAM_QUALITY]: 4 } }) : await zip(payload);
    reply.header('content-encoding', coding).header('vary', 'accept-encoding').header('content-length', packed.length);
    return packed;
  });
}
