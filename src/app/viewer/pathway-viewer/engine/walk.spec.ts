/*
 * Drives pathways built on the spot through the engine as a clinician would and compares what then
 * stands on the screen. A small driver holds the present walk, looks up questions by node id and
 * choices by label, and puts the engine's result in the walk's place after every action. Its
 * actions return the driver, so a chain reads as a series of clicks, and each link starts from the
 * state that the one before left. The tests go from moving between steps, over order sets and
 * answers shared under one name, to what a step displays and how a manifest is read.
 */
import { textValue } from './formula-context';
import { formatLastUpdatedLabel, readPathway, resolveStartNodeId, type Pathway, type PathwayNode } from './manifest';
import { buildAssessmentPlanHtml } from './plan';
import { pathwayOf, when } from './testing/pathway-of';
import { shouldShowNodeTitle, viewStep } from './view';
import {
  answerQuestion,
  beginWalk,
  choose,
  finishAnswer,
  goBackStep,
  orderSetNext,
  orderSetReset,
  questionsOf,
  tapBox,
  typeAnswer,
  type Walk,
} from './walk';
import type { Answer } from './walk-order-set';
import { answerKey, formulaContext } from './way';

/** Walks as the page does, by what stands on the screen. */
class Walker {
  /**
   * The getters read this field anew each time, so inside one `expect` array the order of the
   * elements matters: an action in an early element changes what the later ones see.
   */
  walk: Walk;

  constructor(private readonly pathway: Pathway) {
    // The cast is not checked at run time, so a test has to pass a pathway with which a walk can
    // begin.
    this.walk = beginWalk(pathway) as Walk;
  }

  get at() {
    return this.walk.nodeId;
  }
  get view() {
    return viewStep(this.pathway, this.walk);
  }
  /**
   * Node ids in the order of the screen. Ids may repeat between sets, and so only the answer key,
   * made with the set's id, tells such questions apart.
   */
  get questions() {
    return questionsOf(this.walk).map(({ node }) => node.id);
  }
  get labels() {
    return this.view.choices.map(({ labelHtml }) => labelHtml);
  }
  /**
   * Reads a name as the formulas of the present step get it. The tests expect an empty string
   * where a name has no value, for example after its question has disappeared.
   */
  value = (name: string) => textValue(formulaContext(this.pathway, this.walk), name);

  private keyOf(id: string) {
    // Finds only questions that are on the screen now. A hidden or misspelt id makes the
    // destructuring throw and so fails the test, and of two questions with the same id the first
    // one is taken.
    const { setId, node } = questionsOf(this.walk).find((question) => question.node.id === id)!;
    return answerKey(setId, node);
  }
  /**
   * A finished answer: its consequences apply at once, and the walk may leave the present step
   * because of it.
   */
  answer(id: string, answer: Answer) {
    this.walk = answerQuestion(this.pathway, this.walk, this.keyOf(id), answer);
    return this;
  }
  /**
   * `place` is the position among the options of this question, so the same number can mean
   * another risk in another step.
   */
  toggle(id: string, place: number) {
    this.walk = tapBox(this.pathway, this.walk, this.keyOf(id), place);
    return this;
  }
  /**
   * An answer still being typed. It changes values at once, but the walk stays at its step and the
   * field stays visible until `finish` is called.
   */
  type(id: string, text: string) {
    this.walk = typeAnswer(this.pathway, this.walk, this.keyOf(id), text);
    return this;
  }
  finish() {
    this.walk = finishAnswer(this.pathway, this.walk);
    return this;
  }
  choose(label: string) {
    // The label has to match the choice's HTML exactly. A way that is shut is not among the
    // choices, so choosing it throws.
    const { linkId } = this.view.choices.find(({ labelHtml }) => labelHtml === label)!;
    this.walk = choose(this.pathway, this.walk, linkId);
    return this;
  }
  /**
   * May leave the walk where it is, when questions are open or no way leads on; tests therefore
   * compare `at` afterwards.
   */
  next() {
    this.walk = orderSetNext(this.pathway, this.walk);
    return this;
  }
  reset() {
    this.walk = orderSetReset(this.pathway, this.walk);
    return this;
  }
  back() {
    this.walk = goBackStep(this.pathway, this.walk);
    return this;
  }
}

/**
 * Shared by many tests, which spread it under another id or variable instead of changing it.
 * Together with `dose` it gives easy numbers: 70 becomes 35, and 700, the typing error, becomes
 * 350.
 */
const weight = { id: 'w', type: 'input', variable: 'weight' };
const dose = { id: 'd', type: 'function', expression: '$(dose) = $(weight) * 0.5' };
/**
 * Every option is worth 1, so a test that uses these can tell them apart by place or title, but
 * not by value.
 */
const options = (...titles: string[]) => titles.map((title) => ({ title, selectedValue: '1' }));

