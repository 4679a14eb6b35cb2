/**
 * Works out how wide the picture of a table is, how finely it is drawn and which styles it is laid
 * out with. The width comes from the column count and the measured width, and the styles build on
 * it to set the narrowest cell. The scale also needs the height, which is known only once the
 * table has been laid out at that width.
 */
const columnWidth = 230;
const narrowest = 900;
const widest = 1800;
const narrowestCell = 96;

/**
 * Picture pixels for each CSS pixel, at most and at least.
 */
const sharpest = 2;
const coarsest = 1.25;
/** Beyond these, phones refuse the canvas or hand back an empty one. */
const mostPixels = 30_000_000;
const longestSide = 14_000;

/** The width at which a table's columns are comfortable to read, whatever the screen shows of it now. */
export function imageWidth(columns: number, measuredWidth: number): number {
  // Three columns ask for 690 and get 900. Five ask for 1150, which a measured 1399.2 raises to
  // 1400. Ten ask for 2300 and are held to 1800.
  const comfortable = Math.max(narrowest, columns * columnWidth);
  return Math.min(widest, Math.max(comfortable, Math.ceil(measuredWidth)));
}

export function imageScale(width: number, height: number): number {
  // The pixel count grows with the square of the scale, hence the root. For 1800 by 8000 this
  // gives about 1.443 and the side limit 1.75, so 1.443 is used.
  const byPixels = Math.sqrt(mostPixels / Math.max(1, width * height));
  const bySide = longestSide / Math.max(width, height, 1);
  // `coarsest` is applied last and outranks both limits: 1800 by 12000 works out at about 1.17 but
  // is drawn at 1.25.
  return Math.max(coarsest, Math.min(sharpest, byPixels, bySide));
}

/**
 * At a width of 1800, ten columns get 176 each; thirty would get 58 and are raised to 96.
 */
export function narrowestCellWidth(width: number, columns: number): number {
  return Math.max(narrowestCell, Math.floor((width - 32) / columns));
}

/** Style rules of the page from which the picture is taken; they win over whatever the table brings along. */
export function imageStyles(width: number, columns: number): string {
  // Cells with `data-cell-tint` are left out of the background rules, because their colour is an
  // inline style and `!important` would paint over it.
  return `
html, body { margin: 0 !important; padding: 0 !important; width: ${width}px !important; background: #fff !important; }
body { color: #17211c; font: 15px/1.45 'Segoe UI', 'Helvetica Neue', Arial, sans-serif; }
.table-export-root, .table-export-root > :not(table), .content-graphic-html, .zelvane-graphic-html, .cntnt, .figure, .graphic_lgnd, .graphic_footnotes, #graphicVersion {
  display: block !important; position: static !important; inset: auto !important; float: none !important; clear: both !important;
  box-sizing: border-box !important; width: 100% !important; max-width: none !important; height: auto !important;
  overflow: visible !important; transform: none !important; white-space: normal !important; word-break: normal !important;
}
.table-export-root { padding: 14px !important; background: #fff !important; }
table {
  width: 100% !important; min-width: 0 !important; max-width: 100% !important; height: auto !important;
  table-layout: auto !important; border-collapse: collapse !important;
}
tr { position: static !important; height: auto !important; }
td, th {
  position: static !important; width: auto !important; min-width: ${narrowestCellWidth(width, columns)}px !important; max-width: none !important;
  height: auto !important; overflow: visible !important; padding: 8px 10px !important; border: 1px solid #c9d2cc !important;
  vertical-align: top !important; font-size: 15px !important; line-height: 1.45 !important;
  white-space: normal !important; word-break: normal !important; overflow-wrap: break-word !important; hyphens: none !important;
}
td:not([data-cell-tint]) { background: #fff !important; }
th:not([data-cell-tint]) { background: #eef3f0 !important; }
[dir='rtl'] td { text-align: right; }
th { font-weight: 700 !important; }
.ttl { display: block !important; margin: 0 0 12px !important; text-align: center !important; font-size: 18px !important; font-weight: 700 !important; }
p { margin: 0.35rem 0 !important; }
.graphic_lgnd, .graphic_footnotes, #graphicVersion { margin: 10px 0 0 !important; }
img { max-width: 100% !important; height: auto !important; }`;
}
