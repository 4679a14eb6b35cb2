/**
 * Reads an exam from an untyped reply, records the chosen options and scores them. readExam turns
 * each field into plain text and keeps just the questions that can be answered, and the other
 * functions rely on that. Answers are held apart from the exam, as a list by place of question;
 * selectOption returns a new list, which countAnswered and scoreExam take together with the same
 * exam.
 */
export interface ZelvaneExam {
  title: string;
  intro: string;
  passingScorePercent: number;
  questions: ZelvaneExamQuestion[];
}

export interface ZelvaneExamQuestion {
  /** "multi", "true_false", or anything else for a single best answer. */
  type: string;
  stem: string;
  options: ZelvaneExamOption[];
  /**
   * After readExam these are distinct, not empty, and each is the id of one of the options.
   */
  correctOptionIds: string[];
  explanation: string;
  teachingPoint: string;
  sourceHint: string;
}

export interface ZelvaneExamOption {
  /** Its mark, such as a letter. */
  id: string;
  text: string;
}

/** The chosen options of each question, by its place: ids of questions may repeat. */
export type ExamAnswers = readonly (readonly string[])[];

export interface ZelvaneExamReview {
  question: ZelvaneExamQuestion;
  /**
   * Empty when the question was not answered.
   */
  selectedOptionIds: readonly string[];
  isCorrect: boolean;
}

export interface ZelvaneExamResult {
  scorePercent: number;
  correctCount: number;
  totalCount: number;
  passed: boolean;
  reviews: ZelvaneExamReview[];
}

type Fields = Record<string, unknown>;

/**
 * Anything that is not an object gives an empty one, so taking fields from it cannot throw and
 * they are merely undefined.
 */
const fieldsOf = (value: unknown): Fields => (value && typeof value === 'object' ? (value as Fields) : {});
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
/**
 * Numbers become text, so an option id 2 and a right id "2" match. Objects, lists, null and
 * undefined become empty text.
 */
const textOf = (value: unknown): string => (value === null || typeof value === 'object' ? '' : String(value ?? '').trim());

const usualPassMark = 70;

/** The exam with the questions that somebody can get right; null when there is none. */
export function readExam(reply: unknown): ZelvaneExam | null {
  const { title, intro, passingScorePercent, questions } = fieldsOf(reply);
  const answerable = listOf(questions).map(readQuestion).filter(canBeAnswered);
  // Number('') is 0, a mark that everybody would pass, so empty text is turned into NaN first.
  // Then NaN falls back to the usual mark, as does text that is no number.
  const passMark = textOf(passingScorePercent) ? Number(passingScorePercent) : NaN;
  if (!answerable.length) return null;
  return {
    title: textOf(title),
    intro: textOf(intro),
    passingScorePercent: Number.isFinite(passMark) ? passMark : usualPassMark,
    questions: answerable,
  };
}

function readQuestion(value: unknown): ZelvaneExamQuestion {
  const { type, stem, options, correctOptionIds, explanation, teachingPoint, sourceHint } = fieldsOf(value);
  return {
    type: textOf(type),
    stem: textOf(stem),
    options: listOf(options).map((option) => ({ id: textOf(fieldsOf(option)['id']), text: textOf(fieldsOf(option)['text']) })),
    correctOptionIds: [...new Set(listOf(correctOptionIds).map(textOf).filter(Boolean))],
    explanation: textOf(explanation),
    teachingPoint: textOf(teachingPoint),
    sourceHint: textOf(sourceHint),
  };
}

const takesSeveral = ({ type }: ZelvaneExamQuestion) => type === 'multi';

function canBeAnswered(question: ZelvaneExamQuestion): boolean {
  const { stem, options, correctOptionIds } = question;
  const ids = new Set(options.map(({ id }) => id).filter(Boolean));
  // The set has left out empty and repeated ids, so the sizes agree only if each option has an id
  // of its own.
  const isClear = ids.size === options.length;
  // The length is checked because every() is true for an empty list.
  const isKnown = correctOptionIds.length > 0 && correctOptionIds.every((id) => ids.has(id));
  // A question that takes one answer must have exactly one right option, since selectOption holds
  // no more than one for it.
  return !!stem && isClear && isKnown && (takesSeveral(question) || correctOptionIds.length === 1);
}

/** The answers after a tap on an option. */
export function selectOption(exam: ZelvaneExam, answers: ExamAnswers, place: number, optionId: string): ExamAnswers {
  const chosen = answers[place] ?? [];
  const isChosen = chosen.includes(optionId);
  // With several answers a tap switches the option on or off; otherwise it replaces the choice,
  // and a second tap on the same option leaves it chosen. The place has to be that of an existing
  // question.
  const changed = takesSeveral(exam.questions[place])
    ? isChosen
      ? chosen.filter((id) => id !== optionId)
      : [...chosen, optionId]
    : [optionId];
  // The result has one entry for each question, with empty lists for those not yet answered. The
  // given answers are not changed.
  return exam.questions.map((_, at) => (at === place ? changed : (answers[at] ?? [])));
}

export const countAnswered = ({ questions }: ZelvaneExam, answers: ExamAnswers) =>
  questions.filter((_, place) => answers[place]?.length).length;

/** A question counts when exactly its right options were chosen. */
export function scoreExam({ questions, passingScorePercent }: ZelvaneExam, answers: ExamAnswers): ZelvaneExamResult {
  const reviews = questions.map((question, place): ZelvaneExamReview => {
    const selectedOptionIds = answers[place] ?? [];
    const { correctOptionIds } = question;
    // Equal length and each right id among the chosen ones suffice, as neither list repeats an id.
    // The order of tapping does not matter, and a part of the right options earns nothing.
    const isCorrect =
      selectedOptionIds.length === correctOptionIds.length && correctOptionIds.every((id) => selectedOptionIds.includes(id));
    return { question, selectedOptionIds, isCorrect };
  });
  const correctCount = reviews.filter(({ isCorrect }) => isCorrect).length;
  const totalCount = questions.length;
  // Without questions the score is 0 and not the NaN of 0 / 0. The rounded value is what gets
  // compared with the pass mark, so 2 of 3 passes at 67.
  const scorePercent = totalCount ? Math.round((correctCount / totalCount) * 100) : 0;
  return { scorePercent, correctCount, totalCount, passed: scorePercent >= passingScorePercent, reviews };
}

const typeLabels: Readonly<Record<string, string>> = { multi: 'Select all that apply', true_false: 'True / False' };

export const questionTypeLabel = ({ type }: ZelvaneExamQuestion) => typeLabels[type] ?? 'Single best answer';

/**
 * Keeps the order of the given ids. An id without an option, or an option without text, appears as
 * the id itself.
 */
export const optionTexts = ({ options }: ZelvaneExamQuestion, ids: readonly string[]) =>
  ids.map((id) => options.find((option) => option.id === id)?.text || id).join('; ');
