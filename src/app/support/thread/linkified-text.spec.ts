/*
 * Renders a text of four lines in a real layout and measures on which side each line ends up. It
 * reads positions, so it needs a browser that lays out text.
 */
import { TestBed } from '@angular/core/testing';
import { LinkifiedTextComponent } from './linkified-text.component';

it('puts Persian lines on the right, also those that begin with a drug or a dose', () => {
  const text = TestBed.createComponent(LinkifiedTextComponent);
  text.componentRef.setInput('text', 'سلام\nINR 2–3 هدف است\n0.3 mg/kg دگزامتازون\nHello');
  text.detectChanges();
  const element = text.nativeElement as HTMLElement;
  element.style.cssText = 'display: block; width: 400px; white-space: pre-line; unicode-bidi: plaintext; text-align: start';
  const lines = element.querySelector('p')!;
  lines.style.cssText = 'display: inline; unicode-bidi: normal';
  const { right } = element.getBoundingClientRect();
  // Each language of a line has boxes of its own.
  const ends = new Map<number, number>();
  // Boxes whose tops round to the same ten pixels count as one line, and the farthest right edge
  // among them stands for it.
  for (const { top, right: end } of lines.querySelector('span')!.getClientRects())
    ends.set(Math.round(top / 10), Math.max(end, ends.get(Math.round(top / 10)) ?? 0));
  const sides = [...ends.values()].map((end) => (right - end < 2 ? 'right' : 'left'));
  expect(sides).toEqual(['right', 'right', 'right', 'left']);
});
