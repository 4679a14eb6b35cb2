import { computed, Directive, effect, ElementRef, inject, input } from '@angular/core';
import { ThemeService } from '../../core/ui/theme.service';

/** A page to show in a frame: by its address, or as a whole document. */
export type FrameContent = { address: string } | { html: string };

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

/**
 * Shows a page from outside in a frame. `may` names what the frame is allowed beyond being looked at, as the sandbox
 * knows it; whoever gives scripts and the app's own origin together gives the session away, unless the page comes from
 * another host.
 *
 * A page that can be dark learns from the frame's name whether the app is, and from a message when that changes. It
 * answers with the same message, and its frame has the class `follows-theme` then.
 */
@Directive({ selector: 'iframe[appFrame]', host: { '(load)': 'tellTheme()', '(window:message)': 'onMessage($event)' } })
export class OutsideFrameDirective {
  private readonly frame = inject<ElementRef<HTMLIFrameElement>>(ElementRef).nativeElement;
  readonly content = input.required<FrameContent | null>({ alias: 'appFrame' });
  readonly may = input('');
  private readonly isDark = inject(ThemeService).isDark;
  private readonly themeName = computed(() => (this.isDark() ? 'dark' : 'light'));

  constructor() {
    // Browsers read it once, when the frame comes into the page.
    this.frame.name = this.themeName();
    effect(() => this.tellTheme());
    effect(() => {
      const { frame } = this;
      const content = this.content();
      // Both hold from the next document on, hence they come first.
      frame.setAttribute('sandbox', this.may());
      frame.setAttribute('referrerpolicy', 'no-referrer');
      frame.classList.remove('follows-theme');
      if (content && 'html' in content) {
        frame.removeAttribute('src');
        frame.srcdoc = content.html;
        return;
      }
      frame.removeAttribute('srcdoc');
      frame.src = (content && frameAddress(content.address)) || 'about:blank';
    });
  }

  protected tellTheme(): void {
    this.frame.contentWindow?.postMessage({ type: 'talvora-theme', theme: this.themeName() }, '*');
  }

  protected onMessage({ source, data }: MessageEvent): void {
    const isOurs = !!source && source === this.frame.contentWindow;
    if (isOurs && (data as { type?: unknown } | null)?.type === 'talvora-theme') this.frame.classList.add('follows-theme');
  }
}
