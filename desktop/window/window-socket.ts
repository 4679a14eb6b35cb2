/*
 * Takes calls from the window as JSON and answers each with its number and either a value or an
 * error. Calls run side by side, so answers can overtake one another, and the number tells them
 * apart. Events from tell go to all open connections without one.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import { inWords } from '../storage/free-space.ts';
import { ToldFailure } from '../texts.ts';
import { largestCall, type Answer, type Call, type ShellEvent } from './calls.ts';

/** What the window may ask of the shell, by name. */
export type Operations = Readonly<Record<string, (...values: any[]) => unknown>>;

/** One connection for all calls of the window, so that long ones never hold up its other requests. */
export class WindowSocket {
  /**
   * Has no port of its own; connections come through accept, after the caller has checked them.
   */
  private readonly server = new WebSocketServer({ noServer: true, maxPayload: largestCall });

  constructor(private readonly operations: () => Operations) {}

  accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    this.server.handleUpgrade(request, socket, head, (window) => {
      // A message over the limit ends the connection, and the window opens another one.
      window.on('error', (error) => console.error('[shell] window:', error.message));
      window.on('message', (text) => {
        const call = readCall(String(text));
        if (call) void this.answer(window, call);
        else window.close(1007);
      });
    });
  }

  tell(event: ShellEvent): void {
    for (const window of this.server.clients) window.send(JSON.stringify(event));
  }

  close(): void {
    // Ends connections at once, without waiting for the window to agree.
    for (const window of this.server.clients) window.terminate();
  }

  private async answer(window: WebSocket, { call, name, values }: Call): Promise<void> {
    const reply = (answer: Omit<Answer, 'call'>) => window.send(JSON.stringify({ call, ...answer }));
    try {
      // Fetched anew for each call, and inside the try, so that a failure here becomes an answer
      // too.
      const operations = this.operations();
      // Inherited names such as "constructor" must not count as operations.
      if (!Object.hasOwn(operations, name)) throw new Error('unsupported');
      // JSON drops undefined, so an operation without a result is answered by the number alone.
      reply({ value: await operations[name](...values) });
    } catch (failure) {
      const error = inWords(failure);
      const { message, cause } = error as Error;
      // The cause stays in the shell's log; the window gets the message only.
      if (error instanceof ToldFailure && cause) console.error(`[shell] ${name}:`, (cause as Error).message);
      reply({ error: message });
    }
  }
}

/**
 * Gives null for anything that is not a call, upon which the connection closes with 1007, the code
 * for unusable data. The values themselves are not checked here.
 */
function readCall(text: string): Call | null {
  try {
    const call = JSON.parse(text) as Call | null;
    return typeof call?.name === 'string' && Array.isArray(call.values) ? call : null;
  } catch {
    return null;
  }
}
