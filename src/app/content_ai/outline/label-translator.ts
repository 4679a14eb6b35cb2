import { inject, Injectable } from '@angular/core';
import { foldSpaces } from '../../core/texts';
import type { ContentAiContext } from '../content-ai-records';
import { orNothing, Translator } from '../translator';
import { lookupOutlineLabel } from './outline-labels';
import { buildOutlineLabelPrompt, buildOutlineLabelsPrompt, parseNumberedLines } from './outline-prompts';
import { acceptedLabel, isTranslatedLabel } from './outline-texts';

export interface LabelTranslations {
  /** In the order of the labels; empty where there is no Persian. */
  texts: string[];
  /** Whether every label got an answer, be it that it stays English. Only then may the result be shared. */
  isWhole: boolean;
}

export interface TranslateLabelsOptions {
  signal?: AbortSignal;
  /** After each request, the part that is done. */
  onProgress?: (part: number, batch: number, batches: number) => void;
}

const labelsPerRequest = 10;

/** Translates headings and titles, which are too short for whole blocks. */
@Injectable({ providedIn: 'root' })
export class LabelTranslator {
  private readonly translator = inject(Translator);

  async translateLabels(
    labels: readonly string[],
    context: ContentAiContext,
    { signal, onProgress }: TranslateLabelsOptions = {},
  ): Promise<LabelTranslations> {
    const texts: string[] = [];
    let isWhole = true;
    const batches = Math.ceil(labels.length / labelsPerRequest);
    for (let batch = 1; batch <= batches; batch++) {
      const asked = labels.slice(texts.length, texts.length + labelsPerRequest);
      const reply = await this.ask(buildOutlineLabelsPrompt(asked), context, signal);
      const answers = parseNumberedLines(reply ?? '', asked.length);
      for (const [index, label] of asked.entries()) {
        const known = acceptedLabel(label, answers[index]);
        const { text, isAnswered } = known ? { text: known, isAnswered: true } : await this.askForOne(label, context, signal);
        texts.push(text);
        isWhole &&= isAnswered;
      }
      onProgress?.(batch / batches, batch, batches);
    }
    return { texts, isWhole };
  }

  /** The Persian of one label, or the label itself. Known headings need no request. Never fails. */
  async translateLabelQuietly(label: string, context: ContentAiContext): Promise<string> {
    const wanted = foldSpaces(label);
    const known = lookupOutlineLabel(wanted);
    if (!wanted || (known && !/[a-z]{4}/i.test(known))) return known ?? '';
    const answer = await this.askForOne(wanted, context).catch(() => null);
    return answer?.text || wanted;
  }

  private async askForOne(label: string, context: ContentAiContext, signal?: AbortSignal) {
    let isAnswered = false;
    for (const prompt of [buildOutlineLabelPrompt(label), buildOutlineLabelsPrompt([label])]) {
      const reply = await this.ask(prompt, context, signal);
      if (!reply) continue;
      isAnswered = true;
      const text = parseNumberedLines(reply, 1)[0];
      if (isTranslatedLabel(label, text)) return { text, isAnswered };
    }
    return { text: lookupOutlineLabel(label) ?? '', isAnswered };
  }

  private ask(prompt: string, context: ContentAiContext, signal?: AbortSignal): Promise<string | undefined> {
    return orNothing(this.translator.requestTranslation(prompt, context, { signal }));
  }
}
