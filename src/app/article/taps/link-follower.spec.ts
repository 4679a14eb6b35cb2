/*
 * Checks that following a link calls beforeMove when the link leads to a place in the text, and
 * not when it leads to the authors. The real LinkFollower runs on a small page, with the reader
 * for English topics supplying the tap and empty objects in place of the services. In both cases
 * the target must end up highlighted.
 */
import { TestBed } from '@angular/core/testing';
import { ArticleBrands } from '../brands/article-brands';
import { BookChapters } from '../chapters/book-chapters';
import { ArticleWindows } from '../dialogs/article-windows';
import { ReaderOverlays } from '../reader-overlays';
import { LinkFollower, type FollowedText } from './link-follower';
import { readEnglishTopicTap } from './topic-taps';

it.each([
  ['to a place in the text', '<a href="#H1">x</a>', 1],
  ['to nowhere, which shows the authors', '<a href="#">x</a>', 0],
])('marks the line that was read before a link %s, or not', async (_, html, marks) => {
  TestBed.configureTestingModule({
    providers: [
      LinkFollower,
      ...[ArticleBrands, ArticleWindows, BookChapters, ReaderOverlays].map((provide) => ({ provide, useValue: {} })),
    ],
  });
  document.body.innerHTML = `<div class="text">${html}<h2 id="H1">One</h2><div id="topicContributors">A. Author</div></div>`;
  const link = document.querySelector('a')!;
  let marked = 0;
  const follower = TestBed.inject(LinkFollower);
  follower.show({
    bookId: 'ref',
    contentId: '7',
    isOxford: false,
    bodySelector: '.text',
    scroller: null,
    readTap: (tapped) => readEnglishTopicTap(tapped, { contentId: '7', topicTitle: 'Sepsis' }),
    actions: { article: () => undefined },
    // Having this callback also keeps follow from creating a WayBack, so the empty ReaderOverlays
    // is not used.
    beforeMove: () => marked++,
  } satisfies FollowedText);
  await follower.follow(follower.readTap(link)!, link);
  // 'place' is among the kinds that move in the text; 'authors' is not, although it scrolls too.
  expect(marked).toBe(marks);
  const shown = document.querySelector(marks ? '#H1' : '#topicContributors')!;
  await vi.waitFor(() => expect(shown.classList).toContain('content-target-highlight'));
});
