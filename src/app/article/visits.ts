import { mapOfPerson } from '../core/back/ways-of-person';
import type { ReadingPlace } from './reading-place';

interface Visit {
  /** Where links led to other places of the article, the newest last. */
  steps: ReadingPlace[];
  /** Where the reader left the article. */
  left?: ReadingPlace;
}

const mostSteps = 40;
const mostVisits = 100;

const isSameLine = ({ line: one }: ReadingPlace, { line: other }: ReadingPlace) =>
  one?.block === other?.block && Math.abs((one?.below ?? 0) - (other?.below ?? 0)) < 4;

/** Of all pages: an outline or a translation may take the place of one that is gone back to later. */
const visits = mapOfPerson<string, Visit>();

/**
 * How articles were read, each time that they were. The app's back stack says which one lies before the shown one; this says
 * at which line to go on there, and which steps the reader took within it. Each reading page has its own.
 */
export class Visits {
  private visit = '';

  /** `visit` tells this one from others. Answers with the line at which the reader goes on, when they come back to it. */
  begin(visit: string, isReturning: boolean): ReadingPlace | undefined {
    this.visit = visit;
    const known = isReturning ? visits.get(visit) : undefined;
    visits.delete(visit);
    visits.set(visit, known ?? { steps: [] });
    if (visits.size > mostVisits) visits.delete([...visits.keys()][0]);
    return known?.left;
  }

  leave(place: ReadingPlace): void {
    const shown = visits.get(this.visit);
    if (shown) shown.left = place;
  }

  step(from: ReadingPlace): void {
    const steps = visits.get(this.visit)?.steps;
    steps?.push(from);
    steps?.splice(0, steps.length - mostSteps);
  }

  /** The line before the newest step. A step that led nowhere is none. */
  stepBack(from: ReadingPlace): ReadingPlace | undefined {
    const steps = visits.get(this.visit)?.steps ?? [];
    while (steps.length) {
      const place = steps.pop()!;
      if (!isSameLine(place, from)) return place;
    }
    return undefined;
  }
}
