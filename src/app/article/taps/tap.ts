import type { TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import { textOf } from '../../toolkit/html/element-text';
import type { VideoLinkTarget } from '../../toolkit/media/video-click';
import { readerTexts } from '../texts';

/** What a tap in an article asks for. Each kind of article reads its taps by an ordered list of rules of its own. */
export type ArticleTap =
  | BrandsTap
  | { kind: 'view'; view: string }
  | { kind: 'video'; video: VideoLinkTarget }
  | { kind: 'table'; table: TableDialogContent }
  | { kind: 'pdf'; pdfId: string }
  | { kind: 'graphics'; title: string; ids: string[] }
  | { kind: 'contributors' }
  /** Where the topic itself names its authors, to which links without a target lead. */
  | { kind: 'authors' }
  | { kind: 'chapter reference'; anchor: HTMLElement }
  | { kind: 'related object'; anchor: HTMLElement }
  | { kind: 'outside'; url: string }
  | { kind: 'place'; id: string }
  | { kind: 'section'; name: string }
  | { kind: 'citation'; number: string }
  /** What the cited work says in short. */
  | { kind: 'abstract'; number: string; citation: string }
  /** References of a drug monograph. */
  | { kind: 'notes'; ids: string[] }
  | { kind: 'top' }
  | ArticleJump
  /** Another topic of the clinical reference, in English. */
  | { kind: 'topic'; contentId: string; title: string; section?: string }
  /** A topic, or a place in it, in Persian. */
  | { kind: 'translation'; contentId: string; title: string; section?: string; fragment?: string }
  /** A link that leads nowhere from here; its empty address must not lead the page away either. */
  | { kind: 'nothing' };

export type TapOf<Kind extends ArticleTap['kind']> = Extract<ArticleTap, { kind: Kind }>;

/** Another chapter of the book, or a place in it. */
export interface ArticleJump {
  kind: 'article';
  contentId: string;
  title: string;
  section?: string;
  fragment?: string;
}

export interface BrandsTap {
  kind: 'brands';
  drugId: number;
  drugName: string;
  /** The topic that the text names the drug by. */
  utdId?: string;
  routeForm?: string;
}

/** The badge behind a drug's name opens its Iranian brands. */
export function brandsBehind({ dataset }: HTMLElement): BrandsTap {
  const { drugId, drugName = '', utdId, routeForm } = dataset;
  return { kind: 'brands', drugId: Number(drugId) || 0, drugName, utdId, routeForm };
}

export function titleOfLink(anchor: Element): string {
  return textOf(anchor) || anchor.getAttribute('alt')?.trim() || readerTexts.content;
}
