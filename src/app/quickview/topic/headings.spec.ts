import { extractBullets } from './bullets';
import { classifyHeading, cleanHeadingLabel, isTreatmentHeading, sectionSlug, topicTags } from './headings';
import { buildDepth3Snippet, collectRichMedia } from './rich-media';
import { doNotMissPattern } from './terms';

describe('headings', () => {
  it.each([
    ['SUMMARY AND RECOMMENDATIONS', 'quick', 'Quick answer'],
    ['Brand names', 'quick', 'Overview'],
    ['DIAGNOSIS', 'diagnosis', 'Diagnosis'],
    ['Differential diagnoses', 'diagnosis', 'Diagnosis'],
    ['Patients diagnosed late', 'extra', 'Patients diagnosed late'],
    ['Approach to the patient', 'treatment', 'Approach to the patient'],
    ['Approach to diagnosis', 'diagnosis', 'Diagnosis'],
    ['Approach to fever', 'algorithm', 'Algorithm'],
    ['Prevention and treatment', 'extra', 'Prevention and treatment'],
    ['Drug therapy for prevention', 'extra', 'Drug therapy for prevention'],
    ['Pathophysiology of acute disease', 'extra', 'Pathophysiology of acute disease'],
    ['Dose adjustment in renal failure', 'drugs', 'Dosing'],
    ['FOLLOW-UP', 'treatment', 'Follow-Up'],
  ])('takes %s for %s', (title, kind, label) => expect(classifyHeading(title)).toEqual({ kind, label }));

  it('shortens labels at a word and makes slugs', () => {
    expect(isTreatmentHeading('Treatments of old')).toBe(false);
    expect(cleanHeadingLabel('word '.repeat(30), 70)).toMatch(/^(word )+word…$/);
    expect(cleanHeadingLabel('word '.repeat(30), 70).length).toBeLessThanOrEqual(70);
    expect([sectionSlug('Dose, adult!'), sectionSlug('درمان')]).toEqual(['dose-adult', 'section']);
  });

  it('tags a topic', () => expect(topicTags('Anaphylaxis in children')).toEqual(['Pediatric', 'Emergency']));

  it.each([
    ['It is contraindicated in asthma', true],
    ['Don’t give it', true],
    ['An unavoidable harm', false],
  ])('reads warnings: %s', (text, isWarning) => expect(doNotMissPattern.test(text)).toBe(isWarning));
});

describe('extractBullets', () => {
  const texts = (html: string, minLength = 22) =>
    extractBullets(html, 12, minLength).map(({ text, flag }) => (flag ? `! ${text}` : text));

  it.each<[what: string, html: string, texts: string[]]>([
    [
      'what leads to a list with each entry',
      '<p>Do not use with:</p><ul><li>Verapamil</li><li>Diltiazem, 500 mg</li></ul><p>Then a paragraph that stands alone.</p>',
      ['! Do not use with: Verapamil', '! Do not use with: Diltiazem, 500 mg', 'Then a paragraph that stands alone.'],
    ],
    [
      'entries within entries',
      '<p class="bulletIndent1"><span class="glyph">●</span>Children</p><p class="bulletIndent2"><span class="glyph">●</span>5 mg</p><p class="bulletIndent1">Adults</p><p class="bulletIndent2">10 mg</p>',
      ['Children', 'Children: 5 mg', 'Adults', 'Adults: 10 mg'],
    ],
    ['lists within lists', '<ul><li><p>Avoid in</p><ul><li>asthma</li></ul></li></ul>', ['! Avoid in', '! Avoid in: asthma']],
    [
      'powers and lines as they are read',
      '<p>Platelets below 50 × 10<sup>9</sup>/L<br>Day 1</p>',
      ['Platelets below 50 × 10^9/L; Day 1'],
    ],
    [
      'no cells without their row',
      '<table><tr><td><p>Severe kidney disease, eGFR below 30</p></td><td><p>5 mg</p></td></tr></table>',
      [],
    ],
    [
      'no short paragraph and none twice',
      `<p>Short.</p>${'<p>Long enough to be read on its own.</p>'.repeat(2)}`,
      ['Long enough to be read on its own.'],
    ],
    ['nothing too long', `<p>${'x'.repeat(420)}</p><p>${'y'.repeat(421)}</p>`, ['x'.repeat(420)]],
  ])('takes %s', (_, html, expected) => expect(texts(html)).toEqual(expected));
});

describe('a section at three minutes', () => {
  it('keeps what says whom its doses are for', () => {
    const heading = '<p class="headingAnchor"><span class="h2">Children</span></p>';
    const entry = '<li>Ceftriaxone 50 mg/kg by vein once a day</li>';
    const html = `${heading}<p>Do not give with:</p><ul>${entry}</ul><p>Short</p><table><tbody><tr><td>5 mg</td></tr></tbody></table>`;
    expect(buildDepth3Snippet(html)).toBe(`${heading}<p>Do not give with:</p>${entry}`);
    expect(buildDepth3Snippet(html, 60)).toBe('');
    expect(collectRichMedia(html).tables).toContain(`${heading}<table>`);
  });

  it('names each graphic once, by kind', () => {
    const link = (id: number, text: string, kind = 'graphic') =>
      `<a class="${kind}" onclick="viewGraphic({contentIds: [${id}]})">${text}</a>`;
    const { links } = collectRichMedia(
      link(1, 'table 1') + link(1, 'again') + link(2, 'algorithm 1') + link(3, 'x') + link(4, 'figure 2', ''),
    );
    expect(links.map(({ id, kind }) => `${id} ${kind}`)).toEqual(['1 table', '2 algorithm', '4 graphic']);
  });
});
