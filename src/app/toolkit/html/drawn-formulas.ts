/** Formulas that a script of the publisher's page drew from letters, with the formula itself beside them for read-aloud programs. */
export const drawnFormula = /\bkatex\b|\bmathjax|<mjx-container\b/i;

/** Without that page's styles both would be read, one behind the other. */
export function keepFormulasOnce(page: Document): void {
  for (const drawn of page.querySelectorAll('.katex, [class*="MathJax"], mjx-container')) {
    const formula = drawn.querySelector('math');
    if (formula) drawn.replaceChildren(formula);
  }
}
