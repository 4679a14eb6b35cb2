/** The text with every run of white space as one blank, and none around. */
export function collapseSpaces(text: string | null | undefined): string {
  return (text ?? '').replace(/\s+/g, ' ').trim();
}

export function textOf(element: Element | null | undefined): string {
  return collapseSpaces(element?.textContent);
}
