import { from, of, tap, type Observable } from 'rxjs';

type CodecModule = typeof import('./codec.service');

let loaded: CodecModule | undefined;

/** Compression and ciphers come with the first call that needs them, not with the first page; then at once. */
export function loadCodec(): Observable<CodecModule> {
  return loaded ? of(loaded) : from(import('./codec.service')).pipe(tap((codec) => (loaded = codec)));
}
