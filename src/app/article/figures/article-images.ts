import { countPersianLetters } from '../../content_ai/markup/english-text';
import type { BookImageRecord } from '../../library/records/content-records';
import { imageRecordToDataUrl } from '../../toolkit/media/image-data';
import { isSpacer, setPictureWords } from '../../toolkit/media/picture-words';
import { mediaTexts } from '../../toolkit/texts';
import {
  assignMissingImageIds,
  fileNameOf,
  isImageId,
  isInlineCalloutIcon,
  resolveImageElementId,
  shouldEnableFigureZoom,
} from './article-figures';

const imageLazyBatch = 6;
const imageLazyRootMargin = '700px 0px';
/** Pictures that did not come are asked for again after these pauses while the reader stays, and whenever they come near. */
const pausesBeforeRetry = [2000, 8000, 30_000];

export interface ArticleImagesOptions {
  /** The article's picture ids in its own order. */
  orderedIds: readonly string[];
  load(ids: string[]): Promise<BookImageRecord[]>;
  /** The scrolling area around the article. */
  scrollElement(): Promise<HTMLElement>;
  /** Picture to fetch first, to be opened as soon as it is there. */
  wantedId?: string;
  onWanted?(image: HTMLImageElement): void;
}

/**
 * The pictures of one shown article. Books keep them apart from the text: a first few are fetched at once, the
 * others when they come near the visible part. Make one for each article before it is painted, so that each picture has its
 * place from the beginning, and stop it when the article goes.
 */
export class ArticleImages {
  /** Data URLs by picture id. */
  readonly loaded = new Map<string, string>();
  private readonly sizes = new Map<string, { width: number; height: number }>();
  private readonly asked = new Set<string>();
  private readonly images: HTMLImageElement[];
  private observer: IntersectionObserver | null = null;
  private queue: string[] = [];
  private isDraining = false;
  private isStopped = false;
  private readonly pauses = [...pausesBeforeRetry];
  private wantedId: string;

  constructor(
    body: HTMLElement,
    private readonly options: ArticleImagesOptions,
  ) {
    this.images = picturesIn(body, options.orderedIds);
    this.wantedId = options.wantedId?.trim() ?? '';
    for (const image of this.images) {
      awaitBookImage(image);
      this.settle(image);
    }
  }

  async start(): Promise<void> {
    const ids = [...new Set(this.images.map(resolveImageElementId).filter(isImageId))];
    const isWanted = (id: string) => id === this.wantedId;
    await this.fetch([...ids.filter(isWanted), ...ids.filter((id) => !isWanted(id))].slice(0, imageLazyBatch));
    const root = await this.options.scrollElement().catch(() => null);
    if (!this.isStopped) this.watch(root);
  }

  stop(): void {
    this.isStopped = true;
    this.observer?.disconnect();
    this.queue = [];
  }

  /** Puts the pictures into a copy of the article that stands alone, also those to which nobody has scrolled yet. */
  async fillCopy(copy: ParentNode): Promise<void> {
    const images = picturesIn(copy, this.options.orderedIds);
    const missing = new Set(images.map(resolveImageElementId).filter((id) => isImageId(id) && !this.loaded.has(id)));
    if (missing.size) this.store(await this.options.load([...missing]).catch(() => []));
    for (const image of images) {
      const url = this.loaded.get(resolveImageElementId(image));
      if (url) image.src = url;
      // On paper nobody could tell that something is missing.
      else if (!hasOwnSource(image))
        image.replaceWith(isInlineCalloutIcon(image) ? image.alt : mediaTexts.pictureMissing(image.alt));
    }
  }

  private store(records: readonly BookImageRecord[]): void {
    for (const record of records) {
      const url = record.id && imageRecordToDataUrl(record);
      if (url) this.loaded.set(record.id, url);
    }
  }

  private async measure(id: string): Promise<void> {
    const url = this.loaded.get(id);
    if (!url) return;
    const picture = new Image();
    picture.src = url;
    await picture.decode().catch(() => undefined);
    const { naturalWidth: width, naturalHeight: height } = picture;
    if (width && height) this.sizes.set(id, { width, height });
  }

  private watch(root: HTMLElement | null): void {
    this.observer = new IntersectionObserver((entries) => this.comeNear(entries), {
      root,
      rootMargin: imageLazyRootMargin,
      threshold: 0.01,
    });
    for (const image of this.images) if (image.dataset['bookImagePending']) this.observer.observe(image);
  }

  private comeNear(entries: IntersectionObserverEntry[]): void {
    const near = entries.filter(({ isIntersecting }) => isIntersecting).map(({ target }) => target as HTMLImageElement);
    this.queue.push(...near.map(resolveImageElementId));
    void this.drain();
  }

