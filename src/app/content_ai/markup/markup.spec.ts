/*
 * Follows HTML on its way to the translator and back: it is cut into blocks of numbered texts, an
 * answer is matched to those numbers, and the words are put into the article again. Two helpers
 * act for the outside world: one plays a translator that obeys, the other feeds a single
 * hand-written answer to the first block of a small article. A null result there means that the
 * answer was refused, which counts as much as the right words. The cases after that need no plan
 * of their own or start from a finished copy, and pin down the limits by which English is told
 * from Persian, names and sources.
 */
import { sampleChapters } from '../../../testing/sample-chapters';
import { atOnce } from '../../core/ui/in-pieces';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { readHtml } from '../../toolkit/html/read-html';
import { isEnglishProse, isMostlyEnglishProse, isUntranslatedResult, stripTranslationMarkers } from './english-text';
import { partsOf, translatedTexts } from './block-answer';
import { MarkedArticle } from './marked-article';
import { planRestOfCopy } from './rest-of-copy';
import { buildBatchTranslationPrompt, buildTranslationBatches, splitBatchReply } from './translation-prompts';
import { buildTranslationPlan } from './translation-plan';

const blocksOf = (html: string, options = {}) => buildTranslationPlan(html, options).blocks.map((block) => block.sourceText);

/** An obedient translator: every text gets a Persian word, all else comes back as it went out. */
const translate = (text: string) => text.replace(/(<<TX\|\d+>>)([^]*?)(?=<<\/TX)/g, '$1ترجمه $2');

describe('buildTranslationPlan', () => {
  // Numbers start again at 0 in each block, and TX and MX count separately. MX stands for more
  // than pictures: in "words beside its blocks" the inner paragraph leaves <<MX|0>> in its parent
  // and is asked for as a block of its own. A link beside other words is sent twice, once within
  // its list item and once alone, but an item whose words are all in the link gives only the
  // link's block.
  it.each([
    ['nothing', '  ', []],
    [
      'a table as a whole',
      '<table><tr><td><p>Dose</p></td></tr></table>',
      ['<tbody><tr><td><p><<TX|0>>Dose<</TX|0>></p></td></tr></tbody>'],
    ],
    [
      'captions, but no words inside pictures',
      '<div class="inlineFigureImage"><p>Zoom</p><p class="figureCaption">Heart</p></div>',
      ['<<TX|0>>Heart<</TX|0>>'],
    ],
    [
      'captions of pictures in a list',
      '<ul><li>See <span class="inlineFigureImage"><p class="figureCaption">Heart</p></span></li></ul>',
      ['<<TX|0>>See <</TX|0>><<MX|0>>', '<<TX|0>>Heart<</TX|0>>'],
    ],
    [
      'words beside its blocks',
      'Note<div><span class="tableLabel">Table 2</span><p>Dose</p> for adults</div>',
      [
        '<<TX|0>>Note<</TX|0>>',
        '<span class="tableLabel"><<TX|0>>Table 2<</TX|0>></span><<MX|0>><<TX|1>> for adults<</TX|1>>',
        '<<TX|0>>Dose<</TX|0>>',
      ],
    ],
    [
      'no citation links',
      '<p>Aspirin <sup><a class="content-link">1</a></sup></p>',
      ['<<TX|0>>Aspirin <</TX|0>><sup><a class="content-link"><<TX|1>>1<</TX|1>></a></sup>'],
    ],
    [
      'list items with words of their own beside a link',
      '<ul><li>Stop warfarin, see <a class="content-link">Table 2</a></li></ul>',
      ['<<TX|0>>Stop warfarin, see <</TX|0>><a class="content-link"><<TX|1>>Table 2<</TX|1>></a>', '<<TX|0>>Table 2<</TX|0>>'],
    ],
    [
      'no list item whose words are all in a link',
      '<ul><li><a class="outline-link">Summary</a></li></ul>',
      ['<<TX|0>>Summary<</TX|0>>'],
    ],
    [
      'the words of an item apart from the list within it',
      '<ul><li>Stop <b>now</b>:<ul><li>warfarin</li></ul></li></ul>',
      ['<<TX|0>>Stop <</TX|0>><b><<TX|1>>now<</TX|1>></b><<TX|2>>:<</TX|2>><ul><<MX|0>></ul>', '<<TX|0>>warfarin<</TX|0>>'],
    ],
    ['pictures as one marker', '<p>See <img src="a.png"> here</p>', ['<<TX|0>>See <</TX|0>><<MX|0>><<TX|1>> here<</TX|1>>']],
    [
      'the title of a link that is only a picture',
      '<a class="graphic" title="Heart sounds"><img src="a.png"></a>',
      ['<<MX|0>><span class="graphic-link-label"><<TX|0>>Heart sounds<</TX|0>></span>'],
    ],
  ])('takes %s', (_name, html, expected) => {
    expect(blocksOf(html)).toEqual(expected);
  });

  // The gap has to be in the article but not in the question. Without it the step number would run
  // into the dose, and "1." before "5 mg daily" would read as 1.5 mg daily.
  it('asks for a block as before its preparation wrote gaps, and leaves them in the article', () => {
    const step = '<span style="display: inline-block; width: 2em">1.</span>5 mg daily';
    const { blocks, markedHtml } = buildTranslationPlan(`<p>${step}</p>`);
    expect(blocks[0].sourceText).toBe(
      step.replace('1.', '<<TX|0>>1.<</TX|0>>').replace('5 mg daily', '<<TX|1>>5 mg daily<</TX|1>>'),
    );
    expect(htmlToPlainText(markedHtml)).toBe('1. 5 mg daily');
  });

  it('takes cells one by one where whole tables are too much', () => {
    // The same kind of table makes one block by default. planRestOfCopy relies on this option, so
    // that one English cell can be asked for without its Persian neighbours.
    expect(blocksOf('<table><tr><td>Dose</td><td>5 mg</td></tr></table>', { wholeTables: false })).toHaveLength(2);
  });
});

