export interface ReadingFontFamily {
  id: string;
  label: string;
  /** Value of the style property `font-family`. */
  cssValue: string;
  /** Web fonts come with the app; system fonts are there only when they are installed on the device. */
  source: 'webfont' | 'system';
  /** Names under which a system font may be installed. */
  probeFamilies: readonly string[];
}

const webFont = (id: string, label: string, cssValue: string): ReadingFontFamily => ({
  id,
  label,
  cssValue,
  source: 'webfont',
  probeFamilies: [],
});

const systemFont = (id: string, label: string, cssValue: string, ...probeFamilies: string[]): ReadingFontFamily => ({
  id,
  label,
  cssValue,
  source: 'system',
  probeFamilies,
});

const vazirmatn = webFont('vazirmatn', 'وزیرمتن', "'Vazirmatn', Tahoma, system-ui, sans-serif");

/** In the order of the font picker for English text. */
export const latinReadingFonts: readonly ReadingFontFamily[] = [
  vazirmatn,
  webFont('arial', 'Arial', 'Arial, Helvetica, sans-serif'),
  webFont('merriweather', 'Merriweather', "'Merriweather', Georgia, 'Times New Roman', serif"),
  webFont('ibm-plex-sans', 'IBM Plex Sans', "'IBM Plex Sans', Arial, Helvetica, sans-serif"),
  webFont('lora', 'Lora', "'Lora', Georgia, 'Times New Roman', serif"),
  webFont('literata', 'Literata', "'Literata', Georgia, 'Times New Roman', serif"),
];

/** In the order of the font picker for Persian text. */
export const persianReadingFonts: readonly ReadingFontFamily[] = [
  vazirmatn,
  systemFont(
    'b-nazanin',
    'B Nazanin',
    "'B Nazanin', 'Nazanin', 'BNazanin', Tahoma, 'Vazirmatn', sans-serif",
    'B Nazanin',
    'Nazanin',
    'BNazanin',
  ),
  systemFont('b-lotus', 'B Lotus', "'B Lotus', 'Lotus', 'BLotus', Tahoma, 'Vazirmatn', sans-serif", 'B Lotus', 'Lotus', 'BLotus'),
  systemFont('b-mitra', 'B Mitra', "'B Mitra', 'Mitra', 'BMitra', Tahoma, 'Vazirmatn', sans-serif", 'B Mitra', 'Mitra', 'BMitra'),
  systemFont(
    'b-yekan',
    'B Yekan',
    "'B Yekan', 'Yekan', 'IranYekan', 'IRANYekan', Tahoma, 'Vazirmatn', sans-serif",
    'B Yekan',
    'Yekan',
    'IranYekan',
    'IRANYekan',
  ),
  systemFont('b-traffic', 'B Traffic', "'B Traffic', 'Traffic', Tahoma, 'Vazirmatn', sans-serif", 'B Traffic', 'Traffic'),
  systemFont('tahoma', 'Tahoma', "Tahoma, 'Segoe UI', 'Vazirmatn', sans-serif", 'Tahoma'),
];

/** Every reading font once. */
export const readingFontCatalogue: readonly ReadingFontFamily[] = [...new Set([...latinReadingFonts, ...persianReadingFonts])];
