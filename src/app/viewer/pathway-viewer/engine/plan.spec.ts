/*
 * Checks the Assessment and Plan as HTML and as plain text, then the related content and what a
 * tapped resource link opens. The cases write small manifests through pathwayOf, begin a walk,
 * move it on by choosing links and answering questions, and compare the resulting markup or lines.
 * Choosing and answering hand back the walk to go on with, so each result has to be passed to the
 * next call. The pathway and walk built first serve several cases; the others build trees of their
 * own.
 */
import { readHtml } from '../../../toolkit/html/read-html';
import { buildRelatedContentHtml, resourceBehind } from './related';
import { assessmentPlanText, buildAssessmentPlanHtml } from './plan';
import { pathwayOf, when } from './testing/pathway-of';
import { answerQuestion, beginWalk, choose, questionsOf, type Walk } from './walk';
import { answerKey } from './way';

/**
 * Whatever stands in more is spread last, so a case can add fields such as includeInSummary or
 * decisionSummary.
 */
const drug = (title: string, selectedValue: string, more = {}) => ({ title, selectedValue, ...more });
/**
 * Two folds, of which the second alone names the disclaimer: the first has to stay in the plan
 * while the second moves below the medicines. The double space checks that the words are found
 * whatever space stands between them.
 */
const disclaimer =
  '<details><summary>More</summary>Other</details><details data-default-collapse="true"><summary>Medication  Disclaimer</summary>Check.</details>';

/**
 * Found by the word in its title, as it has no resourceType.
 */
const abbreviations = { title: 'utd-abbreviation', content: '<p>INR: ratio</p>' };

/**
 * The first step tries three summaries: one that splits into two paragraphs, one that lacks a
 * value and one whose formula is false. The second step repeats "Known" in lower case, which must
 * not give a second item. In the order set nothing connects to n, so its text must not appear.
 */
const pathway = pathwayOf(
  {
    start: {
      summary: ['<p>Severe: $(severe)</p><p>Known</p>', '<p>Lost: $(nowhere)</p>', { content: 'Shut', formula: '1 == 2' }],
      variable: 'severe',
      ways: [
        ['drugs', 'Yes'],
        ['drugs', 'No'],
      ],
    },
    drugs: {
      summary: ['<p>known</p>'],
      shows: [
        {
          flow: [
            {
              id: 'a',
              type: 'radio',
              variable: 'place',
              options: [drug('Home', '1', { includeInSummary: false }), drug('Ward', '2')],
            },
            {
              id: 'b',
              type: 'radio',
              variable: 'drug',
              options: [drug('<a tf-resource-id="x">Apixaban</a> <b>5 mg</b>', '1'), drug('Eplerenone', '2')],
            },
            { id: 'i', type: 'info', text: `Na &lt;130, K &gt;5.5 ${disclaimer}` },
            { id: 'n', type: 'info', text: 'Not reached' },
          ],
          connections: [
            ['start', 'a'],
            ['a', 'b'],
            ['b', 'i'],
          ],
        },
      ],
    },
  },
  { resources: [abbreviations] },
);

/**
 * Takes the way labelled No, then answers the questions in the order in which the ids are given.
 * The numbers are places in the options, so { a: 0, b: 0 } means Home and Apixaban.
 */
function walked(answers: Record<string, number>): Walk {
  let walk = choose(pathway, beginWalk(pathway) as Walk, 'start>1');
  for (const [id, place] of Object.entries(answers)) {
    // Looked up in the walk as the previous answer left it. An id that is not asked at that moment
    // makes the destructuring throw, which fails the case at once.
    const { setId, node } = questionsOf(walk).find((question) => question.node.id === id)!;
    walk = answerQuestion(pathway, walk, answerKey(setId, node), [place]);
  }
  return walk;
}