describe('an article that is translated', () => {
  it.each(Object.entries(sampleChapters).filter(([kind]) => kind !== 'persian'))(
    'keeps every word, number, link and picture of the %s chapter',
    (_kind, chapter) => {
      // The plan is made from prepared HTML, so the comparison below has to prepare the chapter
      // too; otherwise changes made by the preparation would look like losses of the translation.
      const plan = buildTranslationPlan(prepareContentHtml(chapter));
      // One article takes the answers of all batches. Its text nodes were collected before the
      // first change, so a block can still be filled after another block inside or around it.
      const article = atOnce(MarkedArticle.read(plan));
      for (const batch of buildTranslationBatches(plan.blocks)) {
        // The prompt with words added serves as the reply, so the building of prompts and the
        // splitting of replies are tested against each other. A block without an answer becomes an
        // empty text and fails below.
        const answers = splitBatchReply(translate(buildBatchTranslationPrompt(batch)), batch.blocks);
        for (const block of batch.blocks) {
          expect(article.applyBlockTranslation(block, translatedTexts(block, answers.get(block.id) ?? '')!)).toBe(true);
        }
      }
      const before = readHtml(prepareContentHtml(chapter)).body;
      const after = readHtml(article.html).body;
      // Blanks are dropped altogether because putting texts into another order may add some. What
      // is left must match letter for letter, digits included.
      const words = (body: HTMLElement) => body.textContent!.replace(/ترجمه/g, '').replace(/\s+/g, '');
      // Labels made from the titles of picture links are words that the source did not show as
      // text, so they are taken out before the words are compared.
      const added = [...after.querySelectorAll('.graphic-link-label')];
      added.forEach((label) => label.remove());
      expect(words(after)).toBe(words(before));
      for (const kept of ['a', 'img', 'table', '[id]']) {
        expect(after.querySelectorAll(kept)).toHaveLength(before.querySelectorAll(kept).length);
      }
      expect(after.innerHTML).not.toMatch(/TX\||MX\||BLK\||data-translate-block/);
    },
  );
});

