import literataGreek from '@fontsource/literata/files/literata-greek-400-normal.woff2' with { loader: 'dataurl' };
import literataItalic from '@fontsource/literata/files/literata-latin-400-italic.woff2' with { loader: 'dataurl' };
import literata from '@fontsource/literata/files/literata-latin-400-normal.woff2' with { loader: 'dataurl' };
import literataBold from '@fontsource/literata/files/literata-latin-700-normal.woff2' with { loader: 'dataurl' };
import vazirmatn from '@fontsource/vazirmatn/files/vazirmatn-arabic-400-normal.woff2' with { loader: 'dataurl' };
import vazirmatnBold from '@fontsource/vazirmatn/files/vazirmatn-arabic-700-normal.woff2' with { loader: 'dataurl' };
import vazirmatnLatin from '@fontsource/vazirmatn/files/vazirmatn-latin-400-normal.woff2' with { loader: 'dataurl' };
import vazirmatnLatinBold from '@fontsource/vazirmatn/files/vazirmatn-latin-700-normal.woff2' with { loader: 'dataurl' };

/**
 * Leaves out U+200C to U+200E, which belong to the Arabic range below.
 */
const latin =
  'U+0000-00FF, U+0131, U+0152-0153, U+02BB-02BC, U+02C6, U+02DA, U+02DC, U+2000-200B, U+2010-206F, U+20AC, U+2122, U+2212';
/**
 * The letter mu, U+03BC, is found here, but the micro sign, U+00B5, lies in the Latin range.
 */
const greek = 'U+0370-03FF';
/**
 * Includes the zero-width non-joiner, U+200C, which stands inside many Persian words; from another
 * font it could split the word where its letters are shaped.
 */
const arabic = 'U+0600-06FF, U+0750-077F, U+200C-200E, U+FB50-FDFF, U+FE70-FEFC';

/** A face covers only its range, so that a Persian word in an English article still finds its letters. */
const faces: [family: string, style: string, weights: string, dataUrl: string, range: string][] = [
  ['Literata', 'normal', '400', literata, latin],
  ['Literata', 'normal', '700', literataBold, latin],
  ['Literata', 'italic', '400', literataItalic, latin],
  ['Literata', 'normal', '400', literataGreek, greek],
  ['Vazirmatn', 'normal', '400', vazirmatn, arabic],
  ['Vazirmatn', 'normal', '700', vazirmatnBold, arabic],
  ['Vazirmatn', 'normal', '400', vazirmatnLatin, latin],
  ['Vazirmatn', 'normal', '700', vazirmatnLatinBold, latin],
];

/** Fonts inside the document: it is printed by other programs too, which have no access to the app's own. */
export const printFontFaces = faces
  .map(
    ([family, style, weight, dataUrl, range]) =>
      `@font-face { font-family: ${family}; font-style: ${style}; font-weight: ${weight}; src: url("${dataUrl}") format("woff2"); unicode-range: ${range}; }`,
  )
  .join('\n');
