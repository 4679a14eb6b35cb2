import { computed, signal } from '@angular/core';

interface Point {
  x: number;
  y: number;
}

/** How an image viewer zooms; 1 is the picture as it fits the window. */
export interface ZoomSteps {
  most: number;
  button: number;
  wheel: number;
  /** The zoom after a double tap at the given one. */
  doubleTap(zoom: number): number;
  /** Whether small pictures are enlarged to the window ("contain") or keep their size. */
  fit: 'contain' | 'scale-down';
  /** How large the picture is at zoom 1, as a part of what the label calls 100%. */
  begin?: number;
}

export type ZoomStepsOf = (picture: HTMLImageElement) => ZoomSteps;

export const figureZoomSteps: ZoomSteps = {
  most: 5,
  button: 0.5,
  wheel: 0.25,
  doubleTap: (zoom) => (zoom > 1 ? 1 : 2),
  fit: 'contain',
};

/** Graphics of the clinical reference, which stand in galleries. */
export const graphicZoomSteps: ZoomSteps = {
  most: 4,
  button: 0.5,
  wheel: 0.5,
  doubleTap: (zoom) => (zoom >= 3.99 ? 1 : zoom + 0.5),
  fit: 'scale-down',
};

/** A photo fits the window at first and grows to its own size, which is its 100%, and no further. */
export function photoZoomSteps({ naturalWidth, naturalHeight, clientWidth, clientHeight }: HTMLImageElement): ZoomSteps {
  const begin = Math.min(1, clientWidth / naturalWidth || 1, clientHeight / naturalHeight || 1);
  const most = Math.max(1, Math.round(100 / begin) / 100);
  return { most, button: 0.25, wheel: 0.25, doubleTap: (zoom) => (zoom > 1 ? 1 : most), fit: 'scale-down', begin };
}

const distance = ([one, other]: Point[]) => Math.hypot(one.x - other.x, one.y - other.y);

/** The zoom and place of a picture under fingers, mouse and wheel. */
export class ZoomAndPan {
  private readonly pointers = new Map<number, Point>();
  private readonly shift = signal<Point>({ x: 0, y: 0 });
  private pinch = { distance: 0, zoom: 1 };
  readonly zoom = signal(1);
  readonly canZoomIn = computed(() => this.zoom() < this.steps.most);
  readonly canZoomOut = computed(() => this.zoom() > 1);
  readonly label = computed(() => `${Math.round(this.zoom() * (this.steps.begin ?? 1) * 100)}%`);
  readonly transform = computed(() => `translate3d(${this.shift().x}px, ${this.shift().y}px, 0) scale(${this.zoom()})`);

  constructor(private readonly steps: ZoomSteps) {}

  setZoom(zoom: number): void {
    this.zoom.set(Math.min(this.steps.most, Math.max(1, zoom)));
    if (this.zoom() <= 1.001) this.shift.set({ x: 0, y: 0 });
  }

  zoomIn(): void {
    this.setZoom(this.zoom() + this.steps.button);
  }

  zoomOut(): void {
    this.setZoom(this.zoom() - this.steps.button);
  }

  reset(): void {
    this.setZoom(1);
  }

  doubleTap(): void {
    this.setZoom(this.steps.doubleTap(this.zoom()));
  }

  wheel(event: WheelEvent): void {
    event.preventDefault();
    this.setZoom(this.zoom() + (event.deltaY > 0 ? -1 : 1) * this.steps.wheel);
  }

  down(event: PointerEvent): void {
    this.pointers.set(event.pointerId, { x: event.clientX, y: event.clientY });
    (event.currentTarget as Element).setPointerCapture?.(event.pointerId);
    if (this.pointers.size === 2) this.pinch = { distance: distance([...this.pointers.values()]), zoom: this.zoom() };
  }

  move(event: PointerEvent): void {
    const before = this.pointers.get(event.pointerId);
    if (!before) return;
    event.preventDefault();
    const now = { x: event.clientX, y: event.clientY };
    this.pointers.set(event.pointerId, now);
    if (this.pointers.size === 2 && this.pinch.distance > 0) {
      this.setZoom((this.pinch.zoom * distance([...this.pointers.values()])) / this.pinch.distance);
    } else if (this.pointers.size === 1 && this.zoom() > 1) {
      this.shift.update(({ x, y }) => ({ x: x + now.x - before.x, y: y + now.y - before.y }));
    }
  }

  up(event: PointerEvent): void {
    this.pointers.delete(event.pointerId);
  }
}
