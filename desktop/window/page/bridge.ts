/*
 * Gives the page an object whose functions are calls to the desktop shell. Each call gets a number
 * and goes over one shared WebSocket; the answer brings the number back, and receive settles the
 * promise that waits under it. Messages without a number are events and go to the listeners.
 * Choosing a folder is the exception: the dialog runs here in the page, between calls to the
 * shell.
 */
import type { TalvoraDownload, TalvoraRuntime } from '../../../src/app/core/platform/desktop-bridge.ts';
import { shellTexts } from '../../texts.ts';
import { largestCall, type Answer, type Call, type ShellEvent } from '../calls.ts';
import { pickFolder } from './folder-picker.ts';

/** Put in place by the shell when it builds this script. */
declare const operationNames: readonly string[];
declare const runtime: TalvoraRuntime;

type Listener = (event: any) => void;

/**
 * Calls without an answer so far, by number. An entry goes with its answer or when the socket
 * closes, so no caller waits on a dead connection.
 */
const waiting = new Map<number, { resolve: (value: unknown) => void; reject: (error: Error) => void }>();
const listeners = { progress: new Set<Listener>(), error: new Set<Listener>() };
let calls = 0;
let connection: Promise<WebSocket> | null = null;

/** Opened with the first call, and again when it broke. */
function connect(): Promise<WebSocket> {
  // The promise is stored before the socket is open, so calls made in the meantime share it
  // instead of opening more.
  return (connection ??= new Promise((resolve, reject) => {
    const socket = new WebSocket(`ws://${location.host}/desktop/socket`);
    socket.onopen = () => resolve(socket);
    socket.onmessage = ({ data }) => receive(JSON.parse(data) as Answer | ShellEvent);
    socket.onclose = () => {
      // Emptied first, so that the next call connects anew. A socket that never opened closes too,
      // and then reject reaches those who wait for it; after opening it does nothing.
      connection = null;
      const lost = new Error('The desktop shell does not answer.');
      reject(lost);
      for (const { reject: fail } of waiting.values()) fail(lost);
      waiting.clear();
    };
  }));
}

function receive(message: Answer | ShellEvent): void {
  if ('progress' in message) return listeners.progress.forEach((listener) => listener(message.progress));
  // An answer can carry an error as well, so only the missing number tells an event from a failed
  // call.
  if (!('call' in message)) return listeners.error.forEach((listener) => listener(message.error));
  const caller = waiting.get(message.call);
  waiting.delete(message.call);
  if (message.error === undefined) caller?.resolve(message.value);
  else caller?.reject(new Error(message.error));
}

/** The shell would break off the connection over a longer one, and with it every other call. */
function written(call: Call): string {
  let text = '';
  try {
    text = JSON.stringify(call);
  } catch {
    // Longer than any text can be.
  }
  // One unit of a string takes at most three bytes in UTF-8. With a limit of 300, a text of 100
  // units surely fits, and only from 101 on are its bytes counted.
  const mayBeTooLong = text.length > largestCall / 3;
  if (!text || (mayBeTooLong && new Blob([text]).size > largestCall)) throw new Error(shellTexts.documentTooLarge);
  return text;
}

async function ask<T>(name: string, ...values: unknown[]): Promise<T> {
  const socket = await connect();
  const call = ++calls;
  // Comes before the entry in waiting, as a call that is too long throws here and would leave its
  // entry behind.
  const message = written({ call, name, values });
  const answer = new Promise((resolve, reject) => waiting.set(call, { resolve, reject }));
  socket.send(message);
  return answer as Promise<T>;
}

function listen(kind: keyof typeof listeners, listener: Listener): () => void {
  listeners[kind].add(listener);
  return () => listeners[kind].delete(listener);
}

const bridge = Object.fromEntries(
  operationNames.map((name) => [name, (...values: unknown[]) => ask(name, ...values)]),
) as TalvoraDownload;

bridge.pickBooksStoragePath = async () => {
  const { path } = await ask<{ path: string }>('getBooksStoragePath');
  return ask('pickBooksStoragePath', await pickFolder(path, ask));
};
bridge.pickLegacyBooksDirectory = async () => {
  const { path: from } = await ask<{ path: string }>('getBooksStoragePath');
  const path = await pickFolder(from, ask);
  return { cancelled: path === null, path: path ?? '' };
};

/** Interrupted downloads go on as soon as somebody watches them. */
bridge.onProgress = (listener: Listener) => {
  // Listening begins before the downloads go on, so their first progress is not missed.
  const end = listen('progress', listener);
  void ask('continueDownloads');
  return end;
};
bridge.onError = (listener: Listener) => listen('error', listener);
bridge.onNetworkStatus = (listener: Listener) => {
  const tell = () => listener({ online: navigator.onLine });
  const ends = new AbortController();
  addEventListener('online', tell, { signal: ends.signal });
  addEventListener('offline', tell, { signal: ends.signal });
  // The listener hears the present state at once, not only the next change.
  tell();
  return () => ends.abort();
};

// The process type is how a page knows that it runs in a desktop shell.
Object.assign(window, { talvoraDownload: bridge, talvoraRuntime: runtime, process: { type: 'renderer' } });
