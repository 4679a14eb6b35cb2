interface Publisher {
  /**
   * Selects the article's name in an outline; empty where outlines do not give it. The page has the name already:
   * `viewer/content-outline/content-outline.page.css` hides it by the same selector.
   */
  outlineTitle: string;
}

/**
 * The publishers by the type of their books. These have a hub, and outlines in their packages. A new publisher is a row
 * here, and a selector in that stylesheet; whatever else must tell them apart does not compile without it.
 */
export const publishers = {
  clinicalkey: { outlineTitle: '' },
  springer: { outlineTitle: '.springer-outline__content-title' },
  ovid: { outlineTitle: '.ovid-outline__content-title' },
  lww: { outlineTitle: '.lww-outline__content-title' },
  oxford: { outlineTitle: '.oxford-outline__title' },
  'access-medicine': { outlineTitle: '.mhmedical-outline__content-title' },
  'access-surgery': { outlineTitle: '.mhmedical-outline__content-title' },
  'access-pharmacy': { outlineTitle: '.mhmedical-outline__content-title' },
} satisfies Record<string, Publisher>;

export type PublisherType = keyof typeof publishers;

/** Publishers' books have a hub of their own; the clinical reference has its table of contents. */
export function isPublisherBookType(bookType: string): boolean {
  return Object.hasOwn(publishers, bookType.trim().toLowerCase());
}
