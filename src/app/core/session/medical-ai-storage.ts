import { medicalAiPendingDeletesPrefix, medicalAiThreadsPrefix } from '../settings/storage-keys';
import { removeText } from '../storage/local-store';
import type { AuthSession } from './auth.service';

/** Whose chat a stored thread belongs to, so that two people on one device never see each other's. */
export function medicalAiStorageOwner(session?: AuthSession | null): string {
  const user = session?.user;
  const id = String(user?.id ?? '').trim();
  if (id) return `id:${id}`;
  const phone = (user?.phone ?? '').trim();
  if (phone) return `phone:${phone}`;
  const username = (user?.username ?? '').trim();
  return username && username !== 'guest' ? `user:${username}` : 'guest';
}

export const medicalAiThreadsKey = (owner: string) => `${medicalAiThreadsPrefix}:${owner}`;
export const medicalAiPendingDeletesKey = (owner: string) => `${medicalAiPendingDeletesPrefix}:${owner}`;

/** Earlier versions kept one store for everyone. */
export function removeLegacyMedicalAiKeys(): void {
  removeText(medicalAiThreadsPrefix);
  removeText(medicalAiPendingDeletesPrefix);
}