describe('a walk', () => {
  // Yes and No lead to the same step, so the step alone cannot say what was chosen; the way taken
  // has to be remembered.
  it('remembers which of two ways to one step was taken, also after a step back', () => {
    const walker = new Walker(
      pathwayOf({
        ask: { variable: 'bleeds', ways: [['next', 'Yes'], ['next', 'No'], ['next']] },
        next: { ways: [['last', 'On']] },
        last: {},
      }),
    );
    // A way without a title is still offered, here under a label of the engine's own.
    expect(walker.labels).toEqual(['Yes', 'No', 'Start Pathway']);
    walker.choose('No').choose('On').back();
    expect([walker.at, walker.value('bleeds')]).toEqual(['next', 'No']);
    walker.back();
    expect(walker.value('bleeds')).toBe('');
    // Label and value differ for an untitled way: the button says Start Pathway, but the variable
    // receives Continue.
    expect(walker.choose('Start Pathway').value('bleeds')).toBe('Continue');
  });

  it('keeps no dose, answer or label of a way that was left', () => {
    const walker = new Walker(
      pathwayOf({
        ask: {
          variable: 'way',
          ways: [
            ['drug', 'Treat'],
            ['wait', 'Wait'],
          ],
        },
        drug: { shows: [{ flow: [weight, dose] }], ways: [['end', when('$(dose) > 0')]] },
        wait: { ways: [['end', 'On']] },
        end: {},
      }),
    );
    walker.choose('Treat').answer('w', '70').next();
    // Half of 70 is 35, which opens the way with `$(dose) > 0`, so Next alone reaches the end.
    expect([walker.at, walker.value('dose')]).toEqual(['end', '35']);
    walker.back().back().choose('Wait').choose('On');
    // The same last step is reached by the other way. The drug step is no longer in the history,
    // so neither its weight nor its dose counts, and `way` holds the new choice.
    expect([walker.at, walker.value('dose'), walker.value('weight'), walker.value('way')]).toEqual(['end', '', '', 'Wait']);
    // The answers wait for their question to come back.
    walker.back().back().choose('Treat');
    // Nothing was typed again: the kept 70 fills the field as soon as its step returns, and the
    // dose is computed from it anew.
    expect([walker.view.orderSetBlocks[0].value, walker.value('dose')]).toEqual(['70', '35']);
  });

  it('counts only the last visit of a step that was reached twice', () => {
    const walker = new Walker(
      pathwayOf({
        ask: { shows: [{ flow: [weight, dose] }], ways: [['check', when()]] },
        check: {
          ways: [
            ['ask', 'Again'],
            ['end', 'Right'],
          ],
        },
        end: {},
      }),
    );
    walker.answer('w', '700').next().choose('Again').answer('w', '').next();
    // The emptied field holds the walk at the step. The 350 computed on the first visit must not
    // show through, or a dose would stand there without a weight.
    expect([walker.at, walker.value('dose')]).toEqual(['ask', '']);
    expect(walker.answer('w', '70').next().choose('Right').value('dose')).toBe('35');
  });

  it.each([
    ['۷٫۲', '7.2'],
    ['6,2', '6.2'],
    ['1/2', '1/2'],
    ['120/80', '120/80'],
    ['6.2 mmol/L', '6.2 mmol/L'],
    ['دکتر ۷', 'دکتر ۷'],
  ])('reads %s in a field for any words as %s', (typed, value) => {
    // The way to `same` opens only if the formula sees exactly the expected value; otherwise the
    // second way leads to `other`. So the test covers what formulas compare as well as what is
    // stored.
    const ways = [['same', when(`$(note) == "${value}"`)] as const, ['other', when()] as const];
    const ask = { shows: [{ flow: [{ id: 'n', type: 'textinput', variable: 'note' }] }], ways };
    const walker = new Walker(pathwayOf({ ask, same: {}, other: {} }));
    walker.answer('n', typed).next();
    expect([walker.at, walker.value('note')]).toEqual(['same', value]);
  });

  // A name needs a number field when it is calculated with or compared by size, directly or
  // through a name that copies it, as `high` does. Equality with 5.5 is not enough, since words
  // can be equal too, and a name inside a quoted text is not calculated with. Comparisons escaped
  // as HTML and spaces inside the brackets count as well.
  it.each<[string, Partial<PathwayNode>, object[]]>([
    ['input', when('$(k) > 5.5'), []],
    ['input', when('$(sex) == Man and (5.5&lt;=$( k ))'), []],
    ['input', when('$(sex) > $(k)'), []],
    ['input', {}, [{ id: 'f', type: 'function', expression: '$(dose) = 2 * $(k)' }]],
    ['input', {}, [{ id: 'f', type: 'if', expression: '$(k) < 3' }]],
    ['input', {}, [{ id: 'f', type: 'decision', options: [{ value: '$(k) < 3' }] }]],
    ['input', when('$(high) > 5.5'), [{ id: 'f', type: 'function', expression: '$(high) = $(k)' }]],
    ['input', when('$(high) > 5.5'), [{ id: 'f', type: 'text', variable: 'high', value: '<p>$(k)</p>' }]],
    ['textinput', when('$(k) == 5.5 or $(age) > 65'), [{ id: 'f', type: 'function', expression: '$(copy) = $(k)' }]],
    ['textinput', when('$(said) != 1'), [{ id: 'f', type: 'function', expression: '$(said) = "$(k) > 2 * 3"' }]],
  ])('asks by an %s where %j and %j read the answer', (type, link, more) => {
    // The question is declared as a text field in every row, so an `input` in the result comes
    // from the formulas that read it.
    const flow = [{ id: 'k', type: 'textInput', variable: 'k' }, ...(more as Record<string, unknown>[])];
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow }], ways: [['end', link]] }, end: {} }));
    expect(questionsOf(walker.walk)[0].node.type).toBe(type);
  });

  it('leaves a way to which a corrected answer does not lead', () => {
    // Links to the very set of the first step instead of a copy, so that the weight can be changed
    // from a later step under the same answer key.
    const again = { flow: [], link: { to: 'ask_set0' } };
    const walker = new Walker(
      pathwayOf({
        ask: { shows: [{ flow: [weight, dose] }], ways: [['sort', when('$(weight) > 0')]] },
        sort: {
          ways: [
            ['heavy', when('$(weight) > 150')],
            ['usual', when()],
          ],
        },
        heavy: { shows: ['400 mg', again], ways: [['ask', 'Weigh again']] },
        usual: { shows: ['100 mg', again] },
      }),
    );
    walker.answer('w', '700').next().type('w', '70');
    // With 70 the way to `heavy` is no longer open, but the step stays while the number is being
    // typed; only `finish` moves the walk to `usual`.
    expect(walker.at).toBe('heavy');
    expect([walker.finish().at, walker.value('dose')]).toEqual(['usual', '35']);
    // An empty weight shuts even the first way, `$(weight) > 0`, and so the walk falls back to
    // `ask`. With 180 it passes `sort` by itself and ends in `heavy`.
    expect([walker.answer('w', '').at, walker.answer('w', '180').next().at]).toEqual(['ask', 'heavy']);
    // Weighed anew after what was done, and not corrected.
    walker.choose('Weigh again').answer('w', '140');
    // The stops passed are ask, sort, heavy, ask and sort, which makes 5. Had 140 been taken for a
    // correction of the first visit, `heavy` would have gone and only ask and sort would remain.
    expect([walker.at, walker.next().at, walker.walk.history.length]).toEqual(['ask', 'usual', 5]);
  });

  it('goes on by itself to the next question, and back to the last one', () => {
    const walker = new Walker(
      pathwayOf({
        first: { ways: [['start', when()]] },
        start: { shows: [{ flow: [weight] }], ways: [['pass', when('$(weight) > 1')]] },
        pass: {
          shows: ['<p>Text</p>'],
          ways: [
            ['pass2', when('$(weight) < 1')],
            ['pass2', when()],
          ],
        },
        pass2: { ways: [['age', when()]] },
        age: { shows: [{ flow: [{ id: 'a', type: 'input', variable: 'age' }] }], ways: [['circle', when()]] },
        circle: { ways: [['circle2', when()]] },
        circle2: { ways: [['circle', when()]] },
      }),
    );
    // The first step asks nothing and is passed at once. It counts for the step number, but there
    // is no step with a question or choice to go back to.
    expect([walker.at, walker.view.progressLabel, walker.view.canGoBackStep]).toEqual(['start', 'Step 2', false]);
    walker.answer('w', '70').next().answer('a', '50');
    // From `start` the walk runs through `pass`, whose first way is shut because 70 is not below
    // 1, and through `pass2`. Those two count as well, so `age` is step 5.
    expect([walker.at, walker.view.progressLabel]).toEqual(['age', 'Step 5']);
    // Known answers do not lead past their question.
    expect(walker.back().next().at).toBe('age');
    // The two circle steps lead to each other without asking anything. The walk has to notice the
    // repetition and stop, or it would never end.
    expect(walker.next().at).toBe('circle');
    expect(walker.back().at).toBe('age');
  });

  it('never moves by itself where a way can be chosen, and offers the open ones', () => {
    const walker = new Walker(
      pathwayOf({
        ask: {
          ways: [
            ['a', { ...when('1 == 1'), title: 'Open' }],
            ['b', { ...when('1 == 2'), title: 'Shut' }],
            ['gone', 'x'],
            ['via', 'Mine'],
          ],
        },
        via: { type: 'contentLink', to: 'b' },
        a: {},
        b: {},
      }),
    );
    // `Open` has a formula that holds, yet it is not followed by itself because `Mine` is for the
    // user to choose. `Shut` is left out for its formula, and `x` because its target does not
    // exist.
    expect([walker.at, walker.labels]).toEqual(['ask', ['Open', 'Mine']]);
    // The way points to a link node, and the walk lands on the step behind it.
    expect(walker.choose('Mine').at).toBe('b');
    expect([walker.view.showTerminalActions, walker.back().at]).toEqual([true, 'ask']);
  });
});

