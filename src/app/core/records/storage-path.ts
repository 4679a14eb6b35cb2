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
