import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { findInVisiblePage } from '../../core/ui/visible-page';
import { tourTexts } from '../texts';
import { placeTooltip, samePlaces, type TourPlaces } from './place-tooltip';
import type { SpotlightStep, SpotlightTourOptions } from './spotlight-tour';

const defaultPadding = 8;

/** The tour's layer would lie over it, whichever came first. */
export const isUpdateAsking = (): boolean => !!document.querySelector('ion-modal.force-update-modal');

/** A dim layer over the app with one lit hole, and beside it a tooltip that explains what stands there. */
@Component({
  selector: 'app-spotlight-tour',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(document:keydown)': 'onKey($event)' },
  templateUrl: './spotlight-tour.component.html',
  styleUrl: './spotlight-tour.component.css',
})
export class SpotlightTourComponent {
  readonly steps = input.required<SpotlightStep[]>();
  readonly options = input<SpotlightTourOptions>({});
  /** True when the reader went past the last step. */
  readonly finished = output<boolean>();
  /** An update asks for an answer first. */
  readonly gaveWay = output();

  protected readonly index = signal(0);
  protected readonly step = computed(() => this.steps()[this.index()]);
  protected readonly isLast = computed(() => this.index() === this.steps().length - 1);
  protected readonly labels = computed(() => ({
    skip: this.options().skipLabel ?? tourTexts.skip,
    previous: this.options().prevLabel ?? tourTexts.previous,
    next: this.isLast() ? (this.options().doneLabel ?? tourTexts.done) : (this.options().nextLabel ?? tourTexts.next),
  }));
  protected readonly places = signal<TourPlaces | null>(null, { equal: samePlaces });

  private readonly layer = viewChild.required<ElementRef<HTMLDialogElement>>('layer');
  private readonly tooltip = viewChild.required<ElementRef<HTMLElement>>('tooltip');
  private readonly forward = viewChild.required<ElementRef<HTMLElement>>('forward');
  private frame = 0;

  constructor() {
    afterRenderEffect(() => {
      this.target(this.step())?.scrollIntoView({ block: 'center', inline: 'nearest' });
      const layer = this.layer().nativeElement;
      if (!layer.open) layer.showModal();
      this.forward().nativeElement.focus();
    });
    // The page below may scroll, turn or still be settling, and tells nobody: the hole stays on its target.
    const follow = () => {
      if (isUpdateAsking()) return this.gaveWay.emit();
      this.place();
      this.frame = requestAnimationFrame(follow);
    };
    this.frame = requestAnimationFrame(follow);
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(this.frame));
  }

  protected go(index: number): void {
    if (index >= this.steps().length) this.finished.emit(true);
    else if (index >= 0) this.index.set(index);
  }

  /** The tooltip reads from right to left, so left is forward. */
  protected onKey(event: KeyboardEvent): void {
    if (event.key === 'Escape') this.cancel(event);
    else if (event.key === 'ArrowLeft') this.go(this.index() + 1);
    else if (event.key === 'ArrowRight') this.go(this.index() - 1);
  }

  protected cancel(event: Event): void {
    event.preventDefault();
    this.finished.emit(false);
  }

  private target({ target }: SpotlightStep): HTMLElement | null {
    return target ? findInVisiblePage(target) : null;
  }

  private place(): void {
    const { offsetWidth: width, offsetHeight: height } = this.tooltip().nativeElement;
    const target = this.target(this.step())?.getBoundingClientRect() ?? null;
    const screen = { width: innerWidth, height: innerHeight };
    this.places.set(placeTooltip(screen, { width, height }, target, this.step().padding ?? defaultPadding));
  }
}
