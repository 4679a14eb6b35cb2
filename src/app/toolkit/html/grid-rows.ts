interface GridItem<T> {
  item: T;
  /** The empty columns before it. */
  skipped: number;
  span: number;
}

/** How many columns a grid has. Nothing where it depends on the page's width, or on names. */
function countTracks({ gridTemplateColumns, gridTemplateAreas, gridAutoFlow }: CSSStyleDeclaration): number {
  if (/auto-fi|^none|subgrid/.test(gridTemplateColumns) || /"/.test(gridTemplateAreas) || /column|dense/.test(gridAutoFlow))
    return 0;
  const written = gridTemplateColumns
    .replace(/\[[^\]]*\]/g, '')
    .replace(/repeat\((\d+),((?:[^()]|\([^()]*\))*)\)/g, (_, times: string, tracks: string) =>
      `${tracks} `.repeat(Number(times)),
    );
  return written.replace(/\([^()]*\)/g, '').match(/\S+/g)?.length ?? 0;
}

const columnLines = /^(?:auto|(\d+)|span (\d+)) \/ (?:auto|(-?\d+)|span (\d+))$/;

/** The column in which an item has to begin, if any, and how many it takes. Nothing where its place is told otherwise. */
function placeOf(item: Node, columns: number): [from: number, span: number] | null {
  if (!(item instanceof HTMLElement)) return [0, 1];
  const { display, gridColumnStart, gridColumnEnd, gridRowStart, gridRowEnd, order } = item.style;
  const [all, from, spans, to, spansOn] = columnLines.exec(`${gridColumnStart || 'auto'} / ${gridColumnEnd || 'auto'}`) ?? [];
  if (!all || display === 'contents' || (to && !from) || /\d/.test(gridRowStart + gridRowEnd) || Number(order)) return null;
  const first = Number(from ?? 0);
  const end = Number(to ?? 0);
  const span = to ? (end < 0 ? columns + 2 + end : end) - first : Number(spans ?? spansOn ?? 1);
  return span > 0 && Math.max(first - 1, 0) + span <= columns ? [first, span] : null;
}

/** The rows in which a grid sets its items. Nothing where only a browser could tell. */
export function rowsOfGrid<T extends Node>(grid: CSSStyleDeclaration, items: readonly T[]): GridItem<T>[][] | null {
  const columns = grid.display === 'grid' ? countTracks(grid) : 0;
  if (columns < 2) return null;
  const rows: GridItem<T>[][] = [];
  let taken = columns;
  for (const item of items) {
    const place = placeOf(item, columns);
    if (!place) return null;
    const [from, span] = place;
    if (taken + span > columns || (from && from <= taken)) {
      rows.push([]);
      taken = 0;
    }
    const skipped = from ? from - 1 - taken : 0;
    rows.at(-1)!.push({ item, skipped, span });
    taken += skipped + span;
  }
  return rows;
}

/** Whether a part of a row or grid takes a place there: also when nobody sees it, but for what is left out or laid over it. */
export function takesPlace(node: Node): boolean {
  if (!(node instanceof HTMLElement)) return node instanceof Element || (node instanceof Text && !!node.data.trim());
  const { display, position } = node.style;
  const isLeftOut = display === 'none' || (node.hidden && !display) || /absolute|fixed/.test(position);
  return !isLeftOut && !node.matches('.layout-gap, br, script, style, template');
}
