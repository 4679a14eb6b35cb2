/*
 * Checks the way from the HTML of a topic to its tabs: the cutting into sections, the model built
 * from them and the order in which its tabs are shown. Small builders write the HTML, and results
 * are reduced to titles, labels and plain text before they are compared. The words of the titles
 * matter, since they decide whether a topic counts as a drug.
 */
import { splitTopicSections } from './topic-sections';
import { buildTopicModel } from './topic-model';
import { orderedTabsOf, tabsOf } from './tab-order';

const anchor = (level: 1 | 2 | 3, title: string, id = '') =>
  `<p class="headingAnchor" id="${id}"><span class="h${level}">${title}</span></p>`;
/**
 * Its 63 characters exceed both values of `shortestBullet`, 40 and 22, so it is long enough for a
 * bullet in either kind of topic.
 */
const text = 'Give 500 mg by mouth twice daily for five days, and look again.';
const para = `<p>${text}</p>`;
/**
 * The text behind `#topicText` must not turn up in a result: `topicRootOf` leaves it out.
 */
const topic = (...parts: string[]) => `<div id="topicText">${parts.join('\n')}</div><div>outside</div>`;

const plain = (html: string) =>
  html
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
const cut = (html: string) => splitTopicSections(html).map(({ title, html: body }) => [title, plain(body)]);

describe('splitTopicSections', () => {
  // A lone title is dropped only if at least two headings follow, all of a lower level, and it has
  // no text of its own. The lead still ends at that title, so "Topic" is missing from the Overview
  // as well. Repeated headings stay because their texts differ.
  it.each<[what: string, html: string, sections: [title: string, text: string][]]>([
    [
      'headings of a topic',
      topic(anchor(1, 'A &mdash; '), para, anchor(1, 'B'), '<p>b</p>'),
      [
        ['A', text],
        ['B', 'b'],
      ],
    ],
    [
      'sub-headings, also directly under their heading',
      topic(
        anchor(1, 'At home'),
        anchor(2, 'Adults'),
        '<p>1 g</p>',
        anchor(2, 'Children'),
        '<p>15 mg/kg</p>',
        anchor(1, 'In hospital'),
        '<p>2 g</p>',
      ),
      [
        ['At home', 'Adults 1 g Children 15 mg/kg'],
        ['In hospital', '2 g'],
      ],
    ],
    [
      'a lone title over all others',
      topic(anchor(1, 'Topic'), anchor(2, 'A'), '<p>a</p>', anchor(2, 'B'), '<p>b</p>'),
      [
        ['A', 'a'],
        ['B', 'b'],
      ],
    ],
    [
      'loose headings',
      topic(
        '<p><span class="h1">Indications</span></p><p>Pain</p>',
        '<p><span class="h1">Contraindications</span></p><p>Asthma</p>',
      ),
      [
        ['Indications', 'Pain'],
        ['Contraindications', 'Asthma'],
      ],
    ],
    [
      'text that runs on behind its heading',
      topic('<p class="headingAnchor"><span class="h1">Dose</span> 5 mg</p><p>daily</p>', anchor(1, 'B'), '<p>b</p>'),
      [
        ['Dose', '5 mg daily'],
        ['B', 'b'],
      ],
    ],
    [
      'parts of a monograph that hold their text, or only their heading',
      '<div id="lexi-content-ref-dose"><h2>Dosing</h2><p>5 mg</p></div><h2 id="lexi-content-ref-kidney">Contraindications in kidney disease, all of them</h2><p>eGFR below 30</p>',
      [
        ['Dosing', '5 mg'],
        ['Contraindications in kidney disease, all of them', 'eGFR below 30'],
      ],
    ],
    [
      'a part of a monograph that only its id names',
      '<div id="lexi-content-ref-boxed_warning"><p>Never by vein</p></div><div id="lexi-content-ref-dose"><p>5 mg</p></div>',
      [
        ['boxed warning', 'Never by vein'],
        ['dose', '5 mg'],
      ],
    ],
    [
      'repeated headings with other doses',
      topic(anchor(1, 'Dose'), '<p>1 g</p>', anchor(1, 'Dose'), '<p>2 g</p>'),
      [
        ['Dose', '1 g'],
        ['Dose', '2 g'],
      ],
    ],
    [
      'what stands before the first heading',
      topic(para, anchor(1, 'Topic'), anchor(2, 'A'), '<p>a</p>', anchor(2, 'B'), '<p>b</p>'),
      [
        ['Overview', text],
        ['A', 'a'],
        ['B', 'b'],
      ],
    ],
    ['no headings', topic(para), [['Overview', text]]],
    [
      'headings within a table',
      topic('<table><tr><td><p><span class="h2">Dose</span></p></td><td>5 mg</td></tr></table>'),
      [['Overview', 'Dose 5 mg']],
    ],
    ['nothing', '', []],
  ])('cuts %s', (_, html, sections) => expect(cut(html)).toEqual(sections));
});

