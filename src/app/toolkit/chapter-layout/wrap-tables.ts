/** Puts each table into a wrapper of its own, in which it can scroll sideways. */
export function wrapContentTables(root: Element, wrapperClass = 'book-content-table-wrap'): void {
  for (const table of root.querySelectorAll('table')) {
    if (!table.parentElement || table.parentElement.classList.contains(wrapperClass)) continue;
    const wrapper = document.createElement('div');
    wrapper.className = wrapperClass;
    table.replaceWith(wrapper);
    wrapper.append(table);
  }
}
