/** A clinical pathway as its author writes it: steps that ask, compute and lead on. Texts are HTML. */
export interface Pathway {
  contentId: string;
  title: string;
  fa: string;
  changed: string;
  /** The first one opens the pathway. */
  steps: readonly Step[];
  /** Opened by links such as `<a tf-resource-id="qrs">`. */
  notes?: Readonly<Record<string, { title: string; text: string }>>;
  abbreviations?: Readonly<Record<string, string>>;
  /** Topics of the clinical reference and other pathways, by their ids. */
  seeAlso?: {
    topics?: Readonly<Record<string, string>>;
    leaflets?: Readonly<Record<string, string>>;
    pathways?: Readonly<Record<string, string>>;
  };
}

export interface Step {
  id: string;
  title: string;
  text?: string;
  /** What the plan at the end says of this step. */
  plan?: string;
  ask?: string;
  /** Remembers the way that was taken. */
  keeps?: string;
  form?: readonly Field[];
  ways?: readonly Way[];
}

export interface Way {
  to: string;
  label?: string;
  /** Taken without asking while this holds. */
  when?: string;
}

export type Field =
  | { info: string }
  | { number: string; ask: string; from: number; to: number }
  | { choose: string; ask: string; options: readonly Option[] }
  /** Each box that is ticked gives its points. */
  | { tick: string; boxes: readonly (readonly [name: string, label: string, points?: number])[] }
  /** `$(bmi) = $(weight) / …`, always or under a condition. */
  | { set: string; when?: string };

export interface Option {
  value: string;
  label?: string;
  /** What the plan says when it is chosen. */
  plan?: string;
  isMedicine?: boolean;
}
