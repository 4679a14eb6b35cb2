/*
 * Hand-made resource timings check which scripts are named, by file name, size and the longest
 * wait.
 */
import { scriptsToKeep } from './keep-compiled';

describe('scriptsToKeep', () => {
  const fetched = (file: string, transferSize: number, took: number) => ({
    name: `https://talvora.example/${file}`,
    transferSize,
    requestStart: 100,
    responseEnd: 100 + took,
  });
  // Only the first passes the filter: the second is under 10,000 bytes and the font is no script.
  // Its 300 ms stay below the 500 of a slow line.
  const others = [
    fetched('part-C_ZW7PNy.js', 27_000, 300),
    fetched('part-Bwqv_NjN.js', 600, 160),
    fetched('media/vazirmatn-latin-QLHTNE3B.woff2', 35_000, 400),
  ];

  it.each([
    ['a slow line', fetched('main-COg8MF1s.js', 157_000, 900), ['main-COg8MF1s.js', 'part-C_ZW7PNy.js']],
    ['a quick line', fetched('main-COg8MF1s.js', 157_000, 60), []],
    ['scripts that the browser had', fetched('main-COg8MF1s.js', 0, 0), []],
  ])('names the large scripts that came: %s', (_, main, kept) => {
    expect(scriptsToKeep([main, ...others]).map((name) => name.split('/').pop())).toEqual(kept);
  });
});
