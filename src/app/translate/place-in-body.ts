const paragraphs = 'p, li, h1, h2, h3, h4, h5, tr, dt, dd, figure';

/** Remembers the paragraph at the top of the visible area. The answer scrolls to the same one in another version of the text. */
export function placeInBody(body: HTMLElement, area: HTMLElement): (other: HTMLElement) => void {
  const top = area.getBoundingClientRect().top;
  const index = [...body.querySelectorAll(paragraphs)].findIndex((paragraph) => paragraph.getBoundingClientRect().bottom > top);
  const offsetOf = (element: Element | undefined) => (element ? element.getBoundingClientRect().top : 0);
  const before = offsetOf(body.querySelectorAll(paragraphs)[index]);
  return (other) => {
    const same = other.querySelectorAll(paragraphs)[index];
    if (same && area.scrollTop > 0) area.scrollTop += offsetOf(same) - before;
  };
}
