/** Persian verbs that take their "not" in no regular way. */
const irregular: Readonly<Record<string, string>> = {
  است: 'نیست',
  هستند: 'نیستند',
  بود: 'نبود',
  باید: 'نباید',
  باشید: 'نباشید',
  دارد: 'ندارد',
  دارند: 'ندارند',
  داشت: 'نداشت',
};

/** «بدهید» becomes «ندهید», and «کمک می‌کند» «کمک نمی‌کند». Whatever is no verb has no such form. */
export function denied(words: string): string | undefined {
  const start = words.lastIndexOf(' ') + 1;
  const verb = words.slice(start);
  const whole =
    irregular[verb] ??
    (verb.startsWith('می‌') ? `ن${verb}` : undefined) ??
    (/^(?:کنید|دهید|دارید)$/.test(verb) ? `ن${verb}` : undefined) ??
    (/^ب.+ید$/.test(verb) ? `ن${verb.slice(1)}` : undefined);
  return whole && words.slice(0, start) + whole;
}

/** What is no order without its "not": "lower" is mostly a place or an amount. */
const orders: Readonly<Record<string, string>> = { lower: 'پایین بیاورید', open: 'باز کنید' };

/** «می‌کند» for one, «می‌کنند» for several. */
const ofSeveral = (verb: string) => verb.replace(/د$/, 'ند');

/**
 * A verb together with its "do not", "does not" or "did not": word for word «نکنید بدهید» would be read as "give".
 * A verb without a Persian word keeps its English one, beside a Persian "not".
 */
export function deniedVerb(
  verb: string,
  how: 'order' | 'one' | 'several',
  persianOf: (word: string) => string | undefined,
): string {
  const order = orders[verb] ?? persianOf(verb);
  if (how === 'order') return (order && denied(order)) ?? `${order ?? verb} نکنید`;
  const present = persianOf(`${verb}s`) ?? persianOf(`${verb}es`) ?? order?.replace(/کنید$/, 'می‌کند');
  const ofOne = (present && denied(present)) ?? `${verb} نمی‌کند`;
  return how === 'one' ? ofOne : ofSeveral(ofOne);
}
