/*
 * Checks what becomes of a message's markdown as HTML, as directed lines and as copied text. Most
 * cases stand in tables of input and expected result, so a new rule usually needs a new row and no
 * new test. Where exact markup does not matter, the HTML is put into a detached element and asked
 * for its elements and text.
 */
import { sanitiseHtml } from '../../toolkit/html/sanitise';
import { renderMessageHtml, resolveMessageDirection } from './answer-direction';
import { markdownToPlainText } from './answer-plain-text';
import { renderAnswerMarkdown } from './render-answer';

/**
 * Takes off the outer wrapper, up to the last closing tag, so that a table keeps its own. Input
 * that renders to nothing has no wrapper and gives undefined, which the first samples expect.
 */
const inner = (markdown: string) => /^<div class="md-prose">([^]*)<\/div>$/.exec(renderAnswerMarkdown(markdown))?.[1];
const lead = (html: string) => `<p class="md-p md-p--lead">${html}</p>`;
const bullet = (text: string) => `<li class="md-li">${text}</li>`;
/**
 * The number is written on every item, so a list that is broken by a blank line goes on with 2
 * instead of starting again at 1.
 */
const step = (number: number, text: string) => `<li class="md-li" value="${number}">${text}</li>`;

describe('renderAnswerMarkdown', () => {
  const blocks: [markdown: string, html: string | undefined][] = [
    ['  ', undefined],
    ['```pptx-json\n{}\n```', undefined],
    ['a\n```PPTX-JSON\n{"title":', lead('a')],
    ['<script>alert(1)</script>', lead('&lt;script&gt;alert(1)&lt;/script&gt;')],
    ['# One\nfirst\nsecond', `<h3 class="md-h1">One</h3>${lead('first')}<p class="md-p">second</p>`],
    ['###### Six', '<h6 class="md-h6">Six</h6>'],
    ['####### Seven', lead('####### Seven')],
    ['**دوز:**', '<h5 class="md-h4">دوز:</h5>'],
    ['***all***', '<h4 class="md-h3">all</h4>'],
    ['دوز:', '<h3 class="md-section-title">دوز</h3>'],
    [`${'x'.repeat(88)}:`, `<h3 class="md-section-title">${'x'.repeat(88)}</h3>`],
    [`${'x'.repeat(89)}:`, lead(`${'x'.repeat(89)}:`)],
    ['---', lead('---')],
    ['- a\n• b\n1. c', `<ul class="md-ul">${bullet('a')}${bullet('b')}</ul><ol class="md-ol">${step(1, 'c')}</ol>`],
    ['1. a\n\n2) b', `<ol class="md-ol">${step(1, 'a')}</ol><ol class="md-ol">${step(2, 'b')}</ol>`],
    [
      '***a*** **b** *c*',
      lead('<strong class="md-emphasis-lg">a</strong> <strong class="md-emphasis">b</strong> <em class="md-emphasis-sm">c</em>'),
    ],
    ['0.5 * 70 * 24 mg', lead('0.5 * 70 * 24 mg')],
    ['CYP2C19*2/*3 and CYP2C9 *1/*2', lead('CYP2C19*2/*3 and CYP2C9 *1/*2')],
    ['50×10**9/L to 100×10**9/L **a**', lead('50×10**9/L to 100×10**9/L <strong class="md-emphasis">a</strong>')],
    ['(*مهم*)، `x` _y_ [a](b)', lead('(<em class="md-emphasis-sm">مهم</em>)، `x` _y_ [a](b)')],
  ];
  it.each(blocks)('%s', (markdown, html) => {
    expect(inner(markdown)).toBe(html);
  });

  // The header has three cells, the separator two and the row four. All are filled to four
  // columns, and the second alone is centred.
  it('fills and aligns the columns of tables', () => {
    const cells = (tag: string, ...texts: string[]) =>
      `<tr>${texts.map((text, place) => `<${tag}${place === 1 ? ' style="text-align:center"' : ''}>${text}</${tag}>`).join('')}</tr>`;
    // The helper writes its texts unchanged, so the bold cell is put in afterwards.
    const body = cells('td', '1', '**2**', '3', '4').replace('**2**', '<strong class="md-emphasis">2</strong>');
    // The line after the table has no pipe and so ends it. It is the first paragraph, though not
    // the first block, and therefore the lead.
    expect(inner('| a | b | c |\n|---|:-:|\n| 1 | **2** | 3 | 4 |\nend')).toBe(
      `<div class="md-table-wrap"><table class="md-table"><thead>${cells('th', 'a', 'b', 'c', '')}</thead>` +
        `<tbody>${body}</tbody></table></div>${lead('end')}`,
    );
  });
});

