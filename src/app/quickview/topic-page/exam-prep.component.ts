/*
 * Turns the exam part of an extract into labelled cards and lets the reader flip flash cards and
 * ask for the exam. The set of flipped cards is a two-way model owned by the parent, so it can
 * outlast this component; starting the exam is only reported upwards.
 */
import { ChangeDetectionStrategy, Component, computed, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { checkmarkOutline, playOutline, schoolOutline } from 'ionicons/icons';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import type { AiCard } from '../cards/role-cards';
import type { ExtractExam } from '../extract/extract';
import { LabelledCardsComponent } from './labelled-cards.component';
import type { ZelvaneAiStatus } from './shown-topic';

/** Leads to the exam of the topic, and holds what to learn for it. */
@Component({
  selector: 'app-exam-prep',
  imports: [IonIcon, IonSpinner, LabelledCardsComponent, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './exam-prep.component.html',
  styleUrl: './exam-prep.component.css',
})
export class ExamPrepComponent {
  /** As the reader's role sees it. */
  readonly exam = input.required<ExtractExam | null>();
  readonly status = input.required<ZelvaneAiStatus>();
  /** Places of the flash cards that show their answers. */
  readonly flippedCards = model.required<ReadonlySet<number>>();
  readonly startExam = output();
  protected readonly features = ['~12 questions', 'Instant score', 'Answer review'];

  protected readonly cards = computed((): AiCard[] => {
    // A null exam and missing lists both come out as no cards.
    const { traps = [], highYield = [] } = this.exam() ?? {};
    // Traps come first and carry the flag that gives them the warning ground.
    return [
      ...traps.map((value) => ({ key: 'Exam trap', value, flag: true })),
      ...highYield.map((value) => ({ key: 'High yield', value, flag: false })),
    ];
  });

  constructor() {
    addIcons({ checkmarkOutline, playOutline, schoolOutline });
  }

  protected toggleCard(place: number): void {
    this.flippedCards.update((flipped) => {
      // A signal compares by identity, so changing the same set in place would go unnoticed.
      const next = new Set(flipped);
      // `delete` tells whether the place was there: from 2 and 5, toggling 2 leaves 5, while
      // toggling 3 adds it.
      if (!next.delete(place)) next.add(place);
      return next;
    });
  }
}