  private async drain(): Promise<void> {
    if (this.isDraining) return;
    this.isDraining = true;
    while (this.queue.length && !this.isStopped) await this.fetch(this.queue.splice(0, imageLazyBatch));
    this.isDraining = false;
  }

  private async fetch(ids: readonly string[]): Promise<void> {
    const fresh = new Set(ids.filter((id) => !this.asked.has(id)));
    if (!fresh.size || this.isStopped) return;
    // A copy for paper may have brought some already.
    const missing = [...fresh].filter((id) => !this.loaded.has(id));
    for (const id of missing) this.asked.add(id);
    const images = this.images.filter((image) => fresh.has(resolveImageElementId(image)));
    // Only these move: the others would keep the browser painting for as long as the article is open.
    for (const image of images) image.ariaBusy = 'true';
    const records = missing.length ? await this.options.load(missing).catch(() => []) : [];
    for (const id of missing) this.asked.delete(id);
    for (const image of images) image.ariaBusy = null;
    this.store(records);
    await Promise.all([...fresh].map((id) => this.measure(id)));
    if (this.isStopped) return;
    for (const image of images) {
      image.toggleAttribute('data-book-image-missing', !this.loaded.has(resolveImageElementId(image)));
      this.settle(image);
    }
    if (missing.some((id) => !this.loaded.has(id))) this.retryLater();
  }

  private retryLater(): void {
    const pause = this.pauses.shift();
    if (!pause) return;
    setTimeout(() => {
      if (this.isStopped) return;
      for (const image of this.images) {
        if (!image.dataset['bookImagePending']) continue;
        // Observed anew, it tells at once whether it is near.
        this.observer?.unobserve(image);
        this.observer?.observe(image);
      }
    }, pause);
  }

  /** Gives a picture its data when that is there, and its place as icon or figure. */
  private settle(image: HTMLImageElement): void {
    const id = resolveImageElementId(image);
    if (!id) return;
    const url = this.loaded.get(id);
    if (url) {
      for (const name of ['width', 'height']) image.removeAttribute(name);
      // Without its size it would have no height until the browser has read it, and the text would jump twice.
      Object.assign(image, this.sizes.get(id));
      image.src = url;
      image.loading = 'lazy';
      delete image.dataset['bookImagePending'];
      this.observer?.unobserve(image);
    }
    if (isInlineCalloutIcon(image)) {
      image.dataset['inlineIcon'] = '1';
      const paragraph = image.closest('p');
      if (paragraph && !countPersianLetters(paragraph.textContent)) paragraph.dir = 'ltr';
      image.classList.add('inline-callout-icon');
      image.classList.remove('contentFigures', 'book-content-figure');
      delete image.dataset['bookFigure'];
    } else if (shouldEnableFigureZoom(image, !!url || this.options.orderedIds.includes(id))) {
      image.classList.add('book-content-figure');
      image.dataset['bookFigure'] = '1';
      // Its words say what it shows; the keyboard opens it like a finger does.
      image.tabIndex = 0;
    }
    setPictureWords(image, wordsInstead(image));
    this.openWanted(image, id);
  }

  private openWanted(image: HTMLImageElement, id: string): void {
    if (!this.wantedId || !image.getAttribute('src') || ![id, image.name].includes(this.wantedId)) return;
    this.wantedId = '';
    this.options.onWanted?.(image);
  }
}

/** With their ids. */
function picturesIn(article: ParentNode, orderedIds: readonly string[]): HTMLImageElement[] {
  const images = [...article.querySelectorAll('img')];
  assignMissingImageIds(images, orderedIds);
  for (const image of images) if (isSpacer(image)) image.remove();
  return images.filter((image) => !isSpacer(image));
}

/** A sign is told from the beginning: it may be a "≥". */
function wordsInstead(image: HTMLImageElement): string {
  if (image.getAttribute('src') || !image.dataset['bookImagePending']) return '';
  if (isInlineCalloutIcon(image)) return image.alt;
  return image.hasAttribute('data-book-image-missing') ? mediaTexts.pictureMissing(image.alt) : '';
}

function hasOwnSource(image: HTMLImageElement): boolean {
  const source = image.getAttribute('src')?.trim() ?? '';
  return !!source && !fileNameOf(source);
}

/** Under its relative address a picture lies at the publisher's; here it would only be a broken one. */
function awaitBookImage(image: HTMLImageElement): void {
  if (!hasOwnSource(image)) {
    image.dataset['original'] ??= image.getAttribute('src') ?? '';
    image.removeAttribute('src');
  }
  if (isImageId(resolveImageElementId(image))) image.dataset['bookImagePending'] = '1';
}
