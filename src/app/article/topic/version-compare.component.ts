import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { chevronForwardOutline, closeOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { failureText } from '../../core/transport/failure-text';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import type { ArchiveVersion } from '../../library/books/archive-editions';
import { VersionCompareService, type ArchiveComparison } from '../../library/editions/version-compare.service';
import { formatVersionLabel } from '../../toolkit/editions/version-label';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { versionCompareTexts as texts } from '../texts';

/** Offers the older editions of the clinical reference, and shows what a topic said in the chosen one. */
@Component({
  selector: 'app-version-compare',
  imports: [FailureNoticeComponent, IonIcon, IonSpinner, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'rtl' },
  templateUrl: './version-compare.component.html',
  styleUrl: './version-compare.component.css',
})
export class VersionCompareComponent implements OnInit {
  private readonly versions = inject(VersionCompareService);
  private readonly requests = latestRequest();
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly contentId = input.required<string>();
  /** The topic in English: editions are compared word by word. */
  readonly currentHtml = input.required<string>();
  /** A newer edition beside it would turn round what was removed and what was added. */
  readonly shownVersion = input<number | null>(null);

  protected readonly texts = texts;
  protected readonly labelOf = formatVersionLabel;
  /** What the dialog waits for; empty when it waits for nothing. */
  protected readonly waitingFor = signal<string>(texts.loading);
  protected readonly error = signal('');
  protected readonly archiveVersions = signal<readonly ArchiveVersion[]>([]);
  protected readonly selected = signal<ArchiveVersion | null>(null);
  protected readonly comparison = signal<ArchiveComparison | null>(null);
  protected readonly title = computed(() => {
    const selected = this.selected();
    return selected ? texts.compared(formatVersionLabel(selected.version)) : texts.choose;
  });

  constructor() {
    addIcons({ chevronForwardOutline, closeOutline });
  }

  async ngOnInit(): Promise<void> {
    const isOpen = this.requests.begin();
    const versions = await this.versions.loadArchiveVersions().catch(() => null);
    if (!isOpen()) return;
    this.waitingFor.set('');
    const shown = this.shownVersion() ?? Infinity;
    const older = (versions ?? []).filter(({ version }) => !(version >= shown));
    this.archiveVersions.set(older);
    if (!older.length) this.error.set(versions ? texts.none : texts.listFailed);
  }

  protected async selectArchiveVersion(archiveBook: ArchiveVersion): Promise<void> {
    const isOpen = this.requests.begin();
    this.selected.set(archiveBook);
    this.waitingFor.set(texts.comparing);
    try {
      const comparison = await this.versions.compareWithArchive({
        archiveBook,
        contentId: this.contentId(),
        currentHtml: this.currentHtml(),
      });
      if (isOpen()) this.comparison.set(comparison);
    } catch (error) {
      if (isOpen()) this.error.set(failureText(error, texts.failed));
    }
    if (isOpen()) this.waitingFor.set('');
  }

  protected close(): void {
    void this.modal?.dismiss();
  }
}
