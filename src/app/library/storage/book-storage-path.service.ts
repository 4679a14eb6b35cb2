import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { deviceCall } from '../../core/platform/device-call';
import { isDesktopShell } from '../../core/platform/runtime';
import type { BookStoragePathState, PickedStoragePath } from '../../core/records/storage-path';
import { Watched } from '../../core/state/watched';
import type { StorageDevice } from './storage-devices';

type State = BookStoragePathState;

/** Where this device keeps the books. What asks the device is loaded with the first question. */
@Injectable({ providedIn: 'root' })
export class BookStoragePathService {
  private readonly states = new Watched<State>({
    path: '',
    isCustom: false,
    defaultPath: '',
    activeLocationId: 'primary',
    usesSafTree: false,
    locations: [],
  });
  readonly state$ = this.states.stream;

  /** Whether this device stores books at all. */
  isSupported(): boolean {
    return !!deviceCall('getBooksStoragePath');
  }

  /** Whether the place is chosen from a list of volumes instead of a folder path. */
  supportsAppStorageLocations(): boolean {
    return !isDesktopShell() && Capacitor.getPlatform() === 'android';
  }

  usesSafTreeUri(): boolean {
    const { usesSafTree, path } = this.states.value;
    return usesSafTree || path.startsWith('content://');
  }

  /** The last known state, without waiting. */
  getSnapshot(): State {
    return this.states.value;
  }

  /** Rejects when the device does not answer, as do all calls below that return a promise. */
  refresh(): Promise<State> {
    return this.change((device) => device.read());
  }

  listStorageLocations(): Promise<State> {
    return this.refresh();
  }

  /** Rejects with the text to show when the device refuses the location. */
  setStorageLocation(locationId: string): Promise<State> {
    return this.change((device) => device.choose(locationId));
  }

  /** `isCustom` tells whether a folder other than the default is now in force. */
  async pickStoragePath(): Promise<PickedStoragePath> {
    const before = this.states.value;
    const state = await this.change((device) => device.pick(before));
    return state === before ? { ...state, isCustom: false } : state;
  }

  resetToDefault(): Promise<State> {
    return this.change((device) => device.reset());
  }

  /** A place that the device refuses or that nobody chose leaves the known one in force. */
  private async change(ask: (device: StorageDevice) => Promise<State | null>): Promise<State> {
    if (!this.isSupported()) return this.states.value;
    const device = (await import('./storage-devices')).storageDevice();
    const state = device && (await ask(device));
    if (state) this.states.set(state);
    return this.states.value;
  }
}
