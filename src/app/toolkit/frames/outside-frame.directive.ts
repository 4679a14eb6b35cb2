import { computed, DestroyRef, Directive, effect, ElementRef, inject, input, output, signal, untracked } from '@angular/core';
import { ThemeService } from '../../core/ui/theme.service';
import { copyAsRead } from '../html/copy-as-read';
import { framedArticle, serveArticle } from './framed-article';

/**
 * A page to show in a frame: by its address, or as a whole document. Of an article nothing runs but its links, and it may
 * open at a place of its own.
 */
export type FrameContent = { address: string } | { html: string } | { article: string; place?: string };

/**
 * What runs in a frame never has the app's origin, whoever serves it: beside the session and the phone's plug-ins it could
 * use both. An article has the origin and nothing that runs; without the first right WebKit would keep back our own listeners.
 */
export const sandboxes = {
  address: 'allow-scripts allow-forms',
  html: 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-modals',
  article: 'allow-scripts allow-same-origin',
} as const;

/** The last is how the phones' system serves files of the app. */
const shownSchemes = ['http:', 'https:', 'blob:', 'capacitor:'];

/** The address when a frame may show it, else nothing: a script address would run beside the session. */
export function frameAddress(address: string): string {
  try {
    const { protocol, href } = new URL(address, document.baseURI);
    return shownSchemes.includes(protocol) ? href : '';
  } catch {
    return '';
  }
}

/** How often a frame is asked whether its page has begun to come: only its end is told by an event. */
const lookAgainMs = 50;

/**
 * Shows a page from outside in a frame.
 *
 * A page that can be dark learns from the frame's name whether the app is, and from a message when that changes. It
 * answers with the same message, and its frame has the class `follows-theme` then.
 */
@Directive({
  selector: 'iframe[appFrame]',
  exportAs: 'appFrame',
  host: { '[class.is-awaited]': 'isAwaited()', '(load)': 'onLoad()', '(window:message)': 'onMessage($event)' },
})
export class OutsideFrameDirective {
  private readonly frame = inject<ElementRef<HTMLIFrameElement>>(ElementRef).nativeElement;
  readonly content = input.required<FrameContent | null>({ alias: 'appFrame' });
  private readonly isDark = inject(ThemeService).isDark;
  private readonly themeName = computed(() => (this.isDark() ? 'dark' : 'light'));
  private article: { place?: string } | null = null;
  private lookingOut?: ReturnType<typeof setInterval>;
  private asking?: AbortController;
  /** Nothing of the page has come yet: the frame is blank, which could be taken for an empty page. */
  readonly isAwaited = signal(false);
  /** The page did not come: the frame shows the browser's own notice, which leads nowhere. Other hosts keep it to themselves. */
  readonly failed = output();

  constructor() {
    // Browsers read it once, when the frame comes into the page.
    this.frame.name = this.themeName();
    const answers = new PerformanceObserver((news) => this.hear(news.getEntriesByName(this.frame.src)));
    answers.observe({ type: 'resource' });
    inject(DestroyRef).onDestroy(() => {
      this.stopWaiting();
      answers.disconnect();
    });
    effect(() => this.tellTheme());
    effect(() => {
      const { frame } = this;
      const content = this.content();
      // Both hold from the next document on, hence they come first.
      const kind = !content || 'address' in content ? 'address' : 'html' in content ? 'html' : 'article';
      frame.setAttribute('sandbox', sandboxes[kind]);
      frame.setAttribute('referrerpolicy', 'no-referrer');
      frame.classList.remove('follows-theme');
      const address = content && 'address' in content ? frameAddress(content.address) : '';
      this.article = content && 'article' in content ? content : null;
      if (content && 'html' in content) this.write(content.html);
      else if (content && 'article' in content) {
        const { html, followsTheme } = framedArticle(content.article, untracked(this.themeName));
        frame.classList.toggle('follows-theme', followsTheme);
        this.write(html);
      } else {
        frame.removeAttribute('srcdoc');
        frame.src = address || 'about:blank';
      }
      this.stopWaiting();
      this.isAwaited.set(!!address && this.isBlank());
      if (address) this.lookingOut = setInterval(() => this.lookForPage(), lookAgainMs);
    });
  }

  private write(html: string): void {
    this.frame.removeAttribute('src');
    this.frame.srcdoc = html;
  }

  protected onLoad(): void {
    const { contentDocument } = this.frame;
    contentDocument?.addEventListener('copy', copyAsRead);
    if (contentDocument && this.article) serveArticle(contentDocument, this.article.place);
    this.tellTheme();
    this.lookForPage();
  }

  private lookForPage(): void {
    if (this.isBlank() || this.asking) return;
    this.stopWaiting();
    this.isAwaited.set(false);
  }

  private stopWaiting(): void {
    clearInterval(this.lookingOut);
    this.asking?.abort();
    this.asking = undefined;
  }

  private hear(answers: PerformanceEntryList): void {
    const statuses = (answers as PerformanceResourceTiming[])
      .filter(({ name }) => new URL(name).origin === location.origin)
      .map(({ responseStatus }) => responseStatus);
    const hasAnswered = this.frame.classList.contains('follows-theme');
    if (statuses.some((status) => status >= 400)) this.failed.emit();
    else if (statuses.includes(0) && !hasAnswered) void this.askForPage();
  }

  /** A page that came by way of another host, or from the device, may tell its status as little as one that never came. */
  private async askForPage(): Promise<void> {
    const { signal } = (this.asking = new AbortController());
    this.isAwaited.set(true);
    const hasCome = await fetch(this.frame.src, { mode: 'no-cors', signal }).then(
      () => true,
      () => false,
    );
    if (signal.aborted) return;
    this.stopWaiting();
    this.isAwaited.set(false);
    if (!hasCome) this.failed.emit();
  }

  /** Until a page comes, a frame holds an empty one of our own; into most others nobody can look. */
  private isBlank(): boolean {
    return this.frame.contentDocument?.URL === 'about:blank';
  }

  private tellTheme(): void {
    const root = this.frame.contentDocument?.documentElement;
    if (root?.style.colorScheme) root.style.colorScheme = this.themeName();
    this.frame.contentWindow?.postMessage({ type: 'talvora-theme', theme: this.themeName() }, '*');
  }

  protected onMessage({ source, data }: MessageEvent): void {
    const isOurs = !!source && source === this.frame.contentWindow;
    if (!isOurs || (data as { type?: unknown } | null)?.type !== 'talvora-theme') return;
    this.frame.classList.add('follows-theme');
    this.stopWaiting();
    this.isAwaited.set(false);
  }
}
