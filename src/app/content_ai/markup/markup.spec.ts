import { sampleChapters } from '../../../testing/sample-chapters';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { readHtml } from '../../toolkit/html/read-html';
import { isUntranslatedResult, stripTranslationMarkers } from './english-text';
import { MarkedArticle } from './marked-article';
import { buildBatchTranslationPrompt, buildTranslationBatches, splitBatchReply } from './translation-prompts';
import { buildTranslationPlan, type TranslationBlock } from './translation-plan';

const blocksOf = (html: string, options = {}) => buildTranslationPlan(html, options).blocks.map((block) => block.sourceText);

/** An obedient translator: every text gets a Persian word, all else comes back as it went out. */
const translate = (text: string) => text.replace(/(<<TX\|\d+>>)([^]*?)(?=<<\/TX)/g, '$1ترجمه $2');

describe('buildTranslationPlan', () => {
  it.each([
    ['nothing', '  ', []],
    ['a table as a whole', '<table><tr><td><p>Dose</p></td></tr></table>', ['<tbody><tr><td><p><<TX|0>>Dose<</TX|0>></p></td></tr></tbody>']],
    ['captions, but no words inside pictures', '<div class="inlineFigureImage"><p>Zoom</p><p class="figureCaption">Heart</p></div>', ['<<TX|0>>Heart<</TX|0>>']],
    ['no citation links', '<p>Aspirin <sup><a class="content-link">1</a></sup></p>', ['<<TX|0>>Aspirin <</TX|0>><sup><a class="content-link"><<TX|1>>1<</TX|1>></a></sup>']],
    ['list items with words of their own beside a link', '<ul><li>Stop warfarin, see <a class="content-link">Table 2</a></li></ul>', ['<<TX|0>>Stop warfarin, see <</TX|0>><a class="content-link"><<TX|1>>Table 2<</TX|1>></a>', '<<TX|0>>Table 2<</TX|0>>']],
    ['no list item whose words are all in a link', '<ul><li><a class="outline-link">Summary</a></li></ul>', ['<<TX|0>>Summary<</TX|0>>']],
    ['pictures as one marker', '<p>See <img src="a.png"> here</p>', ['<<TX|0>>See <</TX|0>><<MX|0>><<TX|1>> here<</TX|1>>']],
    ['the title of a link that is only a picture', '<a class="graphic" title="Heart sounds"><img src="a.png"></a>', ['<<MX|0>><span class="graphic-link-label"><<TX|0>>Heart sounds<</TX|0>></span>']],
  ])('takes %s', (_name, html, expected) => {
    expect(blocksOf(html)).toEqual(expected);
  });

  it('takes cells one by one where whole tables are too much', () => {
    expect(blocksOf('<table><tr><td>Dose</td><td>5 mg</td></tr></table>', { wholeTables: false })).toHaveLength(2);
  });
});

describe('an article that is translated', () => {
  it.each(Object.entries(sampleChapters).filter(([kind]) => kind !== 'persian'))(
    'keeps every word, number, link and picture of the %s chapter',
    (_kind, chapter) => {
      const plan = buildTranslationPlan(prepareContentHtml(chapter));
      const article = new MarkedArticle(plan);
      for (const batch of buildTranslationBatches(plan.blocks)) {
        const answers = splitBatchReply(translate(buildBatchTranslationPrompt(batch)), batch.blocks);
        for (const block of batch.blocks) expect(article.applyBlockTranslation(block, answers.get(block.id) ?? '')).toBe(true);
      }
      const before = readHtml(prepareContentHtml(chapter)).body;
      const after = readHtml(article.html).body;
      const words = (body: HTMLElement) => body.textContent!.replace(/ترجمه/g, '').replace(/\s+/g, '');
      const added = [...after.querySelectorAll('.graphic-link-label')];
      added.forEach((label) => label.remove());
      expect(words(after)).toBe(words(before));
      for (const kept of ['a', 'img', 'table', '[id]']) {
        expect(after.querySelectorAll(kept)).toHaveLength(before.querySelectorAll(kept).length);
      }
      expect(after.innerHTML).not.toMatch(/TX\||MX\||BLK\||data-translate-block/);
    },
  );

  const apply = (html: string, answer: (block: TranslationBlock) => string) => {
    const plan = buildTranslationPlan(html);
    const article = new MarkedArticle(plan);
    const applied = plan.blocks.map((block) => article.applyBlockTranslation(block, answer(block)));
    return { applied, html: article.html };
  };

  it.each([
    ['signs as text', '<<TX|0>>اگر ALT &lt;ULN و &gt;40<</TX|0>>', '<p>اگر ALT &lt;ULN و &gt;40</p>'],
    ['escaped markers', '&lt;&lt;TX|0&gt;&gt;متن&lt;&lt;/TX|0&gt;&gt;', '<p>متن</p>'],
    ['an end without its first bracket', '<<TX|0>>متن</TX|0>>', '<p>متن</p>'],
    ['an end that was cut', '<<TX|0>>متن<<', '<p>متن</p>'],
    ['an answer without markers', 'متن', '<p>متن</p>'],
    ['markup that wants to run as words', '<<TX|0>>متن<img src=x onerror=alert(1)><</TX|0>><script>alert(1)</script>', '<p>متن&lt;img src=x onerror=alert(1)&gt;</p>'],
  ])('takes %s', (_name, answer, expected) => {
    expect(apply('<p>Text if ALT &lt;ULN and &gt;40</p>', () => answer).html).toBe(expected);
  });

  it('leaves a block alone of which words are missing, and takes codes as they were', () => {
    const html = '<p>Give <b>10 mg</b> of <i>PAC</i></p>';
    expect(apply(html, () => '<<TX|0>>بدهید<</TX|0>><<TX|1>>۱۰ میلی‌گرم<</TX|1>>')).toEqual({ applied: [false], html });
    const whole = apply(html, () => '<<TX|0>>بدهید<</TX|0>><<TX|1>>۱۰ میلی‌گرم<</TX|1>><<TX|2>>از<</TX|2>>');
    expect(whole.html).toBe('<p>بدهید <b>۱۰ میلی‌گرم</b> از <i>PAC</i></p>');
  });
});

it('removes markers from HTML, however often they were escaped, and nothing else', () => {
  expect(stripTranslationMarkers('<p><<TX|0>>a<</TX|0>> &lt;&lt;/TX|1&gt;&gt;&amp;lt;&amp;lt;MX|2&amp;gt;&amp;gt;ALT &lt;ULN &lt;&lt;&gt;&gt;</p>')).toBe(
    '<p>a ALT &lt;ULN </p>',
  );
});

it.each([
  ['ه'.repeat(10) + 'a'.repeat(30), false],
  ['ه'.repeat(5) + 'a'.repeat(30), true],
  ['ه'.repeat(15) + 'a'.repeat(100), true],
  ['ه'.repeat(16) + 'a'.repeat(100), false],
  ['the  SOURCE, text.', true],
  ['', true],
])('isUntranslatedResult(%s) is %s', (result, expected) => {
  expect(isUntranslatedResult('The source text', result)).toBe(expected);
});
