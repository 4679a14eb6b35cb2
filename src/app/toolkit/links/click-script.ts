/*
 * What the source site's click scripts say about a link. The scripts never run here: each reader looks for the
 * first place that has the form it knows.
 */
type Script = string | null | undefined;

const mark = `(?:"|'|&quot;)`;
const blank = '\\s*';
const quoted = `${mark}([^&"']+)${mark}`;

const sectionNameForm = new RegExp(`sectionName${blank}:${blank}${quoted}`);
const contentIdForm = new RegExp(`contentId${blank}:${blank}${quoted}`);
const operationForms = [/doOperation\s*\(\s*["'][^"']*["']\s*,\s*(\d+)/i, /doOperation\s*\(\s*(\d+)/i];
// An address may hold "&", so it runs to its closing mark.
const externalLinkForm = new RegExp(`externalLink${blank}:${blank}${mark}((?:(?!&quot;)[^"'])+)${mark}`, 'i');
const drugIdForms = [new RegExp(`drugId${blank}:${blank}${mark}(\\d+)${mark}`, 'i'), /drugId\s*:\s*(\d+)/i];
const videoFileForm = new RegExp(`videoFile${blank}:${blank}${mark}([^"']+?)${mark}`, 'i');
const scrollForms = [
  /(?:location)?\.hash\s*=\s*["']#?([^"'#][^"']*)["']/i,
  /getElementById\s*\(\s*["']([^"']+)["']\s*\)/i,
  /scrollTo(?:Anchor|Element|Target|Section)?\s*\(\s*["']([^"']+)["']/i,
  /(?:document\.anchors|getElementsByName)\s*\(\s*["']([^"']+)["']\s*\)/i,
];

function firstMatch(script: Script, forms: readonly RegExp[]): string | null {
  for (const form of script ? forms : []) {
    const found = form.exec(script!);
    if (found) return found[1];
  }
  return null;
}

function numberList(script: Script, form: RegExp): string[] {
  const list = firstMatch(script, [form]);
  return list?.match(/\d+/g) ?? [];
}

export function scriptSectionName(script: Script): string | null {
  return firstMatch(script, [sectionNameForm]);
}

/** The article that the script opens. Where it names a section, the number of its operation is no article. */
export function scriptContentId(script: Script): string | null {
  const named = firstMatch(script, [contentIdForm]);
  if (named || scriptSectionName(script)) return named;
  return firstMatch(script, operationForms);
}

export function scriptGraphicIds(script: Script): string[] {
  return numberList(script, /contentIds\s*:\s*\[([^\]]*)\]/i);
}

export function scriptAbstractNumbers(script: Script): string[] {
  return numberList(script, /abstractNumbers\s*:\s*\[([^\]]*)\]/i);
}

/** The address as the script writes it; see `scriptExternalLink` for one that may be opened. */
export function scriptExternalAddress(script: Script): string | null {
  return firstMatch(script, [externalLinkForm]);
}

/** The element that the script scrolls to. */
export function scriptFragmentId(script: Script): string | null {
  return firstMatch(script, scrollForms);
}

export function scriptDrugId(script: Script): string | null {
  return firstMatch(script, drugIdForms);
}

export function scriptVideoFile(script: Script): string | null {
  return firstMatch(script, [videoFileForm])?.trim() || null;
}

const lexiReference = /lexi-content-ref-[^'"\],\s]+/g;

/** The reference notes that a link opens: named by its attribute, else by its script. */
export function lexiReferenceIdsOf(anchor: Element): string[] {
  const attribute = anchor.getAttribute('lexi-content-ref-id');
  const list = attribute ?? firstMatch(anchor.getAttribute('onclick'), [/mobileOpenReferences\s*\(\s*\[([^\]]*)\]\s*\)/]);
  return list?.match(lexiReference) ?? [];
}