describe('the assessment and plan', () => {
  it('names the chosen medicines, the way taken, and what was seen', () => {
    const plan = readHtml(buildAssessmentPlanHtml(pathway, walked({ a: 0, b: 0 }))).body;
    const textsOf = (selector: string) => [...plan.querySelectorAll(selector)].map((element) => element.innerHTML);
    // Home is missing because its includeInSummary is false. The link around Apixaban is unwrapped
    // while the bold markup stays.
    expect(textsOf('.pathway-ap-meds li')).toEqual(['Apixaban <b>5 mg</b>']);
    expect(textsOf('.pathway-ap-summary-text')).toEqual(['<p>Severe: No</p>', '<p>Known</p>']);
    // textContent puts nothing between elements, hence "MoreOther" for the summary and body of the
    // fold that stays.
    expect(plan.querySelector('.pathway-ap-plan-body')!.textContent).toBe('Na <130, K >5.5 MoreOther');
    expect(plan.querySelector('.pathway-ap-disclaimer')!.textContent).toBe('Medication  DisclaimerCheck.');
    // The abbreviations are there too, but their part has an empty heading and brings its own fold
    // instead.
    expect(textsOf('.pathway-ap-heading')).toEqual(['Medications', 'Summary']);
  });

  it('says that no medicine is chosen, without a disclaimer', () => {
    const html = buildAssessmentPlanHtml(pathway, walked({}));
    expect(html).toContain('No medication selected yet.');
    expect(html).not.toMatch(/disclaimer/i);
  });

  it('does not ask for a medicine where none can be chosen', () => {
    // The hint depends on a question that takes one option, and tick boxes are not of that kind.
    const boxes = { id: 'm', type: 'multi', options: [{ title: 'Give a binder', variable: 'binder', selectedValue: '1' }] };
    const ticks = pathwayOf({ start: { shows: [{ flow: [boxes] }] } });
    expect(buildAssessmentPlanHtml(ticks, beginWalk(ticks) as Walk)).not.toContain('No medication');
  });

  it('is copied whole, notes included, line by line', () => {
    // The notes lose the space around them but keep the indent of their second line. Their $(drug)
    // and tags come out as typed, because notes are neither filled in nor read as HTML.
    const text = assessmentPlanText(pathway, walked({ a: 1, b: 1 }), ' Na <130, 10⁹/L\n  $(drug) & <b>rest</b> ');
    expect(text.split('\n')).toEqual([
      'Medications',
      'Ward',
      'Eplerenone',
      'Medication Disclaimer',
      'Check.',
      '',
      'Summary',
      'Severe: No',
      'Known',
      'Na <130, K >5.5',
      'More',
      'Other',
      '',
      'Abbreviations',
      'INR: ratio',
      '',
      'Clinician Notes',
      'Na <130, 10⁹/L',
      '  $(drug) & <b>rest</b>',
    ]);
  });

  it('takes what the chosen options decide in place of the texts, only from questions that are shown', () => {
    // Both questions share a variable and a value, so nothing but their place in the flow can tell
    // the wrong advice from the right one.
    const decide = (id: string, advice: string) => ({
      id,
      type: 'radio',
      variable: 'drug',
      options: [drug('One', '1', { decisionSummary: advice })],
    });
    const flow = [
      { id: 'f', type: 'if', expression: '1 == 1' },
      decide('no', 'Wrong'),
      decide('yes', '<p>Right</p>'),
      { id: 'i', type: 'info', text: 'Text' },
    ];
    // A true condition leaves through port 1, so "yes" is asked and "no" is passed by.
    const connections = [
      ['start', 'f'],
      ['f.0', 'no'],
      ['f.1', 'yes'],
      ['yes', 'i'],
    ] as const;
    // The condition of the way is false, which keeps the walk on this step after the answer.
    const forked = pathwayOf({ ask: { shows: [{ flow, connections }], ways: [['ask', when('1 == 2')]] } });
    const start = beginWalk(forked) as Walk;
    const [{ setId, node }] = questionsOf(start);
    const html = buildAssessmentPlanHtml(forked, answerQuestion(forked, start, answerKey(setId, node), [0]));
    expect(html).toContain('<p>Right</p>');
    expect(html).not.toMatch(/Wrong|Text/);
  });

  const weigh = { id: 'w', type: 'input', variable: 'weight' };
  // The name serves both as the id of the node and as the variable that its expression sets.
  const compute = (name: string, sum: string) => ({ id: name, type: 'function', expression: `$(${name}) = ${sum}` });
  // Answers the first question asked, which suffices for trees whose forms ask for nothing but the
  // weight.
  const typed = (tree: typeof pathway, walk: Walk, text: string) => {
    const [{ setId, node }] = questionsOf(walk);
    return answerQuestion(tree, walk, answerKey(setId, node), text);
  };

  it('corrects what earlier steps computed from the same form', () => {
    const calculator = [weigh, compute('dose', '$(weight) * $(factor)')];
    // The third step links to first_set0, the order set of the first step, so the same weight can
    // be typed again two steps later.
    const tree = pathwayOf({
      first: {
        variable: 'factor',
        shows: [{ flow: calculator }],
        summary: ['$(dose) mg for $(weight) kg'],
        ways: [['between', 'On']],
      },
      between: {
        shows: [{ flow: [compute('rate', '$(weight) / 10')] }],
        summary: ['$(rate) ml/h'],
        ways: [['again', 'On']],
      },
      again: { shows: [{ flow: [], link: { to: 'first_set0' } }] },
      half: { extension: { type: 'orderset', nodes: [{ type: 'select', options: [{ title: '0.5', variable: 'factor' }] }] } },
    });
    let walk = typed(tree, beginWalk(tree) as Walk, '700');
    walk = choose(tree, choose(tree, walk, 'first>0'), 'between>0');
    // With 700 typed first, the second step computes 700 / 10 = 70.
    expect(assessmentPlanText(tree, walk, '')).toContain('70 ml/h');
    const plan = assessmentPlanText(tree, typed(tree, walk, '70'), '');
    // Typing 70 in the third step reaches back: the dose becomes 70 * 0.5 = 35 and the rate 70 /
    // 10 = 7, although both belong to steps already left.
    expect(plan).toContain('35 mg for 70 kg\n7 ml/h');
  });

  it('leaves out whole what lacks a result, and keeps advice apart that has no paragraphs', () => {
    const text = (id: string, words: string) => ({ id, type: 'info', text: words });
    const flow = [
      weigh,
      compute('rate', '10 / $(weight)'),
      compute('dose', '$(rate) * 0.5'),
      { id: 't', type: 'text', variable: 'advice', value: 'Run $(rate) ml/h' },
      ...[text('a', 'Stop metformin'), text('b', 'Insulin 10 units'), text('c', 'Dose $(dose) mg'), text('d', '$(advice)')],
    ];
    const tree = pathwayOf({ ask: { shows: [{ flow }], summary: ['Rate $(rate) ml/h', 'Weight $(weight)'] } });
    const planFor = (weight: string) => assessmentPlanText(tree, typed(tree, beginWalk(tree) as Walk, weight), '');
    // 10 / 0 gives no result, so the rate, the dose computed from it and the advice that quotes it
    // all drop out. The weight stays, because 0 is an answer.
    expect(planFor('0').split('\n')).toEqual(['Summary', 'Weight 0', 'Stop metformin', 'Insulin 10 units']);
    // Here the rate is 10 / 5 = 2 and the dose 2 * 0.5 = 1. The texts have no paragraphs of their
    // own, yet each must start a new line.
    expect(planFor('5')).toContain('Insulin 10 units\nDose 1 mg\nRun 2 ml/h');
  });

  it('says when there is nothing to say', () => {
    // A step without summaries, order sets or abbreviations yields no part at all, which brings up
    // the fallback sentence.
    const empty = pathwayOf({ ask: {} });
    expect(assessmentPlanText(empty, beginWalk(empty) as Walk, '')).toBe('No assessment summary is available for this step.');
  });
});

