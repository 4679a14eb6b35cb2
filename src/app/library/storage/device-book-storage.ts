/*
 * Answers where books are kept from a watched state and changes that state through the device at
 * hand. Reading, picking, choosing and resetting share one private path: check support, load the
 * device module, ask, store a non-null answer and return the state in force. The snapshot and the
 * tree check read the stored state without asking the device, so they are as fresh as the last
 * successful call.
 */
import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import {
  BookStoragePathService,
  type BookStoragePathState,
  type PickedStoragePath,
} from '../../core/library-access/book-storage-path.service';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../../core/platform/runtime';
import { Watched } from '../../core/state/watched';
import type { StorageDevice } from './storage-devices';

type State = BookStoragePathState;

/** Where this device keeps the books. What asks the device is loaded with the first question. */
@Injectable()
export class DeviceBookStorage extends BookStoragePathService {
  private readonly states = new Watched<State>({
    path: '',
    isCustom: false,
    defaultPath: '',
    activeLocationId: 'primary',
    usesSafTree: false,
    locations: [],
  });
  readonly state$ = this.states.stream;

  isSupported(): boolean {
    // A desktop shell counts only if its bridge offers the read call; without a desktop shell,
    // being a native mobile app is enough.
    return isDesktopShell() ? !!talvoraDownload()?.['getBooksStoragePath'] : isNativeMobile();
  }

  supportsAppStorageLocations(): boolean {
    return !isDesktopShell() && Capacitor.getPlatform() === 'android';
  }

  usesSafTreeUri(): boolean {
    const { usesSafTree, path } = this.states.value;
    return usesSafTree || path.startsWith('content://');
  }

  getSnapshot(): State {
    return this.states.value;
  }

  refresh(): Promise<State> {
    return this.change((device) => device.read());
  }

  listStorageLocations(): Promise<State> {
    return this.refresh();
  }

  setStorageLocation(locationId: string): Promise<State> {
    return this.change((device) => device.choose(locationId));
  }

  async pickStoragePath(): Promise<PickedStoragePath> {
    const before = this.states.value;
    const state = await this.change((device) => device.pick(before));
    // The same object coming back means that nothing was stored. With '/old' in force as a custom
    // folder, a cancelled pick thus returns '/old' with isCustom false, while the stored state
    // keeps true.
    return state === before ? { ...state, isCustom: false } : state;
  }

  resetToDefault(): Promise<State> {
    return this.change((device) => device.reset());
  }

  /** A place that the device refuses or that nobody chose leaves the known one in force. */
  private async change(ask: (device: StorageDevice) => Promise<State | null>): Promise<State> {
    if (!this.isSupported()) return this.states.value;
    const device = (await import('./storage-devices')).storageDevice();
    // If the device rejects, the error passes to the caller before anything is stored, and the
    // former state stays.
    const state = device && (await ask(device));
    if (state) this.states.set(state);
    return this.states.value;
  }
}
