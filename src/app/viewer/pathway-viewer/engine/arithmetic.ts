import { numberOf } from './conditions';
import { textValue, type FormulaContext } from './formula-context';

type Token = number | string;

const lexeme = /\s*(?:(\d+\.?\d*|\.\d+)|(NaN)|\$\(\s*(\w+)\s*\)|(\*\*|\+\+|--|[-+*/%()]))/y;
const deepest = 100;
/** Smaller results are what is left of decimals that do not come out even: 0.1 + 0.2 - 0.3. */
const smallest = 1e-9;

/** Numbers and signs of a sum, or null when it holds anything else. Values are operands, whatever their own sign. */
function readTokens(sum: string, context: FormulaContext): Token[] | null {
  const tokens: Token[] = [];
  const text = sum.trim();
  lexeme.lastIndex = 0;
  while (lexeme.lastIndex < text.length) {
    const [, digits, notANumber, name, sign] = lexeme.exec(text) ?? [];
    if (digits) tokens.push(/^0\d/.test(digits) ? '?' : Number(digits));
    else if (notANumber) tokens.push(NaN);
    else if (name) tokens.push(numberOf(textValue(context, name)));
    else if (sign) tokens.push(sign);
    else return null;
  }
  return tokens;
}

/** Works a sum out, sign by sign; throws where it does not follow the grammar. */
class Calculation {
  private place = 0;
  private depth = 0;

  constructor(private readonly tokens: readonly Token[]) {}

  result(): number {
    const result = this.sum();
    if (this.place < this.tokens.length) throw new SyntaxError();
    return result;
  }

  private take(...signs: string[]): string | undefined {
    const token = this.tokens[this.place];
    if (typeof token !== 'string' || !signs.includes(token)) return undefined;
    this.place++;
    return token;
  }

  private sum(): number {
    let result = this.product();
    for (let sign; (sign = this.take('+', '-'));) {
      const next = this.product();
      result = sign === '+' ? result + next : result - next;
    }
    return result;
  }

  private product(): number {
    let result = this.signed();
    for (let sign; (sign = this.take('*', '/', '%'));) {
      const next = this.signed();
      result = sign === '*' ? result * next : sign === '/' ? result / next : result % next;
    }
    return result;
  }

  private signed(): number {
    const start = this.place;
    let factor = 1;
    for (let sign; (sign = this.take('+', '-'));) if (sign === '-') factor = -factor;
    const isSigned = this.place > start;
    const base = this.operand();
    if (!this.take('**')) return factor * base;
    // Nobody can tell whether -2 ** 2 means 4 or -4.
    if (isSigned) throw new SyntaxError();
    return this.nested(() => base ** this.signed());
  }

  private operand(): number {
    const token = this.tokens[this.place++];
    if (typeof token === 'number') return token;
    if (token !== '(') throw new SyntaxError();
    const result = this.nested(() => this.sum());
    if (!this.take(')')) throw new SyntaxError();
    return result;
  }

  private nested(work: () => number): number {
    if (++this.depth > deepest) throw new SyntaxError();
    const result = work();
    this.depth--;
    return result;
  }
}

/** Three decimals, and for small doses three digits that count. */
function rounded(result: number): number {
  if (!Number.isFinite(result)) return result;
  if (Math.abs(result) < smallest) return 0;
  return Math.abs(result) < 0.1 ? Number(result.toPrecision(3)) : Math.round(result * 1000) / 1000;
}

function decimalText(number: number): string {
  const text = String(number);
  return text.includes('e-') ? number.toFixed(12).replace(/0+$/, '') : text;
}

/** The result as a text; null when this is no sum at all, undefined when it is a faulty one. */
export function calculate(sum: string, context: FormulaContext): string | null | undefined {
  const tokens = readTokens(sum, context);
  if (!tokens) return null;
  try {
    return decimalText(rounded(new Calculation(tokens).result()));
  } catch (error) {
    if (error instanceof SyntaxError) return undefined;
    throw error;
  }
}
