import tokens from '../../../theme/tokens.css' with { loader: 'text' };
import { escapeHtml } from '../../toolkit/html/escape-html';
import { calcAlertBeautifierScript, calcAlertPatchScript } from './frame-scripts';
import calculatorStyles from './frame.css' with { loader: 'text' };

interface CalculatorParts {
  bodyHtml: string;
  /** What its body does by itself, such as starting the calculator. */
  bodyHandlers: string;
  embeddedStyles: string;
  /** Scripts that the parser put into the head, because the calculator begins with them. */
  headScripts: string;
}

/** Styles for paper hide on it what one fills in on the screen. */
const rulesOf = ({ media, textContent }: HTMLStyleElement) =>
  media ? `@media ${media} {\n${textContent}\n}` : textContent.trim();

/** Takes a calculator apart as a browser reads it. Nothing of it runs here. */
export function splitCalculatorStyles(calculatorHtml: string): CalculatorParts {
  const page = new DOMParser().parseFromString(calculatorHtml, 'text/html');
  const styles = [...page.querySelectorAll('style')];
  for (const style of styles) style.remove();
  return {
    bodyHtml: page.body.innerHTML,
    bodyHandlers: [...page.body.attributes]
      .filter(({ name }) => name.startsWith('on'))
      .map(({ name, value }) => ` ${name}="${escapeHtml(value)}"`)
      .join(''),
    embeddedStyles: styles.map(rulesOf).filter(Boolean).join('\n'),
    headScripts: [...page.head.querySelectorAll('script')].map((script) => script.outerHTML).join('\n'),
  };
}

/** The whole page that a calculator's frame shows: by day and night the same, for its own colours were made for white. */
export function buildCalculatorDocument(calculatorHtml: string): string {
  const { bodyHtml, bodyHandlers, embeddedStyles, headScripts } = splitCalculatorStyles(calculatorHtml);
  return `<!DOCTYPE html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<base target="_blank">
<style>${tokens}
${calculatorStyles}
${embeddedStyles}</style>
<script>${calcAlertPatchScript}</script>
${headScripts}
</head>
<body class="calculator-embed"${bodyHandlers}>
${bodyHtml}
<script>${calcAlertBeautifierScript}</script>
</body>
</html>`;
}
