/** So many letters would stand below each other in a narrow column. */
const longText = 80;

/** Puts each table into a wrapper of its own, in which it can scroll sideways, and gives long texts room to be read. */
export function wrapContentTables(root: Element, wrapperClass = 'book-content-table-wrap'): void {
  for (const table of root.querySelectorAll('table')) {
    if (!table.parentElement || table.parentElement.classList.contains(wrapperClass)) continue;
    const wrapper = document.createElement('div');
    wrapper.className = wrapperClass;
    table.replaceWith(wrapper);
    wrapper.append(table);
    giveRoomToLongTexts(table);
  }
}

function giveRoomToLongTexts(table: HTMLTableElement): void {
  for (const { cells } of table.rows) {
    // Two columns share even a phone's width well.
    if (cells.length < 3) continue;
    for (const cell of cells) if (cell.textContent.trim().length > longText) cell.classList.add('long-text');
  }
}
