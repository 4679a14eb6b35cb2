import http, { type IncomingMessage, type ServerResponse } from 'node:http';
import https from 'node:https';
import { foreignCookies } from './guard.ts';

/** Hands a request of the app on to the API server. The window sees a broken connection where the shell has none. */
export function passOn(request: IncomingMessage, response: ServerResponse, apiServer: string): void {
  // Put together as text: an address that names a host of its own must not lead there.
  const target = new URL(apiServer.replace(/\/$/, '') + request.url);
  const { cookie, origin, ...headers } = request.headers;
  const cookies = foreignCookies(cookie);
  const call = (target.protocol === 'https:' ? https : http).request(target, {
    method: request.method,
    headers: { ...headers, host: target.host, ...(origin && { origin: target.origin }), ...(cookies && { cookie: cookies }) },
  });
  call.on('response', (answer) => {
    response.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(response);
    answer.on('error', () => response.destroy());
  });
  call.on('error', () => response.destroy());
  response.on('close', () => call.destroy());
  request.pipe(call);
}
