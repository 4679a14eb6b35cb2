const amount = String.raw`(?:[1-9]\d{0,2}(?:(?:,|\s(?=0))\d{3})+(?:\.\d+)?(?!\d)|\d+[.,]\d+|(?<![\p{L}\d])[.,]\d+|\d+)`;
const unit = String.raw`mg|(?:gr?|gm|mcg|[uµμ]g)(?!\p{L})`;
/** "/5 mL", "/g": in how much of the product it is. */
const portion = String.raw`\s*(?:\/|\bper\b|\bin\b)\s*(?:(?:${amount}\s*)?(?:m?l|cc|dose|puff|spray|drop|tab|cap|vial|amp|sachet)s?|g)(?!\p{L})`;
const quantities = new RegExp(`(${amount})(?:\\s*(${unit})(${portion})?)?`, 'giu');

/** Between two numbers that share a unit, as in "500/125 mg". */
const sharing = /^\s*(?:[/+&,;–-]|and|or|to|و|یا|تا)\s*$/iu;
/** What begins the next medicine: its name follows. */
const nextName = /(?:[,;&–-]|\b(?:and|with|plus)\b|(?<!\p{L})و(?!\p{L}))[^\p{L}]*(\p{L}{3,})/iu;

const written = new Intl.NumberFormat('en-US', { maximumFractionDigits: 10 });

/** A comma before three digits parts thousands, unless nothing but zero stands before it; so does the blank of "1 000". */
function valueOf(text: string): number {
  const hasThousands = /^[1-9]\d{0,2}([,\s]\d{3})+(\.\d+)?$/.test(text);
  return Number(hasThousands ? text.replace(/[,\s]/g, '') : text.replace(',', '.'));
}

interface Quantity {
  value: number;
  unit: string;
  portion: string;
  from: number;
  to: number;
}

function quantitiesIn(text: string): Quantity[] {
  const found = Array.from(text.matchAll(quantities), ({ 0: whole, 1: value, 2: unit = '', 3: portion = '', index: from }) => {
    return { value: valueOf(value), unit: unit.toLowerCase(), portion, from, to: from + whole.length };
  });
  for (const [place, next] of [...found.entries()].reverse()) {
    const one = found[place - 1];
    // The number of "B12" is none of these.
    const isName = one && /\p{L}[-.]?$/u.test(text.slice(0, one.from));
    if (one && !one.unit && !isName && sharing.test(text.slice(one.to, next.from))) one.unit = next.unit;
  }
  return found.filter(({ unit }) => unit);
}

/** How two amounts of one text belong together; null where they may be two strengths as well as the parts of one. */
function tieOf(text: string, one: Quantity, next: Quantity): 'parts' | 'strengths' | null {
  const between = text.slice(one.to, next.from);
  // "(250 mg/mL)" may say the same in another way.
  if (/\([^)]*$/.test(between)) return null;
  if (/[/+]/.test(between)) return 'parts';
  if (one.portion && next.portion && one.portion !== next.portion) return 'strengths';
  const [, name] = nextName.exec(between) ?? [];
  if (name) return text.slice(0, one.from).toLowerCase().includes(name.toLowerCase()) ? null : 'parts';
  // No range falls.
  return /^\s*[–-]\s*$/.test(between) && next.value < one.value ? 'parts' : null;
}

export interface Strength {
  /** Two for "500/125 mg". */
  amounts: string[];
  /** False where the text leaves open what one piece of the product holds, or does not say it in milligrams. */
  isWhole: boolean;
}

export function strengthsIn(text: string): Strength[] {
  const found: Strength[] = [];
  let before: Quantity | undefined;
  for (const quantity of quantitiesIn(text)) {
    const tie = before ? tieOf(text, before, quantity) : 'strengths';
    const isInMg = quantity.unit === 'mg';
    if (tie === 'strengths') found.push({ amounts: [], isWhole: true });
    const strength = found.at(-1)!;
    strength.amounts.push(written.format(quantity.value) + (isInMg ? '' : quantity.unit));
    strength.isWhole &&= !!tie && isInMg;
    before = quantity;
  }
  return found;
}

/** By the first amount. */
export const byDose = (one: string, other: string): number => firstOf(one) - firstOf(other);
const firstOf = (dose: string) => parseFloat(dose.replaceAll(',', ''));
