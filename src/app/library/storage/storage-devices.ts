/*
 * Translates the storage calls of desktop and mobile devices into one interface with complete
 * states. A factory picks the implementation: one works with a single folder path, the other with
 * Android's list of volumes. Both send replies through the same normalising function, so callers
 * need not handle absent fields. Nothing is cached here; the caller passes in the known state
 * where a pick needs it.
 */
import { Capacitor } from '@capacitor/core';
import type { BookStoragePathState } from '../../core/records/storage-path';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../../core/platform/runtime';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { storageTexts } from './texts';

type State = BookStoragePathState;
type Reply = Partial<State> & { cancelled?: boolean };

/** How a kind of device lets its storage place be read and changed. The device remembers the choice itself. */
export interface StorageDevice {
  read(): Promise<State>;
  /** Null when the reader chose nothing. */
  pick(current: State): Promise<State | null>;
  choose(locationId: string): Promise<State>;
  reset(): Promise<State>;
}

/** Devices answer only the fields that they know. */
export function storageState(reply: Partial<State> | null | undefined): State {
  // An empty activeLocationId also becomes 'primary', whereas an empty path stays empty. The flags
  // are true only for a literal true, so a missing one counts as false.
  return {
    path: reply?.path ?? '',
    isCustom: reply?.isCustom === true,
    defaultPath: reply?.defaultPath ?? '',
    activeLocationId: reply?.activeLocationId || 'primary',
    usesSafTree: reply?.usesSafTree === true,
    locations: Array.isArray(reply?.locations) ? reply.locations : [],
  };
}

/**
 * The desktop bridge is tried first; null means that there is neither a bridge nor a native mobile
 * app.
 */
export function storageDevice(): StorageDevice | null {
  const bridge = isDesktopShell() ? talvoraDownload() : undefined;
  if (bridge) return new FolderStorage(bridge);
  if (!isNativeMobile()) return null;
  return Capacitor.getPlatform() === 'android' ? new VolumeStorage() : new FolderStorage(TalvoraBooks);
}

/** An older desktop shell may lack single calls. */
type FolderCalls = Partial<
  Record<'getBooksStoragePath' | 'pickBooksStoragePath' | 'resetBooksStoragePath', () => Promise<Reply>>
>;

/** Any folder may hold the books. */
class FolderStorage implements StorageDevice {
  constructor(private readonly calls: FolderCalls) {}

  async read(): Promise<State> {
    return storageState(await this.calls.getBooksStoragePath?.());
  }

  async pick(current: State): Promise<State | null> {
    const picked = await this.calls.pickBooksStoragePath?.();
    // A shell without the picker call gives undefined here and is treated like a cancelled pick.
    if (!picked || picked.cancelled) return null;
    if (picked.path?.startsWith('content://')) {
      console.warn('[BookStoragePathService] SAF tree paths cannot be used for download/unzip on Android.');
    }
    // The picker's default is not used: the known one serves, and the device is asked again only
    // if that is empty.
    const defaultPath = current.defaultPath || (await this.read()).defaultPath;
    return storageState({ path: picked.path, isCustom: picked.isCustom, defaultPath });
  }

  choose(): Promise<State> {
    return this.reset();
  }

  async reset(): Promise<State> {
    // Without a reset call the current place is read and reported unchanged.
    if (!this.calls.resetBooksStoragePath) return this.read();
    const { path, defaultPath } = await this.calls.resetBooksStoragePath();
    return storageState({ path, defaultPath });
  }
}

/** Android gives the app a folder of its own on every volume. */
class VolumeStorage implements StorageDevice {
  async read(): Promise<State> {
    return storageState(await TalvoraBooks.listBooksStorageLocations());
  }

  /** The list is the choice. */
  pick(): Promise<State> {
    // This never gives null, so a pick on Android stores the fresh reading instead of counting as
    // cancelled.
    return this.read();
  }

  async choose(locationId: string): Promise<State> {
    const chosen = await TalvoraBooks.setBooksStorageLocation({ locationId });
    if (!chosen.ok) throw new Error(chosen.error || storageTexts.locationFailed);
    const list = await TalvoraBooks.listBooksStorageLocations();
    // The reply to the choice takes precedence and the list fills its gaps. If both lack an active
    // id, the requested one is used: choosing 'sd' then gives 'sd'. usesSafTree is not passed on,
    // so it becomes false.
    return storageState({
      path: chosen.path || list.path,
      defaultPath: chosen.defaultPath || list.defaultPath,
      isCustom: chosen.isCustom,
      activeLocationId: chosen.activeLocationId || list.activeLocationId || locationId,
      locations: list.locations,
    });
  }

  reset(): Promise<State> {
    return this.choose('primary');
  }
}
