import type { ContentAiContext } from './content-ai-records';
import { orNothing, type TranslationRequestOptions, type Translator } from './translator';

/** After so many requests in a row without an answer the translator is not there. */
const mostFailures = 12;

/** The requests of one piece of work: a failed one counts as no answer, and when nobody answers no more are sent. */
export class TranslationRun {
  private failures = 0;

  constructor(
    private readonly translator: Translator,
    private readonly context: ContentAiContext,
    private readonly options: TranslationRequestOptions,
  ) {}

  /** An earlier answer to the same question counts if it is of any use. */
  async ask(prompt: string, isUsable: (reply: string) => boolean = () => true): Promise<string | undefined> {
    const known = this.translator.getCachedTranslation(prompt);
    return known && isUsable(known) ? known : this.askAnew(prompt);
  }

  async askAnew(prompt: string): Promise<string | undefined> {
    if (this.failures >= mostFailures) return undefined;
    const reply = await orNothing(this.translator.requestTranslation(prompt, this.context, this.options));
    this.failures = reply ? 0 : this.failures + 1;
    return reply;
  }
}
