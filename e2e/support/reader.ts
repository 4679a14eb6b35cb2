import { expect, type Locator, type Page } from '@playwright/test';

/** Opens a chapter of the book with this title, as a link from elsewhere would. */
export async function openChapter(
  page: Page,
  bookTitle: string,
  contentId: string,
  query: Record<string, string> = {},
): Promise<void> {
  const found = await page.request.get('/app/book/search', { params: { query: bookTitle } });
  const { result } = (await found.json()) as { result: { id: string; type: string }[] };
  const { id: bookId, type: bookType } = result[0];
  await page.goto(`/book-content?${new URLSearchParams({ bookId, bookType, bookTitle, contentId, title: 'Chapter', ...query })}`);
}

export const article = (page: Page): Locator =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden) article.book-content-body');

/** Selects words that stand within one piece of text, as a finger would, or all from there to the end of others. */
export async function selectWords(page: Page, words: string, upTo = words): Promise<void> {
  await expect(article(page)).toContainText(words);
  await article(page).evaluate(
    (body, [first, last]) => {
      const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
      let start: [Text, number] | null = null;
      for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
        // Blanks that do not break hold doses together.
        const text = node.data.replaceAll('\u00a0', ' ');
        const from: number = start ? 0 : text.indexOf(first);
        if (from < 0) continue;
        start ??= [node, from];
        const end = text.indexOf(last, from);
        if (end < 0) continue;
        start[0].parentElement!.scrollIntoView({ block: 'center' });
        document.getSelection()!.removeAllRanges();
        document.getSelection()!.setBaseAndExtent(...start, node, end + last.length);
        return;
      }
    },
    [words, upTo],
  );
  await expect(page.getByRole('toolbar', { name: 'Text selection tools' })).toBeVisible();
}
