/** The list after a drag from one place to another, or null when nothing was moved. */
export function movePinned<Item>(items: readonly Item[], from: unknown, to: unknown): Item[] | null {
  const isPlace = (place: unknown): place is number => Number.isInteger(place) && (place as number) in items;
  if (!isPlace(from) || !isPlace(to) || from === to) return null;
  const order = [...items];
  order.splice(to, 0, ...order.splice(from, 1));
  return order;
}
