import type { Injector } from '@angular/core';
import { AuthService } from '../core/session/auth.service';
import { isPlainWebBuild } from '../core/platform/runtime';
import { buildApiUrl } from '../core/platform/api-address';
import { articleCallKey } from '../core/settings/storage-keys';
import { tryWriteText } from '../core/storage/local-store';
import { EarlyCall } from '../core/transport/early-call';
import { articleCall, type ArticleFields } from '../library/books/article-call';
import { appRoutes } from './routes';

/** The scripts of the opened page are made ready while the start-up steps wait for the server. */
export function loadOpenedPage(pathname: string): Promise<unknown> {
  const opened = appRoutes.find(({ path }) => path && `${pathname}/`.startsWith(`/${path}/`));
  // What does not arrive is asked for, and missed, when the page opens.
  return Promise.resolve(opened?.loadChildren?.()).catch(() => undefined);
}

/** The article that an address opens, or null when it names none. */
export function articleOfAddress({ pathname, searchParams }: URL): ArticleFields | null {
  const [bookId, contentId] = ['bookId', 'contentId'].map((name) => searchParams.get(name) ?? '');
  if (!bookId || !contentId) return null;
  if (pathname === '/book-content') return { bookId, contentId };
  // A topic's address may open one of its pictures alone.
  if (pathname !== '/content-viewer' || searchParams.get('openGraphicId')?.trim()) return null;
  return { bookId, contentId, archiveFolderName: searchParams.get('archiveFolderName')?.trim() };
}

/**
 * Asks for the article while the page that will show it is still on its way. Elsewhere than in a browser it may come
 * from the device, which only that page knows.
 */
export function askForOpenedArticle(injector: Injector): void {
  const auth = injector.get(AuthService);
  if (!isPlainWebBuild() || !auth.isAuthenticated || !auth.isProfileComplete) return;
  const article = articleOfAddress(new URL(window.location.href));
  if (article) {
    const { path, body } = articleCall(auth, article);
    injector.get(EarlyCall).send(path, body);
  }
  tellHostPage(auth);
}

/** From the next start on, the host page asks by itself, before the app is there. It has the token from the session. */
function tellHostPage(auth: AuthService): void {
  const { path, body } = articleCall(auth, { bookId: '', contentId: '' });
  tryWriteText(articleCallKey, JSON.stringify({ url: buildApiUrl(path), path, body: { ...body, token: '' } }));
}
