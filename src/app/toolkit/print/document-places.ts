import { findFragmentTarget } from '../reveal/find-target';

const inTable = 'td, th, tr, thead, tbody, tfoot, col, colgroup';

/** Where the names of links lead in an article that stands alone. A place without an id gets one. */
export class DocumentPlaces {
  private readonly known = new Map<string, string | undefined>();
  private asked = 0;

  constructor(
    private readonly body: Element,
    /** How the ids of places begin that had none. */
    private readonly prefix: string,
    private readonly outline?: Element,
  ) {}

  idOf(name: string): string | undefined {
    if (!this.known.has(name)) this.known.set(name, this.find(name));
    this.asked++;
    return this.known.get(name);
  }

  private find(name: string): string | undefined {
    const found = findFragmentTarget(name, this.body, this.outline);
    const place = found?.matches(inTable) ? tableOf(found) : found;
    if (!place) return undefined;
    if (!place.id.trim()) place.id = this.newId(name);
    return place.id;
  }

  private newId(name: string): string {
    const id = `${this.prefix}-${slugOf(name) || this.asked}`;
    return this.body.querySelector(`#${id}`) ? `${id}-${this.asked}` : id;
  }
}

/** A printed page can be opened at a table, not at one of its cells; its frame shows more of it. */
function tableOf(part: Element): Element {
  const table = part.closest('table') ?? part;
  const frame = table.parentElement;
  return frame?.childElementCount === 1 && frame.localName !== 'body' ? frame : table;
}

const slugOf = (name: string) =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 48);
