/** What a calculator wants to be known, as the app's dialog says it. */
export interface CalculatorAlert {
  title: string;
  lines: string[];
}

/**
 * The first row that matches gives the title, so their order counts. The words stand in lower
 * case, as the message is lowered before the test.
 */
const titles: readonly [RegExp, string][] = [
  [/minimum value|maximum value|must be less|must be greater|out of range/, 'Invalid value'],
  [/improperly formatted|cannot contain|only input the digits|numeric field/, 'Invalid input'],
  [/cannot be transferred|not available|not supported/, 'Notice'],
];

export function readCalculatorAlert(message: string): CalculatorAlert {
  const known = titles.find(([words]) => words.test(message.toLowerCase()));
  const lines = message.split(/\r\n|\r|\n/).map((line) => line.trim());
  // A blank line leaves no entry, so an empty message gives no lines at all.
  return { title: known?.[1] ?? 'Calculator notice', lines: lines.filter(Boolean) };
}
