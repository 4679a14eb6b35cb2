import type { BookStorageLocation, BookStoragePathState } from '../../core/records/storage-path';
import { bookStorageTexts as texts } from './storage-texts';

const mebibyte = 1024 ** 2;
const gibibyte = 1024 ** 3;

function freeSpace(availableBytes: unknown): string {
  const bytes = Number(availableBytes ?? 0);
  if (!Number.isFinite(bytes) || bytes <= 0) return '';
  if (bytes >= gibibyte) return texts.freeSpace(`${(bytes / gibibyte).toFixed(1)} GB`);
  return texts.freeSpace(`${Math.max(1, Math.round(bytes / mebibyte))} MB`);
}

/** A storage volume as the reader chooses it: its name and the room that is left, where that is known. */
export function locationLabel({ label, availableBytes }: BookStorageLocation): string {
  return label + freeSpace(availableBytes);
}

/** The name of the volume that is in force now. */
export function activeLocationName({ locations, activeLocationId }: BookStoragePathState): string {
  const named = locations?.find(({ id }) => id === activeLocationId)?.label;
  return named || (activeLocationId === 'primary' ? texts.internalStorage : texts.chosenLocation);
}
