/** Where a book names its drugs, and by which number the drug reference knows them. */
export interface BrandLinks {
  find(body: Element): Element[];
  idOf(element: Element): string;
}

const digitsOnly = (text: string | null | undefined, form: RegExp) => {
  const trimmed = text?.trim() ?? '';
  return form.test(trimmed) ? trimmed : '';
};

/** Each drug is a section of its own. */
export const briggsSections: BrandLinks = {
  find: (body) => [...body.querySelectorAll('h2.content-section-header')],
  idOf: (heading) => digitsOnly(heading.getAttribute('data-magellan-destination') || heading.id, /^\d{6,}$/),
};

/** Drugs are links in the text; preparing the article has read their numbers from the click scripts. */
export const harrisonLinks: BrandLinks = {
  find: (body) => [...body.querySelectorAll('a.drugLink, a[data-mh-drug-id]')],
  idOf: (link) => digitsOnly(link.getAttribute('data-mh-drug-id'), /^\d{1,14}$/),
};
