/*
 * Runs the outline translation with its real label translator, prompts and dictionaries, while the
 * translator service, the caches, the notices and the progress sheet are replaced by stubs. The
 * stubs record prompts, status lines, saved outlines and failures, and the tests check these
 * beside the resulting HTML.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/session/auth.service';
import { AiNotices } from '../ai-notices';
import { ProgressSheets } from '../dialogs/progress-sheet';
import { TranslationCaches } from '../translation-caches';
import { Translator } from '../translator';
import { OutlineTranslation } from './outline-translation';

/**
 * The id already has the outline ending, so the quiet way, which puts the ending on by itself,
 * arrives at the same id.
 */
const context = { bookId: 'b', contentId: 'c__outline_fa' };
const outline = '<ul><li>How long to treat</li><li>Warfarin</li><li>Clinical changes</li></ul>';

describe('OutlineTranslation', () => {
  const saved = vi.fn();
  const failed = vi.fn();
  let asked: string[];
  let status: string[];

  // Builds the service around a translator that knows only the given phrases. The records are
  // shared by the tests and have to be emptied here.
  const translatorOf = (persian: Record<string, string>, isDown: (prompt: string) => boolean = () => false) => {
    asked = [];
    status = [];
    saved.mockClear();
    failed.mockClear();
    const known = new Map<string, string>();
    const requestTranslation = async (prompt: string) => {
      asked.push(prompt);
      if (isDown(prompt)) throw new Error('down');
      // Both prompts put their labels after the last blank line. What has no Persian here comes
      // back in English with its number, as "2. Warfarin" does.
      const question = prompt.slice(prompt.lastIndexOf('\n\n') + 2).replace(/^Label: /, '');
      const answer = Object.entries(persian).reduce((text, [english, own]) => text.replace(english, own), question);
      known.set(prompt, answer);
      return answer;
    };
    // The signal is never aborted, so the sheet can do without a close method.
    const sheet = {
      signal: new AbortController().signal,
      setProgress: (_fraction: number, text: string) => status.push(text),
      complete: async () => {},
      fail: async (error: Error) => failed(error.message),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { isAuthenticated: true } },
        { provide: AiNotices, useValue: { ensureOnline: async () => true, handleTranslationFailure: async () => {} } },
        { provide: ProgressSheets, useValue: { open: async () => sheet } },
        {
          provide: TranslationCaches,
          useValue: { fetchCachedHtmlTranslation: async () => null, persistCachedHtmlTranslation: saved },
        },
        {
          provide: Translator,
          useValue: {
            requestTranslation,
            findAnswer: async (text: string) => known.get(text),
            setCachedTranslation: () => {},
          },
        },
      ],
    });
    return TestBed.inject(OutlineTranslation);
  };

  it('puts together what the translator leaves in English, keeps names, and shares the whole', async () => {
    const result = await translatorOf({ 'How long to treat': 'طول درمان' }).translateOutlineHtml(outline, 'Sepsis', context);
    expect(result?.html).toBe('<ul><li>طول درمان</li><li>Warfarin</li><li>بالینی تغییرات</li></ul>');
    expect(saved).toHaveBeenCalledOnce();
    expect(status).toContain('Force translate 2 leftover…');
    // The first pass takes five: one for all three headings, then two for each of the two that
    // stay English. The repair adds one for the remaining pair. More would mean that a prompt
    // already answered was sent again.
    expect(asked.length).toBeLessThanOrEqual(6);
  });

  it('ends with the error of the first request, and shares nothing', async () => {
    const outlines = translatorOf({}, () => true);
    expect(await outlines.translateOutlineHtml(outline, 'Sepsis', context)).toBeNull();
    expect(failed).toHaveBeenCalledExactlyOnceWith('down');
    // Counted before the quiet call below, which does its own asking.
    expect(asked).toHaveLength(1);
    expect(await outlines.resolvePersianOutlineHtml(outline, context)).toBe(outline);
    expect(saved).not.toHaveBeenCalled();
  });

  it('shares no outline of which a heading got no answer', async () => {
    // The request for all three headings holds Warfarin and fails as well, so the first heading
    // gets its Persian from a request of its own.
    const outlines = translatorOf({ 'How long to treat': 'طول درمان' }, (prompt) => prompt.includes('Warfarin'));
    const html = await outlines.resolvePersianOutlineHtml(outline, context);
    expect(html).toContain('طول درمان');
    expect(saved).not.toHaveBeenCalled();
  });
});
