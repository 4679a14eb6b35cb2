import { calcAlertBeautifierScript, calcAlertPatchScript } from './frame-scripts';
import { calculatorStyles } from './frame-styles';

interface CalculatorParts {
  bodyHtml: string;
  embeddedStyles: string;
  /** Scripts that the parser put into the head, because the calculator begins with them. */
  headScripts: string;
}

/** Takes a calculator apart as a browser reads it. Nothing of it runs here. */
export function splitCalculatorStyles(calculatorHtml: string): CalculatorParts {
  const page = new DOMParser().parseFromString(calculatorHtml, 'text/html');
  const styles = [...page.querySelectorAll('style')];
  for (const style of styles) style.remove();
  return {
    bodyHtml: page.body.innerHTML,
    embeddedStyles: styles
      .map((style) => style.textContent.trim())
      .filter(Boolean)
      .join('\n'),
    headScripts: [...page.head.querySelectorAll('script')].map((script) => script.outerHTML).join('\n'),
  };
}

/** The whole page that a calculator's frame shows. `theme` holds the app's colours as a style rule. */
export function buildCalculatorDocument(calculatorHtml: string, { dark, theme }: { dark: boolean; theme: string }): string {
  const { bodyHtml, embeddedStyles, headScripts } = splitCalculatorStyles(calculatorHtml);
  const name = dark ? 'calculator-embed calculator-embed--dark' : 'calculator-embed';
  return `<!DOCTYPE html>
<html lang="en"${dark ? ' class="calculator-embed--dark"' : ''}>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="${dark ? 'dark' : 'light'}">
<base target="_blank">
<style>${theme}
${calculatorStyles}
${embeddedStyles}</style>
<script>${calcAlertPatchScript}</script>
${headScripts}
</head>
<body class="${name}">
${bodyHtml}
<script>${calcAlertBeautifierScript}</script>
</body>
</html>`;
}
