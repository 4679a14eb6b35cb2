import { readFileSync } from 'node:fs';
import {
  audioRequestPattern,
  htmlRequestPattern,
  imageRequestPattern,
  pdfRequestPattern,
  slidesRequestPattern,
  videoRequestPattern,
  wantsImageGeneration,
} from '../../src/app/medical_ai/stream/request-intents.ts';
import { writePdf, writeTone } from '../documents.ts';
import type { Slide } from './slides.ts';

/** A file as the chat's answers carry it. */
export interface MadeFile {
  filename: string;
  title: string;
  mimetype: string;
  base64: string;
  slideCount?: number;
}

export interface Making {
  /** Told while the file is being made. */
  progress: string;
  said: string;
  /** By the name under which an answer carries it. */
  files: Record<string, MadeFile>;
}

const content = (path: string) => readFileSync(new URL(`../content/${path}`, import.meta.url));

const note = 'Sample file of the local service. It is no medical advice.';
const samplePage = `<!doctype html><html lang="en"><meta charset="utf-8"><title>Sample page</title><h1>Sample page</h1><p>${note}</p></html>`;

const sampleSlides: readonly Slide[] = [
  { title: 'ارائهٔ نمونه', points: ['ساختهٔ سرویس محلی'] },
  { title: 'یادآوری', points: ['این ارائه توصیهٔ پزشکی نیست.', 'هر مطلب را پزشک باید بسنجد.'] },
];
const slidesPlan = JSON.stringify({ title: 'ارائهٔ نمونه', slides: sampleSlides });

const file = (filename: string, title: string, mimetype: string, bytes: () => Buffer) => () => ({
  filename,
  title,
  mimetype,
  base64: bytes().toString('base64'),
});

const said = (what: string) => `${what} آماده است. این فایل نمونهٔ سرویس محلی است و توصیهٔ پزشکی نیست.`;

/** In the order in which the app tells them apart. A deck comes as its plan: its file is made when it is wanted. */
const makings: readonly (readonly [
  request: Pick<RegExp, 'test'>,
  progress: string,
  said: string,
  field?: string,
  make?: () => MadeFile,
])[] = [
  [
    videoRequestPattern,
    'در حال ساخت ویدئو (ممکن است چند دقیقه طول بکشد)…',
    said('ویدئو'),
    'videoArtifact',
    file('sample-pulse.mp4', 'لمس نبض نامنظم', 'video/mp4', () => content('videos/pulse-check.mp4')),
  ],
  [
    // Also where the subject stands between the picture and its making.
    { test: (question) => imageRequestPattern.test(question) || wantsImageGeneration(question) },
    'در حال ساخت تصویر…',
    said('تصویر'),
    'imageArtifact',
    file('sample-rhythm.svg', 'ریتم فیبریلاسیون دهلیزی', 'image/svg+xml', () => content('images/af-rhythm.svg')),
  ],
  [
    audioRequestPattern,
    'در حال ساخت خروجی صوتی…',
    said('فایل صوتی'),
    'audioArtifact',
    file('sample-tone.wav', 'صدای نمونه', 'audio/wav', writeTone),
  ],
  [
    pdfRequestPattern,
    'در حال ساخت PDF…',
    said('PDF'),
    'pdfArtifact',
    file('sample-document.pdf', 'سند نمونه', 'application/pdf', () => writePdf('Sample document', note)),
  ],
  [
    htmlRequestPattern,
    'در حال ساخت فایل HTML…',
    said('صفحهٔ HTML'),
    'htmlArtifact',
    file('sample-page.html', 'صفحهٔ نمونه', 'text/html; charset=utf-8', () => Buffer.from(samplePage)),
  ],
  [slidesRequestPattern, 'در حال ساخت پاورپوینت…', `${said('ارائه')}\n\n\`\`\`pptx-json\n${slidesPlan}\n\`\`\``],
];

/** The file that a question asks for, or null when it asks for words. */
export function makeFileFor(question: string): Making | null {
  const found = makings.find(([request]) => request.test(question));
  if (!found) return null;
  const [, progress, said, field, make] = found;
  return { progress, said, files: field && make ? { [field]: make() } : {} };
}

/** The slides that an answer plans, or one for each of its headings. */
export function slidesIn(text: string): { title: string; slides: Slide[] } {
  const plan = /```pptx-json([^]*?)```/i.exec(text)?.[1];
  if (plan) {
    try {
      const { title, slides } = JSON.parse(plan) as { title: string; slides: { title?: string; points?: string[] }[] };
      return { title, slides: slides.map((one) => ({ title: one.title ?? title, points: one.points ?? [] })) };
    } catch {
      // What is no plan is still a text.
    }
  }
  const [first = '', ...rest] = text.split(/^#+\s+/m).filter((part) => part.trim());
  const slides = [first, ...rest].map((part) => {
    const [title, ...points] = part.split('\n').filter((line) => line.trim());
    return { title: title ?? '', points: points.map((point) => point.replace(/^[-*]\s+|\*\*/g, '')).slice(0, 8) };
  });
  return { title: slides[0].title.slice(0, 80) || 'Slides', slides };
}
