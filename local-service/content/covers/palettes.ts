/** Ground, ink and accent of a cover. Covers keep their colours in both themes. */
export type Palette = readonly [ground: string, ink: string, accent: string];

/**
 * `satisfies` checks that each entry is a triple of strings, while `as const` keeps the names and
 * colours as literal types. Position carries the meaning: in `wine`, #7c1f2d is the ground,
 * #fdeeda the ink and #c8503f the accent.
 */
export const palettes = {
  wine: ['#7c1f2d', '#fdeeda', '#c8503f'],
  cream: ['#f4ead6', '#3a2417', '#c4452f'],
  sage: ['#e3ecdf', '#1f3a24', '#7fae72'],
  navy: ['#12344d', '#f3f7fa', '#2f7fa8'],
  amber: ['#e9a21b', '#2b1c02', '#b4690a'],
  pine: ['#0f5a52', '#e6f7ee', '#37a38a'],
  blush: ['#f6d9d2', '#6d2231', '#e58a79'],
  violet: ['#3b2f6b', '#efeafc', '#7a66c4'],
  coal: ['#14181c', '#e8edf0', '#6f8796'],
  sky: ['#c9dcea', '#173a57', '#6d9fc4'],
  sea: ['#1f6d8c', '#eef9fc', '#154e66'],
  rust: ['#b8502b', '#fff1e4', '#e58a55'],
  lilac: ['#efe6f5', '#43265a', '#b794cf'],
  olive: ['#59622d', '#f6f4de', '#a9b35a'],
  plum: ['#5b2450', '#fbe9f5', '#a9558f'],
  sand: ['#e6d5b4', '#40321a', '#b98f4a'],
  mint: ['#cfeadf', '#0f4437', '#5bb394'],
  slate: ['#44525e', '#f2f5f7', '#8ba0af'],
  rose: ['#a83a5c', '#fff0f3', '#e08aa2'],
  paper: ['#faf8f2', '#22302a', '#2a9966'],
} as const satisfies Record<string, Palette>;

/**
 * Follows the keys above, so renaming a palette turns its old uses into type errors.
 */
export type PaletteName = keyof typeof palettes;
