/** How much speed each drawn frame leaves. */
const keptSpeed = 0.94;
/** Pixels per frame at a speed of one pixel per millisecond. */
const pixelsPerFrame = 16;
const slowest = 0.05;

/**
 * Scrolling that goes on after the finger has left, slower with each frame, where the page scrolls something itself.
 * `scrollBy` moves it and tells whether it could be moved.
 */
export class Fling {
  private lastAt = 0;
  private frame = 0;
  /** Pixels per millisecond, positive towards the end. */
  private velocity = 0;

  constructor(private readonly scrollBy: (pixels: number) => boolean) {}

  /** A finger is put down. */
  hold(): void {
    this.stop();
    this.lastAt = performance.now();
  }

  /** The finger has moved so far since it was last heard of. */
  drag(pixels: number): void {
    const now = performance.now();
    this.velocity = pixels / Math.max(1, now - this.lastAt);
    this.lastAt = now;
  }

  /** The finger has left. */
  release(): void {
    if (Math.abs(this.velocity) >= slowest) this.frame = requestAnimationFrame(this.glide);
  }

  stop(): void {
    cancelAnimationFrame(this.frame);
    this.frame = 0;
    this.velocity = 0;
  }

  private readonly glide = (): void => {
    this.velocity *= keptSpeed;
    const hasMoved = this.scrollBy(pixelsPerFrame * this.velocity);
    if (hasMoved) this.release();
    else this.stop();
  };
}
