/*
 * Answers the calls for what belongs to an article: graphics, contributors, abstracts, pictures,
 * films and PDFs. Each handler first asks the sessions who sends the body, which throws a refusal
 * and so ends the call before any content is read; only `makeAndDownloadPdf` lets guests through.
 * Binary content travels inside JSON, as hex or, for PDFs, as base64.
 */
import { gzipSync } from 'node:zlib';
import { htmlToPlainText } from '../../desktop/packages/plain-text.ts';
import { abstractsIn, listed } from '../content/abstracts.ts';
import { readable } from '../content/access.ts';
import { Library } from '../content/library.ts';
import { contentFile } from '../content/drawings.ts';
import { pictureOf } from '../content/pictures.ts';
import { contributorsOf } from '../content/writing/contributors.ts';
import { writePdf } from '../documents.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

interface ArticleRequest {
  bookId?: string;
  /** Of an older edition of the book. */
  archiveFolderName?: string;
  contentId?: string;
  abstractId?: string;
  pdfId?: string;
  videoFile?: string;
  imageIds?: string;
  contentTitle?: string;
  htmlContent?: string;
}

/** What stands behind an article: its graphics, people, abstracts, films and documents. */
export default ((app, state) => {
  const library = state.shared(Library);

  const articleOf = ({ bookId, contentId, archiveFolderName }: ArticleRequest) => {
    const article = readable(library.edition(bookId, archiveFolderName)).contents.article(String(contentId ?? ''));
    if (!article) throw new Refusal({ success: false, error: 'Content not found' });
    return article;
  };

  app.post<{ Body: ArticleRequest }>('/pwa/book/loadContentGraphics/:user', ({ body }) => {
    state.sessions.personOf(body);
    const { html, outline } = articleOf(body).print();
    // Only calls that name a single id match: "[12]" gives 12, while "[12, 13]" gives nothing.
    return { graphics: listed(html + outline, /viewGraphic\(\{contentIds: \[(\d+)\]/g) };
  });

  app.post<{ Body: ArticleRequest }>('/pwa/book/loadContentContributors/:user', ({ body }) => {
    state.sessions.personOf(body);
    return { contributors: contributorsOf(articleOf(body).contentId) };
  });

  app.post<{ Body: ArticleRequest }>('/pwa/book/loadAbstracts', ({ body }) => {
    state.sessions.personOf(body);
    // An abstract is asked for by the id of its article, so `abstractId` takes the place of
    // `contentId`. `print` is called apart from its article and therefore must not rely on `this`.
    const { contentId, print } = articleOf({ ...body, contentId: body.abstractId });
    const abstracts = abstractsIn(contentId, print().html);
    return { abstractsRecord: { gzip: gzipSync(JSON.stringify(abstracts)).toString('hex') } };
  });

  const picturesOf = async ({ imageIds = '' }: ArticleRequest) => {
    // Ids after the first 500 are dropped without notice.
    const pictures = await Promise.all(
      imageIds
        .split(',')
        .slice(0, 500)
        .map((id) => pictureOf(id.trim())),
    );
    // Pictures that were not found are left out, so the answer can be shorter than the request and
    // must be matched by id, not by place.
    return pictures.flatMap((picture) =>
      picture ? [{ id: picture.id, binary: picture.bytes.toString('hex'), type: picture.type, text: picture.text }] : [],
    );
  };
  app.post<{ Body: ArticleRequest }>('/pwa/book/loadImages', async ({ body }) => {
    state.sessions.personOf(body);
    return { images: await picturesOf(body) };
  });
  app.post<{ Body: ArticleRequest }>('/pwa/book/loadThumbs', async ({ body }) => {
    state.sessions.personOf(body);
    return { thumbs: await picturesOf(body) };
  });

  app.post<{ Body: ArticleRequest }>('/pwa/book/loadVideo', async ({ body }) => {
    state.sessions.personOf(body);
    const film = await contentFile('videos', String(body.videoFile));
    return film ? { video: { binary: film.toString('hex'), type: 'mp4' } } : { error: 'Video not found' };
  });

  app.post<{ Body: ArticleRequest }>('/pwa/book/loadSinglePdf', ({ body }) => {
    state.sessions.personOf(body);
    // The check for `pdf` comes first because a request without `pdfId` would otherwise match the
    // first article that has no PDF.
    const article = readable(library.find(body.bookId)).contents.allArticles.find(({ pdf }) => pdf && pdf === body.pdfId);
    if (!article || article.pdfIsMissing) return { error: 'PDF not found' };
    const file = writePdf(article.title, htmlToPlainText(article.print().html));
    return { pdf: { id: body.pdfId, base64: file.toString('base64'), filename: `${body.pdfId}.pdf`, type: 'application/pdf' } };
  });

  app.post<{ Body: ArticleRequest }>('/pwa/book/makeAndDownloadPdf', ({ body }) => {
    state.sessions.personOrGuest(body);
    // Empty HTML counts as none, and is answered with a plain result instead of a refusal.
    if (!body.htmlContent) return { success: false, error: 'No content' };
    return { success: true, file: writePdf(body.contentTitle ?? '', htmlToPlainText(body.htmlContent)).toString('base64') };
  });
}) satisfies Area;
