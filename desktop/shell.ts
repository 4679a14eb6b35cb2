import { createHash } from 'node:crypto';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import type { TalvoraRuntime } from '../src/app/core/platform/desktop-bridge.ts';
import { Downloads } from './downloads/downloads.ts';
import { drugOperations } from './operations/drugs.ts';
import { folderOperations } from './operations/folders.ts';
import { packageOperations } from './operations/packages.ts';
import { readingOperations } from './operations/reading.ts';
import { storageOperations } from './operations/storage.ts';
import { systemOperations } from './operations/system.ts';
import { BooksFolder } from './storage/books-folder.ts';
import { PackageShelf } from './storage/package-shelf.ts';
import { ended, endsWithShell, startBrowser } from './window/browser.ts';
import { ClientFiles } from './window/client-files.ts';
import { WindowGuard } from './window/guard.ts';
import { Printer } from './window/printer.ts';
import { listenOn, ShellServer } from './window/shell-server.ts';
import { WindowSocket, type Operations } from './window/window-socket.ts';

export interface ShellOptions {
  /** Where the shell keeps everything of its own. */
  home: string;
  apiServer: string;
  clientFolder: string;
  /** Path of a Chromium, and switches for its window. */
  browser: string;
  switches?: readonly string[];
}

async function writeBridge(names: readonly string[], apiBaseUrl: string): Promise<string> {
  const runtime = { apiBaseUrl, platform: process.platform, resetLocalAuthOnStartup: false } as TalvoraRuntime;
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('window/page/bridge.ts', import.meta.url))],
    define: { operationNames: JSON.stringify(names), runtime: JSON.stringify(runtime) },
    bundle: true,
    write: false,
    target: 'es2022',
  });
  return outputFiles[0].text;
}

/** What the app stores in its window belongs to the port, so each data folder has one of its own. */
const portOf = (home: string) => 20_000 + (createHash('sha1').update(home).digest().readUInt32BE() % 10_000);

/** Everything behind the window. Answers with the way to open it. */
export async function startShell({ home, apiServer, clientFolder, browser: program, switches = [] }: ShellOptions) {
  const port = portOf(home);
  // Before anything is touched that another shell may be working on.
  const listener = await listenOn(port);
  const guard = new WindowGuard(port);
  const books = new BooksFolder(home);
  const shelf = new PackageShelf(books);
  const socket = new WindowSocket(() => operations);
  const downloads = new Downloads(home, books, shelf, {
    progress: (progress) => socket.tell({ progress }),
    error: (error) => socket.tell({ error }),
  });
  const printer = new Printer(program, guard.origin);
  const offered: Operations = {
    ...packageOperations(downloads, shelf),
    ...readingOperations(shelf),
    ...drugOperations(shelf),
    ...storageOperations(books, shelf),
    ...systemOperations(printer),
  };
  const operations: Operations = { ...offered, ...folderOperations, continueDownloads: () => downloads.continueAll() };
  const server = new ShellServer(listener, {
    guard,
    apiServer,
    client: new ClientFiles(clientFolder),
    socket,
    bridgeScript: await writeBridge(Object.keys(offered), guard.origin),
    printed: (path) => printer.documentAt(path),
  });

  return {
    firstAddress: guard.firstAddress,
    close: () => server.close(),
    /** Settles when the reader closes the window. */
    openWindow: () =>
      ended(startBrowser(program, join(home, 'window'), endsWithShell, '--window-size=1280,860', ...switches, `--app=${guard.firstAddress}`)),
  };
}
