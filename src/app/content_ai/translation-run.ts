import { TranslateCancelledError, TranslationAccessError, TranslationRefusedError } from './ai-errors';
import type { ContentAiContext } from './content-ai-records';
import type { TranslationRequestOptions, Translator } from './translator';

/** After so many requests in a row without an answer the translator is not there. */
const mostFailures = 12;
/** A server that says why it does not answer need not be asked as often. */
const mostRefusals = 3;

/** The requests of one piece of work: a failed one counts as no answer, and when nobody answers no more are sent. */
export class TranslationRun {
  private failures = 0;
  private readonly asked = new Map<string, Promise<string | undefined>>();
  /** Why the server did not answer, in its own words. */
  refusal: TranslationAccessError | TranslationRefusedError | null = null;

  constructor(
    private readonly translator: Translator,
    private readonly context: ContentAiContext,
    private readonly options: TranslationRequestOptions,
  ) {}

  /** What was answered before, also when nobody answers now. */
  find(prompt: string): Promise<string | undefined> {
    return this.translator.findAnswer(prompt);
  }

  /** An earlier answer to the same question counts if it is of any use. */
  ask(prompt: string, isUsable: (reply: string) => boolean = () => true): Promise<string | undefined> {
    return this.once(prompt, async () => {
      const known = await this.find(prompt);
      return known && isUsable(known) ? known : this.send(prompt, isUsable);
    });
  }

  /** A second answer, where the first one was of no use. */
  askAnew(prompt: string): Promise<string | undefined> {
    return this.once(`${prompt}\nanew`, () => this.send(prompt, () => false));
  }

  /** An article may say the same in a hundred places. */
  private once(question: string, ask: () => Promise<string | undefined>): Promise<string | undefined> {
    const answer = this.asked.get(question) ?? ask();
    this.asked.set(question, answer);
    return answer;
  }

  private async send(prompt: string, isUsable: (reply: string) => boolean): Promise<string | undefined> {
    if (this.failures >= mostFailures) return undefined;
    try {
      const reply = await this.translator.requestTranslation(prompt, this.context, this.options, isUsable);
      // An answer that was on its way when the others were refused changes nothing.
      if (this.failures < mostFailures) this.failures = 0;
      return reply;
    } catch (error) {
      if (error instanceof TranslateCancelledError) throw error;
      this.failures += this.weightOf(error);
      return undefined;
    }
  }

  private weightOf(error: unknown): number {
    if (!(error instanceof TranslationAccessError || error instanceof TranslationRefusedError)) return 1;
    this.refusal = error;
    return error instanceof TranslationAccessError ? mostFailures : mostFailures / mostRefusals;
  }
}
