import { unsavedNotesPrefix } from '../../core/settings/storage-keys';
import { readJson, removeText, storedKeys, writeText } from '../../core/storage/local-store';
import type { ShownArticle } from '../shown-article';

interface Draft {
  text: string;
  /** What was stored when it was typed. */
  over: string;
}

/** Drafts for which the store has no room live as long as the app runs. */
const withoutRoom = new Map<string, Draft>();

/** Both texts, one above the other, unless one already says all of the other. */
export function bothNotes(stored: string, typed: string): string {
  if (typed.includes(stored)) return typed;
  return stored.includes(typed.trim()) ? stored : `${stored}\n\n${typed}`;
}

/**
 * What one dialog holds that is not stored yet: kept with each letter, so that it is there again after the window was
 * closed or the phone ended the app. It stays with the person who typed it. Each dialog writes an entry of its own,
 * since two windows may have the notes of one article open.
 */
export class UnsavedNotes {
  private readonly ofArticle: string;
  private readonly own: string;
  private takenOver: string[] = [];

  constructor(username: string, { bookId, contentId }: ShownArticle) {
    this.ofArticle = unsavedNotesPrefix + JSON.stringify([username, String(bookId), String(contentId)]);
    this.own = `${this.ofArticle}:${Date.now()}-${Math.random()}`;
  }

  /** The text to go on with. Notes that were stored elsewhere meanwhile stand above what was typed here. */
  goOnFrom(stored: string): string {
    const isOfArticle = (key: string) => key.startsWith(`${this.ofArticle}:`) && key !== this.own;
    this.takenOver = [...new Set([...storedKeys(isOfArticle), ...[...withoutRoom.keys()].filter(isOfArticle)])].sort();
    return this.takenOver.reduce((text, key) => {
      const draft = withoutRoom.get(key) ?? readJson<Draft>(key);
      if (typeof draft?.text !== 'string') return text;
      return draft.over === text ? draft.text : bothNotes(text, draft.text);
    }, stored);
  }

  keep(draft: Draft): void {
    try {
      writeText(this.own, JSON.stringify(draft));
      withoutRoom.delete(this.own);
    } catch {
      withoutRoom.set(this.own, draft);
    }
    this.dropTakenOver();
  }

  drop(): void {
    forget(this.own);
    this.dropTakenOver();
  }

  /** They are part of this dialog's text now. */
  private dropTakenOver(): void {
    this.takenOver.splice(0).forEach(forget);
  }
}

function forget(key: string): void {
  removeText(key);
  withoutRoom.delete(key);
}
