/** Shorter articles are laid out at once without anybody noticing. */
const longArticle = 60_000;
const longPart = 300;

/**
 * Lets the browser leave out the parts of a long article that are far from what is read, until they come near: the
 * chapter shows sooner and scrolls smoothly. Each part tells how much it holds, so that the scroll bar hardly moves when
 * it gets its real height. Call it before the article is first laid out.
 */
export function markArticleParts(article: HTMLElement): void {
  const length = article.textContent.length;
  if (length < longArticle) return;
  for (const part of partsOf(article, length)) {
    const letters = part.textContent?.length ?? 0;
    if (letters < longPart) continue;
    part.classList.add('article-part');
    part.style.setProperty('--letters', String(letters));
    part.style.setProperty('--blocks', String(part.querySelectorAll('p, li, tr, h2, h3, h4').length));
  }
}

/** The children of the innermost box that holds nearly all of the text. */
function partsOf(box: Element, length: number): HTMLElement[] {
  const children = [...box.children] as HTMLElement[];
  const inner = children.length < 20 && children.find((child) => (child.textContent?.length ?? 0) > 0.8 * length);
  return inner ? partsOf(inner, length) : children;
}
