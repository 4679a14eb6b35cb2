/** The scrolling area of a reading page; the screen kit's content element is one. */
export interface ContentScroller {
  getScrollElement(): Promise<HTMLElement>;
  scrollToPoint(x: number, y: number, duration: number): Promise<void>;
}
