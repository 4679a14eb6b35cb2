import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { describe, it } from 'node:test';
import { Library } from '../content/library.ts';
import { buildService } from '../service.ts';
import { translateHtml, translateText } from './translation-memory.ts';

/** Numbers as they count: Persian digits and signs are the same numbers. */
const numbersOf = (html: string) =>
  (
    html
      .replace(/<(script|style)[^]*?<\/\1>|<!--[^]*?-->|<[^>]+>|&#\d+;/g, ' ')
      .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) - 0x06f0))
      .replace(/٫/g, '.')
      .match(/\d+(?:\.\d+)?/g) ?? []
  ).sort();

describe('the stand-in for the translator', () => {
  it('keeps every number of every article', () => {
    const articles = new Library().books.flatMap((book) => book.contents.articles);
    // Guards against a library that loaded nothing, for which the loop below would pass without
    // checking anything.
    assert.ok(articles.length > 50);
    for (const { title, print } of articles) {
      const { html } = print();
      // Both lists are sorted, so a number may move within its text, but none may be lost, added
      // or changed. Articles of 200,000 characters or more are left out of the loop.
      if (html.length < 200_000) assert.deepEqual(numbersOf(translateHtml(html)), numbersOf(html), title);
    }
    const pneumonia = readFileSync(new URL('../content/chapters/pneumonia.html', import.meta.url), 'utf8');
    assert.deepEqual(numbersOf(translateHtml(pneumonia)), numbersOf(pneumonia));
  });

  it('says neither the opposite of a text nor swallows what is taken out', () => {
    // Each pair is an English text and its exact result. Near twins such as "do no harm" and "does
    // no harm" are both here because Persian verbs differ for one and several.
    const cases = [
      ['Do not give it.', 'ندهید آن.'],
      ['Never give it.', 'هرگز ندهید آن.'],
      ['Above 500 ms do not combine them.', 'بالای 500 ms ترکیب نکنید آن‌ها.'],
      ['Antibiotics do not help.', 'آنتی‌بیوتیک‌ها کمک نمی‌کنند.'],
      ['No drug replaces it.', 'هیچ دارو جایگزین نمی‌شود آن.'],
      ['Take no ibuprofen, and rest.', 'هیچ ibuprofen مصرف نکنید، و استراحت.'],
      ['A normal lactate excludes no infarct.', 'یک طبیعی lactate هیچ انفارکت رد نمی‌کند.'],
      ['Tests leave no choice in pregnancy.', 'آزمایش‌ها هیچ انتخاب نمی‌گذارند در بارداری.'],
      ['Low doses do no harm.', 'پایین دوزها آسیبی نمی‌زنند.'],
      ['A single dose does no harm.', 'یک تک دوز آسیبی نمی‌زند.'],
      ['After three hours it no longer helps.', 'پس از سه ساعت آن دیگر کمک نمی‌کند.'],
      ['Take the potassium out of the body', 'خارج کنید این پتاسیم بیرون از این بدن'],
      ['5 to 10 mg over 10 minutes', '5 تا 10 mg طی 10 دقیقه'],
      ['Over 65 years', 'بیش از 65 سال'],
      ['5 g a day after a week', '5 g در روز پس از یک هفته'],
    ];
    for (const [english, persian] of cases) assert.equal(translateText(english), persian);
  });

  it('answers prompts in their own form, and fails on purpose', async () => {
    // The empty print function keeps the service from writing into the test output.
    const service = await buildService({ print: () => {} });
    const { user } = (await service.inject('/local/session/09121234567')).json();
    // The fault travels as a header of the single request, so asking for a refusal leaves later
    // questions untouched.
    const ask = (text: string, fault = '') =>
      service.inject({
        method: 'POST',
        url: '/pwa/book/translateContent',
        headers: { 'x-talvora-fault': fault },
        payload: { username: user.username, token: user.token, text, bookId: 'b', contentId: 'c' },
      });
    const marked = 'Rules\n\n<<BLK|4>><p><<TX|0>>Blood pressure<</TX|0>></p><</BLK|4>>';
    // "Rules" and the blank line are cut off, and only the words between the TX markers are
    // translated; the markers and the paragraph come back unchanged.
    assert.equal((await ask(marked)).json().translation, '<<BLK|4>><p><<TX|0>>فشار خون<</TX|0>></p><</BLK|4>>');
    assert.equal((await ask('Translate this\n\nLabel: Age')).json().translation, 'سن');
    assert.equal((await ask(marked, 'ai=refuse')).json().reason, 'content_ai_translate_disabled');
    // Silence is a regular answer with an empty translation, unlike the refusal above, which gives
    // a reason.
    assert.equal((await ask(marked, 'ai=silent')).json().translation, '');
    await service.close();
  });
});
