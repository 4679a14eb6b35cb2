/** One storage volume offered on Android. */
export interface BookStorageLocation {
  /** "primary" for the internal storage. */
  id: string;
  label: string;
  availableBytes: number;
  isPrimary: boolean;
}

/** Where offline books are stored. */
export interface BookStoragePathState {
  path: string;
  isCustom: boolean;
  defaultPath: string;
  activeLocationId: string;
  /** An Android document tree, which cannot hold downloads. */
  usesSafTree: boolean;
  /** Android only. */
  locations: BookStorageLocation[];
}

export type PickedStoragePath = Pick<BookStoragePathState, 'path' | 'isCustom' | 'defaultPath'>;

/** The choice of where offline books are stored. The library provides it. */
export abstract class BookStoragePathService {
  /** Whether this device stores books at all. */
  abstract isSupported(): boolean;
  /** Whether the place is chosen from a list of volumes instead of a folder path. */
  abstract supportsAppStorageLocations(): boolean;
  /** Rejects when the device does not answer, as do all calls below that return a promise. */
  abstract refresh(): Promise<BookStoragePathState>;
  /** The last known state, without waiting. */
  abstract getSnapshot(): BookStoragePathState;
  abstract listStorageLocations(): Promise<BookStoragePathState>;
  abstract usesSafTreeUri(): boolean;
  /** Rejects with the text to show when the device refuses the location. */
  abstract setStorageLocation(locationId: string): Promise<BookStoragePathState>;
  /** `isCustom` tells whether a folder other than the default is now in force. */
  abstract pickStoragePath(): Promise<PickedStoragePath>;
  abstract resetToDefault(): Promise<BookStoragePathState>;
}
