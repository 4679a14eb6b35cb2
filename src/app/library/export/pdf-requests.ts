import type { GraphicPanel, ListedHighlight } from '../../core/records/book-records';
import type { BookRequestOptions } from '../records/book-request';
import type { BookType } from '../records/medical-book';

/** An article as a reader hands it over for a PDF, with where the page reads it: outline and figures come from there. */
export interface PdfExportRequest extends Pick<BookRequestOptions, 'book' | 'offlineMode' | 'archiveFolderName'> {
  bookId: string;
  contentId: string;
  /** Title of the document and of its file. */
  contentTitle: string;
  /** The article as the page prepared it. */
  htmlContent: string;
  /** "clinicalkey" when absent. */
  bookType?: BookType;
  /** The reader's; 1 when absent. */
  fontScale?: number;
  /** For a Persian document only. */
  rtl?: boolean;
  /** The page left the images out: phones take them from the package while they make the PDF. */
  deferEmbeddedImages?: boolean;
  /** The article with the outline, where that is another one. */
  outlineContentId?: string;
  /** A ready outline; without it, articles of the clinical reference get theirs. */
  outlineHtml?: string;
  /** Ready figures and tables; without them they are loaded. */
  graphicPanels?: GraphicPanel[];
  /** Ends when the reader no longer waits for it. */
  signal?: AbortSignal;
}

export interface HighlightsPdfRequest {
  bookId: string;
  contentId: string;
  contentTitle: string;
  highlights: ListedHighlight[];
}
