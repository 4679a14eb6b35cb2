export interface StreamEvent {
  eventName: string;
  data: unknown;
}

/** The complete events of what has arrived, and the unfinished rest. */
export function parseSseFrames(buffered: string): { events: StreamEvent[]; remainder: string } {
  const frames = buffered.split('\n\n');
  const remainder = frames.pop() ?? '';
  return { events: frames.flatMap(readFrame), remainder };
}

function readFrame(frame: string): StreamEvent[] {
  const lines = frame.split('\n');
  const last = (name: string) => lines.findLast((line) => line.startsWith(name))?.slice(name.length);
  const data = last('data: ');
  if (data === undefined) return [];
  try {
    return [{ eventName: last('event: ')?.trim() ?? 'message', data: JSON.parse(data) }];
  } catch {
    return [];
  }
}
