/** Works on the items in their order, on at most `limit` at a time; the results stand in the items' order. */
export async function mapWithConcurrency<Item, Result>(
  items: readonly Item[],
  work: (item: Item, index: number) => Promise<Result>,
  limit = 8,
): Promise<Result[]> {
  const results = new Array<Result>(items.length);
  let next = 0;
  const run = async () => {
    while (next < items.length) {
      const index = next++;
      results[index] = await work(items[index], index);
    }
  };
  const runners = items.length ? Math.max(1, Math.min(limit, items.length)) : 0;
  await Promise.all(Array.from({ length: runners }, run));
  return results;
}
