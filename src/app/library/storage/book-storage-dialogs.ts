/*
 * Runs the dialogs in which the reader chooses where books are kept and takes over books already
 * on the device. On Android the storage dialog is a radio list of volumes; elsewhere it shows a
 * read-only folder path with buttons that act while it stays open. A choice goes to the path
 * service first, then, where migration is supported, to the migration service for import or
 * indexing, and ends in a toast. Errors thrown by these actions end as toasts too.
 */
import { inject, Injectable } from '@angular/core';
import { commonTexts } from '../../core/texts';
import { errorText } from '../../core/transport/failure-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { LegacyMigrationService } from '../legacy-import/legacy-migration.service';
import { MigrationAlertsService } from '../legacy-import/migration-alerts.service';
import { BookStoragePathService } from './book-storage-path.service';
import { activeLocationName, locationLabel } from './storage-labels';
import { bookStorageTexts as texts } from './storage-texts';

/** Where offline books are stored, and how books that are already on the device come into the app. */
@Injectable({ providedIn: 'root' })
export class BookStorageDialogs {
  private readonly paths = inject(BookStoragePathService);
  private readonly migration = inject(LegacyMigrationService);
  private readonly resultAlerts = inject(MigrationAlertsService);
  private readonly dialogs = inject(DialogsService);

  /** The open storage dialog. */
  private storagePathAlert: HTMLIonAlertElement | null = null;
  /**
   * Shared by picking a folder and applying a volume, so neither starts while the other is still
   * running.
   */
  private storagePathBusy = false;
  private androidLegacyMigrationBusy = false;

  /**
   * The flag stays set until the summary call settles, so a second tap during the transfer or its
   * summary returns at once.
   */
  async transferAndroidLegacyBooks(): Promise<void> {
    if (this.androidLegacyMigrationBusy) return;
    this.androidLegacyMigrationBusy = true;
    try {
      const result = await this.whileSaying(texts.transfer, texts.transferring, () =>
        this.migration.migrateAndroidLegacyBooksManually(),
      );
      await this.resultAlerts.presentAndroidLegacyTransferSummary(result);
    } catch (error) {
      this.say(errorText(error, texts.transferFailed));
    } finally {
      this.androidLegacyMigrationBusy = false;
    }
  }

  async openStoragePathSettings(): Promise<void> {
    if (this.paths.supportsAppStorageLocations()) return this.openAndroidStorageLocationSettings();
    const { path } = await this.paths.refresh();
    // An Ionic alert stays open when a button handler returns false. The action runs on unawaited,
    // and showPath can then write the new path into the dialog that is still on the screen.
    const stayingOpen = (act: () => Promise<void>) => () => {
      void act();
      return false;
    };
    await this.openStorageAlert({
      header: texts.path,
      message: texts.pathExplained,
      inputs: [pathField(path)],
      buttons: [
        { text: texts.pick, handler: stayingOpen(() => this.pickStoragePath()) },
        { text: texts.toDefault, handler: stayingOpen(() => this.resetStoragePath()) },
        { text: commonTexts.close, role: 'cancel' },
      ],
    });
  }

  private async openAndroidStorageLocationSettings(): Promise<void> {
    const state = await this.paths.listStorageLocations();
    const locations = Array.isArray(state.locations) ? state.locations : [];
    if (!locations.length) return this.say(texts.noLocations);
    // The first non-empty id wins: the fresh state, the last snapshot, then 'primary'. It
    // preselects the radio and also serves the confirm button when no radio is checked.
    const activeId = state.activeLocationId || this.paths.getSnapshot().activeLocationId || 'primary';
    const isTree = state.usesSafTree || this.paths.usesSafTreeUri();
    await this.openStorageAlert({
      header: texts.location,
      message: isTree ? `${texts.locationExplained}\n\n${texts.treeLocationNote}` : texts.locationExplained,
      inputs: locations.map((location) => ({
        type: 'radio',
        label: locationLabel(location),
        value: location.id,
        checked: location.id === activeId,
      })),
      buttons: [
        { text: commonTexts.cancel, role: 'cancel' },
        { text: texts.confirm, handler: (id?: string) => void this.applyAndroidStorageLocation((id || activeId).trim()) },
      ],
    });
  }

