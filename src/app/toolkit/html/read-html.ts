/**
 * HTML read as a complete document of its own. It belongs to no page: nothing in it runs or loads.
 * What stands before any body content (style sheets, titles, base addresses) lands in its head.
 */
export function readHtml(html: string): Document {
  return new DOMParser().parseFromString(html, 'text/html');
}
