import type { Page } from './printing/page.ts';
import { withSampleNotice } from './writing/sample-notice.ts';

/** One article of a book. It is printed when somebody opens it. */
export interface Article {
  /** Digits only: reading histories keep no other ids. */
  contentId: string;
  title: string;
  /** Title in the Persian table of contents. */
  fa?: string;
  print: () => Page;
  version?: number;
  /** Id of the article's PDF. */
  pdf?: string;
  /** The publisher names a PDF and never delivered it. */
  pdfIsMissing?: boolean;
  /** For whom a topic of the clinical reference is written. */
  readers?: 'adult' | 'pediatric' | 'patient';
}

export interface Folder {
  title: string;
  fa?: string;
  entries: readonly Entry[];
}

export type Entry = Folder | Article;

export interface ContentsNode {
  id: number;
  title: string;
  parentId: number;
  hasChild: 0 | 1;
  contentId: string;
}

interface Numbered {
  id: number;
  parentId: number;
  entry: Entry;
}

const isFolder = (entry: Entry): entry is Folder => 'entries' in entry;

/** A book's table of contents with its articles. */
export class Contents {
  private readonly nodes: Numbered[] = [];
  private readonly byContentId = new Map<string, Article>();

  /** `unlisted` articles open by links only. */
  constructor(entries: readonly Entry[], unlisted: readonly Article[] = []) {
    this.number(entries, 0);
    for (const article of [...this.articles, ...unlisted.map(withSampleNotice)]) {
      if (!this.byContentId.has(article.contentId)) this.byContentId.set(article.contentId, article);
    }
  }

  /** Articles in reading order. */
  get articles(): Article[] {
    return this.nodes.flatMap(({ entry }) => (isFolder(entry) ? [] : [entry]));
  }

  /** Also those that stand in no table of contents. */
  get allArticles(): Article[] {
    return [...this.byContentId.values()];
  }

  article(contentId: string): Article | null {
    return this.byContentId.get(contentId) ?? null;
  }

  /** Null for a node that does not exist. */
  level(parentId: number, inPersian = false): { parentName: string; list: ContentsNode[] } | null {
    const parent = this.nodes.find(({ id }) => id === parentId);
    if (parentId !== 0 && !parent) return null;
    return {
      parentName: parent ? titleOf(parent.entry, inPersian) : inPersian ? 'فهرست مطالب' : 'Table of contents',
      list: this.nodes.filter((node) => node.parentId === parentId).map((node) => toNode(node, inPersian)),
    };
  }

  /** Every node, parents before their children: what a package stores. */
  allNodes(inPersian = false): ContentsNode[] {
    return this.nodes.map((node) => toNode(node, inPersian));
  }

  private number(entries: readonly Entry[], parentId: number): void {
    for (const entry of entries) {
      const id = this.nodes.length + 1;
      this.nodes.push({ id, parentId, entry: isFolder(entry) ? entry : withSampleNotice(entry) });
      if (isFolder(entry)) this.number(entry.entries, id);
    }
  }
}

const titleOf = (entry: Entry, inPersian: boolean) => (inPersian && entry.fa) || entry.title;

const toNode = ({ id, parentId, entry }: Numbered, inPersian: boolean): ContentsNode => ({
  id,
  title: titleOf(entry, inPersian),
  parentId,
  hasChild: isFolder(entry) ? 1 : 0,
  contentId: isFolder(entry) ? '' : entry.contentId,
});
