import { Directive, effect, ElementRef, inject, input } from '@angular/core';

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
 */
@Directive({ selector: 'iframe[appFrame]' })
export class OutsideFrameDirective {
  private readonly frame = inject<ElementRef<HTMLIFrameElement>>(ElementRef).nativeElement;
  readonly content = input.required<FrameContent | null>({ alias: 'appFrame' });
  readonly may = input('');

  constructor() {
    effect(() => {
      const { frame } = this;
      const content = this.content();
      // Both hold from the next document on, hence they come first.
      frame.setAttribute('sandbox', this.may());
      frame.setAttribute('referrerpolicy', 'no-referrer');
      if (content && 'html' in content) {
        frame.removeAttribute('src');
        frame.srcdoc = content.html;
        return;
      }
      frame.removeAttribute('srcdoc');
      frame.src = (content && frameAddress(content.address)) || 'about:blank';
    });
  }
}
