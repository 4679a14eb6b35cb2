/*
 * Checks when TranslationCaches asks the server for a shared copy, when it relies on what it
 * knows, and when it keeps out of both. `caches` lines up the server's replies and returns the
 * service; `asked` collects the source text of each request, so its length tells how many look-ups
 * were really sent.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { BookService } from '../library/books/book.service';
import { TranslationCaches } from './translation-caches';

const english = '<p>Sepsis is an emergency.</p>';
const persian = '<p>سپسیس یک فوریت پزشکی است.</p>';
const context = { bookId: 'b', contentId: '7' };

describe('what other readers left of a text', () => {
  const asked: string[] = [];
  let answers: (object | null)[];

  const caches = (...replies: (object | null)[]) => {
    answers = replies;
    asked.length = 0;
    const postPlain = (_path: string, { sourceHtml }: { sourceHtml: string }) => {
      asked.push(sourceHtml);
      const answer = answers.shift();
      // Null, or a list that has run out, makes the request fail, so one request too many never
      // passes for an answer.
      return answer ? of(answer) : throwError(() => new Error('cut'));
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiClient, useValue: { postPlain } },
        { provide: AuthService, useValue: { buildAuthenticatedPayload: (fields: object) => fields } },
        { provide: BookService, useValue: { loadBookById: () => of({ version: 202606 }) } },
        { provide: ConnectivityService, useValue: { isOnline: true } },
      ],
    });
    return TestBed.inject(TranslationCaches);
  };

  it('is looked up once for all who ask, with the whole text', async () => {
    const found = caches({ cached: true, translation: persian });
    // Both start before the reply is there. The second finds the look-up of the first and waits
    // for the same promise.
    const both = await Promise.all([
      found.fetchCachedHtmlTranslation(context, english),
      found.findSharedCopy(context, english).then((copy) => copy?.html),
    ]);
    expect([both, asked]).toEqual([[persian, persian], [english]]);
  });

  it('is found by the text as it was before its preparation wrote gaps', async () => {
    const steps = (word: string) => `<p><span style="display: inline-block; width: 2em">1.</span>5 mg ${word}</p>`;
    const found = caches({ cached: true, translation: steps('هر روز یک بار خورده شود') });
    const copy = await found.findSharedCopy(context, steps('once daily'));
    expect(asked).toEqual([steps('once daily')]);
    // The copy has a gap between number and dose, while the request above went out without one:
    // the key must stay the same whatever preparation adds.
    expect(copy?.html).toMatch(/1\.<.*> <.*>5 mg/);
  });

  it('is asked for again when the server did not answer, but not when it has nothing', async () => {
    const found = caches(null, { error: 'busy' }, { cached: false });
    // The failure and the "busy" reply are not held, so rounds one to three each ask. The third
    // reply says there is no copy, which holds for a minute and serves rounds four and five.
    for (let time = 0; time < 5; time++) expect(await found.findSharedCopy(context, english)).toBeNull();
    expect(asked).toHaveLength(3);
    // Not awaited: the copy replaces the remembered "nothing" before it is sent, and that the
    // sending fails here changes nothing.
    void found.persistCachedHtmlTranslation(context, persian, english);
    expect(await found.fetchCachedHtmlTranslation(context, english)).toBe(persian);
  });

  it('is neither read nor written for an older edition, which has the ids of the current one', async () => {
    const found = caches({ cached: true, translation: persian });
    const old = { ...context, isOldEdition: true };
    found.rememberArticleHtmlTranslation(old, english, persian);
    await found.persistCachedHtmlTranslation(old, persian, english);
    expect([await found.fetchCachedHtmlTranslation(old, english), await found.fetchPretranslatedHtml(old, english)]).toEqual([
      null,
      null,
    ]);
    // Read with the current edition's context: the memory key has no mark for an old edition, so
    // anything written above would turn up here.
    expect([found.peekArticleHtmlTranslation(context), asked]).toEqual([null, []]);
  });
});
