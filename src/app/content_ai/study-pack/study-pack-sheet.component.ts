/*
 * Shows one study pack in a modal with tabs for the map, the explanation and the reading steps.
 * The inputs arrive as the modal's properties, and computed signals turn them into what the
 * template draws, so a change of tab or language needs no reloading. The chosen language is kept
 * on the device for the next opening. Choosing a heading closes the modal and hands the heading to
 * whoever opened it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input, signal, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { warningOutline } from 'ionicons/icons';
import { studyPackLanguageKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import type { StudyPack, StudyPackDisplayLang, StudyPackTab } from './study-pack-records';
import { chapterLabel, feynmanSections, hasTab, linesOf, mapBranches, readingSteps } from './study-pack-view';
import { resultTexts } from '../texts';
import { studyPackTexts } from './texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/**
 * Anything but "fa" or "en", including a missing or unknown value, counts as "both".
 */
function storedLanguage(): StudyPackDisplayLang {
  const stored = readText(studyPackLanguageKey);
  return stored === 'fa' || stored === 'en' ? stored : 'both';
}

/** A chapter's mind map, its explanation in plain words, and the order to read it in. */
@Component({
  selector: 'app-study-pack-sheet',
  imports: [IonIcon, MixedTextDirective, NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'rtl' },
  templateUrl: './study-pack-sheet.component.html',
  styleUrl: './study-pack-sheet.component.css',
})
export class StudyPackSheetComponent implements OnInit {
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly title = input('');
  readonly pack = input<StudyPack>();
  readonly emptyViews = input<readonly string[]>([]);
  readonly unknownMeasures = input<readonly string[]>([]);

  protected readonly texts = studyPackTexts;
  readonly tab = signal<StudyPackTab>('map');
  readonly language = signal(storedLanguage());
  /**
   * An absent pack becomes an empty one, so the values derived from it need no check of their own.
   */
  private readonly content = computed(() => this.pack() ?? {});
  /**
   * A title of spaces trims to an empty string, and || then passes on to the pack's own title.
   */
  protected readonly heading = computed(() => this.title().trim() || this.content().title?.trim() || studyPackTexts.action);
  protected readonly tabs = computed(() =>
    studyPackTexts.tabs.map((tab) => ({ ...tab, isEmpty: !hasTab(tab.id, this.content(), this.emptyViews()) })),
  );
  protected readonly warning = computed(() => {
    const unknown = this.unknownMeasures();
    return unknown.length ? resultTexts.unknownMeasures(unknown) : '';
  });
  /**
   * "Chapter 12: Sepsis" appears in the middle of the map as "Sepsis".
   */
  protected readonly hub = computed(() => chapterLabel(this.title(), this.content().title));
  protected readonly branches = computed(() => mapBranches(this.content().map));
  protected readonly sections = computed(() => feynmanSections(this.content(), this.language()));
  protected readonly exactPhrases = computed(() => this.content().feynman?.keepExact ?? []);
  protected readonly steps = computed(() => readingSteps(this.content(), this.language()));

  constructor() {
    addIcons({ warningOutline });
  }

  /**
   * Inputs are not yet filled in the constructor, so the first tab with content is picked here.
   * With none, the map stays chosen.
   */
  ngOnInit(): void {
    this.tab.set(this.tabs().find((tab) => !tab.isEmpty)?.id ?? 'map');
  }

  protected lines(persian: string, english: string) {
    return linesOf(persian, english, this.language());
  }

  /**
   * The signal is set first, so the view changes whether or not the choice can be stored.
   */
  chooseLanguage(language: StudyPackDisplayLang): void {
    this.language.set(language);
    tryWriteText(studyPackLanguageKey, language);
  }

  /**
   * StudyPacks accepts a heading only with the role "jump"; under another role the same data would
   * be ignored.
   */
  jumpTo(headingId: string): void {
    void this.modal?.dismiss({ headingId }, 'jump');
  }

  close(): void {
    void this.modal?.dismiss(undefined, 'close');
  }
}
