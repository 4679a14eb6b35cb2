import type { ServerReply } from '../../core/transport/server-reply';

export type { BookImageRecord, ContentInfo, GraphicPanel, ListedHighlight } from '../../core/records/book-records';
export type { TocLevel, TocNode } from '../../core/records/toc';

/** One article as a reader gets it. With `error` set, the rest says nothing. */
export interface ContentPayload extends Omit<ServerReply, 'error'> {
  contentId?: string;
  title?: string;
  contentHtml?: string;
  outlineHtml?: string;
  /** Topic version of a clinical-reference article. */
  version?: number;
  isBookmarked?: boolean;
  imageIds?: string[];
  /** Id of a journal article's PDF. */
  pdfId?: string;
  /** Data of a clinical pathway, read from the article's body. */
  pathwayManifest?: unknown;
  /** The server's "login" means that the user must sign in. */
  error?: string;
}

export interface ContentOutline extends Omit<ServerReply, 'error'> {
  outlineHtml?: string;
  /** From a figure's label to its image id. */
  figureImageMap?: Record<string, string>;
  imageIds?: string[];
  error?: string;
}

/** PDF of a journal article. */
export interface BookPdfRecord {
  id: string;
  base64: string;
  filename?: string;
  type?: string;
}

/** One picture ready to show. */
export interface GraphicAsset {
  id: string;
  title: string;
  /** A data URL. */
  url: string;
}

/** The people who had one role in an article. */
export interface ContributorGroup {
  typeName: string;
  contributors: { name: string; associations: string[]; disclosure: string }[];
}
