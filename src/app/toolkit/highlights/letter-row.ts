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

  cutOut(start: number, end: number): void {
    this.letters.copyWithin(start, end, this.length);
    this.places.copyWithin(start, end, this.length);
    this.length -= end - start;
  }
}