describe('the answer for a block', () => {
  /** The one block of an article as it stands there after this answer; null when the answer cannot be used. */
  const apply = (html: string, answer: string) => {
    const plan = buildTranslationPlan(html);
    const texts = translatedTexts(plan.blocks[0], answer);
    // Each answer gets a freshly read article, since applying a translation changes its text nodes
    // in place.
    const article = atOnce(MarkedArticle.read(plan));
    return texts && article.applyBlockTranslation(plan.blocks[0], texts) ? article.html : null;
  };

  // In "<TX|0>>40" the marker opens with one bracket and closes with two, so half of the closing
  // pair is given back and the text begins with ">40". Where the question comes back first, number
  // 0 occurs twice and the later text counts. The img tag inside the markers ends up as text
  // because it is written to a text node, while the script outside them belongs to no number and
  // is dropped.
  it.each([
    ['signs as text', '<<TX|0>>متن اگر ALT &lt;ULN و &gt;40<</TX|0>>', '<p>متن اگر ALT &lt;ULN و &gt;40</p>'],
    [
      'escaped markers',
      '&lt;&lt;TX|0&gt;&gt;متن اگر ALT زیر ULN و بالای ۴۰&lt;&lt;/TX|0&gt;&gt;',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>',
    ],
    [
      'markers in Persian quotes, with Persian numbers',
      '«TX|۰»متن اگر ALT زیر ULN و بالای ۴۰« /TX | ۰ »',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>',
    ],
    [
      'an end without its first bracket',
      '<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰</TX|0>>',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>',
    ],
    ['a marker with one bracket before a sign', '<TX|0>>40 و متن اگر ALT زیر ULN</TX|0>', '<p>&gt;40 و متن اگر ALT زیر ULN</p>'],
    ['an end that was cut', '<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰<<', '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>'],
    ['an end written as a beginning', '<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰<<TX|0>>', '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>'],
    ['an answer without markers', 'متن اگر ALT زیر ULN و بالای ۴۰', '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>'],
    [
      'an explanation around it',
      'Here it is:\n<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰<</TX|0>>\nNote: fluent.',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>',
    ],
    ['an explanation that cannot be told from it', 'Here it is:\nمتن اگر ALT زیر ULN و بالای ۴۰', null],
    [
      'the question before it',
      '<<TX|0>>Text if ALT <ULN and >40<</TX|0>>\n<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰<</TX|0>>',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰</p>',
    ],
    [
      'markup that wants to run as words',
      '<<TX|0>>متن اگر ALT زیر ULN و بالای ۴۰<img src=x onerror=run()><</TX|0>><script>run()</script>',
      '<p>متن اگر ALT زیر ULN و بالای ۴۰&lt;img src=x onerror=run()&gt;</p>',
    ],
  ])('may come with %s', (_name, answer, expected) => {
    expect(apply('<p>Text if ALT &lt;ULN and &gt;40</p>', answer)).toBe(expected);
  });

  // The source ends with a full stop, so an answer needs either its end marker or a final stop.
  // The third has only the stop and the fourth only the marker; both count as whole.
  it.each([
    ['<<TX|0>>روزانه بدهید. هرگز در', null],
    ['روزانه بدهید. هرگز در', null],
    ['<<TX|0>>روزانه بدهید. هرگز در بارداری.', '<p>روزانه بدهید. هرگز در بارداری.</p>'],
    ['<<TX|0>>روزانه بدهید، در بارداری هرگز<</TX|0>>', '<p>روزانه بدهید، در بارداری هرگز</p>'],
  ])('is none when it stops within a sentence: %s', (answer, expected) => {
    expect(apply('<p>Give it daily. Never in pregnancy.</p>', answer)).toBe(expected);
  });

  // This source has no full stop to look for, so only a sign of the end marker helps: even the
  // bare "<<" of the last answer is enough. Amounts would not reveal the loss, as 500 stands in
  // all four answers.
  it.each([
    ['<<TX|0>>متفورمین ۵۰۰ میلی‌گرم با غذا،', null],
    ['<<TX|0>>متفورمین ۵۰۰ میلی‌گرم با غذا', null],
    ['متفورمین ۵۰۰ میلی‌گرم با غذا،', null],
    ['<<TX|0>>متفورمین ۵۰۰ میلی‌گرم با غذا، منع مصرف در اسیدوز<<', '<p>متفورمین ۵۰۰ میلی‌گرم با غذا، منع مصرف در اسیدوز</p>'],
  ])('is none when the warning after a dose is missing: %s', (answer, expected) => {
    expect(apply('<p>Metformin 500 mg with food, contraindicated in acidosis</p>', answer)).toBe(expected);
  });

  // Its texts are 0 "Give ", 1 "10 mg", 2 " of " and 3 "HbA1c"; the numbers in the answers below
  // refer to these.
  const give = '<p>Give <b>10 mg</b> of <i>HbA1c</i></p>';
  // Order counts in a sentence but not across cells: words move with their tags, whereas swapped
  // cells return to their places by number. Amounts are held to their own text, so 0.125 in the
  // aspirin row is refused although it occurs one row below. In the last case 10 moved into text 0
  // and text 1 is missing; keeping the source's 10 there would show the dose twice.
  it.each([
    ['nothing for words that are missing', give, '<<TX|0>>۱۰ میلی‌گرم بدهید<</TX|0>><<TX|3>>HbA1c<</TX|3>>', null],
    ['codes as they were', '<p>Give <i>PAC</i></p>', '<<TX|0>>بدهید<</TX|0>>', '<p>بدهید <i>PAC</i></p>'],
    [
      'names that lost their markers',
      give,
      '<<TX|0>>بدهید<</TX|0>><b><<TX|1>>۱۰ میلی‌گرم<</TX|1>></b><<TX|2>>از<</TX|2>><i>HbA1c</i>',
      '<p>بدهید <b>۱۰ میلی‌گرم</b> از <i>HbA1c</i></p>',
    ],
    [
      'words between their neighbours',
      give,
      '<<TX|0>>بدهید<</TX|0>><b>۱۰ میلی‌گرم</b><<TX|2>>از<</TX|2>><<TX|3>>HbA1c<</TX|3>>',
      '<p>بدهید <b>۱۰ میلی‌گرم</b> از <i>HbA1c</i></p>',
    ],
    [
      'words in the order of the Persian sentence',
      '<p>Give <b>10 mg</b> daily</p>',
      '<b><<TX|1>>۱۰ میلی‌گرم<</TX|1>></b><<TX|2>>هر روز<</TX|2>><<TX|0>>بدهید<</TX|0>>',
      '<p><b>۱۰ میلی‌گرم</b> هر روز  بدهید </p>',
    ],
    [
      'cells where they were',
      '<table><tbody><tr><td>Drug</td><td>Dose</td></tr></tbody></table>',
      '<<TX|1>>دوز<</TX|1>><<TX|0>>دارو<</TX|0>>',
      '<table><tbody><tr><td>دارو</td><td>دوز</td></tr></tbody></table>',
    ],
    [
      'no amounts from the next row',
      '<table><tbody><tr><td>Aspirin</td><td>100 mg</td></tr><tr><td>Digoxin</td><td>0.125 mg</td></tr></tbody></table>',
      '<<TX|0>>آسپرین<</TX|0>><<TX|1>>۰٫۱۲۵ میلی‌گرم<</TX|1>><<TX|2>>دیگوکسین<</TX|2>><<TX|3>>۱۰۰ میلی‌گرم<</TX|3>>',
      null,
    ],
    ['no amount twice', '<p>Dose in mg: <b>10</b></p>', '<<TX|0>>دوز: ۱۰ میلی‌گرم<</TX|0>>', null],
  ])('gives %s', (_name, html, answer, expected) => {
    expect(apply(html, answer)).toBe(expected);
  });

  it('can be asked for line by line, and text by text', () => {
    const [table] = buildTranslationPlan(
      '<table><tbody><tr><td>Give <b>10 mg</b></td><td>daily</td></tr></tbody></table>',
    ).blocks;
    const lines = partsOf(table);
    // Parts keep the numbers of the whole table: the second cell asks for 2, not 0, so answers to
    // separate parts cannot be taken for one another.
    expect(lines.map(({ sourceText }) => sourceText)).toEqual([
      '<<TX|0>>Give <</TX|0>><<TX|1>>10 mg<</TX|1>>',
      '<<TX|2>>daily<</TX|2>>',
    ]);
    expect(partsOf(lines[0])).toHaveLength(2);
  });
});

