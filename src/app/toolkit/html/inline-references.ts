/**
 * Keeps "(Grade 1B)" and "(figure 1)" together: the link in parentheses and its marks become one span. Works on
 * serialised HTML, and leaves what was wrapped before.
 */
export function wrapInlineReferences(html: string, className: string): string {
  const attributes = `(?:[^">]|"[^"]*")*`;
  const reference = new RegExp(
    `(<span class="inline-ref">)?\\(\\s*(<a(?=\\s)${attributes}?\\sclass="[^"]*\\b${className}\\b[^"]*"${attributes}>(?:(?!</a>).)*</a>)\\s*\\)`,
    'gis',
  );
  return html.replace(reference, (all, wrapped, link) => (wrapped ? all : `<span class="inline-ref">(${link})</span>`));
}
