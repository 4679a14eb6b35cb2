/*
 * Runs `ArticleImages` against real layout and scrolling, with a `load` that answers only when a
 * test says so. `show` builds the page and starts the loading, and each call of `load` is parked
 * in `requests`. A test then calls `answer`, scrolls `area`, and checks which ids were asked for
 * and which pictures have a source. The numbers follow from the batch of six and the margin of
 * 700px.
 */
import type { BookImageRecord } from '../../library/records/content-records';
import { ArticleImages } from './article-images';

const pixel = 'R0lGODlhAQABAAAAACw=';

describe('pictures of an article', () => {
  let requests: { ids: string[]; answer: (missing?: string[]) => Promise<void> }[];
  let area: HTMLElement;
  let opened: string[];
  const settled = (ms = 60) => new Promise((done) => setTimeout(done, ms));
  /** Browsers tell what came into sight with the next frames, which a page behind others gets late. */
  const asked = (times: number) => vi.waitFor(() => expect(requests).toHaveLength(times), 5000);
  // A picture that waits has lost its `src`, so the ids found here are those whose data has
  // arrived.
  const filled = () => [...area.querySelectorAll('img[src]')].map((image) => image.id);

  // `start` is not awaited, yet `requests[0]` exists on return, because `load` is called before
  // the first pause in it. The picture with the id "no id" must never be fetched.
  function show(count: number, wantedId?: string): ArticleImages {
    document.body.innerHTML = `<div style="height: 300px; overflow: auto"><div class="book-content-body">
      ${Array.from({ length: count }, (_, place) => `<figure style="height: 400px; margin: 0"><img id="f${place + 1}"></figure>`).join('')}
      <img id="no id"></div></div>`;
    area = document.querySelector<HTMLElement>('body > div')!;
    const images = new ArticleImages(area.querySelector<HTMLElement>('.book-content-body')!, {
      orderedIds: [],
      load: (ids) =>
        new Promise<BookImageRecord[]>((resolve) => {
          const answer = async (missing: string[] = []) => {
            resolve(ids.filter((id) => !missing.includes(id)).map((id) => ({ id, base64: pixel, type: 'gif' })));
            await settled();
          };
          requests.push({ ids, answer });
        }),
      scrollElement: async () => area,
      wantedId,
      onWanted: (image) => opened.push(image.id),
    });
    void images.start();
    return images;
  }

  beforeEach(() => {
    requests = [];
    opened = [];
  });

  it('come a few at first, with the one that is wanted, and then as they come near', async () => {
    show(30, 'f20');
    // The wanted picture moves to the front and takes one of the six places, so f6 has to wait.
    expect(requests.map(({ ids }) => ids)).toEqual([['f20', 'f1', 'f2', 'f3', 'f4', 'f5']]);
    await requests[0].answer(['f5']);
    expect(opened).toEqual(['f20']);
    expect(requests).toHaveLength(1);
    // The view now ends at 1200px and the margin carries it to 1900px. That reaches f5, which
    // begins at 1600px, but not f6 at 2000px; f1 to f4 are there already.
    area.scrollTop = 900;
    await asked(2);
    expect(requests.slice(1).map(({ ids }) => ids)).toEqual([['f5']]);
  });

  it('show in the text, too, when a copy for paper has brought them', async () => {
    const images = show(8);
    await requests[0].answer();
    const copy = document.createElement('div');
    copy.innerHTML = '<img id="f7"><img id="f8"><img alt="Lung">';
    // The first batch brought f1 to f6, and f7 at 2400px is too far down to be asked for, so
    // `requests[1]` can only come from the copy.
    const filling = images.fillCopy(copy);
    await requests[1].answer();
    await filling;
    expect(copy.textContent).toBe('Could not load picture: Lung');
    area.scrollTop = 4000;
    await vi.waitFor(() => expect(filled()).toContain('f8'), 5000);
  });

  it('are asked for again when they did not come, also where the reader stays', async () => {
    show(2);
    await requests[0].answer(['f1', 'f2']);
    // Nothing scrolls here: the observer is set up after the first batch and at once finds both
    // pictures near and still waiting.
    await asked(2);
    await requests[1].answer(['f2']);
    // This one comes from the first retry pause of 2000 ms, which the 5000 ms in `asked` leaves
    // room for.
    await asked(3);
    expect(requests[2].ids).toEqual(['f2']);
    await requests[2].answer();
    expect(filled()).toEqual(['f1', 'f2']);
  });

  it('have their place before they are asked for, and never ask the publisher', () => {
    document.body.innerHTML =
      '<img src="//publisher.example/a/f1.png" alt="Lung"><img id="f2"><img src="https://example.org/x.png">';
    const options = { orderedIds: [], load: async () => [], scrollElement: async () => document.body };
    // `start` is not called, so the marks checked below come from the constructor alone.
    const images = new ArticleImages(document.body, options);
    const shown = () =>
      [...document.querySelectorAll('img')].map((image) => image.matches('[data-book-image-pending]:not([src])'));
    expect(shown()).toEqual([true, true, false]);
    images.stop();
  });

  it('are told in words for as long as one of them that is a sign in a line has not come', async () => {
    document.body.innerHTML = '<p>eGFR <img class="inline-graphic" id="sign" src="/signs/ge.png" alt="≥"> 30</p>';
    // `load` reads this variable when it is called, so filling it later lets the second `show`
    // find the sign.
    let records: BookImageRecord[] = [];
    const show = () =>
      new ArticleImages(document.body, {
        orderedIds: [],
        load: async () => records,
        scrollElement: async () => document.body,
      });
    const words = () => document.querySelector<HTMLElement>('img + span')?.dataset['words'];
    const images = show();
    expect(words()).toBe('≥');
    await images.start();
    expect(words()).toBe('≥');
    records = [{ id: 'sign', base64: pixel, type: 'gif' }];
    await show().start();
    expect(words()).toBeUndefined();
  });

  it('lead English lines from the left when an icon stands in them, and leave Persian ones', () => {
    document.body.innerHTML = ['Look', 'اکنون CT'].map((words) => `<p><img class="inline-graphic" id="i"> ${words}</p>`).join('');
    void new ArticleImages(document.body, {
      orderedIds: [],
      load: async () => [],
      scrollElement: async () => document.body,
    }).start();
    // One Persian letter in the paragraph is enough to leave its direction unset.
    expect([...document.querySelectorAll('p')].map(({ dir }) => dir)).toEqual(['ltr', '']);
  });

  it('are never asked for twice at a time, and not at all once the article has gone', async () => {
    const images = show(30);
    await requests[0].answer();
    area.scrollTop = 4000;
    await asked(2);
    const [{ ids }] = requests.slice(1);
    expect(ids.length).toBeGreaterThan(2);
    area.scrollTop = 0;
    area.scrollTop = 4000;
    // While the second request is unanswered, `drain` only lets the queue grow, so scrolling back
    // and forth starts no other.
    await settled();
    expect(requests).toHaveLength(2);
    images.stop();
    // The late answer is stored, but `fetch` returns before it touches the page, so only the first
    // six stay filled.
    await requests[1].answer();
    expect(filled()).toEqual(['f1', 'f2', 'f3', 'f4', 'f5', 'f6']);
    area.scrollTop = 9000;
    await settled();
    expect(requests).toHaveLength(2);
  });
});