// Named markers go before parsing, in all three spellings. The nameless "<<>>" goes afterwards,
// from the text nodes, while the single "<" before ULN stays.
it('removes markers from HTML, however often they were escaped, and nothing else', () => {
  expect(
    stripTranslationMarkers(
      '<p><<TX|0>>a<</TX|0>> &lt;&lt;/TX|1&gt;&gt;&amp;lt;&amp;lt;MX|2&amp;gt;&amp;gt;ALT &lt;ULN &lt;&lt;&gt;&gt;</p>',
    ),
  ).toBe('<p>a ALT &lt;ULN </p>');
});

// With 30 Latin letters the limit is max(8, 6) = 8 Persian ones, so 10 pass and 5 do not. With 100
// it is 20, so 15 fail, but 16 Persian letters are enough beside any amount of English. The copy
// differs from its source only in case, blanks and punctuation, which the comparison ignores.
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

// "Do not use" is too short for a sentence but holds two words of orders, "do" and "not". "Annals
// of Cardiology" has the ordinary word "of" and is spared only because "2026;" marks it as a
// source, which is tested first.
it.each([
  ['Contraindicated in pregnancy', true],
  ['Adverse reactions', true],
  ['Clinical Manifestations and Diagnosis', true],
  ['Do not use', true],
  ['Warfarin', false],
  ['Staphylococcus aureus', false],
  ['Piperacillin-tazobactam, vancomycin', false],
  ['CHA2DS2-VASc', false],
  ['World Health Organization', false],
  ['Annals of Cardiology 2026; 32: 75-82', false],
  ['Smith J, et al. Fluids in sepsis. N Engl J Med 2019;380:1-10', false],
])('tells what must not stay English from names, codes and sources: %s', (text, expected) => {
  expect(isEnglishProse(text)).toBe(expected);
});

