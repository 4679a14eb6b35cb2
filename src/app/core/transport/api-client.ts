import { HttpClient, type HttpContext } from '@angular/common/http';
import { inject, Injectable, Injector } from '@angular/core';
import { defer, map, switchMap, type Observable } from 'rxjs';
import { buildApiUrl } from '../platform/api-address';
import { DeviceService } from '../session/device.service';
import type { CodecService } from './codec.service';
import { loadCodec } from './load-codec';

export interface EncodedRequestBody {
  data: string;
}

interface ApiReplyEnvelope {
  error?: unknown;
  data?: string;
}

/** Options that any call may carry to the interceptors, such as a longer time limit. */
export interface ApiCallOptions {
  context?: HttpContext;
  /** For long replies: a time limit then counts from the last piece that arrived. */
  reportProgress?: boolean;
}

/** The one way to the API server. Nothing is sent before the stream is subscribed; failures pass unchanged. */
@Injectable({ providedIn: 'root' })
export class ApiClient {
  private readonly http = inject(HttpClient);
  private readonly injector = inject(Injector);
  private readonly device = inject(DeviceService);

  url(path: string): string {
    return buildApiUrl(path);
  }

  get<T>(path: string, params?: Record<string, unknown>, options?: ApiCallOptions): Observable<T> {
    const query = params && Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value)]));
    return this.http.get<T>(this.url(path), { params: query, ...options });
  }

  postPlain<T>(path: string, body: unknown, options?: ApiCallOptions): Observable<T> {
    return this.http.post<T>(this.url(path), body, options);
  }

  /** Sends the body packed; the reply comes as plain JSON. */
  postPacked<T>(path: string, body: unknown, options?: ApiCallOptions): Observable<T> {
    return this.codec().pipe(switchMap((codec) => this.http.post<T>(this.url(path), pack(codec, body), options)));
  }

  /** Sends the body packed and opens the reply, which the server may have encrypted for this device. */
  postEncoded<T>(path: string, body: unknown, options?: ApiCallOptions): Observable<T> {
    return this.codec().pipe(
      switchMap((codec) => {
        // The server encrypts for the id that the request carried, which may be renewed meanwhile.
        const deviceId = (body as { deviceId?: string } | null)?.deviceId ?? this.device.getDeviceId();
        return this.http.post<ApiReplyEnvelope | null>(this.url(path), pack(codec, body), options).pipe(
          map((reply) => {
            if (!reply) throw new Error('The API server sent an empty reply');
            if (reply.error) throw new Error(String(reply.error));
            return reply.data ? codec.decodeEncryptedResponse<T>(deviceId, reply.data) : (reply as T);
          }),
        );
      }),
    );
  }

  private codec(): Observable<CodecService> {
    return defer(loadCodec).pipe(map(({ CodecService }) => this.injector.get(CodecService)));
  }
}

function pack(codec: CodecService, body: unknown): EncodedRequestBody {
  return { data: codec.encodeRequest(body) };
}
