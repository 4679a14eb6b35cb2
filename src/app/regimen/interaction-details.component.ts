/*
 * Shows one interaction record as a stack of sections that the reader can shut and open again.
 * `sectionsOf` decides which sections the record has; risk, summary and members get a body of
 * their own, and the other names are read as fields of the record. What is shown derives from
 * `record` and the set of shut sections, so a toggle changes just that set and then tells the
 * parent.
 */
import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { caretDownOutline, caretForwardOutline } from 'ionicons/icons';
import { SafeHtmlDirective } from '../toolkit/html/safe-html.directive';
import type { DrugInteraction } from './interaction-records';
import { attributesOf, interactingMembersHtml, sectionsOf, sectionTitles, type SectionName } from './interaction-sections';
import { riskRatingDisplay } from './risk-ratings';

/** The monograph of an open card. All its sections are open whenever the card opens. */
@Component({
  selector: 'app-interaction-details',
  imports: [IonIcon, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (name of sections(); track name) {
      <section [class.red]="name === 'dependencies'" [class.shut]="closed().has(name)">
        <button type="button" [attr.aria-expanded]="!closed().has(name)" (click)="toggleDetailSection(name)">
          <ion-icon [name]="closed().has(name) ? 'caret-forward-outline' : 'caret-down-outline'" aria-hidden="true" />
          <span>{{ titles[name] }}</span>
        </button>
        @if (!closed().has(name)) {
          <div class="panel" [class]="name">
            @switch (name) {
              @case ('risk') {
                <span class="rating">{{ risk() }}</span>
              }
              @case ('summary') {
                <div keepsMeasures [appSafeHtml]="record().summary"></div>
                @if (attributes().length) {
                  <dl>
                    @for (attribute of attributes(); track attribute.name) {
                      <div>
                        <dt>{{ attribute.name }}</dt>
                        <dd>{{ attribute.value }}</dd>
                      </div>
                    }
                  </dl>
                }
              }
              @case ('members') {
                <div keepsMeasures [appSafeHtml]="members()"></div>
              }
              @default {
                <div keepsMeasures [appSafeHtml]="record()[name]"></div>
              }
            }
          </div>
        }
      </section>
    }
  `,
  styleUrl: './interaction-details.component.css',
})
export class InteractionDetailsComponent {
  readonly record = input.required<DrugInteraction>();
  /** Other text is on show than before. */
  readonly changed = output();

  protected readonly titles = sectionTitles;
  /**
   * Holds the shut sections rather than the open ones, so the empty set a new component starts
   * with means that all are open.
   */
  protected readonly closed = signal<ReadonlySet<SectionName>>(new Set());
  protected readonly sections = computed(() => sectionsOf(this.record()));
  protected readonly attributes = computed(() => attributesOf(this.record()));
  protected readonly members = computed(() => interactingMembersHtml(this.record()));
  protected readonly risk = computed(() => riskRatingDisplay(this.record()));

  constructor() {
    // The template asks for these by their dashed names, such as `caret-down-outline`, and they
    // must be registered for that.
    addIcons({ caretDownOutline, caretForwardOutline });
  }

  protected toggleDetailSection(name: SectionName): void {
    this.closed.update((closed) => {
      // A copy is needed, as a signal compares by identity and would not notice a change inside
      // the same set.
      const changed = new Set(closed);
      // `delete` tells whether the name was there, so one call both tests and reopens. With 'risk'
      // shut, toggling 'risk' leaves none shut, and toggling 'summary' leaves both.
      if (!changed.delete(name)) changed.add(name);
      return changed;
    });
    // Sent before Angular has redrawn the section, so a listener that measures the page has to
    // wait for the rendering.
    this.changed.emit();
  }
}
