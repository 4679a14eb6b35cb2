import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { openClosedParts } from '../../../toolkit/html/closed-parts';
import { SafeHtmlDirective } from '../../../toolkit/html/safe-html.directive';
import { followGuideLink } from '../guide-link';
import { extractArticleBody } from './article-body';
import { CanvasScroller } from './canvas-scroller';

/** More than this is a drag, and the click that ends it opens nothing. */
const mostTapMove = 6;
/** How far below the upper edge the target of a link comes to stand. */
const aboveTarget = 8;

/** A document of the downloaded guide, as an article of the page itself: nothing in it runs. */
@Component({
  selector: 'app-sanford-canvas',
  imports: [SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The article's elements are not this component's own.
  encapsulation: ViewEncapsulation.None,
  template: `
    <div class="sg-offline-viewport" #viewport>
      <div class="sg-root" [appSafeHtml]="article()"></div>
    </div>
  `,
  styleUrl: './offline-canvas.component.css',
})
export class SanfordCanvasComponent {
  /** A whole page of the guide. */
  readonly html = input.required<string>();
  private readonly viewport = viewChild.required<ElementRef<HTMLElement>>('viewport');
  private scroller?: CanvasScroller;
  protected readonly article = computed(() => extractArticleBody(this.html()));

  constructor() {
    afterNextRender(() => {
      const viewport = this.viewport().nativeElement;
      this.scroller = new CanvasScroller(viewport);
      viewport.addEventListener('click', (event) => this.onInlineArticleClick(event), true);
    });
    afterRenderEffect(() => {
      this.article();
      openClosedParts(this.viewport().nativeElement);
      this.scroller?.setOffset(0);
    });
    inject(DestroyRef).onDestroy(() => this.scroller?.teardown());
  }

  private onInlineArticleClick(event: Event): void {
    const { scroller } = this;
    if (!scroller) return;
    if (scroller.dragTotal > mostTapMove) {
      event.preventDefault();
      event.stopImmediatePropagation();
      scroller.dragTotal = 0;
      return;
    }
    const viewport = this.viewport().nativeElement;
    const topOf = (element: Element) => element.getBoundingClientRect().top;
    followGuideLink(event, viewport, (target) =>
      scroller.setOffset(viewport.scrollTop + topOf(target) - topOf(viewport) - aboveTarget),
    );
  }
}
