/*
 * Checks which address the panel is opened at and how the base address is chosen, with window.open
 * replaced so that no real window appears.
 */
import { openSiteDashboard, resolveSiteBaseUrl } from './site-dashboard';

describe("the user's panel on the site", () => {
  const opened = vi.fn();

  beforeEach(() => {
    opened.mockReset();
    // The address is turned into text before it is recorded, so the tests compare plain strings.
    vi.spyOn(window, 'open').mockImplementation((url) => {
      opened(String(url));
      return { focus: () => {}, opener: window } as unknown as Window;
    });
  });
  afterEach(() => vi.restoreAllMocks());

  it('opens with the session', async () => {
    // The blanks around the token are trimmed, and its slash must arrive as %2F.
    await openSiteDashboard(' secret/1 ');
    expect(opened.mock.calls).toEqual([[expect.stringMatching(/\/dashboard\/token\?token=secret%2F1$/)]]);
  });

  it('opens no panel without a session', async () => {
    await openSiteDashboard('  ');
    expect(opened).not.toHaveBeenCalled();
  });

  it.each([
    [true, 'https://www.site.example//', 'https://www.site.example'],
    [true, 'site.example', 'http://site.example'],
    [true, ' ', 'https://www.talvora.example'],
    [false, '', window.location.origin],
  ])('takes the site of a build (production %s) set to "%s" from %s', (production, talvoraSiteUrl, base) => {
    expect(resolveSiteBaseUrl({ production, talvoraSiteUrl })).toBe(base);
  });
});
