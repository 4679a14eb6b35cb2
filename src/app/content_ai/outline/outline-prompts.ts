/*
 * Words the questions that ask for headings in Persian, and reads the answers back. Both prompts
 * end with a blank line followed by what is to be translated. Several labels are numbered from 1,
 * and by these numbers parseNumberedLines puts the lines of an answer back into the order of the
 * question.
 */
import { toAsciiDigits } from '../../core/text/phone-number';
import { foldSpaces } from '../../core/text/fold-text';

const pair = (english: string, persian: string) => `"${english}" → "${persian}"`;

export function buildOutlineLabelsPrompt(labels: readonly string[]): string {
  return [
    'You are a professional medical translator for Iranian physicians using OpenAI.',
    'Translate these UpToDate outline/TOC text fragments into natural fluent Persian.',
    'Return ONLY the same number of lines as: N. Persian text',
    'Rules:',
    '- Translate EVERY fragment, including short ones like "Fungi -", "Animals -", "Outline", "SUMMARY",',
    '  and figure/graphic labels like "Figure 1", "Table 2", "View in article", "Graphic".',
    `- Keep trailing dashes/colons/spaces style when present (${pair('Fungi -', 'قارچ‌ها -')}).`,
    '- Use correct Persian medical terms (allergen extract→عصاره آلرژن؛ Hymenoptera venoms→زهر بال‌غشاییان؛ house dust mites→مایت گردوغبار خانگی؛',
    '  Figure→شکل؛ Table→جدول؛ View in article→مشاهده در مقاله).',
    '- Do NOT leave English words except standard abbreviations (IgE, ELISA, BAU).',
    '- No explanations, no English originals, no markdown, no extra lines.',
    '',
    ...labels.map((label, index) => `${index + 1}. ${label}`),
  ].join('\n');
}

export function buildOutlineLabelPrompt(label: string): string {
  const examples = [
    pair('Fungi -', 'قارچ‌ها -'),
    pair('Animals -', 'حیوانات -'),
    pair('SUMMARY', 'خلاصه'),
    pair('OVERVIEW', 'مرور کلی'),
    pair('Figure 1', 'شکل ۱'),
    pair('View in article', 'مشاهده در مقاله'),
  ];
  return [
    'Translate this ONE UpToDate outline/TOC label into fluent Persian for Iranian physicians.',
    'Return ONLY the Persian text on a single line.',
    'Never copy the English words (except abbreviations like IgE/ELISA/BAU).',
    'If the label ends with "-" or ":", keep that ending.',
    `Examples: ${examples.join(' ; ')}.`,
    '',
    `Label: ${foldSpaces(label)}`,
  ].join('\n');
}

/**
 * The lines of an answer by their numbers, in either script. An answer without any numbers is taken line by line, but
 * not when it holds more lines than were asked for: with an explanation among them every label would get its
 * neighbour's translation.
 */
export function parseNumberedLines(reply: string, count: number): string[] {
  const numbered = new Map<number, string>();
  const others: string[] = [];
  for (const raw of reply.replace(/\r/g, '').split('\n')) {
    // Marks of bold or code are taken off first, or "**2. خلاصه**" would not begin with its
    // number.
    const line = raw
      .trim()
      .replace(/^[*_`]+|[*_`]+$/g, '')
      .trim();
    if (!line) continue;
    // "1.5 mg", "2-4 mg" and "1:1000" begin with an amount.
    const match = /^[#\s]*([0-9۰-۹٠-٩]+)\s*(?:\)|[.:-](?![0-9۰-۹٠-٩]))\s*(.+)$/.exec(line);
    const number = match && Number(toAsciiDigits(match[1]));
    // A line numbered 0 belongs to no label and is dropped. Of two lines with the same number the
    // later one counts.
    if (!match) others.push(line);
    else if (number) numbered.set(number, match[2]);
  }
  // One numbered line is enough to set all unnumbered ones aside, so an introduction above a
  // numbered list does no harm.
  const inOrder = numbered.size || others.length > count ? [] : others;
  // Gives exactly as many entries as were asked for, empty where a label has no line. With a count
  // of 2 the answer "2. خلاصه" becomes an empty text and "خلاصه", and a line numbered 3 is not
  // read.
  return Array.from({ length: count }, (_, index) => numbered.get(index + 1) ?? inOrder[index] ?? '');
}
