/** Each is drawn for the ground of its tile: a soft colour with a strong one on it. */
const pictures = {
  person: [
    '#e1f1f9',
    '#004d87',
    '<path class="f" d="M14 56V44c0-8 6-12 18-12s18 4 18 12v12z"/><circle class="f" cx="32" cy="18" r="9"/><circle class="s" cx="38" cy="45" r="4.5"/>',
  ],
  germ: [
    '#e4f3e6',
    '#1d5c35',
    '<circle class="f" cx="32" cy="32" r="23"/><path d="M22 26l8-6M37 43l9-5" stroke-width="7"/><circle class="s" cx="41" cy="25" r="3.5"/><circle class="s" cx="24" cy="39" r="3.5"/><circle class="s" cx="30" cy="45" r="3.5"/>',
  ],
  capsule: [
    '#fdebdc',
    '#8a3c0a',
    '<g transform="rotate(-45 32 32)"><rect x="9" y="21" width="46" height="22" rx="11"/><path class="f" d="M32 21h12a11 11 0 0 1 0 22H32z"/></g>',
  ],
  shield: [
    '#ecebfa',
    '#4a45a0',
    '<path class="f" d="M32 9l20 7v14c0 12-8 21-20 26-12-5-20-14-20-26V16z"/><path d="M23 32l7 7 12-14"/>',
  ],
  kidney: [
    '#fde8ea',
    '#98263a',
    '<path class="f" d="M28 10c-11 0-17 9-17 21s6 23 15 23c6 0 8-5 7-10-1-4-4-6-4-11s4-6 7-9c5-6 0-14-8-14z"/><path d="M33 34c7-2 12 1 13 7v14"/>',
  ],
  table: [
    '#fff3cf',
    '#6f5300',
    '<rect x="10" y="13" width="44" height="38" rx="6"/><path class="f" d="M10 25v-6a6 6 0 0 1 6-6h32a6 6 0 0 1 6 6v6z"/><path d="M10 38h44M26 25v26"/>',
  ],
} as const;

/**
 * The names follow from the keys of the table, so a picture added there is accepted here at once,
 * and a misspelt name fails type checking.
 */
export type TilePicture = keyof typeof pictures;

export function tilePicture(name: TilePicture): { img: string; bgColor: string; textColor: string } {
  const [bgColor, textColor, drawing] = pictures[name];
  // Shapes of class f keep their outline and are filled with the strong colour at a fifth of its
  // strength; those of class s are solid and have no outline.
  const style = `.f{fill:${textColor};fill-opacity:.2}.s{fill:${textColor};stroke:none}`;
  // The ground has to come before the drawing, since SVG paints later elements over earlier ones.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64" fill="none" stroke="${textColor}" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round"><style>${style}</style><rect width="64" height="64" fill="${bgColor}" stroke="none"/>${drawing}</svg>`;
  // Without the encoding, the # of the first colour would end the data address and start a
  // fragment.
  return { img: `data:image/svg+xml,${encodeURIComponent(svg)}`, bgColor, textColor };
}
