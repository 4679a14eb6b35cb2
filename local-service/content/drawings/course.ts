import { wrap } from '../covers/lettering.ts';
import type { NumberedCondition } from '../medicine/conditions.ts';
import { escapeHtml } from '../printing/typeset.ts';

/** Narrow, so that a phone shows the words at a size that can be read. */
const width = 480;
/** Less than there is room for: the reader's own font may be wider than the one that was measured. */
const textWidth = 262;
const lineHeight = 23;
const firstSentence = (text: string) => /^.+?[.;](?=\s|$)/.exec(text)?.[0].replace(/;$/, '.') ?? text;

/** The way of a patient in four steps, drawn from the chapter's own facts. */
export function drawCourse({ name, signs, tests, decisive, follow }: NumberedCondition): string {
  const steps = [
    ['Suspect', signs.slice(0, 2).join('. ')],
    ['Test', tests.map(([test]) => test).join(', ')],
    ['Treat', decisive],
    ['Follow', firstSentence(follow)],
  ] as const;
  let top = 56;
  const boxes = steps.map(([step, text], place) => {
    const lines = wrap(text, textWidth, 16, 'small');
    const height = Math.max(2, lines.length) * lineHeight + 22;
    const arrow = place ? `<path d="M60 ${top - 22}v14m-6-6 6 6 6-6" fill="none" stroke="#2a9966" stroke-width="2.5"/>` : '';
    const box = `${arrow}<rect x="20" y="${top}" width="${width - 40}" height="${height}" rx="12" fill="${place % 2 ? '#f4faf7' : '#e6f4ec'}" stroke="#b9dccb"/>
<text x="38" y="${top + 30}" font-weight="700" fill="#176843">${step}</text>
${lines.map((line, row) => `<text x="122" y="${top + 30 + row * lineHeight}">${escapeHtml(line)}</text>`).join('\n')}`;
    top += height + 30;
    return box;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${top}" width="${width}" height="${top}" font-family="'IBM Plex Sans', system-ui, sans-serif" font-size="16" fill="#17211c">
<title>${escapeHtml(name)}: from the first suspicion to the follow-up</title>
<rect width="${width}" height="${top}" fill="#fff"/>
<text x="20" y="36" font-size="19" font-weight="700">${escapeHtml(name)}</text>
${boxes.join('\n')}
</svg>`;
}
