/*
 * Runs the real BlockTranslator on small articles, with only the transport and the session faked,
 * and checks the resulting HTML, the counts and the requests it took. `translate` sets up the
 * injector and hands over to `again`, which empties `asked` and runs with the translator that is
 * there already. So `translate` has to come first in a test, and whatever `again` does not ask for
 * was kept from the run before.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { defer, delay, of, throwError } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { TranslationAccessError, TranslateCancelledError, TranslationRefusedError } from '../ai-errors';
import { buildTranslationPlan } from '../markup/translation-plan';
import { BlockTranslator } from './translate-blocks';

const context = { bookId: 'b', contentId: 'c' };
/**
 * Swaps the words between TX markers and leaves the markers alone. A dose survives, since it is
 * what tells the cells of a table apart: `<<TX|13>>Take 7 mg once<</TX|13>>` becomes
 * `<<TX|13>>ترجمهٔ 7 mg<</TX|13>>`.
 */
const persian = (text: string) =>
  text.replace(/(<<TX\|\d+>>)([^]*?)(?=<<\/TX)/g, (_all, marker, words) => `${marker}ترجمهٔ ${/\d+ mg/.exec(words) ?? 'فارسی'}`);
const article = '<p>Give fluids early</p><p>Warfarin</p><p>Then measure lactate</p>';

