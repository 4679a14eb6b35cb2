/** One drawing for each field of medicine, within 130 to 290 across and 216 to 350 down, in the accent colour. */
export const motifs = {
  heart: (accent) =>
    `<path d="M210 344c-46-32-72-58-72-88 0-22 16-38 36-38 15 0 28 8 36 22 8-14 21-22 36-22 20 0 36 16 36 38 0 30-26 56-72 88z" fill="${accent}"/>`,
  // The right half repeats the left with its x offsets negated about x = 210, so a change to one
  // side has to be mirrored in the other.
  lungs: (accent) =>
    `<g fill="${accent}"><path d="M204 214h12v46h-12z"/><path d="M198 250c-6-14-18-22-30-14-22 16-34 56-34 92 0 24 26 18 46 8 14-8 18-16 18-34z"/><path d="M222 250c6-14 18-22 30-14 22 16 34 56 34 92 0 24-26 18-46 8-14-8-18-16-18-34z"/></g>`,
  germ: (accent) => {
    const spikes = Array.from({ length: 12 }, (_, place) => {
      // Twelve steps of 30 degrees close the circle; place 3 points straight down, since y grows
      // downwards.
      const turn = (place * Math.PI) / 6;
      const at = (radius: number) =>
        `${(214 + radius * Math.cos(turn)).toFixed(1)} ${(284 + radius * Math.sin(turn)).toFixed(1)}`;
      // `at` joins x and y with a space, as path data wants it; putting the attribute break in
      // place of that space gives the circle both its centre coordinates. At place 3 the line runs
      // from 214 324 to 214 344 and the dot sits at 214 346.
      return `<path d="M${at(40)}L${at(60)}"/><circle cx="${at(62).replace(' ', '" cy="')}" r="3"/>`;
    });
    return `<g fill="${accent}" stroke="${accent}" stroke-width="6"><circle cx="214" cy="284" r="40"/>${spikes.join('')}</g>`;
  },
  molecule: (accent) => {
    // The corners lie 34 from the centre, and 29.4 is 34 times the cosine of 30 degrees.
    const hexagon = (x: number, y: number) => `<path d="M${x} ${y - 34}l29.4 17v34L${x} ${y + 34}l-29.4-17v-34z"/>`;
    // Centres that are 58.8 apart, or 29.4 across and 51 down, make neighbours share an edge
    // exactly; other distances would show doubled or gaping lines.
    return `<g fill="none" stroke="${accent}" stroke-width="9" stroke-linejoin="round">${hexagon(180, 256)}${hexagon(238.8, 256)}${hexagon(209.4, 307)}</g>`;
  },
  kidney: (accent) =>
    `<path d="M236 220c-46-14-92 18-92 64s40 76 84 62c20-6 26-26 12-40-10-10-18-12-18-24s10-14 20-24c14-14 12-32-6-38z" fill="${accent}"/>`,
  nerve: (accent) =>
    `<g fill="none" stroke="${accent}" stroke-width="7" stroke-linecap="round"><path d="M182 268l-38-26M176 284l-46 4M184 300l-32 32M200 262l-4-44M212 270l28-34 26-8M240 236l2-22M214 288c34 6 40 34 76 40M268 322l-8 26M152 332l-4 16M144 242l-2-18"/><circle cx="196" cy="282" r="17" fill="${accent}"/></g>`,
  // Each arc of radius 17 spans a drop of 34, which is a half circle, and the sweep flag
  // alternates so that the line turns back each time.
  coil: (accent) =>
    `<path d="M148 226h110a17 17 0 0 1 0 34H166a17 17 0 0 0 0 34h92a17 17 0 0 1 0 34H150" fill="none" stroke="${accent}" stroke-width="17" stroke-linecap="round"/>`,
  blocks: (accent) =>
    `<g fill="${accent}"><rect x="150" y="286" width="58" height="58" rx="6"/><rect x="216" y="286" width="58" height="58" rx="6" fill-opacity=".7"/><rect x="183" y="220" width="58" height="58" rx="6" fill-opacity=".85"/></g>`,
  // The opacity is set on each circle and not on the group, so the overlap comes out denser than
  // either circle.
  minds: (accent) =>
    `<g fill="${accent}"><circle cx="184" cy="284" r="54" fill-opacity=".75"/><circle cx="238" cy="284" r="54" fill-opacity=".75"/></g>`,
  womb: (accent) =>
    `<g fill="none" stroke="${accent}" stroke-width="8"><circle cx="214" cy="284" r="62"/><circle cx="222" cy="292" r="42"/></g><circle cx="231" cy="300" r="21" fill="${accent}"/>`,
  cells: (accent) => {
    const cell = (x: number, y: number, radius: number) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`;
    return `<g fill="none" stroke="${accent}" stroke-width="15">${cell(176, 250, 22)}${cell(244, 264, 26)}${cell(196, 322, 18)}</g>`;
  },
  joint: (accent) =>
    `<g fill="${accent}"><path d="M190 214h40v36c12 8 14 22 4 30-14 10-34 10-48 0-10-8-8-22 4-30z"/><path d="M190 350h40v-30c12-6 14-18 4-24-14-6-34-6-48 0-10 6-8 18 4 24z"/></g>`,
  layers: (accent) => {
    // Bands 22 high at steps of 30 leave gaps of about 8, and the opacity falls from 1 at the top
    // to about 0.4.
    const layers = [232, 262, 292, 322].map(
      (y, place) => `<path d="M130 ${y}q20-14 40 0t40 0 40 0 40 0v22h-160z" fill-opacity="${1 - place * 0.2}"/>`,
    );
    return `<g fill="${accent}">${layers.join('')}</g>`;
  },
  alarm: (accent) =>
    `<g fill="${accent}"><path d="M172 326v-44a42 42 0 0 1 84 0v44z"/><rect x="160" y="332" width="108" height="14" rx="4"/></g><g stroke="${accent}" stroke-width="8" stroke-linecap="round"><path d="M214 224v-8M156 250l-12-8M272 250l12-8"/></g>`,
  stitches: (accent) =>
    `<g stroke="${accent}" stroke-width="8" stroke-linecap="round" fill="none"><path d="M140 330C180 320 240 270 284 228"/><path d="M150 306l16 36M178 292l18 36M206 272l20 34M232 250l22 32M256 230l22 28"/></g>`,
  spiral: (accent) =>
    `<path d="M218 286a10 10 0 1 1 10-10 24 24 0 1 1-24-24 40 40 0 1 1-40 40 56 56 0 0 1 56-56 66 66 0 0 1 66 60" fill="none" stroke="${accent}" stroke-width="10" stroke-linecap="round"/>`,
  // A quadratic curve reaches half the height of its control point, so the lids peak 45 from the
  // middle line and leave room for the circle of radius 25.
  eye: (accent) =>
    `<path d="M132 284q80-90 158 0-78 90-158 0z" fill="none" stroke="${accent}" stroke-width="9" stroke-linejoin="round"/><circle cx="211" cy="284" r="25" fill="${accent}"/>`,
  bone: (accent) =>
    `<path d="M164 316l72-72c-8-20 12-34 26-22 2 6 6 10 12 12 12 14-2 34-22 26l-72 72c8 20-12 34-26 22-2-6-6-10-12-12-12-14 2-34 22-26z" fill="${accent}"/>`,
  drop: (accent) => `<path d="M212 212c32 44 48 68 48 92a48 48 0 0 1-96 0c0-24 16-48 48-92z" fill="${accent}"/>`,
} satisfies Record<string, (accent: string) => string>;
