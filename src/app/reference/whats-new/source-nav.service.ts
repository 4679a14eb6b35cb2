/*
 * Opens a source of an update, either outside the app or as a topic within it. In-app sources pass
 * through the shared Opening, which receives a function that finds the destination: directly by
 * topic number, or through a search whose first hit is taken. When the search gives nothing, the
 * reference page itself is the destination. The class has to be listed in the providers of
 * whatever uses it, since it is not registered at the root.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Destination } from '../../article/ways/open-page';
import { Opening } from '../../article/ways/opening';
import { TopicWays } from '../../article/ways/topic-ways';
import { openExternalUrl } from '../../core/links/open-external-url';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { SearchService } from '../../library/search/search.service';
import { referenceTexts } from '../texts';
import { sourceSearchText, type SourceEntry } from './source-lines';

/** Opens the sources of a clinical update. */
@Injectable()
export class SourceNavService {
  private readonly opening = inject(Opening);
  private readonly searches = inject(SearchService);
  private readonly ways = inject(TopicWays);

  async openSource(entry: SourceEntry): Promise<void> {
    const { kind, contentId, label, url } = entry;
    if (kind === 'external') return void openExternalUrl(url);
    // Entries of kind 'text' fall through and do nothing.
    if (kind === 'uptodate') await this.open(entry, () => (contentId ? this.findTopic(contentId, label) : this.search(entry)));
  }

  /** For links inside the full entry of an update. */
  openUptodateContentLink(contentId: string, title: string, section?: string): Promise<void> {
    // A link has no entry object, so topic and section together form the key: "123,dosing", or
    // "123," without a section.
    return this.open([contentId, section].join(), () => this.findTopic(contentId, title, section));
  }

  private open(entry: unknown, findWay: () => Promise<Destination | null>): Promise<void> {
    // A rejection ends here, so callers may drop the promise without an unhandled error.
    return this.opening.open(entry, findWay).catch(() => {});
  }

  private async search(entry: SourceEntry): Promise<Destination> {
    const searchText = sourceSearchText(entry);
    // Empty search text starts no request and leads straight to the fallback below.
    const found = searchText && this.searches.searchUpToDateArticles(uptodateBookId, { searchText, justTocSearch: true });
    // A failed search counts as one without hits.
    const [hit] = found ? await firstValueFrom(found).catch(() => []) : [];
    if (hit) return this.findTopic(String(hit.id), hit.title || entry.label);
    return { path: '/reference', query: { bookId: uptodateBookId } };
  }

  private findTopic(contentId: string, title: string, section?: string): Promise<Destination> {
    return this.ways.findWay({ bookId: uptodateBookId, contentId, title, query: { bookTitle: referenceTexts.title, section } });
  }
}