describe('links of a pathway', () => {
  // The resources stand under a to e here, but links find them by their resourceId or id, such as
  // "leaf" or "law".
  const { resources, resourcesByKey } = pathwayOf(
    { ask: {} },
    {
      resources: {
        a: { id: 1, resourceType: 'section', title: 'x-patient-education-y', content: '<a tf-resource-id="leaf">old</a>' },
        b: { resourceId: 'leaf', title: 'Leaflet <5', content: '<p>K &lt;5</p>' },
        c: { id: 'other', resourceType: 'utd-pathway', contentId: '7002', title: 'High potassium' },
        d: { id: 'law', text: 'Law', content: 'Read $( g_disclaimer )' },
        e: { id: 'bare', text: 'K <5' },
      },
    },
  );
  // Keeps the nodes of the shared pathway and swaps in these resources.
  const linked = { ...pathway, resources, resourcesByKey };

  it('have the names of what they lead to in the related content', () => {
    // The section is recognised by a marker in the middle of its title, and the words "old" give
    // way to the title of the leaflet.
    const [heading, link] = readHtml(buildRelatedContentHtml(linked)).body.children;
    expect([heading.textContent, link.textContent, link.getAttribute('role')]).toEqual([
      'Patient Education',
      'Leaflet <5',
      'button',
    ]);
    // The shared pathway has a single resource, and it is not a section.
    expect(buildRelatedContentHtml(pathway)).toContain('No related content is available for this pathway offline.');
  });

  // In turn: a note with its own content, another pathway, a resource with nothing but a text, a
  // key that no resource has, and a link without a key.
  it.each([
    ['<a tf-resource-id="leaf">x</a>', { title: 'Leaflet <5', html: '<p>K &lt;5</p>', kind: '' }],
    ['<a data-tf-resource-id="other">x</a>', { contentId: '7002', title: 'High potassium' }],
    ['<a tf-resource-id="bare">x</a>', { title: 'K <5', html: '<p>K &lt;5</p>', kind: '' }],
    [
      '<a tf-resource-id="gone"> Note </a>',
      { title: 'Note', html: '<p>Resource details are unavailable offline.</p>', kind: '' },
    ],
    ['<a class="tf-info-popup">x</a>', null],
  ])('%s', (html, expected) => {
    expect(resourceBehind(linked, readHtml(html).body.firstElementChild!)).toEqual(expected);
  });

  it('lead to the publisher’s disclaimer', () => {
    const link = readHtml('<a tf-resource-id="law">x</a>').body.firstElementChild!;
    // The title "Law" does not make it a disclaimer; the placeholder in its content does, even
    // with spaces inside the brackets.
    expect(resourceBehind(linked, link)).toMatchObject({ kind: 'disclaimer', html: expect.stringContaining('limited summary') });
  });
});
