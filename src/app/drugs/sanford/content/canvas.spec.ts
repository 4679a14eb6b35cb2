/*
 * Runs the canvas component in a real layout with made-up touches and checks where the article
 * ends up. Show mounts a page in a box as wide as a phone, and drag sends a whole gesture, after
 * which the tests read scroll positions. The cases cover flicks, sideways tables, the look of the
 * text, and links and focus mixed with dragging.
 */
import { TestBed } from '@angular/core/testing';
import { SanfordCanvasComponent } from './offline-canvas.component';

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
/**
 * Enough lines before and after the link's target that the view can scroll well past it both ways.
 */
const paragraphs = Array.from({ length: 80 }, (_, place) => `<p>Line ${place}</p>`).join('');
const cells = Array.from({ length: 12 }, (_, place) => `<td>Column ${place}</td>`).join('');
/**
 * Holds things that must vanish (the portal header, the script) and one that must open (the hidden
 * div).
 */
const html = `<div id="portal-header">Menu</div><div id="content"><script>alert(1)</script><a href="#far">Go</a><div style="display: none">Closed</div><table><tr>${cells}</tr></table>${paragraphs}<p id="far">Far</p>${paragraphs}</div>`;

async function show(page: string) {
  const fixture = TestBed.createComponent(SanfordCanvasComponent);
  fixture.componentRef.setInput('html', page);
  const host = fixture.nativeElement as HTMLElement;
  // Scroll positions need a real size, so the host is fixed to the window and put into the
  // document.
  Object.assign(host.style, { position: 'fixed', inset: '0', width: '390px' });
  document.body.append(host);
  await fixture.whenStable();
  // A function and not a number, because the view goes on moving after a gesture.
  return { host, moved: () => host.querySelector('.sg-offline-viewport')!.scrollTop };
}

const touch = (target: Element, type: string, x: number, y: number) => {
  const point = new Touch({ identifier: 1, target, screenX: x, screenY: y });
  // On touchend no finger is left on the screen, so touches is empty and the point stands in
  // changedTouches alone.
  const touches = type === 'touchend' ? [] : [point];
  target.dispatchEvent(new TouchEvent(type, { touches, changedTouches: [point], bubbles: true, cancelable: true }));
};

async function drag(target: Element, ...points: [number, number][]) {
  touch(target, 'touchstart', ...points[0]);
  for (const point of points.slice(1)) {
    // Spreads the moves over time, as a finger would, so that they do not all fall into one
    // instant.
    await pause(10);
    touch(target, 'touchmove', ...point);
  }
  touch(target, 'touchend', ...points.at(-1)!);
}

describe('a downloaded page on a phone', () => {
  it('follows the finger, glides on after a flick, and opens no link at its end', async () => {
    const { host, moved } = await show(html);
    expect(host.innerText).toContain('Closed');
    expect(host.textContent).not.toMatch(/Menu|alert/);
    const link = host.querySelector('a')!;
    await drag(link, [100, 500], [100, 470], [100, 400]);
    const atEnd = moved();
    // From 500 to 400 the finger went 100 up, and the view follows pixel for pixel; this is read
    // before the glide adds to it.
    expect(atEnd).toBe(100);
    // The gesture came to 100, over the component's limit of 6, so this click is swallowed and the
    // glide goes on.
    link.click();
    await vi.waitFor(() => expect(moved()).toBeGreaterThan(atEnd + 20));
    expect(moved()).toBeLessThan(1500);
  });

  it('moves a wide table sideways and stands still', async () => {
    const { host, moved } = await show(html);
    const table = host.querySelector('table')!;
    await drag(host.querySelector('td')!, [300, 300], [270, 302], [200, 305]);
    // The first move is 30 to the left and 2 down, which settles the axis as sideways. The table
    // then follows all 100, and the 5 down are ignored.
    expect([table.scrollLeft, moved()]).toEqual([100, 0]);
  });

  it('reads as it was written: powers raised, lines of fixed letters whole, no box too small for its words', async () => {
    // The screen kit raises powers by their position.
    const kit = '<style>sup { position: relative; top: -0.5em; vertical-align: baseline }</style>';
    // Goes into the document's head, since a style element inside the article would be removed
    // with the other parts that are never shown.
    document.head.insertAdjacentHTML('beforeend', kit);
    const line = 'Amikacin        15 mg/kg        once daily        5 to 7 days';
    const box = '<div style="position: absolute; height: 9px; overflow: hidden">At most 1.5 g<br>a day</div>';
    const { host } = await show(`<p>5 × 10<sup>6</sup> units</p>${box}<pre>${line}</pre>`);
    const find = (selector: string) => host.querySelector<HTMLElement>(`.sg-root ${selector}`)!;
    // Grows downwards, so a raised power has a smaller middle than its paragraph.
    const middle = ({ top, bottom }: DOMRect) => (top + bottom) / 2;
    expect(middle(find('p').getBoundingClientRect()) - middle(find('sup').getBoundingClientRect())).toBeGreaterThan(2);
    expect(find('div').offsetHeight).toBeGreaterThan(30);
    expect(find('pre').scrollWidth).toBeGreaterThan(find('pre').clientWidth);
    // More than there is to scroll; the browser cuts it to the end of the line, which shows that
    // the line can be scrolled at all.
    find('pre').scrollLeft = 1000;
    expect(find('pre').scrollLeft).toBeGreaterThan(50);
    document.head.lastElementChild!.remove();
  });

  it('goes on from the target of a link, or from where the keyboard came, under the finger and back to the first line', async () => {
    const { host, moved } = await show(html);
    const topOf = (selector: string) =>
      Math.round(host.querySelector(selector)!.getBoundingClientRect().top - host.getBoundingClientRect().top);
    host.querySelector('a')!.click();
    const reached = moved();
    // The target stands 8 below the upper edge, the gap the component leaves, and has the focus.
    expect([topOf('#far'), document.activeElement!.id]).toEqual([8, 'far']);
    const paragraph = host.querySelector('p')!;
    // Moves the finger 30 down, so the view goes back at least 30 from the target. Starting from a
    // remembered position instead of the real one would miss that range.
    await drag(paragraph, [100, 300], [100, 320], [100, 330]);
    await vi.waitFor(() => expect(moved()).toBeLessThanOrEqual(reached - 30));
    expect(moved()).toBeGreaterThan(reached - 1500);
    const last = host.querySelector<HTMLElement>('.sg-root p:last-of-type')!;
    // A paragraph takes focus only with a tabIndex; the focus then makes the browser scroll to it
    // without the scroller's doing.
    last.tabIndex = 0;
    last.focus();
    expect(moved()).toBeGreaterThan(reached);
    // 9000 is further than the text is long, so the view must stop at 0, with no gap above the
    // first line.
    await drag(last, [100, 0], [100, 100], [100, 9000]);
    expect([moved(), topOf('.sg-root')]).toEqual([0, 0]);
  });
});
