import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { defer, delay, of, throwError } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { TranslationAccessError, TranslateCancelledError } from '../ai-errors';
import { buildTranslationPlan } from '../markup/translation-plan';
import { BlockTranslator } from './translate-blocks';

const context = { bookId: 'b', contentId: 'c' };
const persian = (text: string) => text.replace(/(<<TX\|\d+>>)[^]*?(?=<<\/TX)/g, '$1ترجمهٔ فارسی');
const article = '<p>Give fluids early</p><p>Warfarin</p><p>Then measure lactate</p>';

describe('BlockTranslator', () => {
  let asked: string[];

  const translate = (answer: (text: string) => unknown, options = {}, html = article) => {
    asked = [];
    const postPlain = (_path: string, { text }: { text: string }) =>
      defer(() => {
        asked.push(text);
        const reply = answer(text.slice(text.indexOf('\n\n') + 2));
        return typeof reply !== 'string' ? throwError(() => reply) : of({ translation: reply }).pipe(delay(1));
      });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiClient, useValue: { postPlain } },
        { provide: AuthService, useValue: { buildAuthenticatedPayload: (fields: object) => fields } },
      ],
    });
    return TestBed.inject(BlockTranslator).translate(buildTranslationPlan(html), context, options);
  };

  it('translates all blocks in one request', async () => {
    const seen: number[] = [];
    const result = await translate(persian, { onProgress: (done: number) => seen.push(done) });
    expect(result).toEqual({ html: '<p>ترجمهٔ فارسی</p>'.repeat(3), translated: 3, missing: 0 });
    expect(asked).toHaveLength(1);
    expect(seen).toEqual([3]);
  });

  it('asks again for what came back damaged, and takes a name that stays English for an answer', async () => {
    const result = await translate((text) =>
      text.includes('BLK') ? persian(text).replace(/<<\/?BLK\|[12]>>/g, '') : text.includes('Warfarin') ? text : persian(text),
    );
    expect(result).toEqual({ html: '<p>ترجمهٔ فارسی</p><p>Warfarin</p><p>ترجمهٔ فارسی</p>', translated: 2, missing: 0 });
    expect(asked).toHaveLength(3);
  });

  it('counts what nobody answered', async () => {
    const result = await translate((text) => (text.includes('lactate') ? new Error('down') : persian(text)));
    expect(result).toMatchObject({ translated: 2, missing: 1 });
    expect(result.html).toContain('<p>Then measure lactate</p>');
  });

  it('ends with the first refusal', async () => {
    const refusal = new HttpErrorResponse({
      status: 403,
      error: { reason: 'content_ai_translate_disabled', persionError: 'ترجمه برای شما فعال نیست.' },
    });
    const long = `<p>${'word '.repeat(1400)}</p>`.repeat(30);
    await expect(translate(() => refusal, {}, long)).rejects.toEqual(
      new TranslationAccessError('content_ai_translate_disabled', 'ترجمه برای شما فعال نیست.'),
    );
    expect(asked.length).toBeLessThanOrEqual(8);
  });

  it('takes its requests back when it is cancelled', async () => {
    const run = new AbortController();
    const running = translate(persian, { signal: run.signal });
    run.abort();
    await expect(running).rejects.toBeInstanceOf(TranslateCancelledError);
  });
});
