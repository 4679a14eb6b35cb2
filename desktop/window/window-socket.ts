import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import type { DownloadErrorEvent, DownloadProgressEvent } from '../../src/app/core/platform/talvora-books.ts';
import { ToldFailure } from '../texts.ts';

/** What the window may ask of the shell, by name. */
export type Operations = Readonly<Record<string, (...values: any[]) => unknown>>;

/** What travels between the window and the shell. */
export type Call = { call: number; name: string; values: unknown[] };
export type Answer = { call: number; value?: unknown; error?: string };
export type ShellEvent = { progress: DownloadProgressEvent } | { error: DownloadErrorEvent };

const largestCall = 256 * 1024 ** 2;

/** One connection for all calls of the window, so that long ones never hold up its other requests. */
export class WindowSocket {
  private readonly server = new WebSocketServer({ noServer: true, maxPayload: largestCall });

  constructor(private readonly operations: () => Operations) {}

  accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    this.server.handleUpgrade(request, socket, head, (window) => {
      window.on('message', (text) => void this.answer(window, JSON.parse(String(text)) as Call));
    });
  }

  tell(event: ShellEvent): void {
    for (const window of this.server.clients) window.send(JSON.stringify(event));
  }

  close(): void {
    for (const window of this.server.clients) window.terminate();
  }

  private async answer(window: WebSocket, { call, name, values }: Call): Promise<void> {
    const reply = (answer: Omit<Answer, 'call'>) => window.send(JSON.stringify({ call, ...answer }));
    try {
      const operations = this.operations();
      if (!Object.hasOwn(operations, name)) throw new Error('unsupported');
      reply({ value: await operations[name](...values) });
    } catch (error) {
      const { message, cause } = error as Error;
      if (error instanceof ToldFailure && cause) console.error(`[shell] ${name}:`, (cause as Error).message);
      reply({ error: message });
    }
  }
}
