import createDOMPurify, { type Config, type UponSanitizeAttributeHookEvent } from 'dompurify';
import { drawingText, writeDrawingTexts } from './drawing-texts';
import { formMarkup, hidesPartOfPage } from './form-fields';
import { hasOwnSigns, readHtml } from './read-html';

/*
 * The one allow-list for HTML from outside: articles, outlines, figures, AI answers. Nothing that passes it can
 * run, submit, frame another page or restyle the app. Text, tables, formulas, drawings and everything that the
 * readers find their targets by (ids, names, classes, data attributes) passes.
 */
const allowList: Config = {
  ADD_TAGS: ['semantics', 'maction', 'none', 'use'],
  // Form fields could ask for a password in the app's name; their words stay, and those that would run past the reader.
  FORBID_TAGS: ['form', 'input', 'select', 'option', 'optgroup', 'textarea', 'datalist', 'style', 'template', 'slot', 'marquee'],
  // The formula's source text would stand beside the formula.
  ADD_FORBID_CONTENTS: ['annotation'],
  // These reach for elements outside the article: the app's pop-ups, dialogs and slots. Pictures come by `src`, from
  // wherever the app has them; a `srcset` would win over that and ask the publisher.
  FORBID_ATTR: [
    'srcset',
    'popover',
    'popovertarget',
    'popovertargetaction',
    'command',
    'commandfor',
    'slot',
    'part',
    'exportparts',
  ],
  // Sections are called "links", "images" or "title": ids are jump targets. `keepsPageIntact` guards the page instead.
  SANITIZE_DOM: false,
  // Texts are inserted as plain strings: nobody would read the seal that the browser puts on each attribute.
  TRUSTED_TYPES_POLICY: null,
};

/** Attributes of publishers' markup that hold names, not addresses. */
const publisherAttributes = new Set(['target', 'legacysectionid', 'lexi-content-ref-id']);

const purifier = createDOMPurify(window);
purifier.setConfig(allowList);
purifier.addHook('uponSanitizeElement', (node) => {
  if (node instanceof Element && node.firstChild !== node.lastChild && !node.firstElementChild) removeComments(node);
});
purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
  const { attrName: name } = attribute;
  if (publisherAttributes.has(name) || name.startsWith('tf-') || isOwnMedia(element, attribute)) attribute.forceKeepAttr = true;
  else if (!isHarmless(element, attribute)) attribute.keepAttr = false;
});

/** HTML text that may be inserted into the page, whatever it was before. */
export function sanitiseHtml(html: string): string {
  return formMarkup.test(html) || hasOwnSigns(html) ? clean(withWords(html)) : sanitiseRead(html);
}

/** The same for what `readHtml` has read, which need not be read once more. */
export function sanitiseRead(html: string): string {
  return clean(drawingText.test(html) ? withWords(html) : html);
}

function clean(html: string): string {
  const clean = purifier.sanitize(html);
  // What was taken out would keep the whole chapter in memory.
  purifier.removed = [];
  if (clean.length >= worthRemembering) remember(clean);
  return clean;
}

/** The purifier drops the words of some elements with them. */
function withWords(html: string): string {
  const page = readHtml(html);
  writeDrawingTexts(page);
  return page.body.innerHTML;
}

/** Whether the text came out of `sanitiseHtml` a short while ago, so that a long chapter is cleaned only once. */
export function isSanitised(html: string): boolean {
  return recentlyCleaned.has(html);
}

const worthRemembering = 20_000;
const recentlyCleaned = new Set<string>();

function remember(clean: string): void {
  recentlyCleaned.delete(clean);
  recentlyCleaned.add(clean);
  if (recentlyCleaned.size > 6) recentlyCleaned.delete(recentlyCleaned.values().next().value!);
}

/** "<5 mg" next to a comment would count as hidden markup, and the purifier would drop the words with it. */
function removeComments(element: Element): void {
  for (const child of [...element.childNodes]) if (child.nodeType === Node.COMMENT_NODE) child.remove();
}

/** Pictures and sounds that the app itself put together in memory, and those of packages where iPhones serve them. */
function isOwnMedia(element: Element, { attrName, attrValue }: UponSanitizeAttributeHookEvent): boolean {
  return attrName === 'src' && /^(blob|capacitor):/.test(attrValue) && /^(img|audio|video|source)$/.test(element.localName);
}

function isHarmless(element: Element, { attrName, attrValue }: UponSanitizeAttributeHookEvent): boolean {
  switch (attrName) {
    case 'id':
    case 'name':
      return keepsPageIntact(element, attrValue);
    case 'href':
    case 'xlink:href':
      // A drawing may repeat its own parts, but not fetch others.
      return element.localName !== 'use' || attrValue.startsWith('#');
    case 'style':
      return !/posi|\\/i.test(attrValue) || (element as HTMLElement).style.position !== 'fixed';
    default:
      return true;
  }
}

/**
 * Browsers offer named elements as properties of the window, and named images as properties of the document,
 * where they would hide the real ones or pass for those of a phone or the desktop shell.
 */
function keepsPageIntact(element: Element, name: string): boolean {
  if (/^talvora|^androidBridge$/i.test(name)) return false;
  return element.localName !== 'img' || !hidesPartOfPage(name);
}
