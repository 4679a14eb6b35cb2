import { inject, Injectable } from '@angular/core';
import { defer, map, of, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { removedHighlightColour } from '../../toolkit/highlights/highlight-colours';
import type { ContentInfo } from '../records/content-records';

/** Older records have their text in `highlights`. */
type StoredHighlight = ContentInfo & { highlights?: string };

/** Every highlight that the user made in a book. */
@Injectable({ providedIn: 'root' })
export class BookHighlights {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);

  /** They are on the server only, so a failure stays one: an empty list would say that there are none. */
  load(bookId: string): Observable<ContentInfo[]> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of([]);
      return this.calls
        .ask<{ contentInfo?: StoredHighlight[] | null }>('plain', '/pwa/book/loadHighlightsGroup', { bookId })
        .pipe(map(({ contentInfo }) => (contentInfo ?? []).map(normalise).filter(isShown)));
    });
  }
}

const isSet = (value: unknown) => value !== undefined && value !== null;
const isShown = ({ highlightedText, colour }: ContentInfo) => !!highlightedText && !!colour && colour !== removedHighlightColour;

function normalise({ highlights, ...record }: StoredHighlight): ContentInfo {
  return {
    ...record,
    ...(isSet(record.bookId) && { bookId: String(record.bookId) }),
    ...(isSet(record.contentId) && { contentId: String(record.contentId).trim() }),
    contentTitle: record.contentTitle?.trim() || record.contentTitle,
    highlightedText: (record.highlightedText || highlights || '').trim(),
  };
}
