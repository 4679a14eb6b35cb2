import { resolveSubmitSuggestion } from './topic-search';

describe('what Enter searches for', () => {
  const words = [
    { id: '1', word: 'asthma in children' },
    { id: '2', word: 'Asthma' },
  ];
  it.each([
    ['asthma ', 'asthma', '2'],
    ['asth', 'asth', '1'],
    ['gout', 'asthma', undefined],
    ['', '', undefined],
  ])('"%s" with suggestions for "%s"', (typed, suggestedFor, id) =>
    expect(resolveSubmitSuggestion(typed, words, suggestedFor)?.id).toBe(id),
  );
});
