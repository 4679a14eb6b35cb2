import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AppActivityService } from '../../../core/platform/app-activity.service';
import { OutsideFrameDirective } from '../../../toolkit/frames/outside-frame.directive';
import { SafeHtmlDirective } from '../../../toolkit/html/safe-html.directive';
import { followGuideLink, followLinksOf } from '../guide-link';
import { contentTexts as texts } from '../texts';
import { extractArticleBody } from './article-body';
import { CanvasScroller } from './canvas-scroller';
import type { CanvasContent } from './shown-content';

/** More than this is a drag, and the click that ends it opens nothing. */
const mostTapMove = 6;
/** How far below the upper edge the target of a link comes to stand. */
const aboveTarget = 8;

/** A downloaded page of the guide on a phone, moved by the app itself. */
@Component({
  selector: 'app-sanford-canvas',
  imports: [OutsideFrameDirective, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The article's elements are not this component's own.
  encapsulation: ViewEncapsulation.None,
  template: `
    <div class="sg-offline-viewport" #viewport>
      <div class="sg-offline-canvas" #canvas>
        @if (address()) {
          <iframe
            #frame
            class="sg-offline-frame"
            [title]="texts.frame"
            may="allow-scripts allow-same-origin allow-forms"
            [appFrame]="{ address: address() }"
            (load)="onOfflineFrameLoad(frame)"
          ></iframe>
        } @else {
          <div class="sg-root" [appSafeHtml]="article()"></div>
        }
      </div>
    </div>
  `,
  styleUrl: './offline-canvas.component.css',
})
export class SanfordCanvasComponent {
  readonly content = input.required<CanvasContent>();
  private readonly viewport = viewChild.required<ElementRef<HTMLElement>>('viewport');
  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');
  private scroller?: CanvasScroller;
  protected readonly texts = texts;
  protected readonly address = computed(() => {
    const content = this.content();
    return content.kind === 'offline-frame' ? content.address : '';
  });
  protected readonly article = computed(() => {
    const content = this.content();
    return content.kind === 'article' ? extractArticleBody(content.html) : '';
  });

  constructor() {
    afterNextRender(() => {
      const canvas = this.canvas().nativeElement;
      this.scroller = new CanvasScroller(this.viewport().nativeElement, canvas);
      canvas.addEventListener('click', (event) => this.onInlineArticleClick(event), true);
      if (this.article()) this.scroller.mountArticle();
    });
    effect(() => {
      // Runs when the new article stands in the page.
      if (this.content().kind === 'article') this.scroller?.mountArticle();
      else this.scroller?.teardown();
    });
    inject(AppActivityService)
      .isActive$.pipe(takeUntilDestroyed())
      .subscribe((isActive) => isActive && this.scroller?.resume());
    inject(DestroyRef).onDestroy(() => this.scroller?.teardown());
  }

  protected onOfflineFrameLoad(frame: HTMLIFrameElement): void {
    followLinksOf(frame);
    this.scroller?.mountFrame(frame);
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
    const canvas = this.canvas().nativeElement;
    const topOf = (element: Element) => element.getBoundingClientRect().top;
    followGuideLink(event, canvas, (target) => scroller.setOffset(topOf(target) - topOf(canvas) - aboveTarget));
  }
}
