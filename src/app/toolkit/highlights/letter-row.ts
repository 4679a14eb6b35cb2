/**
 * A long row of letters from which stretches are cut out. It shrinks in place: a text that is put together anew
 * for each cut costs more than all searches in it.
 */
export class LetterRow {
  /** For each letter that is left, its place in the row as it was. */
  readonly places: Uint32Array;
  private length: number;

  constructor(private readonly letters: Uint16Array) {
    this.length = letters.length;
    this.places = new Uint32Array(letters.length);
    for (let place = 0; place < letters.length; place++) this.places[place] = place;
  }

  /** Every place where the letters stand, looked for as Horspool does: from their end, in steps as wide as they allow. */
  *placesOf(wanted: string): Generator<number> {
    const codes = Array.from({ length: wanted.length }, (_, index) => wanted.charCodeAt(index));
    const last = codes.length - 1;
    const steps = new Uint32Array(256).fill(codes.length);
    for (let index = 0; index < last; index++) steps[codes[index] & 255] = last - index;
    for (let start = 0; start + last < this.length; start += steps[this.letters[start + last] & 255]) {
      let index = last;
      while (index >= 0 && this.letters[start + index] === codes[index]) index--;
      if (index < 0) yield start;
    }
  }

  /**
   * Where the letters stand in two parts with others between them, the fewer the better. `ends` says where the first
   * part may end.
   */
  placeAround(wanted: string, ends: readonly number[], longestGap: number): SplitPlace | null {
    const codes = Array.from({ length: wanted.length }, (_, index) => wanted.charCodeAt(index));
    const { length } = codes;
    let best: SplitPlace | null = null;
    let gap = longestGap;
    for (let start = 0; start + length < this.length; start++) {
      let same = 0;
      while (this.letters[start + same] === codes[same]) same++;
      for (const first of ends) {
        if (first > same) break;
        for (let wide = 1; wide <= gap && start + length + wide <= this.length; wide++) {
          let index = first;
          while (index < length && this.letters[start + wide + index] === codes[index]) index++;
          if (index < length) continue;
          best = { start, gapStart: start + first, gapEnd: start + first + wide, end: start + length + wide };
          gap = wide - 1;
        }
      }
    }
    return best;
  }

  /** The letters that stand before a place, as text. */
  textBefore(start: number, count: number): string {
    return String.fromCharCode(...this.letters.subarray(Math.max(0, start - count), start));
  }

  cutOut(start: number, end: number): void {
    this.letters.copyWithin(start, end, this.length);
    this.places.copyWithin(start, end, this.length);
    this.length -= end - start;
  }
}

export interface SplitPlace {
  start: number;
  gapStart: number;
  gapEnd: number;
  end: number;
}
