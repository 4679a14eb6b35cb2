import { Injectable } from '@angular/core';
import type { ReadingPlace } from '../../article/reading-place';

interface Visit {
  /** Where links led to other places of the topic, the newest last. */
  steps: ReadingPlace[];
  /** Where the reader left the topic. */
  left?: ReadingPlace;
}

const mostSteps = 40;
const mostVisits = 100;

const isSameLine = ({ line: one }: ReadingPlace, { line: other }: ReadingPlace) =>
  one?.block === other?.block && Math.abs((one?.below ?? 0) - (other?.below ?? 0)) < 4;

/**
 * How topics were read, each time that they were. The app's back stack says which topic lies before the shown one; this says
 * at which line to go on there, and which steps the reader took within it. It outlives the page, whose place an outline may
 * have taken meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class Visits {
  private readonly visits = new Map<string, Visit>();
  private visit = '';

  /** `visit` tells this one from others. Answers with the line at which the reader goes on, when they come back to it. */
  begin(visit: string, isReturning: boolean): ReadingPlace | undefined {
    this.visit = visit;
    const known = isReturning ? this.visits.get(visit) : undefined;
    this.visits.delete(visit);
    this.visits.set(visit, { steps: known?.steps ?? [] });
    if (this.visits.size > mostVisits) this.visits.delete([...this.visits.keys()][0]);
    return known?.left;
  }

  leave(place: ReadingPlace): void {
    const visit = this.visits.get(this.visit);
    if (visit) visit.left = place;
  }

  step(from: ReadingPlace): void {
    const steps = this.visits.get(this.visit)?.steps;
    steps?.push(from);
    steps?.splice(0, steps.length - mostSteps);
  }

  /** The line before the newest step. A step that led nowhere is none. */
  stepBack(from: ReadingPlace): ReadingPlace | undefined {
    const steps = this.visits.get(this.visit)?.steps ?? [];
    while (steps.length) {
      const place = steps.pop()!;
      if (!isSameLine(place, from)) return place;
    }
    return undefined;
  }
}
