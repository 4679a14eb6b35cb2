/*
 * Turns HTML into a PDF by having a headless browser open it from the shell. The HTML waits under
 * a random path, where documentAt finds it when the browser asks, and both path and folder are
 * gone when print ends, whether it worked or not.
 */
import { randomUUID } from 'node:crypto';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ended, startBrowser } from './browser.ts';

/**
 * In milliseconds, so two minutes.
 */
const longestPrint = 120_000;

/** Prints HTML to PDF in a browser of its own, which fetches the document from the shell. */
export class Printer {
  private readonly documents = new Map<string, string>();

  constructor(
    private readonly browser: string,
    private readonly origin: string,
  ) {}

  documentAt(path: string): string | null {
    return this.documents.get(path) ?? null;
  }

  async print(html: string): Promise<Buffer> {
    const path = `/desktop/print/${randomUUID()}`;
    const folder = await mkdtemp(join(tmpdir(), 'talvora-print-'));
    const file = join(folder, 'document.pdf');
    this.documents.set(path, html);
    const browser = startBrowser(
      this.browser,
      folder,
      '--headless=new',
      '--no-pdf-header-footer',
      `--print-to-pdf=${file}`,
      this.origin + path,
    );
    // A killed browser ends the wait below; if it wrote no file, reading fails and so does print.
    const limit = setTimeout(() => browser.kill(), longestPrint);
    try {
      await ended(browser);
      return await readFile(file);
    } finally {
      clearTimeout(limit);
      this.documents.delete(path);
      await rm(folder, { recursive: true, force: true, maxRetries: 5 });
    }
  }
}