describe('BlockTranslator', () => {
  let asked: string[];
  /** Nobody's answers serve somebody else. */
  let username: string;
  // New for each test but the same within one, so that a test can look for its own kept answers
  // after a reload.
  beforeEach(() => (username = crypto.randomUUID()));

  const translate = (answer: (text: string) => unknown, options = {}, html = article) => {
    const postPlain = (_path: string, { text }: { text: string }) =>
      defer(() => {
        // Inside `defer`, so a request counts when it is subscribed to, and once more if it is
        // subscribed to again.
        asked.push(text);
        // The answer is made from what follows the first blank line; `asked` keeps the whole text.
        const reply = answer(text.slice(text.indexOf('\n\n') + 2));
        if (reply instanceof Error || reply instanceof HttpErrorResponse) return throwError(() => reply);
        // A string becomes a normal reply, any other object is the reply itself, such as a refusal
        // with status 200.
        return of(typeof reply === 'string' ? { translation: reply } : reply).pipe(delay(1));
      });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiClient, useValue: { postPlain } },
        { provide: AuthService, useValue: { username, buildAuthenticatedPayload: (fields: object) => fields } },
      ],
    });
    return again(html, options);
  };
  const again = (html = article, options = {}) => {
    asked = [];
    return TestBed.inject(BlockTranslator).translate(buildTranslationPlan(html), context, options);
  };

  it('translates all blocks in one request', async () => {
    const seen: number[] = [];
    const result = await translate(persian, { onProgress: (done: number) => seen.push(done) });
    expect(result).toEqual({ html: '<p>ترجمهٔ فارسی</p>'.repeat(3), translated: 3, missing: 0 });
    expect(asked).toHaveLength(1);
    // Progress is told once per batch, not per block: three blocks in one batch give a single 3.
    expect(seen).toEqual([3]);
  });

  it('asks again for what came back damaged, and takes a name that stays English for an answer', async () => {
    // The first answer loses the markers of blocks 1 and 2, so these two are asked for singly:
    // three requests. Warfarin then comes back as it was, which counts neither as translated nor
    // as missing.
    const result = await translate((text) =>
      text.includes('BLK') ? persian(text).replace(/<<\/?BLK\|[12]>>/g, '') : text.includes('Warfarin') ? text : persian(text),
    );
    expect(result).toEqual({ html: '<p>ترجمهٔ فارسی</p><p>Warfarin</p><p>ترجمهٔ فارسی</p>', translated: 2, missing: 0 });
    expect(asked).toHaveLength(3);
  });

  it.each([
    [
      '<table><tbody><tr><td>Drug</td><td>Dose</td></tr><tr><td>Clarithromycin</td><td>500 mg</td></tr><tr><td>Doxycycline</td><td>100 mg</td></tr></tbody></table>',
      { Drug: 'دارو', Dose: 'دوز' },
    ],
    ['<p>Ceftriaxone or ampicillin-sulbactam</p>', { ' or ': ' یا ' }],
  ])('takes Persian among many names for a translation: %s', async (html, words) => {
    const say = (text: string) => Object.entries(words).reduce((said, [one, other]) => said.replace(one, other), text);
    expect(await translate(say, {}, html)).toEqual({ html: say(html), translated: 1, missing: 0 });
    expect(asked).toHaveLength(1);
  });

  it('counts what nobody answered', async () => {
    // The first request holds all three blocks and fails because of the last one. The other two
    // are translated only because they are asked for again without it.
    const result = await translate((text) => (text.includes('lactate') ? new Error('down') : persian(text)));
    expect(result).toMatchObject({ translated: 2, missing: 1 });
    expect(result.html).toContain('<p>Then measure lactate</p>');
  });

  it('asks text by text where the translator runs them into each other', async () => {
    const together = '<<TX|0>>روزانه ۱۰ میلی‌گرم بدهید<</TX|0>><<TX|1>><</TX|1>>';
    // A block asked for by itself carries no BLK marker and gets the answer with everything in
    // text 0 and nothing in text 1. The request text by text does carry them, and is answered
    // properly.
    const runTogether = (text: string) => (text.includes('BLK') ? persian(text) : together);
    const result = await translate(runTogether, {}, '<p>Give <b>10 mg of aspirin</b></p>');
    expect(result).toEqual({ html: '<p>ترجمهٔ فارسی <b>ترجمهٔ 10 mg</b></p>', translated: 1, missing: 0 });
  });

  it('takes sources as they are, but no sentences that came back in English', async () => {
    const source = 'Smith J, et al. Fluids in sepsis. N Engl J Med 2019;380:1-10';
    const result = await translate((text) => text, {}, `<p>${source}</p><p>Fluids should be given within the first hour</p>`);
    expect(result).toMatchObject({ translated: 0, missing: 1 });
    // The source came back unchanged in the first request and is settled by that; only the English
    // sentence may be asked for again.
    expect(asked.filter((text) => text.includes('Smith'))).toHaveLength(1);
  });

  it('asks only for the rest when an article is tried again', async () => {
    let isDown = true;
    const answer = (text: string) => (isDown && text.includes('lactate') ? new Error('down') : persian(text));
    await translate(answer);
    isDown = false;
    expect(await again()).toEqual({ html: '<p>ترجمهٔ فارسی</p>'.repeat(3), translated: 3, missing: 0 });
    expect(asked).toHaveLength(1);
    expect(asked[0]).not.toContain('fluids');
  });

  it('soon stops asking when nobody answers', async () => {
    // Asking for each block by itself after a failure would take thousands of requests here. The
    // limit leaves room for the eight batches that run at a time.
    const result = await translate(() => new Error('down'), {}, '<p>Give fluids early</p>'.repeat(3000));
    expect(result).toMatchObject({ translated: 0, missing: 3000 });
    expect(asked.length).toBeLessThan(40);
  });

  it.each([
    [403, { reason: 'content_ai_translate_disabled', persionError: 'ترجمه برای شما فعال نیست.' }, TranslationAccessError],
    [200, { error: 'quota', persionError: 'سهمیهٔ امروز تمام شد.' }, TranslationRefusedError],
  ])('keeps what came before a refusal with status %i, asks no more, and tells the reason', async (status, error, kind) => {
    let answered = 0;
    const answer = (text: string) => {
      // Ten requests are answered, each with some 18,000 characters, as the paragraphs have
      // between 7,000 and 26,600.
      if (answered++ < 10) return persian(text).replace('فارسی', 'فارسی '.repeat(3000));
      return status === 200 ? error : new HttpErrorResponse({ status, error });
    };
    // Each paragraph has a longer word than the one before, so no two share a text and the answer
    // to one cannot serve another.
    const long = Array.from({ length: 15 }, (_, place) => `<p>${`word${'s'.repeat(place)} `.repeat(1400)}</p>`).join('');
    const result = await translate(answer, {}, long);
    expect(result).toMatchObject({ translated: 10, missing: 5, refusal: expect.any(kind) });
    // Lets the next requests through again, for the second try below.
    answered = -100;
    expect(result.refusal?.message).toBe(error.persionError);
    expect(asked.length).toBeLessThanOrEqual(15);
    expect(await again(long)).toMatchObject({ translated: 15, missing: 0 });
    expect(asked).toHaveLength(5);
  });

  it('ends at once when it is cancelled, and what was on its way serves the next try, also after a reload', async () => {
    const run = new AbortController();
    const answer = (text: string) => {
      // Cancels while the first request is under way: its reply comes a moment later, when nobody
      // waits for the run any more.
      run.abort();
      return persian(text);
    };
    const running = translate(answer, { signal: run.signal });
    await expect(running).rejects.toBeInstanceOf(TranslateCancelledError);
    // `asked` is read after `again` has replaced it, so the empty list belongs to the second try.
    expect([await again(), asked]).toEqual([{ html: '<p>ترجمهٔ فارسی</p>'.repeat(3), translated: 3, missing: 0 }, []]);
    // Drops the translator with all it holds in memory, as a reload does. The username stays, so
    // answers kept elsewhere are still found.
    TestBed.resetTestingModule();
    expect([await translate(persian), asked]).toEqual([expect.objectContaining({ translated: 3 }), []]);
  });

  describe('a table of which one dose comes back wrong', () => {
    // Two texts a row, numbered from 0 through the table: the dose of row n is text 2n - 1, so 7
    // mg is text 13 of 0 to 79.
    const rows = Array.from({ length: 40 }, (_, place) => `<tr><td>Give early</td><td>Take ${place + 1} mg once</td></tr>`);
    const table = `<table><tbody>${rows.join('')}</tbody></table>`;
    const wrong = (text: string) => persian(text).replace('ترجمهٔ 7 mg', 'ترجمهٔ 70 mg');
    const whole = { translated: 1, missing: 0 };

    it('keeps all other cells, and asks only for that one when it is tried again, also after a reload', async () => {
      const result = await translate(wrong, {}, table);
      // The table counts on both sides: it was applied, but its answer was not whole.
      expect(result).toMatchObject({ translated: 1, missing: 1 });
      expect(result.html.match(/[a-z ]+7 mg[a-z ]+/gi)).toEqual(['Take 7 mg once']);
      expect(result.html.match(/<td>ترجمهٔ/g)).toHaveLength(79);
      // The first request held the whole table; those after it may hold nothing but text 13.
      expect(asked.slice(1).every((text) => text.endsWith('<<TX|13>>Take 7 mg once<</TX|13>>'))).toBe(true);
      await again(table);
      expect(asked.every((text) => text.endsWith('<<TX|13>>Take 7 mg once<</TX|13>>'))).toBe(true);
      TestBed.resetTestingModule();
      expect(await translate(persian, {}, table)).toMatchObject(whole);
      expect(asked).toHaveLength(1);
    });

    it('keeps what came before an answer was cut, and asks for the rest', async () => {
      // A translated text with its markers has about 31 characters, so 600 take away roughly the
      // last ten rows. The second request lacks row 3 and is answered in full.
      const cut = (text: string) => (text.includes('Take 3 mg') ? persian(text).slice(0, -600) : persian(text));
      expect(await translate(cut, {}, table)).toMatchObject(whole);
      expect(asked).toHaveLength(2);
      expect(asked[1]).not.toContain('Take 20 mg');
    });

    it('trusts no cell where the texts moved to others', async () => {
      // Each text gets the number of the one two further on, so 1 mg arrives as text 3, where 2 mg
      // belongs. The markers themselves look whole; only the doses give the shift away.
      const moved = (text: string) =>
        text.includes('Take 3 mg') ? persian(text).replace(/TX\|(\d+)/g, (_, n) => `TX|${(+n + 2) % 80}`) : persian(text);
      const result = await translate(moved, {}, table);
      expect(result.html.match(/\d+(?= mg)/g)).toEqual(rows.map((_, place) => String(place + 1)));
    });
  });

  it('leaves a sentence English of which one line has no answer', async () => {
    // The cell has two texts, one on each side of the line break. Without the second, a Persian
    // first half would leave the warning torn in two.
    const answer = (text: string) => (/ketoconazole/.test(text) ? new Error('down') : persian(text));
    const lines =
      '<ul><li>Give fluids early</li></ul><table><tr><td>Do not give this with<br>ketoconazole</td><td>Give early</td></tr></table>';
    const result = await translate(answer, {}, lines);
    expect(result).toMatchObject({ missing: 1 });
    expect(result.html).toContain('<td>Do not give this with<br>ketoconazole</td>');
  });

  it('asks again for a cell that stayed English, and says so when it still does', async () => {
    const table =
      '<table><tbody><tr><td>Warfarin</td><td>Contraindicated in pregnancy</td><td>Oral use</td></tr></tbody></table>';
    // Text 1 keeps its number when it is asked for again, so the repeat comes back English too.
    const answer = (text: string) => persian(text).replace(/(<<TX\|1>>)[^<]*/, '$1Contraindicated in pregnancy');
    const result = await translate(answer, {}, table);
    expect(result).toMatchObject({ translated: 1, missing: 1 });
    expect(result.html).toContain('<td>Contraindicated in pregnancy</td><td>ترجمهٔ فارسی</td>');
    expect(asked).toHaveLength(2);
  });
});
