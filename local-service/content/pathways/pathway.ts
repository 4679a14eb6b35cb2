/** A clinical pathway as its author writes it: steps that ask, compute and lead on. Texts are HTML. */
export interface Pathway {
  contentId: string;
  title: string;
  fa: string;
  changed: string;
  /** The first one opens the pathway. Called when it is printed, since doses come from the library's own drugs. */
  steps: () => readonly Step[];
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
  /** Shown below the form when it is whole. */
  closing?: string;
  /** From a step with a form a way without a label is taken when the form is whole; one with a label can be chosen at any time. */
  ways?: readonly Way[];
}

export interface Way {
  to: string;
  label?: string;
  /** Taken without asking while this holds; of several the first. */
  when?: string;
}

export type Field = (
  | { info: string }
  | NumberField
  | { choose: string; ask: string; options: readonly Option[]; asList?: boolean }
  /** Any words. */
  | { write: string; ask: string }
  | { tick: string; boxes: readonly Box[] }
  /** `$(bmi) = $(weight) / …` */
  | { set: string }
  /** A text with its markup, for later texts and labels. */
  | { remember: string; as: string }
  /** Texts that are shown each for its own reason; at least one reason must hold. */
  | { fork: readonly { when: string; info: string }[] }
) & {
  /** Shown or computed only while this holds. */
  when?: string;
};

/** A number outside its range is refused, and nothing is computed from it. */
export interface NumberField {
  number: string;
  ask: string;
  from: number;
  to: number;
}

/** When ticked, its name stands for its points. */
export type Box = readonly [name: string, label: string, points?: number];

export interface Option {
  value: string;
  label?: string;
  /** What the plan says when it is chosen. */
  plan?: string;
  isMedicine?: boolean;
}
