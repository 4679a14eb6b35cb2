import { numberOf } from './conditions';
import { readValue } from './formula-context';
import type { Pathway } from './manifest';
import { questionKindOf, readOrderSet, type FlowNode } from './order-set';
import { pathwayPlainText } from './pathway-text';
import { isAnswered, typedValue, type Answer } from './walk-order-set';
import type { Answers } from './way';

/*
 * Several forms may ask for one name. What is typed or chosen in one of them counts in all, so that no dose stands beside
 * a weight that it was not computed from. A question that cannot say the same, such as one for a range beside one for a
 * number, keeps an answer of its own. Tick boxes have rules of their own.
 */

interface Said {
  /** What formulas read. */
  value: string;
  label: string;
}

function saidBy({ options }: FlowNode, answer: Answer): Said {
  if (typeof answer === 'string') {
    const value = readValue(typedValue(answer));
    return { value, label: value };
  }
  const { selectedValue, label } = options[answer[0]];
  return { value: readValue(selectedValue), label: pathwayPlainText(label) };
}

/** A number that its label does not name, as in "70 kg", says nothing without it: 1 may be a man, a drug or a kilogram. */
function isCode({ value, label }: Said): boolean {
  const [, named = ''] = /^([\d.]+)\s*[^\s\d]*$/.exec(label) ?? [];
  return label !== value && !Number.isNaN(numberOf(value)) && numberOf(named) !== numberOf(value);
}

function isSame(one: Said, other: Said): boolean {
  if (isCode(one) || isCode(other)) return one.value === other.value && one.label === other.label;
  return one.value === other.value || numberOf(one.value) === numberOf(other.value);
}

/** An answer to one question as another one of the same name would have it, if it can. */
export function answerAs(from: FlowNode, answer: Answer, to: FlowNode): Answer | undefined {
  if (from === to) return answer;
  if (!from.variable || from.variable !== to.variable || [from, to].some((node) => questionKindOf(node) === 'many'))
    return undefined;
  const said = saidBy(from, answer);
  if (questionKindOf(to) === 'typed') {
    if (isCode(said) || (to.type === 'input' && Number.isNaN(numberOf(said.value)))) return undefined;
    return to.type === from.type && typeof answer === 'string' ? answer : said.value;
  }
  const offered = [...to.options.keys()].filter((place) => to.options[place].label && isSame(said, saidBy(to, [place])));
  const place = offered.find((one) => saidBy(to, [one]).label === said.label) ?? (offered.length === 1 ? offered[0] : undefined);
  return place === undefined ? undefined : [place];
}

/** The question with this key. */
export function questionAt({ nodes }: Pathway, key: string): FlowNode {
  const end = key.lastIndexOf(':');
  return readOrderSet(nodes.get(key.slice(0, end))!.extension!).nodes[Number(key.slice(end + 1))];
}

/** What was answered to a question, here or in another form that asks for the same. */
export function answerTo(pathway: Pathway, answers: Answers, key: string, question: FlowNode): Answer | undefined {
  const own = answers.get(key);
  if (own !== undefined || !question.variable || questionKindOf(question) === 'many') return own;
  let shared: Answer | undefined;
  for (const [other, answer] of answers) shared = answerAs(questionAt(pathway, other), answer, question) ?? shared;
  return shared;
}

/** The answers after one more, or after a field was emptied. Others for the same name are gone with what they said. */
export function withAnswer(pathway: Pathway, answers: Answers, key: string, answer: Answer): Answers {
  const question = questionAt(pathway, key);
  const left = [...answers].filter(([other, given]) => {
    const asked = questionAt(pathway, other);
    const isShared = answerAs(asked, given, question) ?? (isAnswered(answer) ? answerAs(question, answer, asked) : undefined);
    return other !== key && isShared === undefined;
  });
  return new Map(isAnswered(answer) ? [...left, [key, answer]] : left);
}
