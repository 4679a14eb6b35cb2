/** Records of the library that the content toolkit reads; the library loads and saves them. */

export interface BookImageRecord {
  /** The id that article HTML uses as an image source. */
  id: string;
  /** Base64 text; may be a whole data URL or carry a prefix up to a comma. */
  base64?: string;
  /** The bytes as hexadecimal text, preferred when not blank. */
  binary?: string;
  /** An image type word such as "png", or a MIME type. */
  type?: string;
  /** The caption. */
  text?: string;
}

/** A figure or table as the readers show it in its panel. */
export interface GraphicPanel {
  id: string;
  title: string;
  /** Missing or empty for a video whose poster image was found. */
  html?: string;
  /** Data URL of the panel's picture. */
  imageUrl?: string;
  isMovie?: boolean;
  /** Name of the panel's video file, from which readers make the address. */
  videoFile?: string;
  /** A playable address, where a reader has one. */
  videoUrl?: string;
}

/** One saved highlight of an article, or its notes. */
export interface ContentInfo {
  bookId: string;
  contentId: string;
  contentTitle: string;
  highlightedText: string;
  colour: string;
  /** On the notes record only. */
  notes?: string;
}

/**
 * A highlight in a list. Its text runs powers and cells together, and leaves out the words of older highlights: where that
 * says something else than the page, the device that made it knows the passage as it reads.
 */
export type ListedHighlight = ContentInfo & { passage?: string };

/** A highlight's passage for people to read. */
export const passageOf = ({ highlightedText, passage }: Pick<ListedHighlight, 'highlightedText' | 'passage'>): string =>
  passage || (highlightedText ?? '');

/** `highlightedText` and colour of the record that holds an article's notes among its highlights. */
export const articleNotesMarker = '__article_notes__';
export const articleNotesColour = 'notes';
