import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { passOn } from './api-proxy.ts';
import type { ClientFiles } from './client-files.ts';
import type { GuideFrames } from './guide-frames.ts';
import type { WindowGuard } from './guard.ts';
import type { WindowSocket } from './window-socket.ts';

export interface ShellServerParts {
  guard: WindowGuard;
  frames: GuideFrames;
  apiServer: string;
  client: ClientFiles;
  socket: WindowSocket;
  bridgeScript: string;
  /** Documents that are being printed, by an address that nobody can guess. */
  printed: (path: string) => string | null;
}

/** A printed document loads nothing but pictures and runs nothing. */
const printPolicy = "default-src 'none'; img-src data: http: https:; font-src data:; style-src 'unsafe-inline'";

/** Fails where something listens already: each data folder has a port of its own, hence one shell at a time. */
export function listenOn(port: number): Promise<Server> {
  return new Promise((resolve, reject) => {
    const server = createServer().once('error', reject);
    server.listen(port, '127.0.0.1', () => resolve(server));
  });
}

/** Serves the app to the one window that the shell opened, on this machine only. */
export class ShellServer {
  constructor(
    private readonly server: Server,
    private readonly parts: ShellServerParts,
  ) {
    server.on('request', (request, response) => {
      try {
        this.answer(request, response);
      } catch {
        // An address that is none.
        response.writeHead(400).end();
      }
    });
    server.on('upgrade', (request, socket, head) => {
      // Whoever asks may hang up at any time.
      socket.on('error', () => socket.destroy());
      if (request.url === '/desktop/socket' && parts.guard.isOwnPage(request)) return parts.socket.accept(request, socket, head);
      return socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    });
  }

  close(): void {
    this.parts.socket.close();
    this.server.close();
    this.server.closeAllConnections();
  }

  private answer(request: IncomingMessage, response: ServerResponse): void {
    const { guard, apiServer, client, bridgeScript, printed } = this.parts;
    if (this.parts.frames.answers(request, response)) return;
    const cookie = guard.admit(request);
    if (cookie) return void response.writeHead(303, { location: '/', 'set-cookie': cookie }).end();
    const document = printed(request.url ?? '');
    if (document !== null) {
      return void response
        .writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'content-security-policy': printPolicy })
        .end(document);
    }
    if (!guard.isWindow(request)) return void response.writeHead(403).end();
    if (request.url === '/desktop/bridge.js')
      return void response.writeHead(200, { 'content-type': 'text/javascript; charset=utf-8' }).end(bridgeScript);
    if (!client.answers(request, response)) passOn(request, response, apiServer);
  }
}
