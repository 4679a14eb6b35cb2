export interface StreamEvent {
  eventName: string;
  /** Undefined where a piece of the answer came damaged. */
  data: unknown;
}

/** The complete events of what has arrived, and the unfinished rest. */
export function parseSseFrames(buffered: string): { events: StreamEvent[]; remainder: string } {
  // Proxies may end lines in their own way.
  const frames = buffered.replaceAll('\r\n', '\n').split('\n\n');
  const remainder = frames.pop() ?? '';
  return { events: frames.flatMap(readFrame), remainder };
}

function readFrame(frame: string): StreamEvent[] {
  const lines = frame.split('\n');
  const last = (name: string) => lines.findLast((line) => line.startsWith(name))?.slice(name.length);
  const data = last('data: ');
  if (data === undefined) return [];
  const eventName = last('event: ')?.trim() ?? 'message';
  try {
    return [{ eventName, data: JSON.parse(data) }];
  } catch {
    return eventName === 'delta' && data.trim() ? [{ eventName, data: undefined }] : [];
  }
}
