import { fileURLToPath } from 'node:url';
import { join } from 'node:path';
import { build } from 'esbuild';
import type { TalvoraRuntime } from '../src/app/core/platform/desktop-bridge.ts';
import { Downloads } from './downloads/downloads.ts';
import { folderOperations } from './operations/folders.ts';
import { packageOperations } from './operations/packages.ts';
import { readingOperations } from './operations/reading.ts';
import { storageOperations } from './operations/storage.ts';
import { systemOperations } from './operations/system.ts';
import { BooksFolder } from './storage/books-folder.ts';
import { PackageShelf } from './storage/package-shelf.ts';
import { ended, endsWithShell, startBrowser } from './window/browser.ts';
import { ClientFiles } from './window/client-files.ts';
import { windowOrigin } from './window/guard.ts';
import { Printer } from './window/printer.ts';
import { ShellServer } from './window/shell-server.ts';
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

async function writeBridge(names: readonly string[]): Promise<string> {
  const runtime = { apiBaseUrl: windowOrigin, platform: process.platform, resetLocalAuthOnStartup: false } as TalvoraRuntime;
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('window/page/bridge.ts', import.meta.url))],
    define: { operationNames: JSON.stringify(names), runtime: JSON.stringify(runtime) },
    bundle: true,
    write: false,
    target: 'es2022',
  });
  return outputFiles[0].text;
}

/** Everything behind the window. Answers with the way to open it. */
export async function startShell({ home, apiServer, clientFolder, browser: program, switches }: ShellOptions) {
  const books = new BooksFolder(home);
  const shelf = new PackageShelf(books);
  const socket = new WindowSocket(() => operations);
  const downloads = new Downloads(home, books, shelf, {
    progress: (progress) => socket.tell({ progress }),
    error: (error) => socket.tell({ error }),
  });
  const printer: Printer = new Printer(() => ({ program, port }));
  const offered: Operations = {
    ...packageOperations(downloads, shelf),
    ...readingOperations(shelf),
    ...storageOperations(books, shelf),
    ...systemOperations(printer),
  };
  const operations: Operations = { ...offered, ...folderOperations, continueDownloads: () => downloads.continueAll() };
  const server = new ShellServer({
    apiServer,
    client: new ClientFiles(clientFolder),
    socket,
    bridgeScript: await writeBridge(Object.keys(offered)),
    printed: (path) => printer.documentAt(path),
  });
  const port: number = await server.listen();

  return {
    port,
    firstAddress: server.guard.firstAddress,
    close: () => server.close(),
    /** Settles when the reader closes the window. */
    openWindow: () =>
      ended(startBrowser({ program, port, switches }, join(home, 'window'), endsWithShell, '--window-size=1280,860', `--app=${server.guard.firstAddress}`)),
  };
}