describe('an order set', () => {
  it('follows and remembers the option, not its value', () => {
    const drug = { id: 'q', type: 'radio', variable: 'drug', options: options('Apixaban', 'Edoxaban') };
    const info = (id: string) => ({ id, type: 'info', text: id });
    const connections = [
      ['start', 'q'],
      ['q.0', 'one'],
      ['q.1', 'two'],
    ] as const;
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow: [drug, info('one'), info('two')], connections }] } }));
    // Before the answer the flow stops at the question, so neither text is reached.
    expect(walker.view.orderSetBlocks).toHaveLength(1);
    // Place 1 leaves by port 1 and reaches `two`. Going by the value would not do, since both
    // options are worth 1.
    const [question, text] = walker.answer('q', [1]).view.orderSetBlocks;
    expect([question.options.map(({ isSelected }) => isSelected), text.html]).toEqual([[false, true], 'two']);
  });

  it('reads boxes as not ticked until they are, also when they are worth nothing', () => {
    const boxes = [
      { title: 'Bleeds', variable: 'bleeds', selectedValue: '1' },
      { title: 'None of these', variable: 'none_of_these', selectedValue: '0', notSelectedValue: '0' },
      { title: 'Eplerenone', variable: 'eplerenone', selectedValue: '1' },
    ];
    const walker = new Walker(
      pathwayOf({
        before: {
          ways: [
            ['ask', 'On'],
            ['ask', when('$(bleeds) == 1')],
          ],
        },
        ask: { shows: [{ flow: [{ id: 'q', type: 'multi', options: boxes }] }], ways: [['end', when()]] },
        end: {},
      }),
    );
    // The way that needs `bleeds` to be 1 stays shut: its boxes have not been shown yet, so
    // nothing is ticked.
    expect(walker.labels).toEqual(['On']);
    walker.choose('On');
    const ticked = () => walker.view.orderSetBlocks[0].options.map(({ isSelected }) => isSelected);
    // Boxes that are shown but unticked already give formulas a 0, yet they do not count as
    // answered, so Next stays closed.
    expect([ticked(), walker.value('bleeds'), walker.view.canOrderSetNext]).toEqual([[false, false, false], '0', false]);
    walker.toggle('q', 0).toggle('q', 2);
    expect([ticked(), walker.value('bleeds')]).toEqual([[true, false, true], '1']);
    // Ticking `None of these` clears the other boxes. It is worth 0 whether ticked or not, so
    // formulas cannot notice the tick, but it opens Next all the same.
    expect([walker.toggle('q', 1) && ticked(), walker.view.canOrderSetNext]).toEqual([[false, true, false], true]);
    // The exclusion works both ways: a real risk clears `None of these`.
    expect(walker.toggle('q', 2) && ticked()).toEqual([false, false, true]);
  });

  it('drops answers whose question has gone, and what was computed from them', () => {
    const flow = [
      { id: 'k', type: 'radio', variable: 'kidney', options: [{ title: 'Weak' }, { title: 'Fine' }] },
      { id: 'if', type: 'if', expression: '$(kidney) == Weak' },
      weight,
      { id: 'if2', type: 'if', expression: '$(weight) > 50' },
      { id: 'n', type: 'textinput', variable: 'note' },
      dose,
    ];
    // `k` has one port for both options, because an option without its own port falls back to port
    // 0. The `if` then separates them, and its port 1 is the branch where the condition holds.
    const connections = [
      ['start', 'k'],
      ['k', 'if'],
      ['if.1', 'w'],
      ['w', 'if2'],
      ['if2.1', 'n'],
      ['n', 'd'],
    ] as const;
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow, connections }] } }));
    walker.answer('k', [0]).answer('w', '70').answer('n', 'x');
    // Weak leads to the weight, 70 is above 50 and leads to the note, and the answered note leads
    // to the dose of 35.
    expect([walker.questions, walker.value('dose')]).toEqual([['k', 'w', 'n'], '35']);
    // A digit on the way to a number takes nothing away for good.
    walker.type('w', '8');
    // 8 is not above 50, so the note is gone from the screen for now, but its answer must survive
    // until the number is complete.
    expect(walker.questions).toEqual(['k', 'w']);
    expect(walker.type('w', '80').finish().value('note')).toBe('x');
    walker.answer('k', [1]);
    expect([walker.questions, walker.value('weight'), walker.value('dose')]).toEqual([['k'], '', '']);
    // Unlike typing, a finished answer drops what it hid: the weight comes back empty and not as
    // 80.
    expect([walker.answer('k', [0]).questions, walker.value('weight')]).toEqual([['k', 'w'], '']);
  });

  it('waits for what a later form of its step computes, and counts nothing twice', () => {
    const form = (...flow: object[]) => ({ flow: flow as Record<string, unknown>[] });
    // Reads and sets the same name and stands in both forms of the step. It shows whether repeated
    // walks add to their own earlier result.
    const point = { id: 'p', type: 'function', expression: '$(points) = $(points) + 1' };
    const connections = [
      ['start', 'p'],
      ['p', 'if'],
      ['if.1', 'm'],
    ] as const;
    const asked = [
      point,
      { id: 'if', type: 'if', expression: '$(egfr) >= 30' },
      { id: 'm', type: 'radio', variable: 'metformin' },
    ];
    const metformin = { ...asked[2], options: options('Yes', 'No') };
    // No step shows this set. Its option gives `points` the starting value 0, from which the two
    // forms count 0 + 1 + 1 = 2.
    const zero = { type: 'orderset', nodes: [{ type: 'select', options: [{ title: '0', variable: 'points' }] }] };
    const walker = new Walker(
      pathwayOf({
        ask: {
          shows: [
            { flow: [...asked.slice(0, 2), metformin], connections },
            form(
              point,
              { id: 'c', type: 'input', variable: 'creatinine' },
              { id: 'e', type: 'function', expression: '$(egfr) = 100 / $(creatinine)' },
            ),
          ],
          ways: [['end', when('$(points) == 2')]],
        },
        end: {},
        zero: { extension: zero },
      }),
    );
    // Without a creatinine there is no `egfr`, so the first form stops at its condition and only
    // the second one asks.
    expect([walker.questions, walker.value('points')]).toEqual([['c'], '2']);
    walker.answer('c', '2').answer('m', [0]);
    // 100 / 2 = 50 reaches the limit of 30 and opens a question in the form above. This takes
    // another round through both forms, and `points` must still be 2.
    expect([walker.questions, walker.value('points'), walker.view.canOrderSetNext]).toEqual([['m', 'c'], '2', true]);
    // 100 / 20 = 5 is below the limit, so the question disappears again, and with it the need to
    // answer it before Next.
    expect(walker.answer('c', '20').questions).toEqual(['c']);
    expect(walker.next().at).toBe('end');
  });

  it('keeps an answer that would hide its own question', () => {
    const first = [{ id: 'if', type: 'if', expression: '$(done) != 1' }, weight];
    const connections = [
      ['start', 'if'],
      ['if.1', 'w'],
    ] as const;
    const second = [
      { id: 'if', type: 'if', expression: '$(weight) > 1' },
      { id: 'f', type: 'function', expression: '$(done) = 1' },
    ];
    // The forms contradict each other: a weight sets `done` in the second form, `done` hides the
    // weight in the first, and without the weight `done` is gone. The rounds would swing for ever,
    // so `walkOrderSets` stops taking from later forms the names that do not come to rest.
    const walker = new Walker(
      pathwayOf({
        ask: {
          shows: [
            { flow: first, connections },
            {
              flow: second,
              connections: [
                ['start', 'if'],
                ['if.1', 'f'],
              ],
            },
          ],
        },
      }),
    );
    // The first form no longer reads `done` from the second one, so the question stays visible
    // with its 70.
    expect(walker.answer('w', '70').view).toMatchObject({ canOrderSetNext: true, orderSetBlocks: [{ value: '70' }] });
  });

  it('shows a risk that was ticked before, until it is unticked here', () => {
    const boxes = (...names: string[]) => [
      {
        id: 'q',
        type: 'multi',
        options: [...names, 'none'].map((name) => ({ title: name, variable: name, selectedValue: name === 'none' ? '0' : '1' })),
      },
    ];
    // `stroke` is at place 0 in the first step and at place 1 in the second, so the tick is
    // carried over by variable and not by position.
    const walker = new Walker(
      pathwayOf({
        first: { shows: [{ flow: boxes('stroke', 'age') }], ways: [['then', when()]] },
        then: { shows: [{ flow: boxes('liver', 'stroke') }], ways: [['end', when()]] },
        end: {},
      }),
    );
    const ticked = () =>
      walker.view.orderSetBlocks[0].options.filter(({ isSelected }) => isSelected).map(({ labelText }) => labelText);
    walker.toggle('q', 0).next();
    // The carried tick counts as an answer: Next is open although nothing was touched here.
    expect([ticked(), walker.view.canOrderSetNext]).toEqual([['stroke'], true]);
    expect([walker.toggle('q', 0) && ticked(), walker.value('stroke')]).toEqual([['liver', 'stroke'], '1']);
    // The later step has the last word: unticking here gives 0, although the box is still ticked
    // in the first step.
    expect([walker.toggle('q', 1) && ticked(), walker.value('stroke')]).toEqual([['liver'], '0']);
    // Whoever ticks it anew means it, also where it was unticked or none applied.
    walker.toggle('q', 2).back().toggle('q', 0).toggle('q', 0).next();
    expect([ticked(), walker.value('stroke')]).toEqual([['stroke'], '1']);
    // `none` is stronger than a tick carried over from the step before, too.
    expect([walker.toggle('q', 2) && ticked(), walker.value('stroke')]).toEqual([['none'], '0']);
    // Whoever takes it back takes it back everywhere.
    walker.toggle('q', 2).back().toggle('q', 0).toggle('q', 1).next();
    // Going back, place 0 unticks `stroke` and place 1 ticks `age`. The second step has no box for
    // `age`, so nothing is ticked there, but its value is still known.
    expect([ticked(), walker.value('stroke'), walker.value('age')]).toEqual([[], '0', '1']);
  });

  it('leads on with Next, and is done where nothing leads on', () => {
    const form = (variable: string) => ({ shows: [{ flow: [{ ...weight, variable }] }] });
    const walker = new Walker(
      pathwayOf({
        ask: { ...form('weight'), ways: [['many', 'Only way']] },
        many: { ...form('height'), ways: [['end', when('$(height) > 60')]] },
        end: form('age'),
      }),
    );
    // The weight is not answered yet, so Next does nothing.
    expect(walker.next().at).toBe('ask');
    walker.answer('w', '70').next().answer('w', '50').next();
    // 50 is not above 60, so the only way is shut. The step is not finished by that, because a way
    // exists and another height would open it.
    expect([walker.at, walker.view.orderSetCompleted, walker.view.showTerminalActions]).toEqual(['many', false, false]);
    walker.answer('w', '61').next().answer('w', '5');
    // Even in the last step an answer alone does not finish anything; it takes Next.
    expect(walker.view.showTerminalActions).toBe(false);
    expect(walker.next().view.showTerminalActions).toBe(true);
    expect(walker.reset().view).toMatchObject({ orderSetCompleted: false, canOrderSetNext: false });
    // Only this step was emptied.
    expect([walker.value('height'), walker.value('age')]).toEqual(['61', '']);
  });

  it('shows what another form was told under the same name, and corrects it there', () => {
    const again = { id: 'again', type: 'input', variable: 'weight' };
    const side = { id: 's', type: 'radio', variable: 'side', options: options('Left', 'Right') };
    const walker = new Walker(
      pathwayOf({
        ask: { shows: [{ flow: [weight, dose] }, { flow: [again] }], ways: [['then', when()]] },
        then: { shows: [{ flow: [{ ...again, id: 'later' }, side] }], ways: [['end', when()]] },
        end: {},
      }),
    );
    const shown = () => walker.view.orderSetBlocks.map(({ value }) => value);
    // Both forms ask for `weight`, so an answer in one appears in the other, and 700 gives 350.
    expect([walker.answer('w', '700') && shown(), walker.value('dose')]).toEqual([['700', '700'], '350']);
    // The newest answer wins wherever it was given: the second form corrects the first, whose dose
    // becomes 35.
    expect([walker.answer('again', '70') && shown(), walker.value('dose')]).toEqual([['70', '70'], '35']);
    walker.next().answer('s', [0]);
    expect([walker.at, shown()[0]]).toEqual(['then', '70']);
    // On the way to a number nothing is lost.
    expect([walker.type('later', '').type('later', '8').type('later', '80').finish().at, walker.value('dose')]).toEqual([
      'then',
      '40',
    ]);
    // What the earlier step asks for is no answer of this one alone.
    expect([walker.reset().at, shown()[0], walker.value('side')]).toEqual(['then', '80', '']);
    walker.back();
    // The 80 from the later step has replaced the answer here, in both forms. Emptying one field
    // empties the other, too, so that no old weight returns through it.
    expect([shown(), walker.answer('w', '').view.canOrderSetNext, shown()]).toEqual([['80', '80'], false, ['', '']]);
  });

  it('leaves a field where it is while somebody types in it', () => {
    const flow = [weight, { id: 'if', type: 'if', expression: '$(weight) > 30' }, { ...weight, id: 'again' }];
    const connections = [
      ['start', 'w'],
      ['w', 'if'],
      ['if.1', 'again'],
    ] as const;
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow, connections }] } }));
    walker.answer('w', '700');
    // Both fields hold `weight`, and the second is shown only above 30. Its own text '' or 7 would
    // remove it under the typing hand, so it has to stay until the typing ends.
    for (const text of ['', '7', '70', '7']) expect(walker.type('again', text).questions).toEqual(['w', 'again']);
    // The first field already shows the 7 that was typed in the second. After `finish` the
    // condition applies, and 7 hides the second field.
    expect([walker.view.orderSetBlocks[0].value, walker.finish().questions]).toEqual(['7', ['w']]);
  });

  // Both questions of a row get the variable `x`, so that one can take over the answer of the
  // other. A title given alone leaves the option's value to its default, and a pair sets both.
  const asks = (id: string, type: string, ...titles: (string | [string, string])[]) => ({
    id,
    type,
    variable: 'x',
    options: titles.map((title) => (typeof title === 'string' ? { title } : { title: title[0], selectedValue: title[1] })),
  });
  const kilograms = asks('b', 'radio', ['60 kg', '60'], ['70 kg', '70']);
  // Each row holds the first question and its answer, the second question and the answer that it
  // should then show. The last column is false where the first answer would have to give way to
  // the second's own. Options match by label when their values are the same, as with A and B in
  // swapped order. A code such as 2 for Heavy is not offered as a typed number.
  it.each<[string, object, Answer, object, Answer | undefined, boolean]>([
    ['a number as an option', asks('a', 'input'), '70', kilograms, [1], true],
    ['a number that is no option', asks('a', 'input'), '65', kilograms, undefined, false],
    ['an option as a number', { ...kilograms, id: 'a' }, [0], asks('b', 'input'), '60', true],
    ['words as an option', asks('a', 'textinput'), 'Left', asks('b', 'select', 'Right', 'Left'), [1], true],
    ['words that are no number', asks('a', 'textinput'), 'heavy', asks('b', 'input'), undefined, false],
    ['a number typed as words', asks('a', 'textinput'), '۶،۲', asks('b', 'input'), '6.2', true],
    ['a code as a number', asks('a', 'radio', ['Light', '1'], ['Heavy', '2']), [1], asks('b', 'input'), undefined, true],
    [
      'one label of a code',
      asks('a', 'radio', ['A', '1'], ['B', '1']),
      [1],
      asks('b', 'radio', ['B', '1'], ['A', '1']),
      [0],
      true,
    ],
    ['another code', asks('a', 'radio', ['Yes', '1']), [0], asks('b', 'radio', ['Apixaban', '1']), undefined, true],
  ])('takes over %s', (_, first, answer, second, expected, isKept) => {
    const flows = [first, second].map((node) => ({ flow: [node as Record<string, unknown>] }));
    const walker = new Walker(pathwayOf({ ask: { shows: flows } }));
    const answers = () => questionsOf(walker.walk).map((question) => question.answer);
    // Only the first question is answered here, so the second entry is purely what was taken over.
    expect(walker.answer('a', answer) && answers()).toEqual([answer, expected]);
    // The second form's own answer corrects the first one, unless they cannot say the same.
    const own = (second as typeof kilograms).type === 'input' ? '7' : [0];
    // The first answer survives only where nothing was taken over and the two can stand side by
    // side, as with Heavy and the number 7. Lists are compared by identity, so an equal but newly
    // made list counts as replaced.
    expect((walker.answer('b', own) && answers()[0]) === answer).toBe(isKept && expected === undefined);
  });

  it('shows no dose beside a weight of another form', () => {
    const text = '$(dose) mg for $(weight) kg';
    // The option stands for a range and is worth 60, which would put a second weight beside the 90
    // typed in the first form.
    const classes = { ...asks('c', 'radio', ['50 to 70 kg', '60']), variable: 'weight' };
    const own = { id: 'o', type: 'info', text: '$(weight)' };
    const flows = [{ flow: [weight, dose, own] }, { flow: [classes, { ...own, text }] }];
    const pathway = pathwayOf({ ask: { shows: [...flows, text] } });
    const { view, walk } = new Walker(pathway).answer('w', '90').answer('c', [0]);
    const told = view.orderSetBlocks.flatMap(({ kind, html }) => (kind === 'info' ? html : []));
    // 45 is half of 90. With the later 60 the text would read 45 mg for 60 kg, a pair that was
    // never computed; a computed value therefore carries the answers that it came from.
    const expected = '45 mg for 90 kg';
    // The texts in both forms and the step's own content have to name the same weight, and the
    // plan below must agree with them.
    expect([told, view.contents]).toEqual([['90', expected], [expected]]);
    expect(buildAssessmentPlanHtml(pathway, walk)).toContain(expected);
  });

  it('returns to a question that a correction has opened in an earlier step', () => {
    const flow = [
      weight,
      { id: 'if', type: 'if', expression: '$(weight) > 100' },
      { id: 'h', type: 'input', variable: 'height' },
      dose,
    ];
    // Up to 100 the dose follows the weight directly; above it the height stands in between and
    // has to be answered first.
    const connections = [
      ['start', 'w'],
      ['w', 'if'],
      ['if.0', 'd'],
      ['if.1', 'h'],
      ['h', 'd'],
    ] as const;
    const walker = new Walker(
      pathwayOf({
        ask: { shows: [{ flow, connections }], ways: [['then', 'On']] },
        then: { shows: [{ flow: [{ ...weight, id: 'later' }] }], ways: [['end', 'On']] },
        end: {},
      }),
    );
    walker.answer('w', '70').next().answer('later', '170');
    // 170 opens the height in the first step, so the walk returns there. The dose is empty, since
    // the flow stops at the unanswered question before it.
    expect([walker.at, walker.questions, walker.value('dose')]).toEqual(['ask', ['w', 'h'], '']);
    // An emptied field waits where it stands, and the way goes nowhere without it.
    walker.answer('h', '180').next().answer('later', '');
    // Emptying the field does not move the walk by itself, but choosing a way leads back to the
    // first step, which now lacks its weight.
    expect([walker.at, walker.choose('On').at]).toEqual(['then', 'ask']);
  });

  it('keeps apart questions without a name of different steps', () => {
    const form = { shows: [{ flow: [{ id: 'q', type: 'radio', options: options('A', 'B') }] }] };
    const walker = new Walker(pathwayOf({ ask: { ...form, ways: [['drug', 'On']] }, drug: form }));
    // Both steps use the same question id and no variable. Without a name to share, the answer
    // belongs to its own set, and the second step starts unticked.
    walker.answer('q', [0]).next();
    expect([walker.at, walker.view.orderSetBlocks[0].options.some(({ isSelected }) => isSelected)]).toEqual(['drug', false]);
  });

  it('shows every kind of node, with texts and sums filled in', () => {
    const flow = [
      { id: 'w', type: 'INPUT', variable: 'weight', title: 'Weight', minRangeValue: '1', maxRangeValue: '' },
      { id: 's', type: 'select', variable: 'sex', options: [{ title: '<i>Man</i>' }, { title: 'Woman' }] },
      dose,
      { id: 't', type: 'text', variable: 'advice', value: '<p>Give <b>$(dose) mg</b></p>' },
      { id: 'x', type: 'something-new' },
      { id: 'f', type: 'decision', options: [{ value: '$(sex) == Man' }, { value: '$(dose) > 1' }, { value: '' }] },
      { id: 'i', type: 'info', text: 'For $(sex)' },
      { id: 'e', type: 'endpoint', summary: '$(advice), K &lt;5' },
      { id: 'never', type: 'info', text: 'never' },
    ];
    // Joins each listed node to the next and the last, `x`, to the decision. The way from `i` back
    // to `w` closes a circle, which ends because a node is visited once.
    const connections = [
      ...['start', 'w', 's', 'd', 't', 'x'].map((id, place, ids) => [id, ids[place + 1] ?? 'f'] as const),
      ...([
        ['f.0', 'i'],
        ['f.1', 'e'],
        ['f.2', 'never'],
        ['i', 'w'],
      ] as const),
    ];
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow, connections }] } }));
    walker.answer('w', '500').answer('s', [0]);
    const blocks = walker.view.orderSetBlocks;
    // The decision follows both conditions that hold, as 250 is above 1, but not the empty one, so
    // `never` stays hidden. The unknown node type is simply passed. The advice loses its outer
    // paragraph, which lets the endpoint set it within a sentence.
    expect(blocks.map(({ kind, html }) => [kind, html])).toEqual([
      ['input', 'Weight'],
      ['select', ''],
      ['info', 'For Man'],
      ['info', 'Give <b>250 mg</b>, K &lt;5'],
    ]);
    // An empty limit means none and must not become 0. The label for plain text has lost its
    // markup.
    expect([blocks[0].min, blocks[0].max, blocks[1].options[0].labelText]).toEqual([1, null, 'Man']);
  });

  it('shows all its questions and texts when nothing joins them', () => {
    // The empty list is needed: a flow given without `connections` is joined in the order of its
    // nodes.
    const flow = [{ type: 'info', text: 'a' }, weight, dose, { type: 'multi', options: options('b') }];
    const walker = new Walker(pathwayOf({ ask: { shows: [{ flow, connections: [] }] } }));
    expect(walker.view.orderSetBlocks.map(({ kind }) => kind)).toEqual(['info', 'input', 'multi']);
    // With nothing joined no node is followed, so the function is not run and the dose stays empty
    // even after the weight is known.
    expect(walker.answer('w', '70').value('dose')).toBe('');
  });
});

