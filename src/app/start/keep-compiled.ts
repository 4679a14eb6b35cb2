import { whenIdle } from '../core/ui/when-idle';

const frameId = 'scripts-to-keep';
/** Smaller scripts are compiled as fast as they would be read. */
const worthKeeping = 10_000;
/** Who waited so long for the app's first script, in milliseconds, will be glad of a quicker start next time. */
const longWait = 500;
/** Some browsers put another document into a new frame, and the scripts are lost. */
const longestRun = 10_000;

type Fetched = Pick<PerformanceResourceTiming, 'name' | 'transferSize' | 'requestStart' | 'responseEnd'>;

/** The app's large scripts that came over a slow line just now; none when the line is quick or the browser had them. */
export function scriptsToKeep(fetched: Fetched[]): string[] {
  const scripts = fetched.filter(
    ({ name, transferSize }) => /\/(ground|main|part)-[\w-]+\.js$/.test(name) && transferSize > worthKeeping,
  );
  const isSlow = scripts.some(({ requestStart, responseEnd }) => responseEnd - requestStart > longWait);
  return isSlow ? scripts.map(({ name }) => name) : [];
}

/** Whether the scripts run only to be kept, beside the app that has started already. */
export const isOnlyToKeep = () => window.frameElement?.id === frameId;

/**
 * Browsers store a script's compiled form when it runs for the second time: at the next start, while the reader waits.
 * Here they do it while the reader reads.
 */
export async function keepCompiled(): Promise<void> {
  const scripts = scriptsToKeep(performance.getEntriesByType('resource') as PerformanceResourceTiming[]);
  if (!scripts.length) return;
  const frame = document.createElement('iframe');
  frame.id = frameId;
  frame.hidden = true;
  document.body.append(frame);
  const haveRun = Promise.all(scripts.map((address) => runInside(frame, address)));
  await Promise.race([haveRun, new Promise((givenUp) => setTimeout(givenUp, longestRun))]);
  // The browser stores them after they ran.
  await whenIdle();
  frame.remove();
}

function runInside({ contentDocument }: HTMLIFrameElement, address: string): Promise<unknown> {
  const script = document.createElement('script');
  script.type = 'module';
  script.src = address;
  const hasRun = new Promise((done) => (script.onload = script.onerror = done));
  contentDocument!.head.append(script);
  return hasRun;
}
