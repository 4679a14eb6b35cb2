/*
 * Drives ContentsLevels with replies that the test releases by hand, so that they can arrive in
 * another order than they were asked for.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { TocLevel } from '../../core/records/toc';
import { ContentsLevels } from './contents-levels';

const node = (id: number) => ({ id, title: `Node ${id}` });

it('shows the level asked for last, and says why one cannot be shown', async () => {
  const asked: { parentId: number; reply: Subject<TocLevel> }[] = [];
  const levels = TestBed.runInInjectionContext(
    () => new ContentsLevels((parentId) => (asked.push({ parentId, reply: new Subject() }), asked.at(-1)!.reply)),
  );
  const answer = async (place: number, level: Partial<TocLevel>) => {
    asked[place].reply.next({ list: [], ...level });
    // Lets the promises inside `loadAgain` settle before anything is expected.
    await new Promise((resolve) => setTimeout(resolve));
  };
  void levels.show([0, 12]);
  // The path is already [0, 12] here, because `show` sets it before it first waits; this cuts it
  // to [0].
  levels.showUpper();
  await answer(1, { list: [node(1)] });
  // The reply for 12 comes after a newer request and must change nothing.
  await answer(0, { list: [node(99)], parentName: 'Late' });
  expect([levels.tocItems(), levels.tocParentName(), levels.tocSize().totalCount]).toEqual([[node(1)], 'Table of contents', 1]);
  void levels.show([0, 12]);
  await answer(2, { error: 'Closed' });
  expect([levels.tocItems(), levels.tocError(), levels.loadingToc()]).toEqual([[], 'Closed', false]);
  levels.clear();
  expect(levels.tocError()).toBe('');

  void levels.show([0]);
  await answer(3, { list: [node(1)] });
  void levels.loadAgain();
  // Loading again keeps the old entries, whereas `show` empties the list first.
  expect([levels.tocItems(), levels.loadingToc()]).toEqual([[node(1)], true]);
  await answer(4, { list: [node(2)] });
  expect(levels.tocItems()).toEqual([node(2)]);
});
