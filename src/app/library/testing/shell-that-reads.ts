import { vi } from 'vitest';

type Answers = Record<string, (...values: any[]) => unknown>;

/**
 * For tests: a desktop shell whose packages answer as the test says, and refuse what it says nothing about.
 * `vi.unstubAllGlobals()` takes it away again.
 */
export function shellThatReads(answers: Answers = {}): void {
  const refused = async () => ({ error: 'not asked' });
  const shell: Answers = { loadLocalToc: refused, getLocalBookContent: refused, searchLocalBook: refused };
  for (const [name, answer] of Object.entries(answers)) shell[name] = async (...values) => answer(...values);
  vi.stubGlobal('process', { type: 'renderer' });
  vi.stubGlobal('talvoraDownload', shell);
}
