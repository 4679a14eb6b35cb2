/**
 * What leaves the document forgets how far it was scrolled. The answer scrolls everything back once the element stands
 * there again; neither works while it is hidden.
 */
export function rememberScrolling(within: HTMLElement): () => void {
  const parts = [within, ...within.querySelectorAll('*')].flatMap((part) => [
    part,
    ...(part.shadowRoot?.querySelectorAll('*') ?? []),
  ]);
  const scrolled = parts.flatMap((part) => {
    const { scrollTop: top, scrollLeft: left } = part;
    return top || left ? [{ part, place: { top, left, behavior: 'instant' } as const }] : [];
  });
  return () => scrolled.forEach(({ part, place }) => part.scrollTo(place));
}