  private async applyAndroidStorageLocation(locationId: string): Promise<void> {
    if (this.storagePathBusy) return;
    this.storagePathBusy = true;
    try {
      const state = await this.paths.setStorageLocation(locationId);
      if (this.migration.isSupported()) await this.migration.ensureStorageBooksIndexed();
      this.say(texts.locationSet(activeLocationName(state)));
    } catch (error) {
      this.say(errorText(error, texts.locationFailed));
    } finally {
      this.storagePathBusy = false;
    }
  }

  private async pickStoragePath(): Promise<void> {
    if (this.storagePathBusy) return;
    // From here on, so that a second tap opens no second picker.
    this.storagePathBusy = true;
    try {
      // A cancelled pick resolves with isCustom false and the path still in force, so showPath
      // then writes the known value again.
      const { path, isCustom } = await this.paths.pickStoragePath();
      this.showPath(path);
      if (!isCustom) this.say(texts.pickCancelled);
      else if (!this.migration.isSupported()) this.say(texts.pathSet);
      else this.say(await this.importBooksFrom(path));
    } catch (error) {
      this.say(errorText(error, texts.pathFailed));
    } finally {
      this.storagePathBusy = false;
    }
  }

  /** Brings the folder's books into the app, shows what became of them and answers with the closing line. */
  private async importBooksFrom(path: string): Promise<string> {
    const result = await this.whileSaying(texts.importing, texts.importingExplained, () =>
      this.migration.importBooksAfterStoragePathPick(path, { presentBookAlerts: false }),
    );
    const found = result.linked + result.alreadyReady;
    // With linked 2, alreadyReady 1 and failed 0, found is 3: the results are shown, and the
    // closing line just says that the path is set. With found 0 and failed 2 they are shown as
    // well, and the line adds the formatted result. With all three at 0 the closing line alone
    // tells the outcome.
    if (found > 0 || result.failed > 0) await this.resultAlerts.presentMigrationResults(result);
    const isTree = this.paths.usesSafTreeUri();
    const said = found
      ? texts.pathSet
      : `${isTree ? texts.treePathSet : texts.pathSet}\n${this.migration.formatResultMessage(result, 'storage-pick')}`;
    return isTree ? `${said}\n\n${texts.treePathNote}` : said;
  }

  private async resetStoragePath(): Promise<void> {
    try {
      const { path } = await this.paths.resetToDefault();
      this.showPath(path);
      if (this.migration.isSupported()) await this.migration.ensureStorageBooksIndexed();
      this.say(`${texts.defaultActive}\n${path}`);
    } catch (error) {
      this.say(errorText(error, texts.defaultFailed));
    }
  }

  private async openStorageAlert(options: Parameters<DialogsService['alert']>[0]): Promise<void> {
    const alert = await this.dialogs.alert({ cssClass: 'storage-path-alert', ...options });
    this.storagePathAlert = alert;
    void alert.onDidDismiss().then(() => {
      // An older alert may report its dismissal after a newer one has opened; the comparison keeps
      // it from clearing the newer reference.
      if (this.storagePathAlert === alert) this.storagePathAlert = null;
    });
  }

  private showPath(path: string): void {
    // Ionic redraws the fields when inputs gets a new array, not when an entry inside the old one
    // changes. With no dialog open there is nothing to update.
    if (this.storagePathAlert) this.storagePathAlert.inputs = [pathField(path)];
  }

  /** Covers the page with a notice that the reader cannot close while the work runs. */
  private async whileSaying<T>(header: string, message: string, work: () => Promise<T>): Promise<T> {
    const notice = await this.dialogs.alert({ header, message, backdropDismiss: false });
    try {
      // Without await, the finally block would dismiss the notice while the work is still pending.
      return await work();
    } finally {
      // A failed dismissal is swallowed so that it cannot replace the result or the error of the
      // work.
      await notice.dismiss().catch(() => false);
    }
  }

  private say(message: string): void {
    void this.dialogs.toast(message, { duration: 3200, color: 'dark' });
  }
}

/** Shows the path in force; it changes through the dialog's buttons only. */
const pathField = (value: string) => ({
  name: 'path',
  type: 'textarea' as const,
  value,
  placeholder: texts.pathPlaceholder,
  attributes: { readOnly: true, dir: 'ltr' },
});
