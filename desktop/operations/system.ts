/*
 * Gives the shell two operations on the system around it: HTML goes through the given printer and
 * comes back as base64 text, and an address goes to the platform's own opener program. A print
 * that fails is logged and answered with `success: false`.
 */
import { spawn } from 'node:child_process';
import type { Printer } from '../window/printer.ts';
import type { Area } from './operations.ts';

const openers: Partial<Record<NodeJS.Platform, readonly string[]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};
/** The stores of desktop systems hold updates of the app. */
const openable = /^(https?|mailto|tel|ms-windows-store|macappstores?):/i;

/** What the shell asks of the system around it. */
export function systemOperations(printer: Printer) {
  return {
    async generatePdfFromHtml({ html }: { html: string }): Promise<{ success: boolean; file?: string; error?: string }> {
      try {
        return { success: true, file: (await printer.print(html)).toString('base64') };
      } catch (error) {
        console.error('[shell] printing:', (error as Error).message);
        return { success: false, error: 'PDF generation failed.' };
      }
    },

    openExternalUrl(address: string): Promise<void> {
      if (!openable.test(address)) throw new Error('This address cannot be opened.');
      // The first entry is the program, the rest its leading arguments; a platform without an
      // entry, such as Linux, gets `xdg-open`.
      const [program, ...values] = [...(openers[process.platform] ?? ['xdg-open']), new URL(address).href];
      return new Promise((resolve, reject) => {
        const opener = spawn(program, values, { stdio: 'ignore', detached: true });
        opener.once('error', reject);
        // Settles as soon as the program has started, whatever its exit code will be.
        opener.once('spawn', resolve);
        opener.unref();
      });
    },
  };
}

export default (({ printer }) => systemOperations(printer)) satisfies Area;
