import type { ReadingPlace } from '../../article/reading-place';

interface Visit {
  /** Where links led to other places of the topic, the newest last. */
  steps: ReadingPlace[];
  /** Where the reader left the topic. */
  left?: ReadingPlace;
}

const mostSteps = 40;

const isSameLine = ({ line: one }: ReadingPlace, { line: other }: ReadingPlace) =>
  one?.block === other?.block && Math.abs((one?.below ?? 0) - (other?.below ?? 0)) < 4;

/**
 * How the topics of a page were read, by address. The app's back stack says which topic lies before the shown one; this
 * says at which line to go on there, and which steps the reader took within it.
 */
export class Visits {
  private readonly visits = new Map<string, Visit>();
  private address = '';

  /** Answers with the line at which the reader goes on, when they come back. */
  begin(address: string, isReturning: boolean): ReadingPlace | undefined {
    this.address = address;
    const known = isReturning ? this.visits.get(address) : undefined;
    this.visits.set(address, { steps: known?.steps ?? [] });
    return known?.left;
  }

  leave(place: ReadingPlace): void {
    const visit = this.visits.get(this.address);
    if (visit) visit.left = place;
  }

  step(from: ReadingPlace): void {
    const steps = this.visits.get(this.address)?.steps;
    steps?.push(from);
    steps?.splice(0, steps.length - mostSteps);
  }

  /** The line before the newest step. A step that led nowhere is none. */
  stepBack(from: ReadingPlace): ReadingPlace | undefined {
    const steps = this.visits.get(this.address)?.steps ?? [];
    while (steps.length) {
      const place = steps.pop()!;
      if (!isSameLine(place, from)) return place;
    }
    return undefined;
  }
}
