/*
 * Passes the documents that one reference has on a drug to the template, along with the wording
 * and two helpers from drug-detail. It keeps no state, and the parent has to bind all three
 * inputs.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { QuenzariOutlineDoc } from '../../library/drug-references/quenzari-records';
import { docTitle, interactionsTold, type Reference } from './drug-detail';
import { FoldComponent } from './fold.component';
import { referenceTexts } from './texts';

/** What one reference says of a drug, folded up: monographs by section, or brands and interactions. */
@Component({
  selector: 'app-reference-docs',
  imports: [FoldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reference-docs.component.html',
  styleUrl: './reference-docs.component.css',
})
export class ReferenceDocsComponent {
  readonly reference = input.required<Reference>();
  readonly name = input.required<string>();
  readonly docs = input.required<readonly QuenzariOutlineDoc[]>();

  /**
   * A template reaches only members of its class, so the imported values are repeated as fields.
   */
  protected readonly texts = referenceTexts;
  protected readonly docTitle = docTitle;
  protected readonly interactionsTold = interactionsTold;
}
