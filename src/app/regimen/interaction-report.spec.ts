/*
 * Builds the report of one sample analysis and reads it back with DOMParser, so the first test
 * checks the text and elements that a parser makes of the HTML instead of its raw string. The
 * sample mixes markup characters, a script, an event handler, an excluded drug and an unrated
 * finding. The second test covers the words used when the book has no usable title.
 */
import type { InteractionAnalysis } from './interaction-analysis';
import { buildInteractionReportHtml, interactionReportTitle } from './interaction-report';

const analysis: InteractionAnalysis = {
  interactions: [
    {
      id: 1,
      riskRating: 'X',
      objectDrugId: 1,
      precipitantDrugId: 2,
      objectName: 'Warfarin',
      precipitantName: 'Aspirin',
      summary: '<p>Bleeding</p><script>alert(1)</script><img src="x" onerror="alert(2)">',
      severity: 'Major <5 %',
      management: '<p>Choose another</p>',
      interactingMemberGroups: [
        {
          categoryId: 3,
          categoryName: 'A & B',
          members: [
            { id: 1, name: 'Warfarin' },
            { id: 8, name: 'Other' },
          ],
        },
      ],
    },
    { id: 2, summary: 'Unknown', riskRating: undefined },
  ],
  duplicateTherapies: [{ id: 1, description: 'Blood thinners', drug1Id: 1, drug2Id: 2 }],
  checkedPairs: 1,
  selectedDrugs: [
    { id: 1, name: 'Heart & Vessels <100 mg', entryType: 'trade' },
    { id: 2, name: 'Aspirin', entryType: 'generic' },
    { id: 3, name: 'Left out', entryType: 'generic', included: false },
  ],
  includeDuplicateTherapy: true,
  bookTitle: ' ',
  bookId: '',
  folderName: '',
  notice: 'Sample data',
};

it('holds everything of the analysis, and nothing of it can run', () => {
  const html = buildInteractionReportHtml(analysis);
  const page = new DOMParser().parseFromString(html, 'text/html');
  const text = page.body.textContent!.replace(/\s+/g, ' ');
  // The notice follows the counts directly, so this also shows that the sample yields no remarks,
  // which would stand between the two.
  expect(text).toContain(
    'Regimen: Heart & Vessels <100 mg, Aspirin 2 interaction(s) · 1 duplicate therapy · 1 pair(s) Sample data',
  );
  expect(text).not.toContain('Left out');
  const cards = [...page.querySelectorAll('article')].map((card) => card.textContent!.replace(/\s+/g, ' ').trim());
  // "Warfarin" stands in brackets because the regimen's trade name does not contain it; "Aspirin"
  // is the same on both sides and needs none.
  expect(cards[0]).toBe(
    'X Heart & Vessels <100 mg (Warfarin)Aspirin Risk RatingX SummaryBleedingSeverity Major <5 % ManagementChoose another ' +
      'Interacting MembersA & B Interacting MembersWarfarin, Other',
  );
  // This record has neither drug ids nor names, so each side falls back to a dash.
  expect(cards[1]).toBe('? —— Risk RatingNot rated SummaryUnknown');
  expect(cards[2]).toBe('Blood thinners Heart & Vessels <100 mgAspirin');
  expect(page.querySelectorAll('script, [onerror]').length).toBe(0);
  // Member 1 is the object drug and bold, member 8 is not. The names in the card's head are
  // outside a paragraph and do not match the selector.
  expect([...page.querySelectorAll('article p b')].map(({ textContent }) => textContent)).toEqual(['Severity', 'Warfarin']);
});

it('is named after its book', () => {
  expect(interactionReportTitle(analysis)).toBe('Drug Interactions — Analysis Results');
  expect(buildInteractionReportHtml({ ...analysis, bookTitle: '' })).toContain('<h1>Lexicomp Drug Interactions</h1>');
});
