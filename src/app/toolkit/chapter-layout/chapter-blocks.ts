/**
 * Sorts the contents of a chapter into figures, tables and videos by giving each block a class,
 * and describes the views that show one kind each. The rules that set the classes and the views
 * that look for them share the same names, so a name has to change in both. Marking must come
 * before asking whether a view has anything to show.
 */
export type ChapterView = 'content' | 'figure' | 'table' | 'video';

interface ChapterViewRule {
  id: ChapterView;
  label: string;
  rootClass: string;
  /** Class of the blocks that the view shows; the full chapter shows everything. */
  blockClass: string;
}

export const chapterViews: readonly ChapterViewRule[] = [
  { id: 'content', label: 'Full Chapter', rootClass: 'mhmedical-view-content', blockClass: '' },
  { id: 'figure', label: 'Figures', rootClass: 'mhmedical-view-figures', blockClass: 'mhmedical-figure-block' },
  { id: 'table', label: 'Tables', rootClass: 'mhmedical-view-tables', blockClass: 'mhmedical-table-block' },
  { id: 'video', label: 'Videos', rootClass: 'mhmedical-view-videos', blockClass: 'mhmedical-video-block' },
];

const video = ':is(.videoplayer, .content-clinicalkey-video-link, .contentVideo, [data-video-file], a[href*="MultimediaPlayer"])';

/**
 * A figure inside a table section counts as part of the table only. Otherwise a block may match
 * several rules: a figure section with a video link belongs to both views.
 */
const blockRules: readonly [selector: string, blockClass: string][] = [
  ['.figureSection:not(.tableSection *)', 'mhmedical-figure-block'],
  ['.tableSection, .mhmedical-table-card', 'mhmedical-table-block'],
  ['.videosection, [data-resource-type="Multimedia"], .mhmedical-video-card', 'mhmedical-video-block'],
  [`:is(.contentBody, .figureSection):has(${video})`, 'mhmedical-video-block'],
];

/** Marks what the views for figures, tables and videos show. */
export function markChapterBlocks(root: HTMLElement): void {
  for (const [selector, blockClass] of blockRules) {
    for (const block of root.querySelectorAll(selector)) block.classList.add(blockClass);
  }
}

/**
 * For tables a dialog that holds one is enough, even if no element carries the table class.
 */
export function hasBlocks(root: HTMLElement, { id, blockClass }: ChapterViewRule): boolean {
  if (id === 'content' || root.querySelector(`.${blockClass}`)) return true;
  return id === 'table' && !!root.querySelector('.tableDialog table');
}
