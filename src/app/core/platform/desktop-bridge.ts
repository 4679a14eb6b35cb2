/**
 * What the desktop shell puts on the window. Both objects are absent in browsers and on phones, and an
 * older shell may lack single methods, so callers ask for a method before they call it.
 */
export interface TalvoraRuntime {
  apiBaseUrl?: string;
  platform?: 'darwin' | 'win32' | 'linux';
  resetLocalAuthOnStartup?: boolean;
}

/** Named operations with positional arguments; each answers with a promise unless its caller says otherwise. */
export type TalvoraDownload = Record<string, ((...args: any[]) => any) | undefined>;

interface ShellWindow {
  talvoraRuntime?: TalvoraRuntime;
  talvoraDownload?: TalvoraDownload;
  process?: { type?: string };
}

function shellWindow(): ShellWindow | undefined {
  return typeof window === 'undefined' ? undefined : (window as unknown as ShellWindow);
}

export function talvoraRuntime(): TalvoraRuntime | undefined {
  return shellWindow()?.talvoraRuntime;
}

export function talvoraDownload(): TalvoraDownload | undefined {
  return shellWindow()?.talvoraDownload;
}

/**
 * The type that a desktop renderer's process object reports, or nothing in a browser. There, an article's section called
 * "process" is a property of the window too.
 */
export function shellProcessType(): string | undefined {
  const process: unknown = shellWindow()?.process;
  const isOfPage = process instanceof Element || process instanceof HTMLCollection || process instanceof Window;
  return isOfPage ? undefined : (process as ShellWindow['process'])?.type;
}
