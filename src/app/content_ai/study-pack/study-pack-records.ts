/** What the library's editors prepared for one chapter to study it by. */
export interface StudyPack {
  title?: string;
  map?: StudyPackMapNode;
  feynman?: StudyPackFeynman;
  action?: StudyPackAction;
}

export interface StudyPackMapNode {
  id?: string;
  label?: string;
  labelEn?: string;
  labelFa?: string;
  /** The heading of the chapter that the node stands for. */
  headingId?: string;
  children?: StudyPackMapNode[];
}

export interface StudyPackFeynman {
  idea?: string;
  ideaFa?: string;
  ideaEn?: string;
  analogy?: string;
  analogyFa?: string;
  analogyEn?: string;
  hardPart?: string;
  hardPartFa?: string;
  hardPartEn?: string;
  /** Phrases of the text to remember word for word. */
  keepExact?: string[];
}

export interface StudyPackAction {
  items?: StudyPackActionItem[];
}

export interface StudyPackActionItem {
  n?: number | string;
  text?: string;
  textFa?: string;
  textEn?: string;
  headingId?: string;
}

export type StudyPackTab = 'map' | 'feynman' | 'action';
export type StudyPackDisplayLang = 'fa' | 'en' | 'both';

/** What the sheet of a pack gets. */
export interface ShownStudyPack {
  title: string;
  pack: StudyPack;
  emptyViews: readonly string[];
  /** Amounts in the pack that its chapter does not hold. */
  unknownMeasures: readonly string[];
}

/** The heading that the reader chose to go to. */
export interface StudyPackJump {
  headingId: string;
}
