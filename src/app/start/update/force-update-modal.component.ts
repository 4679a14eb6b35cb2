import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Platform } from '@ionic/angular/platform';
import { ModalController } from '@ionic/angular/modal-controller';
import { addIcons } from 'ionicons';
import { cloudDownloadOutline } from 'ionicons/icons';
import { openableUrl, openExternalUrl, storeSchemes } from '../../core/links/open-external-url';
import { updateTexts } from './texts';
import type { UpdatePromptMode } from './version-check.service';

/** Above every other handler of the hardware back button. */
const blockingPriority = 100_000;

/** Asks for an update over the whole screen. A forced one leaves no way back into the app. */
@Component({
  selector: 'app-force-update-modal',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around this component is drawn here too, so that no page loads these styles before.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'rtl' },
  templateUrl: './force-update-modal.component.html',
  styleUrl: './force-update-modal.component.css',
})
export class ForceUpdateModalComponent implements OnInit {
  private readonly modals = inject(ModalController);
  private readonly platform = inject(Platform);
  private readonly destroyed = inject(DestroyRef);

  readonly mode = input<UpdatePromptMode>('force');
  readonly latestVersion = input('');
  readonly downloadUrl = input('');
  readonly releaseNotes = input('');
  readonly message = input<string>(updateTexts.force.message);

  protected readonly texts = updateTexts;
  readonly isSuggestedUpdate = computed(() => this.mode() === 'suggest');
  readonly modalTitle = computed(() => updateTexts[this.mode()].title);
  readonly downloadButtonLabel = computed(() => updateTexts[this.mode()].download);

  /** Nothing here opens the address: the user finds another way with it. */
  protected readonly isRefused = linkedSignal(
    () => !!this.downloadUrl().trim() && !openableUrl(this.downloadUrl(), storeSchemes),
  );

  constructor() {
    addIcons({ cloudDownloadOutline });
  }

  ngOnInit(): void {
    if (this.isSuggestedUpdate()) return;
    const block = this.platform.backButton.subscribeWithPriority(blockingPriority, () => undefined);
    this.destroyed.onDestroy(() => block.unsubscribe());
  }

  dismissLater(): void {
    void this.modals.dismiss(undefined, 'later');
  }

  async downloadUpdate(): Promise<void> {
    const { ok } = await openExternalUrl(this.downloadUrl(), { preserveScheme: true });
    this.isRefused.set(!ok);
  }
}
