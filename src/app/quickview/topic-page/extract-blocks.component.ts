/*
 * Shapes the diagnosis, treatment and drug parts of an extract into labelled texts for the
 * template. Diagnosis and treatment become cards, recomputed when the extract changes; steps and
 * drugs become label and value pairs, built for one entry per call. Empty values are dropped on
 * both ways, so no label stands without a text.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import type { TabBlocks } from '../cards/blocks';
import type { AiCard } from '../cards/role-cards';
import type { ExtractDrug, TreatmentMedication, TreatmentStep, ZelvaneExtract } from '../extract/extract';
import { topicTexts } from '../texts';
import { LabelledCardsComponent } from './labelled-cards.component';

type Line = readonly [label: string, value: string];

/**
 * Keeps the order given, so each caller decides the order on the page.
 */
const filled = (...lines: Line[]) => lines.filter(([, value]) => value);
const item = (key: string, value: string, flag = false): AiCard => ({ key, value, flag });

/** What the extract says about diagnosis, treatment, drugs and ways to decide, each in its own tab. */
@Component({
  selector: 'app-extract-blocks',
  imports: [LabelledCardsComponent, MixedTextDirective, NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './extract-blocks.component.html',
  styleUrl: './extract-blocks.component.css',
})
export class ExtractBlocksComponent {
  /** As the reader's role sees it. */
  readonly extract = input.required<ZelvaneExtract>();
  readonly blocks = input.required<TabBlocks>();
  protected readonly texts = topicTexts;

  /**
   * Criteria come first, one card each under the same label, then the tests. An extract without
   * any of them gives an empty list.
   */
  protected readonly diagnosis = computed(() => {
    const { criteria, bestInitialTest, confirmatory } = this.extract().diagnosis;
    return [
      ...criteria.map((criterion) => item('Criterion', criterion)),
      item('Initial test', bestInitialTest),
      item('Confirmatory', confirmatory),
    ].filter(({ value }) => value);
  });

  protected readonly treatment = computed(() => {
    const { whenToAdmit, firstLine, monitoring } = this.extract().treatment;
    // Only the reason to admit is flagged, and so stands on the warning ground.
    const items = [item('When to admit', whenToAdmit, true), item('First line', firstLine), item('Monitoring', monitoring)];
    return items.filter(({ value }) => value);
  });

  protected stepLines({ dose, route, duration }: TreatmentStep): Line[] {
    return filled(['Dose', dose], ['Route', route], ['Duration', duration]);
  }

  protected drugLines({ route, indication, caution, monitor, ...drug }: ExtractDrug | TreatmentMedication): Line[] {
    // Not both types have a dose, hence the look with `in`; without one the empty text makes
    // `filled` drop the line. A drug with dose "5 mg", route "oral" and nothing else gives just
    // those two lines.
    const dose = 'dose' in drug ? drug.dose : '';
    return filled(['Dose', dose], ['Route', route], ['Indication', indication], ['Caution', caution], ['Monitor', monitor]);
  }
}
