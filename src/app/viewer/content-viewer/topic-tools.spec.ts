/*
 * Checks the topic tools against stubbed services whose answers and records sit in plain
 * variables. `toolsFor` builds the module and hands out a `TopicTools`; a test then calls it,
 * feeds the server's answer through `update`, and reads the toasts from `said` or the menu from
 * `offered`. The stubs look at `isReference` and `update` when they are called, and `toolsFor`
 * sets both, so a test changes them after it.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ArticleAi } from '../../article/article-ai';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { NotesOpener } from '../../article/notes/open-notes';
import { ReaderBook } from '../../article/reader-book';
import type { ReadingLook } from '../../article/reading-look';
import { LinkFollower } from '../../article/taps/link-follower';
import { VersionComparePicker } from '../../article/topic/version-compare-picker';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import type { TopicQuery } from '../topic-query';
import { OpenTopic } from './open-topic';
import { TopicLinks } from './topic-links';
import { TopicTools } from './topic-tools';

const topic = { bookId: 'ref', bookTitle: 'UpToDate', contentId: '7', title: 'Sepsis', html: '<p>x</p>', version: 3 };
/**
 * The entries that hang on `named` instead of `text`, and Close, which has no `disabled` at all
 * and so counts as usable.
 */
const withoutText = ['Graphics', 'Contributors', 'Notes', 'Close'];

describe('the tools of a topic', () => {
  let isReference: boolean;
  let update: Subject<object>;
  let said: string[];
  let offered: { text: string; disabled?: boolean }[];

  // Passing null as `text` gives a topic that is known by name but has no text yet. Call this once
  // in a test: TestBed takes no further configuration after the first injection.
  function toolsFor(shown: object | null, text: object | null = shown): TopicTools {
    isReference = true;
    update = new Subject();
    said = [];
    // No menu handler runs in these tests, so empty objects will do. A test that taps an entry
    // needs working stubs for these.
    const useless = [ArticleAi, LinkFollower, NotesOpener, TopicLinks, VersionComparePicker];
    TestBed.configureTestingModule({
      providers: [
        TopicTools,
        ...useless.map((provide) => ({ provide, useValue: {} })),
        { provide: ArticleWindows, useValue: { loadTopicWindowsAhead: () => undefined } },
        { provide: BookService, useValue: { isUptodate2Book: () => isReference, updateThisTopic: () => update } },
        { provide: ConnectivityService, useValue: { onlineSignal: signal(true) } },
        {
          provide: DialogsService,
          useValue: {
            toast: async (message: string) => said.push(message),
            actionSheet: async ({ buttons }: { buttons: typeof offered }) => (offered = buttons),
          },
        },
        { provide: OpenTopic, useValue: { topic: signal(shown), named: signal(shown), text: signal(text) } },
        {
          provide: ReaderBook,
          useValue: { offlineMode: signal('offline'), resolveActiveBook: () => ({ id: 'ref' }), options: () => ({}) },
        },
      ],
    });
    return TestBed.inject(TopicTools);
  }

  it.each([
    ['the new text when there is one', { success: true, version: 4 }, 'آپدیت شد', true],
    ['nothing new for one that is current', { success: true, alreadyLatest: true }, 'این موضوع از قبل به‌روز است.', false],
    ['the server’s reason', { success: false, error: 'Busy' }, 'Busy', false],
    ['that it failed', { success: false }, 'آپدیت موضوع انجام نشد.', false],
  ])('bring, of a topic in a package, %s', async (_, answer, message, isNew) => {
    const tools = toolsFor(topic);
    const updated = tools.updateThisTopic();
    // The first call has run up to its wait, so the flag is up already and the second call is
    // turned away.
    expect([tools.topicUpdating(), await tools.updateThisTopic()]).toEqual([true, false]);
    // A Subject replays nothing: the answer arrives because the update has subscribed by now.
    update.next(answer);
    expect([await updated, said, tools.topicUpdating()]).toEqual([isNew, [message], false]);
  });

  it('neither tell of an update nor show it once another topic is read', async () => {
    const tools = toolsFor(topic);
    const updated = tools.updateThisTopic();
    // Withdraws the running request, so the successful answer below gives false and no toast.
    tools.reset();
    update.next({ success: true, version: 4 });
    expect([await updated, said]).toEqual([false, []]);
  });

  it('are fewer where there is no text, and older editions are the clinical reference’s', async () => {
    const usable = () => offered.filter(({ disabled }) => !disabled).map(({ text }) => text);
    const tools = toolsFor(topic, null);
    await tools.openToolsMenu({} as TopicQuery, {} as ReadingLook);
    // Four usable and six disabled for want of a text: PDF, comparison, font, two summaries and
    // translation.
    expect([usable(), offered.length]).toEqual([withoutText, 10]);
    isReference = false;
    await tools.openToolsMenu({} as TopicQuery, {} as ReadingLook);
    expect(offered.map(({ text }) => text)).not.toContain('Compare with previous version');
  });
});
