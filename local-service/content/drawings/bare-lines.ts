/** Black lines on no ground of their own, as publishers print signs and curves. */
const drawings: Readonly<Record<string, { title: string; size: readonly [width: number, height: number]; path: string }>> = {
  'at-most': { title: 'At most', size: [24, 24], path: 'M20 3 4 9.5 20 16M4 21h16' },
  'black-on-nothing': {
    title: 'A curve that falls after 2 hours',
    size: [240, 160],
    path: 'M20 10v130h210M20 140C70 20 90 20 110 30s60 90 115 100',
  },
};

/**
 * Null for an unknown id lets `drawingOf` go on to the image files.
 */
export function drawBareLines(id: string): string | null {
  // A plain lookup would also find inherited names: `toString` would yield a function, and taking
  // its `size` apart below would throw.
  if (!Object.hasOwn(drawings, id)) return null;
  const {
    title,
    size: [width, height],
    path,
  } = drawings[id];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" fill="none" stroke="#000" stroke-width="2.4">
<title>${title}</title><path d="${path}"/>
</svg>`;
}
