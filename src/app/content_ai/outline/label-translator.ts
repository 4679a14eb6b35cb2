import { inject, Injectable } from '@angular/core';
import { foldSpaces } from '../../core/text/fold-text';
import type { ContentAiContext } from '../content-ai-records';
import { isFaithful } from '../faithful/stand-in';
import { TranslationRun } from '../translation-run';
import { Translator } from '../translator';
import { lookupOutlineLabel } from './outline-labels';
import { buildOutlineLabelPrompt, buildOutlineLabelsPrompt, parseNumberedLines } from './outline-prompts';
import { acceptedLabel, isTranslatedLabel } from './outline-texts';

interface LabelTranslation {
  /** Empty where there is no Persian. */
  text: string;
  /** Whether there was an answer, be it that the label stays English. */
  isAnswered: boolean;
}

export interface LabelTranslations {
  /** In the order of the labels; empty where there is no Persian. */
  texts: string[];
  /** Whether every label got an answer. Only then may the result be shared. */
  isWhole: boolean;
}

export interface TranslateLabelsOptions {
  signal?: AbortSignal;
  /** A request for several labels that fails ends the work with its error. */
  endsOnFailure?: boolean;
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
    { signal, endsOnFailure, onProgress }: TranslateLabelsOptions = {},
  ): Promise<LabelTranslations> {
    const run = new TranslationRun(this.translator, context, { signal });
    const found: LabelTranslation[] = [];
    const batches = Math.ceil(labels.length / labelsPerRequest);
    for (let batch = 1; batch <= batches; batch++) {
      const asked = labels.slice(found.length, found.length + labelsPerRequest);
      const prompt = buildOutlineLabelsPrompt(asked);
      const isUseful = (reply: string) =>
        parseNumberedLines(reply, asked.length).some((text, index) => isTranslatedLabel(asked[index], text));
      const reply = await (endsOnFailure
        ? this.translator.requestTranslation(prompt, context, { signal }, isUseful)
        : run.ask(prompt, isUseful));
      const answers = parseNumberedLines(reply ?? '', asked.length);
      for (const [index, label] of asked.entries()) {
        const text = acceptedLabel(label, answers[index]);
        found.push(text ? { text, isAnswered: true } : await this.askForOne(label, run));
      }
      onProgress?.(batch / batches, batch, batches);
    }
    return { texts: found.map(({ text }) => text), isWhole: found.every(({ isAnswered }) => isAnswered) };
  }

  /** Known headings need no request. */
  async translateLabel(label: string, context: ContentAiContext): Promise<LabelTranslation> {
    const wanted = foldSpaces(label);
    const known = lookupOutlineLabel(wanted);
    if (!wanted || (known && !/[a-z]{4}/i.test(known))) return { text: known ?? '', isAnswered: true };
    return this.askForOne(wanted, new TranslationRun(this.translator, context, {}));
  }

  /** The Persian of one label, or the label itself. Never fails. */
  async translateLabelQuietly(label: string, context: ContentAiContext): Promise<string> {
    const answer = await this.translateLabel(label, context).catch(() => null);
    return answer?.text || foldSpaces(label);
  }

  private async askForOne(label: string, run: TranslationRun): Promise<LabelTranslation> {
    let isAnswered = false;
    for (const prompt of [buildOutlineLabelPrompt(label), buildOutlineLabelsPrompt([label])]) {
      const reply = await run.ask(prompt, (known) => isFaithful(label, parseNumberedLines(known, 1)[0]));
      if (!reply) continue;
      const text = parseNumberedLines(reply, 1)[0];
      // Another dose is no answer.
      isAnswered ||= isFaithful(label, text);
      if (isTranslatedLabel(label, text)) return { text, isAnswered };
    }
    return { text: lookupOutlineLabel(label) ?? '', isAnswered };
  }
}
