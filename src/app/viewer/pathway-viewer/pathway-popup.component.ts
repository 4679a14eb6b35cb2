import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { copyText } from '../../core/ui/copy-text';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { PathwayLinksDirective } from './pathway-links.directive';
import type { PathwayPopups, PopupActions } from './pathway-popups';
import { pathwayTexts } from './texts';

const feedbackMs = 2000;

/** A note, the related content, or the Assessment and Plan over the pathway. */
@Component({
  selector: 'app-pathway-popup',
  imports: [PathwayLinksDirective, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here, and the authors' texts their look.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'ltr', lang: 'en' },
  templateUrl: './pathway-popup.component.html',
  styleUrl: './pathway-popup.component.css',
})
export class PathwayPopupComponent {
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;
  readonly popups = input.required<PathwayPopups>();
  readonly actions = input.required<PopupActions>();
  private readonly body = viewChild.required<ElementRef<HTMLElement>>('body');
  protected readonly copyFeedback = signal('');
  private feedbackTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.feedbackTimer));
    // A link may have put another text in the place of a long one.
    effect(() => {
      this.popups().shown();
      this.body().nativeElement.scrollTop = 0;
    });
  }

  protected close(): void {
    void this.modal?.dismiss();
  }

  protected noteTyped({ target }: Event): void {
    this.popups().clinicianNotes.set((target as HTMLTextAreaElement).value);
  }

  protected async copyAssessmentPlan(): Promise<void> {
    const text = this.actions().planText();
    const isCopied = await copyText(text).then(
      () => true,
      () => false,
    );
    this.copyFeedback.set(isCopied ? pathwayTexts.copied : pathwayTexts.copyFailed);
    clearTimeout(this.feedbackTimer);
    this.feedbackTimer = setTimeout(() => this.copyFeedback.set(''), feedbackMs);
  }
}