describe('a step', () => {
  it('shows what its formulas allow, texts first', () => {
    const set = (link: Record<string, unknown>) => ({ flow: [weight], link });
    const pathway = pathwayOf({
      ask: {
        title: 'Is the patient stable?',
        questionForChildren: 'Choose an option:',
        shows: [set({ formula: '1 == 2' }), set({}), '<p>Text</p>'],
      },
    });
    const view = new Walker(pathway).view;
    // The text comes last in the list but is shown as content, and of the two sets only the one
    // without a failing formula remains. Neither title nor question is shown here.
    expect([view.contents, view.orderSetBlocks.length, view.nodeTitleHtml, view.questionHtml]).toEqual([
      ['<p>Text</p>'],
      1,
      '',
      '',
    ]);
    // A formula that is switched off does not hide its set, even if it would fail.
    const allowed = pathwayOf({ ask: { shows: [set({ formula: '1 == 2', enableFormula: false })] } });
    expect(new Walker(allowed).view.orderSetBlocks).toHaveLength(1);
  });

  // The title Dose appears only with both body and question beside it, while forty repetitions,
  // 200 characters, appear beside a body alone. A title that asks something itself gives way to a
  // separate question.
  it.each([
    ['', '', false],
    ['Stable?', 'hasChoices', true],
    ['Stable?', 'hasBody hasQuestion', false],
    ['<p style="text-align : center">Dose</p>', 'hasBody hasQuestion', false],
    ['Dose', 'hasChoices hasQuestion', false],
    ['Dose', 'hasChoices hasBody', false],
    ['Dose', 'hasBody', false],
    ['Dose '.repeat(40), 'hasBody', true],
    ['Dose', 'hasBody hasQuestion', true],
  ])('has the title "%s" beside "%s": %s', (title, around, expected) => {
    const has = (name: string) => around.includes(name);
    const facts = { hasChoices: has('hasChoices'), hasQuestion: has('hasQuestion'), hasBody: has('hasBody') };
    expect(shouldShowNodeTitle(title, facts)).toBe(expected);
  });
});

