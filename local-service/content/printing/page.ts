import { figuresOf, type Manuscript } from '../writing/manuscript.ts';

/** A printed article with its outline, as a book holds it. */
export interface Page {
  html: string;
  outline: string;
  /** Drawings that the article shows. */
  images: string[];
  /** Figure labels of its outline with the drawings they stand for. */
  figureImages?: Record<string, string>;
}

/** Where a chapter stands in its book. */
export interface Place {
  contentId: string;
  /** Counted through the book from 1. */
  chapter: number;
  /** Whether the book has an article of that id, so that a link leads somewhere. */
  holds: (contentId: string) => boolean;
  /** Id of its PDF. */
  pdf?: string;
}

/** How one publisher prints. */
export type Print = (manuscript: Manuscript, place: Place) => Page;

export const imagesOf = (manuscript: Manuscript) => figuresOf(manuscript).map(({ figure }) => figure);
