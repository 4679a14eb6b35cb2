/**
 * The guide's calculators read from their own markup which table to show, and the address of the tool names it.
 * Works on the text: a tool is a whole document whose scripts must arrive unchanged.
 */
export function applySanfordToolIdentifier(html: string, toolUrl: string | null | undefined): string {
  const url = (toolUrl ?? '').trim();
  const table = html && url ? tableNamedBy(url) : '';
  if (!table) return html;
  if (url.includes('sg-one-calculators') || /sg1c-wrapper/i.test(html)) {
    const settings = { 'data-identifier': table, 'data-nav': 'false', 'data-header-display': 'false' };
    return html.replace(calculatorTag, (tag) =>
      Object.entries(settings).reduce((changed, [name, value]) => withAttribute(changed, name, value), tag),
    );
  }
  if (identifier.test(html)) return html.replace(identifier, (_old, name: string) => `${name}"${table}"`);
  return html.replace(/\sclass=(?:"sgdt-wrapper"|'sgdt-wrapper')/, (found) => `${found} data-identifier="${table}"`);
}

const calculatorTag = /<div\b[^>]*?\sclass\s*=\s*(?:"[^"]*sg1c-wrapper[^"]*"|'[^']*sg1c-wrapper[^']*')[^>]*>/i;
const identifier = attributePattern('data-identifier');

function attributePattern(name: string): RegExp {
  return new RegExp(`(\\s${name}\\s*=\\s*)(?:"[^"]*"|'[^']*'|[^\\s>"']+)`, 'i');
}

function withAttribute(tag: string, name: string, value: string): string {
  const present = attributePattern(name);
  if (present.test(tag)) return tag.replace(present, (_old, start: string) => `${start}"${value}"`);
  return tag.replace(/\s*\/?>$/, (end) => ` ${name}="${value}"${end.trimStart()}`);
}

/** Quotes would end the attribute that holds the name. */
function tableNamedBy(url: string): string {
  try {
    return (new URL(url, 'https://guide.invalid').searchParams.get('table') ?? '').replace(/["']/g, '');
  } catch {
    return '';
  }
}
