import { textOf } from './element-text';

const bullets = ['', '•', '·', '●'];

/**
 * Lists that the publisher lays out as rows of columns become real lists. Inner lists come first, so that a row
 * finds its own label.
 */
export function rebuildOxfordSimpleLists(root: Document): void {
  for (const list of [...root.querySelectorAll('.book-list-simple')].reverse()) {
    const rows = [...list.children].filter((child) => child.classList.contains('list-row'));
    if (rows.length) rebuild(list, rows);
  }
}

function rebuild(list: Element, rows: Element[]): void {
  const document = list.ownerDocument;
  const rebuilt = document.createElement('ul');
  rebuilt.className = 'oxford-book-list';
  keepTarget(list, rebuilt);
  const bodies = new Map(rows.map((row) => [row, document.createElement('div')]));
  let body: Element | undefined;
  for (const child of [...list.childNodes]) {
    const next = bodies.get(child as Element);
    if (next) {
      body = next;
      rebuilt.append(item(child as Element, next));
    } else if (body) {
      // Words between the rows go on with the row before them; those before the first row stay in front.
      body.append(child);
    } else if (child.textContent?.trim()) {
      list.before(child);
    }
  }
  list.replaceWith(rebuilt);
}

function item(row: Element, body: Element): Element {
  const label = row.querySelector('.list-col-label');
  const text = textOf(label);
  label?.remove();
  const item = row.ownerDocument.createElement('li');
  keepTarget(row, item);
  if (!bullets.includes(text)) item.setAttribute('data-oxford-label', text);
  body.className = 'oxford-list-body';
  const column = [...row.children].find((child) => child.classList.contains('list-col'));
  column?.replaceWith(...column.childNodes);
  body.append(...row.childNodes);
  item.append(body);
  return item;
}

function keepTarget(from: Element, to: Element): void {
  if (from.id) to.id = from.id;
}