describe('buildTopicModel', () => {
  const tabs = (html: string, title = 'Topic') =>
    buildTopicModel(title, html).tabs.map(({ id, label, sourceTitle }) => [id, label, sourceTitle]);

  it('gives each kind one tab, each treatment and other heading its own', () => {
    // "INTRODUCTION" fits no rule but the last. As no heading here is a quick answer, the first
    // extra takes that place.
    const titles = [
      'INTRODUCTION',
      'DIAGNOSIS',
      'CAUSES',
      'TREATMENT',
      'TREATMENT IN CHILDREN',
      'Diagnostic criteria',
      'REFERENCES',
      'Causes',
    ];
    // The number before the text keeps "CAUSES" and "Causes" apart: titles are compared without
    // case, so with equal texts the second would be dropped as repeated and no id would end in
    // "-2".
    expect(tabs(topic(...titles.map((title, place) => anchor(1, title) + `<p>${place} ${text}</p>`)))).toEqual([
      ['quick', 'Quick answer', 'INTRODUCTION'],
      ['diagnosis', 'Diagnosis', 'DIAGNOSIS; Diagnostic criteria'],
      ['treatment-treatment', 'Treatment', 'TREATMENT'],
      ['treatment-treatment-in-children', 'Treatment In Children', 'TREATMENT IN CHILDREN'],
      ['extra-causes', 'Causes', 'CAUSES'],
      ['extra-causes-2', 'Causes', 'Causes'],
    ]);
  });

  it('keeps the headings of joined sections over their texts', () => {
    const dosing = (title: string, dose: string) =>
      anchor(1, title) + `<p>Give ${dose} by mouth every eight hours for a week.</p>`;
    // Three clinical headings outweigh the two on dosing. Without them the topic would count as a
    // monograph, and its doses would not be joined in one tab.
    const clinical = ['SUMMARY', 'DIAGNOSIS', 'TREATMENT'].map((title) => anchor(1, title) + para);
    const doses = [dosing('DOSING IN ADULTS', '1 g'), dosing('DOSING IN CHILDREN', '15 mg/kg')];
    const { tabs } = buildTopicModel('Topic', topic(...clinical, ...doses));
    const drugs = tabs.find(({ id }) => id === 'drugs')!;
    expect(plain(drugs.html)).toMatch(/^Dosing In Adults Give 1 g .* Dosing In Children Give 15 mg\/kg/);
    expect(drugs.bullets.map(({ heading, text }) => [heading, text.slice(0, 9)])).toEqual([
      ['Dosing In Adults', 'Give 1 g '],
      ['Dosing In Children', 'Give 15 m'],
    ]);
  });

  it('answers with the first section where nothing else is a quick answer, never with the sources', () => {
    const html = topic(anchor(1, 'TREATMENT'), para, anchor(1, 'REFERENCES'), para);
    expect(tabs(html)).toEqual([
      ['quick', 'Quick answer', 'TREATMENT'],
      ['treatment-treatment', 'Treatment', 'TREATMENT'],
    ]);
    // Without headings the topic is one section called Overview, which the first rule labels
    // "Quick answer"; the mapping puts that label in place of the middle value.
    expect(tabs(topic(para))).toEqual([['quick', 'Overview', 'Overview']].map(([id, , source]) => [id, 'Quick answer', source]));
    expect(tabs('')).toEqual([]);
  });

  const warning = 'Tendons may tear. '.repeat(40).trim();
  // USES and DOSE are two drug headings against no clinical one, so both topics are monographs. In
  // the first the warning is a lead, recognised by its own words; in the second it is a section
  // that is brought to the front.
  it.each([
    [
      'before the first heading',
      topic(`<p>US Boxed Warning</p><p>${warning}</p>`, anchor(1, 'USES'), para, anchor(1, 'DOSE'), para),
    ],
    [
      'under a later heading',
      topic(anchor(1, 'USES'), para, anchor(1, 'DOSE'), para, anchor(1, 'BOXED WARNING'), `<p>${warning}</p>`),
    ],
  ])('begins the quick answer with a whole boxed warning that stands %s', (_, html) => {
    const [quick] = buildTopicModel('Drug', html).tabs;
    expect([quick.id, quick.label]).toEqual(['quick', 'Boxed warning · Uses']);
    expect(plain(quick.html)).toMatch(/^(US )?Boxed Warning Tendons may tear\..* Uses Give 500 mg/);
    // The line "US Boxed Warning" is left out of the bullet. Case is ignored because the lead's
    // title is "Boxed warning", while the shouted heading becomes "Boxed Warning".
    expect(quick.bullets.map(({ text, flag, heading }) => [text, flag, heading])).toEqual([
      [warning, true, expect.stringMatching(/^boxed warning$/i)],
      [text, false, 'Uses'],
    ]);
  });

  it('keeps a monograph in its order, for experienced readers too but for the exam', () => {
    // Three of the four titles hold drug terms. "HOW IT WORKS" holds none, but it comes first and
    // so becomes the quick tab.
    const model = buildTopicModel(
      'Drug',
      topic(...['HOW IT WORKS', 'DOSE IN ADULTS', 'CONTRAINDICATIONS', 'INTERACTIONS'].map((title) => anchor(1, title) + para)),
    );
    expect(model.tags).toEqual(['Drug']);
    const order = ['quick', 'extra-dose-in-adults', 'extra-contraindications', 'extra-interactions'];
    expect(tabsOf(model).map(({ id }) => id)).toEqual([...order, 'exam']);
    // The tabs behind the quick one are of kind extra, which `seniorOrder` puts last, so the exam
    // moves ahead of them while they keep their order.
    expect(orderedTabsOf(model, true).map(({ id }) => id)).toEqual(['quick', 'exam', ...order.slice(1)]);
  });
});
