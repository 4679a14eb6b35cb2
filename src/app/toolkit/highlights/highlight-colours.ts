export interface HighlightColour {
  id: string;
  label: string;
  /** Background of a filled highlight. */
  fill: string;
  /** Line colour of an underlined one. */
  underline: string;
  cssClass: string;
}

export type HighlightStyle = 'fill' | 'underline';

const colour = (id: string, label: string, fill: string, underline: string): HighlightColour => ({
  id,
  label,
  fill,
  underline,
  cssClass: `content-highlight--${id}`,
});

/** In the order of the toolbar. These colours carry a meaning for their reader, so they are the same in both themes. */
export const highlightColours: readonly HighlightColour[] = [
  colour('yellow', 'زرد', '#fef08a', '#ca8a04'),
  colour('green', 'سبز', '#bbf7d0', '#16a34a'),
  colour('blue', 'آبی', '#bfdbfe', '#2563eb'),
  colour('pink', 'صورتی', '#fbcfe8', '#db2777'),
  colour('orange', 'نارنجی', '#fed7aa', '#ea580c'),
];

/** The colour with which a removed highlight is saved. */
export const removedHighlightColour = 'white';

const underlineEnding = '-underline';

/** Reads a stored colour such as "green-underline"; one that is none of ours, or missing, shows as yellow. */
export function parseHighlightColour(value: string): { id: string; base: string; style: HighlightStyle } {
  const given = value.trim().toLowerCase();
  const isUnderline = given.endsWith(underlineEnding);
  const name = isUnderline ? given.slice(0, -underlineEnding.length) : given;
  const base = highlightColours.some((known) => known.id === name) ? name : 'yellow';
  return { id: isUnderline ? base + underlineEnding : base, base, style: isUnderline ? 'underline' : 'fill' };
}

/** The id under which a highlight of this colour and style is stored. */
export function highlightColourId(base: string, style: HighlightStyle = 'fill'): string {
  const known = parseHighlightColour(base).base;
  return style === 'underline' ? known + underlineEnding : known;
}

export function highlightColourClass(colourId: string): string {
  return `content-highlight--${parseHighlightColour(colourId).id}`;
}