describe('two asterisks', () => {
  // Each row gives the markdown, the texts that must be bold, and the copied text where it differs
  // from the markdown. In "BMI = kg/m**2" the asterisks are a power and stay in the copy, while
  // those around "daily" go.
  const written: [markdown: string, strong: string[], copied?: string][] = [
    ['eGFR = 175 * scr ** -1.154 * age ** -0.203', []],
    ['eGFR = 175 × Scr**-1.154 × (age)**-0.203 در **زنان**', ['زنان'], 'eGFR = 175 × Scr**-1.154 × (age)**-0.203 در زنان'],
    ['Scr **-1.154 * age **-0.203, x**(1/3)', []],
    ['عدد سن**2 + قد**2 برای **همه**', ['همه'], 'عدد سن**2 + قد**2 برای همه'],
    ['نتیجه **h**0.725 * w**0.425** است', ['h**0.725 * w**0.425'], 'نتیجه h**0.725 * w**0.425 است'],
    ['کد `w**h * a**b` و **5 mg**', ['5 mg'], 'کد w**h * a**b و 5 mg'],
    ['دوز**5 mg** و «**10 mg**» و **آسپرین**80 mg', ['5 mg', '10 mg', 'آسپرین'], 'دوز5 mg و «10 mg» و آسپرین80 mg'],
    ['**Warfarin**5 mg, then **daily**, BMI = kg/m**2', ['Warfarin', 'daily'], 'Warfarin5 mg, then daily, BMI = kg/m**2'],
    ['دوز **بزرگسالان: **5 mg', ['بزرگسالان: '], 'دوز بزرگسالان: 5 mg'],
  ];
  it.each(written)('are bold or a power in "%s"', (markdown, strong, copied = markdown) => {
    const page = document.createElement('div');
    page.innerHTML = sanitiseHtml(renderAnswerMarkdown(markdown));
    expect([...page.querySelectorAll('strong')].map(({ textContent }) => textContent)).toEqual(strong);
    // The page keeps backticks and the copy drops them, so they are taken out before both are
    // compared with one text.
    expect([page.textContent.replaceAll('`', ''), markdownToPlainText(markdown)]).toEqual([copied, copied]);
  });
});

describe('directions', () => {
  // Text without letters runs from the right. Eleven Latin letters outweigh ten Persian ones, yet
  // 900 do not outweigh 120, so a plain majority does not decide.
  const samples: [string, string][] = [
    ['123 + 4', 'rtl'],
    [`${'آ'.repeat(10)}${'a'.repeat(11)}`, 'ltr'],
    [`${'آ'.repeat(120)}${'a'.repeat(900)}`, 'rtl'],
  ];
  it.each(samples)('%#', (text, direction) => expect(resolveMessageDirection(text)).toBe(direction));

  it('keeps a Persian line that begins with a drug Persian, its doses in order, and English lines English', () => {
    const page = document.createElement('div');
    const text =
      'پاسخ به پرسش شما درباره دارو\nApixaban را 5 mg دو بار بدهید\nTake with food\n\n3. کراتینین < 1.5 mg/dL\n\n| a | ب |\n|--:|---|\n| 1 | 2 |';
    page.innerHTML = sanitiseHtml(renderMessageHtml(text));
    // The first paragraph is the Persian line that sets the direction of the message. The dose
    // line agrees with it and has no direction of its own; the English line needs one.
    const [, dose, english] = page.querySelectorAll('p');
    expect(dose.dir).toBe('');
    expect(dose.querySelector('bdi')?.textContent).toBe('5 mg');
    expect(english.dir).toBe('ltr');
    expect(page.querySelector('li')?.value).toBe(3);
    // The sign was escaped on its way through, and must still be kept together with the number it
    // belongs to.
    expect(page.querySelector('li bdi')?.textContent).toBe('< 1.5 mg/dL');
    expect(page.querySelector('th')?.style.textAlign).toBe('right');
  });

  it('leads every line, item and cell with Persian in it from the right, and keeps the doses around its remarks apart', () => {
    const page = document.createElement('div');
    const dose = 'Amoxicillin 500 mg هر 8 ساعت, 250 mg for children';
    // Long enough to make the whole message run from the left, so that the lines with Persian have
    // to say otherwise.
    const english = 'Amoxicillin for otitis media. '.repeat(9);
    const text = `${english}\n${dose}\nدرمان pneumonia\n\n- Rest\n- ${dose}\n\n| Dose | Note |\n|---|---|\n| ${dose} | 5 mg |`;
    page.innerHTML = renderMessageHtml(text);
    // Three paragraphs, two items and two cells, in the order of the page. An empty direction
    // means that the line follows the message.
    expect([...page.querySelectorAll('p, li, td')].map((line) => (line as HTMLElement).dir)).toEqual([
      '',
      'rtl',
      'rtl',
      '',
      'rtl',
      'rtl',
      '',
    ]);
    // Amounts are marked in both directions: three in the mixed cell and one in the English cell.
    expect([...page.querySelectorAll('td .measure')].map(({ textContent }) => textContent)).toEqual([
      '500 mg',
      '8 ساعت',
      '250 mg',
      '5 mg',
    ]);
    // The same dose stands in a paragraph, an item and a cell, and must be split alike in each.
    // The Latin runs before and after the Persian remark are isolated; the remark itself is not.
    for (const line of page.querySelectorAll('p:nth-of-type(2), li:last-child, td:first-child')) {
      expect([...line.querySelectorAll('bdi')].map(({ textContent }) => textContent)).toEqual([
        'Amoxicillin 500 mg',
        '250 mg for children',
      ]);
    }
  });
});

describe('markdownToPlainText', () => {
  // A quote loses its mark, but "> 30 mL/min" keeps it, since there it compares. A rule leaves an
  // empty line, "3)" becomes "3.", and a short table row is filled, so "| 1 |" under two columns
  // gives "1 | ".
  const copies: [string, string][] = [
    ['## Title\n- **a**\n3) `b`', 'Title\n\n• a\n3. b'],
    ['x\n| a | **b** |\n|---|:-:|\n| 1 |\n\nend', 'x\n\na | b\n1 | \n\nend'],
    ['> quote\n---\n[text](http://x) snake_case_name 2 * 3 * 4', 'quote\n\ntext snake_case_name 2 * 3 * 4'],
    ['> 30 mL/min: 5 mg\n>= ۳۰: 2.5 mg', '> 30 mL/min: 5 mg\n>= ۳۰: 2.5 mg'],
    ['```pptx-json\n{}\n```', ''],
  ];
  it.each(copies)('%#', (markdown, text) => expect(markdownToPlainText(markdown)).toBe(text));
});
