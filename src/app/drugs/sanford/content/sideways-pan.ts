const mostAncestors = 30;
const leastOverflow = 4;
/** A finger this far aside, with nothing moved by the web view itself, asks for our help. */
const takeOverAfter = 15;
const movedByItself = 2;

const isWider = ({ scrollWidth, clientWidth }: Element) => scrollWidth - clientWidth > leastOverflow;

/** What can be scrolled sideways around a touched element, the nearest first. */
export function findHorizontalScrollers(touched: Element): Element[] {
  const found: Element[] = [];
  let element: Element | null = touched;
  for (let count = 0; element && count < mostAncestors; count++, element = element.parentElement)
    if (isWider(element)) found.push(element);
  return found;
}

/** A sideways drag over a wide table. The web view may scroll it by itself; where it does not, this does. */
export class SidewaysPan {
  private readonly starts: number[];
  private chosen = -1;
  private hasTakenOver = false;

  constructor(private readonly candidates: readonly Element[]) {
    this.starts = candidates.map(({ scrollLeft }) => scrollLeft);
  }

  get isPossible(): boolean {
    return this.candidates.length > 0;
  }

  /** The finger is so far right of where it began. Answers whether something was moved for it. */
  moveTo(right: number): boolean {
    if (!this.hasTakenOver) {
      const isHandled = this.candidates.some(
        ({ scrollLeft }, place) => Math.abs(scrollLeft - this.starts[place]) > movedByItself,
      );
      if (isHandled || Math.abs(right) < takeOverAfter) return false;
      this.hasTakenOver = true;
    }
    if (this.chosen < 0) this.chosen = this.candidates.findIndex((_, place) => this.pan(place, right));
    else this.pan(this.chosen, right);
    return this.chosen >= 0;
  }

  private pan(place: number, right: number): boolean {
    const element = this.candidates[place];
    element.scrollLeft = this.starts[place] - right;
    return Math.abs(element.scrollLeft - this.starts[place]) >= 1;
  }
}
