/*
 * Runs sample chapters and outlines through the preparation and compares what went in with what
 * came out. Words, jump targets and the answers to taps on links must survive, and a second run
 * must change nothing. Very long and cut-off chapters follow, to show that the input's size or a
 * broken end does not lose text.
 */
import { longChapter, sampleChapters, sampleOutlines } from '../../../testing/sample-chapters';
import { classifyContentLink } from '../links/classify-link';
import { prepareContentHtml, prepareOutlineHtml } from './prepare';
import { readHtml } from './read-html';

const words = (html: string) => {
  // Blanks go altogether, so a change of white space does not count as a lost word. The parts
  // removed here are left out on both sides, so the comparison says nothing about them.
  const { body } = readHtml(html);
  for (const gone of body.querySelectorAll('script, style, annotation, .download-slide, a[href*="Download"]')) gone.remove();
  return body.textContent.replace(/\s+/g, '');
};

describe.each(Object.entries(sampleChapters))('a chapter in the markup of %s', (_kind, chapter) => {
  const prepared = prepareContentHtml(chapter);

  it('keeps every word', () => {
    // List labels move into an attribute, from where the style sheet shows them.
    const labels = [...readHtml(chapter).querySelectorAll('.list-col-label')];
    // Takes out each label where its text first stands. The blanks are gone by then, so a label is
    // found only if it has none within it.
    const moved = labels.reduce((text, { textContent }) => text.replace(textContent, ''), words(chapter));
    expect(words(prepared)).toBe(moved);
  });

  it('keeps every jump target', () => {
    const targets = (html: string) =>
      [...readHtml(html).querySelectorAll('[id], [name]:not(input)')].map(
        (element) => element.id || element.getAttribute('name'),
      );
    // The preparation may add targets of its own, but must not lose one.
    expect(targets(prepared)).toEqual(expect.arrayContaining(targets(chapter)));
  });

  it('answers every tap as before, and is prepared once and for all', () => {
    const links = (html: string) =>
      [...readHtml(html).querySelectorAll('a:not(.download-slide, [href*="Download"])')].map(classifyContentLink);
    const before = links(chapter);
    // The loop below walks the prepared links only, so without this count a lost link at the end
    // would go unnoticed.
    expect(before.length).toBe(links(prepared).length);
    links(prepared).forEach((link, place) => expect(link).toMatchObject(before[place]));
    expect(prepareContentHtml(prepared)).toBe(prepared);
  });
});

it.each(Object.entries(sampleOutlines))('prepares the outline of %s once and for all', (_kind, outline) => {
  const prepared = prepareOutlineHtml(outline, 'c');
  expect(prepareOutlineHtml(prepared, 'c')).toBe(prepared);
});

describe('a long chapter', () => {
  it('is read as far as it came when it was cut off in the middle of a tag', () => {
    const chapter = longChapter(60_000);
    // Keeps "<table" and the three characters after it.
    const cut = chapter.slice(0, chapter.lastIndexOf('<table') + 9);
    const prepared = prepareContentHtml(cut);
    // Splitting at the opening tags gives one piece more than there are sections.
    expect(readHtml(prepared).querySelectorAll('section')).toHaveLength(cut.split('<section').length - 1);
    expect(words(prepared)).toBe(words(cut));
  });

  it('may be ten times as long as any real one', () => {
    // The preparation may drop up to about a tenth. The last argument allows five minutes, given
    // in milliseconds.
    expect(prepareContentHtml(longChapter(10_000_000)).length).toBeGreaterThan(9_000_000);
  }, 300_000);
});
