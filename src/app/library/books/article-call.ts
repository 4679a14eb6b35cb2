import type { AuthService } from '../../core/session/auth.service';

export interface ArticleFields {
  bookId: string;
  contentId: string;
  archiveFolderName?: string;
}

/** How the server is asked for an article. Only who is signed in gets one. */
export function articleCall(auth: AuthService, fields: ArticleFields) {
  return { path: `/pwa/book/loadContent/${encodeURIComponent(auth.username)}`, body: articleBody(auth, fields) };
}

export function articleBody(auth: AuthService, { bookId, contentId, ...edition }: ArticleFields) {
  return auth.buildApiPayload({ bookId, contentId, ...editionFields(edition) });
}

/** What asks the server for an older edition; nothing for the current one. */
export function editionFields({ archiveFolderName }: Pick<ArticleFields, 'archiveFolderName'> = {}) {
  const folder = archiveFolderName?.trim();
  return folder ? { archiveFolderName: folder } : {};
}
