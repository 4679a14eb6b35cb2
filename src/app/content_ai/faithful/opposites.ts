import { conceptsOf, kinds, type Kind } from './concepts';
import { meanings } from './signs';
import type { Token } from './tokens';

interface Count {
  sure: number;
  all: number;
}
/** The first row of those that a "not" turns round. */
const [more, less] = kinds.find(({ sort }) => sort === 'turnable')!.ids;
const nothing: Count = { sure: 0, all: 0 };

function countsOf(tokens: readonly Token[]): Map<number, Count> {
  const counts = new Map<number, Count>();
  const add = (id: number, isSure: boolean) => {
    const { sure, all } = counts.get(id) ?? nothing;
    counts.set(id, { sure: sure + (isSure ? 1 : 0), all: all + 1 });
  };
  tokens.forEach(({ kind, text }, place) => {
    // «گرم» is a gram, not "warm".
    if (kind === 'word' || (kind === 'unit' && text < '\u0600')) for (const { id, isSure } of conceptsOf(text)) add(id, isSure);
    // "More easily" is «راحت‌تر».
    if (text === 'تر' && !/^(?:کم|پایین|کوچک|کوتاه)$/.test(tokens[place - 1]?.text)) add(more, false);
    const side = kind === 'sign' && !meanings[text].isVague && !meanings[text].isLimit ? meanings[text].side : 0;
    // Limits of numbers are compared with their numbers.
    if (side) add(side > 0 ? more : less, /^[≺≻]$/.test(text) && isPlainWord(tokens[place + 1]));
  });
  return counts;
}

const isPlainWord = (token: Token | undefined) => token?.kind === 'word' && !/^(?:one|یک)$/.test(token.text);

/** Whether one text says the opposite of the other: "rises" and «کاهش می‌یابد», "before" and «پس از», "left" and «راست». */
export function sayOpposites(english: readonly Token[], persian: readonly Token[], mayTurn: boolean): boolean {
  const [one, other] = [countsOf(english), countsOf(persian)];
  // What may mean it in one text can stand for what surely does in the other.
  const isOnlyIn = (id: number, here: typeof one, there: typeof one) => {
    const [said, found] = [here.get(id) ?? nothing, there.get(id) ?? nothing];
    const maybe = found.all - found.sure - (said.all - said.sure);
    return said.sure > found.sure + Math.max(0, maybe);
  };
  const isTurned = ({ ids, sort }: Kind) =>
    !(sort === 'turnable' && mayTurn) && ids.some((id) => isOnlyIn(id, one, other)) && ids.some((id) => isOnlyIn(id, other, one));
  // "Lower on the left" is «در سمت راست بالاتر».
  return kinds.filter(isTurned).length === 1;
}
