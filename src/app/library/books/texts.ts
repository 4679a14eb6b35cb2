/** Answer to a call that only signed-in people may make; pages recognise it and lead to the sign-in. */
export const notSignedIn = 'Not authenticated';

export const readerMarkTexts = {
  highlightNotSaved: 'Could not save highlight.',
  notesNotLoaded: 'یادداشت‌های این مقاله بارگذاری نشد.',
  bookmarkNotSaved: 'Could not save bookmark.',
  bookmarkNotRemoved: 'Could not remove bookmark.',
  graphicBookmarkNotSaved: 'Could not save graphic bookmark.',
  graphicBookmarkNotRemoved: 'Could not remove graphic bookmark.',
  bookmarkNotUpdated: 'Could not update bookmark.',
} as const;
