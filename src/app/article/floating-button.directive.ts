import { Directive, ElementRef, inject, input, signal, type OnInit } from '@angular/core';
import { readJson, tryWriteText } from '../core/storage/local-store';

interface Position {
  x: number;
  y: number;
}

const size = 56;
const edge = 8;

/** The nearest place at which the whole button is in the window. */
export function clampOutlineFabPosition(x: number, y: number): Position {
  const within = (value: number, room: number) => Math.min(Math.max(value, edge), Math.max(edge, room - size - edge));
  return { x: within(x, window.innerWidth), y: within(y, window.innerHeight) };
}

function readPosition(key: string): Position | null {
  const { x, y } = readJson<Partial<Position>>(key) ?? {};
  return typeof x === 'number' && typeof y === 'number' ? clampOutlineFabPosition(x, y) : null;
}

/**
 * Lets the reader drag a round button out of the way of the text; it stays there on the next visit. The tap that
 * ends a drag is none. The position is kept under the given storage key.
 */
@Directive({
  selector: 'button[appFloatingButton]',
  host: {
    '[style.left.px]': 'position()?.x',
    '[style.top.px]': 'position()?.y',
    '[style.right]': "position() && 'auto'",
    '[style.bottom]': "position() && 'auto'",
    '[style.touch-action]': "'none'",
    '(pointerdown)': 'beginDrag($event)',
    '(pointermove)': 'drag($event)',
    '(pointerup)': 'endDrag()',
    '(pointercancel)': 'endDrag()',
    '(window:resize)': 'stayInWindow()',
  },
})
export class FloatingButtonDirective implements OnInit {
  private readonly button: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly appFloatingButton = input.required<string>();
  /** A pointer that moved less is a tap with an unsteady finger. */
  readonly smallestDrag = input(5);
  protected readonly position = signal<Position | null>(null);
  private grabbed: { start: Position; offset: Position } | null = null;
  private hasMoved = false;

  ngOnInit(): void {
    this.position.set(readPosition(this.appFloatingButton()));
    // Before the page's own handler, which would open what the button stands for.
    this.button.addEventListener('click', (event) => this.swallowDragClick(event), { capture: true });
  }

  protected beginDrag(event: PointerEvent): void {
    if (event.button !== 0) return;
    const { left, top } = this.button.getBoundingClientRect();
    this.hasMoved = false;
    this.grabbed = {
      start: { x: event.clientX, y: event.clientY },
      offset: { x: event.clientX - left, y: event.clientY - top },
    };
    this.button.setPointerCapture(event.pointerId);
  }

  protected drag({ clientX, clientY }: PointerEvent): void {
    if (!this.grabbed) return;
    const { start, offset } = this.grabbed;
    this.hasMoved ||= Math.hypot(clientX - start.x, clientY - start.y) > this.smallestDrag();
    if (this.hasMoved) this.position.set(clampOutlineFabPosition(clientX - offset.x, clientY - offset.y));
  }

  protected endDrag(): void {
    if (this.grabbed && this.hasMoved) tryWriteText(this.appFloatingButton(), JSON.stringify(this.position()));
    this.grabbed = null;
  }

  private swallowDragClick(event: Event): void {
    if (!this.hasMoved) return;
    this.hasMoved = false;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  protected stayInWindow(): void {
    const position = this.position();
    if (position) this.position.set(clampOutlineFabPosition(position.x, position.y));
  }
}
