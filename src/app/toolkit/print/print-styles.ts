/*
 * Builds the one CSS string that an exported document is styled with. The highlight rules are made
 * once, when the module loads; `printStyles` then joins them with the imported sheets and the
 * parts that depend on its options. The order of that list is the cascade.
 */
import { highlightColours } from '../highlights/highlight-colours';
import { printFontFaces } from './print-fonts';
import cellTints from '../../../theme/cell-tints.css' with { loader: 'text' };
import article from './styles/article.css' with { loader: 'text' };
import base from './styles/base.css' with { loader: 'text' };
import documentParts from './styles/document.css' with { loader: 'text' };
import imageGallery from './styles/image-gallery.css' with { loader: 'text' };
import rightToLeft from './styles/right-to-left.css' with { loader: 'text' };

export interface PrintStyleOptions {
  fontScale: number;
  extraStyles: string;
  /**
   * Stands after all the fixed sheets, so at equal specificity its rules override them; only the
   * picture gallery comes later.
   */
  bookType: string;
  rtl: boolean;
}

/** Styles of the pictures that `preparePdfBodyHtml` moves to the end of an article. */
export const pdfImageGalleryStyles = imageGallery;

const highlightStyles = highlightColours.map(
  ({ id, fill, underline }) => `
.pdf-export :is(.content-highlight--${id}, .highlights-pdf-item--${id}) { background: ${fill}; }
.pdf-export .content-highlight--${id}-underline { text-decoration-color: ${underline}; }`,
);

/** The style sheet of an exported document; later rules win over earlier ones. */
export function printStyles({ fontScale, extraStyles, bookType, rtl }: PrintStyleOptions): string {
  // Parts that do not apply are empty strings, which the filter drops before the join.
  return [
    printFontFaces,
    base,
    `:root { --article-font-scale: ${fontScale}; }`,
    cellTints,
    article,
    ...highlightStyles,
    rtl ? rightToLeft : '',
    documentParts,
    extraStyles,
    bookType === 'uptodate2' ? pdfImageGalleryStyles : '',
  ]
    .filter(Boolean)
    .join('\n');
}
