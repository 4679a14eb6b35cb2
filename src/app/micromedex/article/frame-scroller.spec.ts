/*
 * Drives the scroller with made-up touches on a real frame and reads back scroll position and
 * height. Each test gets a fresh frame with a wide table over a 5000 pixel block, while the
 * scroller is shared and therefore detached after each test.
 */
import { MicromedexFrameScroller } from './frame-scroller';

describe('scrolling the frame of an article by hand', () => {
  const scroller = new MicromedexFrameScroller();
  const over = document.createElement('div');
  let frame: HTMLIFrameElement;

  beforeEach(async () => {
    frame = document.createElement('iframe');
    const cells = '<td style="min-width: 200px">Dose</td>'.repeat(12);
    frame.srcdoc = `<table style="width: 100%"><tr>${cells}</tr></table><div style="height:5000px">A long article</div>`;
    // The listener is in place before the frame enters the document, which starts the loading;
    // attach needs the loaded document.
    const loaded = new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }));
    // The scroller watches the element just before the frame, so the order of these two matters.
    document.body.replaceChildren(over, frame);
    await loaded;
    scroller.attach(frame);
  });
  afterEach(() => scroller.detach());

  const top = () => frame.contentDocument!.scrollingElement!.scrollTop;
  /** Tells whether the frame kept the event from the web view. */
  const touch = (type: string, ...fingers: number[]) => {
    const event = new Event(type, { cancelable: true });
    Object.assign(event, { touches: fingers.map((screenY) => ({ screenY })) });
    // dispatchEvent answers false once preventDefault was called, hence the negation.
    return !frame.contentDocument!.dispatchEvent(event);
  };

  it('begins at four pixels and follows one finger', () => {
    touch('touchstart', 300);
    // From 300 to 297 is 3 pixels, too few; 296 makes 4, and the document moves by all 4.
    expect([touch('touchmove', 297), top()]).toEqual([false, 0]);
    expect([touch('touchmove', 296), top()]).toEqual([true, 4]);
    expect([touch('touchmove', 200, 100), top()]).toEqual([false, 4]);
    touch('touchend');
    expect([touch('touchmove', 100), top()]).toEqual([false, 4]);
  });

  it('keeps the frame as high as the window leaves room, but not too low to read', () => {
    expect(frame.style.height).toBe(`${Math.max(240, Math.floor(innerHeight - frame.getBoundingClientRect().top))}px`);
    // At most 50 pixels are left below the frame's top, so the least height wins.
    frame.style.marginTop = `${innerHeight - 50}px`;
    dispatchEvent(new Event('resize'));
    expect(frame.style.height).toBe('240px');
  });

  it('keeps the end of the article in sight when something grows over the frame', async () => {
    const before = frame.offsetHeight;
    over.style.height = '40px';
    // The observer reports after layout, not at once, so the height is polled.
    await expect.poll(() => frame.offsetHeight).toBe(Math.max(240, before - 40));
  });

  it('lets a wide table move sideways, to its last column', () => {
    const table = frame.contentDocument!.querySelector('table')!;
    // The browser cuts 5000 down to the farthest place the table can scroll to.
    table.scrollLeft = 5000;
    const { right } = table.querySelector('td:last-child')!.getBoundingClientRect();
    expect(right).toBeLessThanOrEqual(frame.clientWidth);
  });

  it('leaves the article alone after the page has gone', () => {
    touch('touchstart', 300);
    scroller.detach();
    expect([touch('touchmove', 200), top()]).toEqual([false, 0]);
  });
});
