/*
 * Checks how a reply becomes an exam, how taps become answers and a score, and how the progress of
 * a build moves and is worded. The exam cases build their questions with one helper and send ids
 * as text or numbers. The progress cases run on fake timers, so their minutes pass at once.
 */
import { BuildProgress, etaLabelOf } from './build-progress';
import { countAnswered, optionTexts, readExam, scoreExam, selectOption, type ExamAnswers } from './exam';

const options = ['A', 'B', 'C'].map((id) => ({ id, text: `${id} mg` }));
/**
 * The id is the same for each question, so the tests pass only if answers are kept by place. What
 * stands in "more" overrides the defaults.
 */
const question = (correctOptionIds: unknown[], more: object = {}) => ({
  id: 'same',
  stem: 'Which?',
  options,
  correctOptionIds,
  ...more,
});

describe('an exam', () => {
  it.each<[what: string, sent: object]>([
    ['no options', question(['A'], { options: undefined })],
    ['no right option', question([])],
    ['a right option that is not there', question(['D'])],
    ['several right options for one answer', question(['A', 'B'])],
    ['options with one id', question(['A'], { options: [options[0], options[0]] })],
  ])('drops a question with %s', (_, sent) => {
    expect(readExam({ questions: [sent] })).toBeNull();
    // The wrong questionCount has no effect: the result holds the questions that are left.
    expect(readExam({ questionCount: 2, questions: [sent, question(['A'])] })!.questions).toHaveLength(1);
  });

  it('scores by place, with ids of any kind and in any order', () => {
    const numbered = [1, 2].map((id) => ({ id, text: `${id}` }));
    const exam = readExam({
      passingScorePercent: '67',
      questions: [question(['A', 'C'], { type: 'multi' }), question(['B']), question([2], { options: numbered })],
    })!;
    // Starts without answers and applies the taps one by one, each to the result of the one
    // before.
    const choose = (...taps: [place: number, id: string][]) =>
      taps.reduce<ExamAnswers>((answers, [place, id]) => selectOption(exam, answers, place, id), []);
    // The first question takes several options: B is tapped on and off again, which leaves C and A
    // in the order of tapping. In the second, A replaces B.
    const answers = choose([0, 'C'], [0, 'B'], [0, 'A'], [0, 'B'], [1, 'B'], [1, 'A'], [2, '2']);
    expect(answers).toEqual([['C', 'A'], ['A'], ['2']]);
    // Two of three is 66.7 percent, rounded to 67, which just meets the mark sent as the text
    // "67".
    expect(scoreExam(exam, answers)).toMatchObject({ scorePercent: 67, correctCount: 2, totalCount: 3, passed: true });
    expect(scoreExam(exam, choose([0, 'A'])).correctCount).toBe(0);
    // The second tap on A takes it back, so the first question counts as unanswered.
    expect(countAnswered(exam, choose([0, 'A'], [0, 'A'], [1, 'B']))).toBe(1);
    expect(optionTexts(exam.questions[0], answers[0])).toBe('C mg; A mg');
  });
});

describe('the progress of a build', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('rises through its stages, waits for the server and never goes back', () => {
    const progress = new BuildProgress();
    const seen = new Set<string>();
    progress.reset();
    progress.beginAiProgress();
    for (let tick = 0; tick < 300; tick++) {
      const before = progress.loadProgress();
      vi.advanceTimersByTime(320);
      expect(progress.loadProgress()).toBeGreaterThanOrEqual(before);
      seen.add(progress.loadStageLabel());
    }
    expect(progress.loadProgress()).toBe(94);
    // The label set at the start and the three later stages.
    expect(seen.size).toBe(4);
    const then = vi.fn();
    progress.end(true, then);
    // A cached exam waits 260 ms: at 259 the progress shows 100, but the callback has not run yet.
    vi.advanceTimersByTime(259);
    expect([progress.loadProgress(), then.mock.calls.length]).toEqual([100, 0]);
    vi.advanceTimersByTime(1);
    expect(then).toHaveBeenCalledOnce();
  });

  it('says how long', () => {
    // At 38 the sum is 0.55 × 62 = 34.1, shown as 34.
    expect([0, 38, 91, 92, 100].map(etaLabelOf)).toEqual([
      ...['About 55s remaining', 'About 34s remaining', 'About 5s remaining', 'Almost done', 'Ready'],
    ]);
  });
});