describe('a manifest', () => {
  // The order matters: `b` comes first, yet a root node whose content exists is preferred when the
  // named start is missing.
  const nodes = {
    b: { type: 'contentNode', id: 'b' },
    root: { type: 'rootNode', contentId: 'c' },
    lost: { type: 'rootNode', contentId: 'nowhere' },
    c: { type: 'contentNode', id: 'c' },
  };
  // A root leads to its content, and stays the start itself if that content does not exist.
  // Without a named start and without a usable root, the first content node is taken; with no
  // usable node at all the start is an empty string.
  it.each([
    [{ nodes, rootNodeId: 'root' }, 'c'],
    [{ nodes, rootNodeId: 'lost' }, 'lost'],
    [{ nodes, rootNodeId: 'b' }, 'b'],
    [{ nodes, rootNodeId: 'nowhere' }, 'c'],
    [{ nodes: { lost: nodes.lost, b: nodes.b } }, 'b'],
    [{ nodes: {} }, ''],
    [{ nodes: { a: null, b: 'x' }, resources: 'none' }, ''],
  ])('%j starts at "%s"', (manifest, expected) => expect(resolveStartNodeId(readPathway(manifest)!)).toBe(expected));

  // An empty `nodes` object still makes a pathway, as the rows above show, whereas a missing one
  // or a number does not.
  it('without nodes is none', () =>
    expect([undefined, null, 'x', {}, { nodes: 5 }].map(readPathway)).toEqual(Array(5).fill(null)));

  // The day of an ISO date is taken as written, so 30 February passes, while a month 13 gives no
  // label. A written-out date is told by its day in UTC: at 23:30 a zone further east would
  // already say 6.
  it.each([
    ['2024-03-05T10:00:00Z', 'Last updated 5/Mar/2024'],
    ['2024-02-30', 'Last updated 30/Feb/2024'],
    ['2024-13-01', ''],
    ['5 March 2024 23:30 GMT+0000', 'Last updated 5/Mar/2024'],
    ['soon', ''],
    ['', ''],
  ])('of "%s" says "%s"', (date, expected) => expect(formatLastUpdatedLabel(date)).toBe(expected));
});
