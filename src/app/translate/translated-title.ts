import { inject, Injectable, signal } from '@angular/core';
import { latestRequest } from '../core/state/latest-request';
import { ContentAiService } from '../content_ai/content-ai.service';
import { countPersianLetters } from '../content_ai/markup/english-text';
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { shells } from './shells';

/** Titles are no part of the article, so they come in English unless the editors translated them too. */
@Injectable()
export class TranslatedTitle {
  private readonly contentAi = inject(ContentAiService);
  private readonly requests = latestRequest();
  private readonly persian = signal('');

  /** In the language on show. */
  of({ viewLanguage, englishTitle, title }: ContentTranslateState): string {
    return (viewLanguage === 'en' ? englishTitle : this.persian()) || title.trim();
  }

  async show(state: ContentTranslateState): Promise<void> {
    const isCurrent = this.requests.begin();
    this.persian.set('');
    // Chapters of books carry their own heading.
    if (shells[state.bodyShell].isChapter) return;
    const persian = await this.inPersian(state);
    if (isCurrent()) this.persian.set(persian);
  }

  async inPersian({ title, bookId, contentId, bookVersion }: ContentTranslateState): Promise<string> {
    return countPersianLetters(title) ? title : this.contentAi.translateLabelQuietly(title, { bookId, contentId, bookVersion });
  }
}