// "Warfarin" is left alone as a bare name, but "Apixaban 5 mg" is asked for again: a digit beside
// English words is enough unless the text is a citation.
it('finds what a copy has left in English, also in a table, and leaves its Persian and its names', () => {
  const cells = ['Warfarin', 'Not in pregnancy', 'خوراکی', 'Apixaban 5 mg'].map((cell) => `<td>${cell}</td>`).join('');
  const table = `<table><tbody><tr>${cells}</tr></tbody></table>`;
  const { blocks } = atOnce(planRestOfCopy(`<h2>درمان</h2>${table}<p>Give fluids within the first hour</p><p>مایع بدهید</p>`));
  expect(blocks.map(({ sourceText }) => sourceText)).toEqual([
    '<<TX|0>>Not in pregnancy<</TX|0>>',
    '<<TX|0>>Apixaban 5 mg<</TX|0>>',
    '<<TX|0>>Give fluids within the first hour<</TX|0>>',
  ]);
});

// One long Persian text against one English sentence is a tie, and a tie is not "mostly"; the
// second English sentence tips it. In the last case nothing counts on either side: the heading has
// fewer than 20 Persian letters, and a name and a source are no sentences.
it.each([
  ['<p>بیمار را تا صبح زیر نظر بگیرید</p><p>Fluids should be given within the first hour</p>', false],
  ['<p>بیمار را تا صبح زیر نظر بگیرید</p>' + '<p>Fluids should be given within the first hour</p>'.repeat(2), true],
  ['<h2>درمان</h2><li>Warfarin</li><li>Smith J, et al. What is sepsis? 2019;3:1</li>', false],
])('tells a translation from one that stopped early: %s', (html, expected) => {
  expect(atOnce(isMostlyEnglishProse(html))).toBe(expected);
});
