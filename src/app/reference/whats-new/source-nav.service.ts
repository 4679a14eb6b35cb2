import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { openPage } from '../../article/ways/open-page';
import { TopicWays } from '../../article/ways/topic-ways';
import { openExternalUrl } from '../../core/links/open-external-url';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { LatestRequest } from '../../core/state/latest-request';
import { SearchService } from '../../library/search/search.service';
import { referenceTexts } from '../texts';
import { sourceSearchText, type SourceEntry } from './source-lines';

/** Opens the sources of clinical updates. Only the source tapped last opens, and none over a page opened since. */
@Injectable({ providedIn: 'root' })
export class SourceNavService {
  private readonly router = inject(Router);
  private readonly searches = inject(SearchService);
  private readonly ways = inject(TopicWays);
  private readonly openings = new LatestRequest();

  async openSource(entry: SourceEntry): Promise<void> {
    if (entry.kind === 'text') return;
    if (entry.kind === 'external') return void openExternalUrl(entry.url);
    if (entry.contentId) return this.navigateUptodateTopic(entry.contentId, entry.label);
    const isWanted = this.begin();
    const searchText = sourceSearchText(entry);
    const hits = searchText
      ? await firstValueFrom(this.searches.searchUpToDateArticles(uptodateBookId, { searchText, justTocSearch: true })).catch(
          () => [],
        )
      : [];
    if (!isWanted()) return;
    const [hit] = hits;
    if (hit) return this.navigateUptodateTopic(String(hit.id), hit.title || entry.label);
    await openPage(this.router, { path: '/reference', query: { bookId: uptodateBookId } });
  }

  async navigateUptodateTopic(contentId: string, title: string, section?: string): Promise<void> {
    const isWanted = this.begin();
    const query = { bookTitle: referenceTexts.title, section };
    const way = await this.ways.findWay({ bookId: uptodateBookId, contentId, title, query }).catch(() => null);
    if (way && isWanted()) await openPage(this.router, way);
  }

  /** For links inside the full entry of an update. */
  openUptodateContentLink(contentId: string, title: string, section?: string): Promise<void> {
    return this.navigateUptodateTopic(contentId, title, section);
  }

  private begin(): () => boolean {
    const isNewest = this.openings.begin();
    const { url } = this.router;
    return () => isNewest() && this.router.url === url;
  }
}
