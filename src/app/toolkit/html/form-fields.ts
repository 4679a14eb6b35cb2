import { hidesText } from './own-style';

/** What a form consists of; buttons stand apart by their edges alone. */
export const formMarkup = /<(?:form|input|select|textarea|datalist)\b|<\/button><button\b/i;

const fields = 'form, input, select, textarea, datalist, button + button';

/** Around words and signs that only the field showed. Highlights that were made before did not hold them. */
export const fieldTextClass = 'field-text';

/**
 * Writes the forms of a publisher's page as the text that they show: boxes, values, and choices as "[5, 10, 20]".
 * Left in, a field named "style" or "childNodes" would hide that property of its form from whoever reads the article, and
 * a picture named "body" that of the document. Hence everything here is asked past those names.
 */
export function writeFormsAsText(page: Document): void {
  const find = (selector: string) => Document.prototype.querySelectorAll.call(page, selector) as NodeListOf<HTMLElement>;
  for (const named of find('img[name], embed[name], iframe[name], object')) {
    for (const name of ['name', 'id']) if (hidesPartOfPage(named.getAttribute(name) ?? '')) named.removeAttribute(name);
  }
  for (const field of find(fields)) {
    if (field instanceof HTMLFormElement) Element.prototype.replaceWith.call(field, boxOf(field));
    else if (field instanceof HTMLButtonElement) standApart(field);
    else field.replaceWith(...textOfField(field));
  }
}

/** Browsers offer some named elements as properties of their document, where they hide its own. */
export const hidesPartOfPage = (name: string) => name in (emptyDocument ??= document.implementation.createHTMLDocument());

/** The shown page has the pictures of the article that is open among its properties; the same article keeps them. */
let emptyDocument: Document | undefined;

/** A form is a box like others: its text stands apart from what is beside it, or is hidden with it. */
function boxOf(form: HTMLFormElement): Node {
  const inside = new Range();
  inside.selectNodeContents(form);
  const content = inside.extractContents();
  if (!content.hasChildNodes()) return content;
  const box = document.createElement('div');
  for (const name of Element.prototype.getAttributeNames.call(form)) {
    if (/^(?:id|class|style|hidden|dir|lang|data-.*)$/.test(name))
      box.setAttribute(name, Element.prototype.getAttribute.call(form, name)!);
  }
  box.append(content);
  return box;
}

function standApart(button: HTMLButtonElement): void {
  if (button.previousSibling instanceof HTMLButtonElement) button.before(' ');
}

function textOfField(field: HTMLElement): (Node | string)[] {
  if (field.hidden || hidesText(field.getAttribute('style') ?? '')) return [];
  if (field instanceof HTMLSelectElement) return choicesOf(field);
  if (field instanceof HTMLTextAreaElement) return [' ', field.defaultValue, ' '];
  const text = field instanceof HTMLInputElement ? valueOf(field) : '';
  return text ? [written(` ${text} `)] : [];
}

function valueOf(field: HTMLInputElement): string {
  switch (field.type) {
    case 'checkbox':
    case 'radio':
      return field.defaultChecked ? '☑' : '☐';
    case 'hidden':
    case 'password':
    case 'file':
    case 'color':
      return '';
    case 'image':
      return field.alt;
    default:
      return field.defaultValue.trim();
  }
}

function choicesOf(select: HTMLSelectElement): (Node | string)[] {
  const choices = [...select.options].filter(({ label }) => label.trim());
  if (choices.length < 2) return [' ', ...choices.map(({ label }) => label), ' '];
  return [...choices.flatMap((choice, place) => [written(signBefore(choice, place)), choice.label.trim()]), written('] ')];
}

/** Also names the group that begins: "[Adults: 10, 20; Children: 5]". */
function signBefore({ parentElement: group, previousElementSibling }: HTMLOptionElement, place: number): string {
  const name = group instanceof HTMLOptGroupElement && !previousElementSibling ? `${group.label}: ` : '';
  return `${place ? (name ? '; ' : ', ') : ' ['}${name}`;
}

function written(text: string): Element {
  const element = document.createElement('span');
  element.className = fieldTextClass;
  element.textContent = text;
  return element;
}
