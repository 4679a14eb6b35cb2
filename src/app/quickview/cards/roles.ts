/*
 * Holds the roles, the depths and the table of how much each role is shown, and keeps the
 * preferred role in storage. The role type is derived from the list, so a new role fails to
 * compile until each table keyed by role has an entry for it. The limit functions at the end read
 * the table by role and depth.
 */
import { zelvanePreferredRoleKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';

/**
 * The order matters: roleHintOf takes the first entry as the role that may borrow the Specialist
 * hint.
 */
export const zelvaneRoles = ['Attending', 'Specialist', 'Resident', 'Student', 'Intern', 'GP'] as const;
export type ZelvaneRole = (typeof zelvaneRoles)[number];

/** Thirty seconds, three minutes, or all that the topic says. */
export type ZelvaneDepth = '30' | '3' | 'full';

export const isSeniorRole = (role: ZelvaneRole) => role === 'Attending' || role === 'Specialist';

export function readPreferredRole(): ZelvaneRole {
  const stored = readText(zelvanePreferredRoleKey)?.trim();
  // Stored text may be anything. " GP " is trimmed and found, while "gp" matches no role and gives
  // Resident, as does a missing value.
  return zelvaneRoles.find((role) => role === stored) ?? 'Resident';
}

export function writePreferredRole(role: ZelvaneRole): void {
  tryWriteText(zelvanePreferredRoleKey, role);
}

interface RoleLimits {
  quickCards: { 30: number; 3: number };
  bullets: { 30: number; 3: number };
  steps: number;
  medications: number;
  flashcards: number;
  showsFirstLine: boolean;
  showsWhenToAdmit: boolean;
  showsMonitoring: boolean;
}

/**
 * As the end of a slice, Infinity keeps the whole list.
 */
const all = Infinity;
/**
 * Spread before the exceptions in the table below; a false placed ahead of the spread would be
 * overwritten with true.
 */
const shown = { showsFirstLine: true, showsWhenToAdmit: true, showsMonitoring: true };

/** How much each role is shown. */
export const roleLimits: Readonly<Record<ZelvaneRole, RoleLimits>> = {
  Attending: {
    quickCards: { 30: 6, 3: 14 },
    bullets: { 30: 5, 3: 16 },
    steps: all,
    medications: all,
    flashcards: all,
    ...shown,
    showsFirstLine: false,
  },
  Specialist: {
    quickCards: { 30: 5, 3: 10 },
    bullets: { 30: 4, 3: 12 },
    steps: all,
    medications: all,
    flashcards: all,
    ...shown,
    showsFirstLine: false,
  },
  Resident: { quickCards: { 30: 5, 3: 8 }, bullets: { 30: 4, 3: 8 }, steps: 4, medications: 3, flashcards: all, ...shown },
  Student: {
    quickCards: { 30: 6, 3: 10 },
    bullets: { 30: 6, 3: 10 },
    steps: 3,
    medications: all,
    flashcards: all,
    ...shown,
    showsWhenToAdmit: false,
  },
  Intern: { quickCards: { 30: 5, 3: 8 }, bullets: { 30: 4, 3: 8 }, steps: 2, medications: 3, flashcards: all, ...shown },
  GP: {
    quickCards: { 30: 3, 3: 5 },
    bullets: { 30: 2, 3: 5 },
    steps: 1,
    medications: 1,
    flashcards: 2,
    ...shown,
    showsMonitoring: false,
  },
};

/**
 * The table has no column for "full", which shares the one for 3 minutes: aiCardLimit('GP',
 * 'full') is 5.
 */
const shortDepth = (depth: ZelvaneDepth) => (depth === '30' ? 30 : 3);

export const aiCardLimit = (role: ZelvaneRole, depth: ZelvaneDepth) => roleLimits[role].quickCards[shortDepth(depth)];
export const parserBulletLimit = (role: ZelvaneRole, depth: ZelvaneDepth) => roleLimits[role].bullets[shortDepth(depth)];
