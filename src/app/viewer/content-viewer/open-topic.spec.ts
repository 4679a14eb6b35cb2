/*
 * Tests OpenTopic against a fake book service whose answers each test queues up before loading.
 * Subjects stand for answers that a test wants to send later or not at all, which is how overtaken
 * loads are tried. Nearly everything shared is made anew before each test; answers is the
 * exception, and each test has to fill it itself.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of, Subject, throwError, type Observable } from 'rxjs';
import { ReaderBook } from '../../article/reader-book';
import { BookService } from '../../library/books/book.service';
import type { ContentPayload } from '../../library/records/content-records';
import { LoadDiagnostics } from '../load-diagnostics';
import type { TopicQuery } from '../topic-query';
import { OpenTopic } from './open-topic';

const queryOf = (more: Partial<TopicQuery> = {}) =>
  ({ bookId: 'ref', bookTitle: 'UpToDate', contentId: '7', title: 'Topic', archiveFolderName: '', ...more }) as TopicQuery;

describe('a topic', () => {
  let answers: Observable<ContentPayload>[];
  let outline: Subject<boolean>;
  let rootsAsked: number;
  // The error texts passed on to the diagnostics, in order.
  let told: string[];
  let open: OpenTopic;

  beforeEach(() => {
    told = [];
    rootsAsked = 0;
    outline = new Subject();
    const book = { id: 'ref', title: 'UpToDate', type: 'uptodate2' };
    TestBed.configureTestingModule({
      providers: [
        OpenTopic,
        {
          provide: BookService,
          useValue: {
            // Taken from the queue at the call, so the first load gets the first answer even if it
            // ends last.
            loadContent: () => answers.shift(),
            isUptodate2Book: () => true,
            hasContentOutline: () => outline,
            // Counts the questions and answers 900, the id that the calculator test puts at the
            // head of its tocPath.
            resolveCalculatorsTocRootId: () => (rootsAsked++, of(900)),
          },
        },
        { provide: LoadDiagnostics, useValue: { tell: (...[, , , error]: string[]) => told.push(error) } },
        { provide: ReaderBook, useValue: { options: () => ({ book, offlineMode: 'online' }), editionNote: () => null } },
        { provide: Router, useValue: { url: '/content-viewer', navigate: async () => true, navigateByUrl: async () => true } },
      ],
    });
    open = TestBed.inject(OpenTopic);
  });

  it('is never replaced by an older edition of it that comes late', async () => {
    const older = new Subject<ContentPayload>();
    answers = [older, of({ contentHtml: '<p>Now</p>', title: 'Sepsis' })];
    // Not awaited, since it cannot end before the older answer is sent, and that happens only
    // after the second load is through.
    const late = open.loadContent(queryOf({ archiveFolderName: 'uptodate_202506' }));
    await open.loadContent(queryOf());
    older.next({ contentHtml: '<p>Then</p>', title: 'Then' });
    older.complete();
    expect([await late, open.text()?.title, open.text()?.html]).toEqual([null, 'Sepsis', '<p>Now</p>']);
    // Nor does anybody look for its bookmark, which would take the place of the shown one.
    expect(open.withoutText()).toBeNull();
  });

  it('has its outline’s button only while it is shown itself', async () => {
    answers = [of({ contentHtml: '<p>One</p>' }), of({ contentHtml: '<p>Two</p>' })];
    await open.loadContent(queryOf());
    // Put aside because the second topic gets a Subject of its own. That one never answers, so a
    // true could only come from the first.
    const ofFirst = outline;
    outline = new Subject();
    await open.loadContent(queryOf({ contentId: '8' }));
    ofFirst.next(true);
    // A timer fires after the waiting promise callbacks, so a late answer would have had its
    // effect by now.
    await new Promise((done) => setTimeout(done));
    expect(open.hasArticleOutline()).toBe(false);
  });

  it.each<[string, Observable<ContentPayload>, string, boolean]>([
    ['refused', of({ error: 'Closed', contentHtml: '<p>x</p>' }), 'Closed', true],
    ['empty', of({ title: 'Sepsis', contentHtml: '' }), 'No content available.', false],
    ['cut off', throwError(() => new Error('cut')), 'Could not load content.', false],
  ])('that is %s says so, and can still be bookmarked and noted', async (_, answer, error, isExplained) => {
    answers = [answer];
    expect(await open.loadContent(queryOf())).toBeNull();
    // Only the refusal carries an error in its payload, so it alone reaches the diagnostics.
    expect([open.error(), told.length > 0]).toEqual([error, isExplained]);
    // The title is the one from the query: a failed load does not take over 'Sepsis' from the
    // answer.
    expect([open.text(), open.named()?.title, open.withoutText()?.title]).toEqual([null, 'Topic', 'Topic']);
  });

  it('without an id asks for nothing and leaves nothing to bookmark', async () => {
    // The queue can stay empty because the load ends before any request when the id is missing.
    answers = [];
    await open.loadContent(queryOf({ contentId: '' }));
    expect([open.error(), open.named()]).toEqual(['Content id is missing.', null]);
  });

  it('of the folder of calculators computes, but not an older edition of it', async () => {
    // The path starts with 900, the root that the fake service names for the calculators.
    const opened = { fromToc: true, tocPath: '900,12' };
    answers = [of({ contentHtml: '<p>BMI</p>' }), of({ contentHtml: '<p>BMI</p>' })];
    expect((await open.loadContent(queryOf(opened)))?.isCalculator).toBe(true);
    expect((await open.loadContent(queryOf({ ...opened, archiveFolderName: 'old' })))?.isCalculator).toBe(false);
    // One question for two loads: with an archive folder the root is not looked up at all.
    expect(rootsAsked).toBe(1);
  });
});
