import { Injectable } from '@angular/core';
import { unsavedNotesKey } from '../../core/settings/storage-keys';
import type { ShownArticle } from '../shown-article';

interface Draft {
  text: string;
  /** What was stored when it was typed. */
  over: string;
}

/**
 * Notes that were typed but not stored, until they are, also when the app is loaded anew. They stay with the person who
 * typed them and go with the window.
 */
@Injectable({ providedIn: 'root' })
export class UnsavedNotes {
  private drafts = readDrafts();

  /** The text to go on with. Notes that were stored elsewhere meanwhile stand above what was typed here. */
  goOnFrom(username: string, article: ShownArticle, stored: string): string {
    const draft = this.drafts[keyOf(username, article)];
    if (!draft || draft.text.trim() === stored) return stored;
    return draft.over === stored ? draft.text : [stored, draft.text].filter(Boolean).join('\n\n');
  }

  keep(username: string, article: ShownArticle, draft: Draft): void {
    this.write({ ...this.drafts, [keyOf(username, article)]: draft });
  }

  /** With a text it goes only if nothing else was typed since. */
  drop(username: string, article: ShownArticle, text?: string): void {
    const { [keyOf(username, article)]: draft, ...others } = this.drafts;
    if (draft && (text === undefined || draft.text === text)) this.write(others);
  }

  private write(drafts: Record<string, Draft>): void {
    this.drafts = drafts;
    try {
      sessionStorage.setItem(unsavedNotesKey, JSON.stringify(drafts));
    } catch {
      // They are kept for as long as the app runs.
    }
  }
}

function keyOf(username: string, { bookId, contentId }: ShownArticle): string {
  return JSON.stringify([username, String(bookId), String(contentId)]);
}

function readDrafts(): Record<string, Draft> {
  try {
    return (JSON.parse(sessionStorage.getItem(unsavedNotesKey) ?? 'null') as Record<string, Draft> | null) ?? {};
  } catch {
    return {};
  }
}
