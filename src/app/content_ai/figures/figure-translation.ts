/*
 * Gets the Persian HTML of a panel from the nearest place that has it: the map in memory, then the
 * stored translations, then the translators. The synchronous lookup reads only the map, which the
 * asynchronous method fills. An answer is kept only when it is whole and not judged untranslated,
 * so a partial one is shown but tried again on the next call.
 */
import { inject, Injectable } from '@angular/core';
import { takeCellTints } from '../../toolkit/html/cell-tints';
import { takeDrawingSheets } from '../../toolkit/html/drawing-styles';
import type { ContentAiContext } from '../content-ai-records';
import { mapWithConcurrency } from '../map-with-concurrency';
import { isUntranslatedResult } from '../markup/english-text';
import { buildTranslationPlan } from '../markup/translation-plan';
import { LabelTranslator } from '../outline/label-translator';
import { extractOutlineTexts } from '../outline/outline-texts';
import { preparedHtml } from '../prepared-html';
import { RecentMap } from '../recent-map';
import { TranslationCaches } from '../translation-caches';
import { buildTranslationCacheKey } from '../translator';
import { BlockTranslator } from '../translate-job/translate-blocks';

/**
 * Limits both ways of translating: with 14 labels, six runners start and each takes the next label
 * when its own is done.
 */
const requestsAtATime = 6;

/** Turns the panels of figures and tables Persian while the reader looks at them. Nothing here fails or asks. */
@Injectable({ providedIn: 'root' })
export class FigureTranslation {
  private readonly blocks = inject(BlockTranslator);
  private readonly caches = inject(TranslationCaches);
  private readonly labels = inject(LabelTranslator);
  private readonly panels = new RecentMap<string>(40);

  /** The Persian panel if it was shown before; at once. */
  peekGraphicHtmlMemoryCache(html: string, graphicId: string, context: ContentAiContext): string | null {
    const english = preparedHtml(html);
    if (!english || !graphicId.trim()) return null;
    return this.panels.get(panelKey(english, graphicId, context)) ?? null;
  }

  async translateGraphicHtmlQuietly(html: string, graphicId: string, context: ContentAiContext): Promise<string> {
    const english = preparedHtml(html);
    if (!english) return '';
    const key = panelKey(english, graphicId, context);
    const known = this.panels.get(key);
    if (known) return known;
    const id = graphicId.trim();
    // Without an id the server would keep the panel in the place of its article.
    const shared = id ? { ...context, contentId: `graphic_${id}__fa` } : null;
    const cached = shared && (await this.caches.fetchCachedHtmlTranslation(shared, english));
    // A stored answer that is still English counts as a miss, and the panel is translated anew.
    if (cached && !isUntranslatedResult(english, cached)) {
      // Tints and drawing styles come from the English panel at hand; the result goes into the map
      // with them, so later hits need no repeat.
      const tinted = takeDrawingSheets(takeCellTints(cached, english), english);
      this.panels.set(key, tinted);
      return tinted;
    }
    const { persian, isWhole } = await this.translateHtml(english, context);
    if (isWhole && !isUntranslatedResult(english, persian)) {
      this.panels.set(key, persian);
      // Not awaited, so the reader does not wait for the write.
      if (shared) void this.caches.persistCachedHtmlTranslation(shared, persian, english);
    }
    return persian;
  }

  private async translateHtml(english: string, context: ContentAiContext): Promise<{ persian: string; isWhole: boolean }> {
    try {
      const plan = buildTranslationPlan(english);
      if (plan.blocks.length) {
        const result = await this.blocks.translate(plan, context, { singly: requestsAtATime });
        // Any missing part makes the panel not whole, which keeps it out of both caches.
        return { persian: result.translated ? result.html : english, isWhole: !result.missing };
      }
      const outline = extractOutlineTexts(english);
      // The labels return in the order of the texts, whichever answer comes first, so each one
      // matches its text in the outline.
      const labels = await mapWithConcurrency(
        outline.texts,
        (text) => this.labels.translateLabel(text, context),
        requestsAtATime,
      );
      const persian = preparedHtml(
        outline.finish(
          labels.map(({ text }) => text),
          true,
        ),
      );
      return { persian, isWhole: labels.every(({ isAnswered }) => isAnswered) };
    } catch {
      // A failure gives the English panel back, marked as not whole so that it is not remembered
      // as a translation.
      return { persian: english, isWhole: false };
    }
  }
}

/**
 * The English text is part of the key, so a panel whose text changed under the same id is not
 * looked up by its id alone.
 */
function panelKey(english: string, graphicId: string, { bookId }: ContentAiContext): string {
  return [bookId.trim(), graphicId.trim(), buildTranslationCacheKey(english)].join('|');
}
