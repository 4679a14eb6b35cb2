/*
 * Pins down how a topic's HTML is sorted and shortened: which kind of section a heading opens,
 * which short texts are drawn from it, and what the three-minute view keeps. Most cases are tables
 * of input and exact result, so a change in wording, order or punctuation shows up as a failure.
 * The cases guard the link between a dose or a drug name and the words above it, such as a heading
 * or a "Do not use with:", without which it could be read as its opposite.
 */
import { extractBullets } from './bullets';
import { classifyHeading, cleanHeadingLabel, isTreatmentHeading, sectionSlug, topicTags } from './headings';
import { buildDepth3Snippet, collectRichMedia } from './rich-media';
import { doNotMissPattern } from './terms';

describe('headings', () => {
  // Several rows differ by a few words and fix which rule wins. "Approach to" gives a treatment, a
  // diagnosis or an algorithm depending on what follows, and "Prevention and treatment" stays
  // extra although it names a treatment. An extra section keeps its own title as label, while many
  // others get a fixed one.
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
    // The input has 150 characters. Fourteen words with their spaces take 69, and the ellipsis
    // makes 70, so the limit includes the mark and no word is cut in two.
    expect(cleanHeadingLabel('word '.repeat(30), 70)).toMatch(/^(word )+word…$/);
    expect(cleanHeadingLabel('word '.repeat(30), 70).length).toBeLessThanOrEqual(70);
    // A title without Latin letters leaves nothing for a slug, so a fixed word takes its place and
    // the result is not empty.
    expect([sectionSlug('Dose, adult!'), sectionSlug('درمان')]).toEqual(['dose-adult', 'section']);
  });

  // One title can earn several tags, and they do not follow its words: "children" comes last but
  // gives the first tag.
  it('tags a topic', () => expect(topicTags('Anaphylaxis in children')).toEqual(['Pediatric', 'Emergency']));

  // The curly apostrophe must match too, and "unavoidable" must not count for the "avoid" inside
  // it. The pattern is one shared object, so a global flag would make test remember its position
  // from one call to the next.
  it.each([
    ['It is contraindicated in asthma', true],
    ['Don’t give it', true],
    ['It should be avoided in asthma', true],
    ['An unavoidable harm', false],
  ])('reads warnings: %s', (text, isWarning) => expect(doNotMissPattern.test(text)).toBe(isWarning));
});

describe('extractBullets', () => {
  // Asks for at most 4 bullets and paragraphs of at least 22 letters, and prints each as one line:
  // "!" for a warning, the headings in brackets, then the text.
  const texts = (html: string, section?: string) =>
    extractBullets(html, 4, 22, section).map(({ text, flag, heading }) =>
      [flag ? '!' : '', heading ? `[${heading}]` : '', text].filter(Boolean).join(' '),
    );
  const list = (...entries: string[]) => `<ul>${entries.map((entry) => `<li>${entry}</li>`).join('')}</ul>`;

  // "Verapamil" has 9 letters but passes as a list entry. Its lead "Do not use with:" ends in a
  // colon and so gives no bullet of its own, whereas "Never by vein." is a warning and stands
  // alone as well as before each entry. That case yields seven warnings: the room for others is 4
  // - 7 = -3, so no plain text would fit, yet all seven stay. A repeated paragraph falls together
  // because heading and words form the key, while equal words under two drugs would stay apart.
  it.each<[what: string, html: string, texts: string[]]>([
    [
      'what leads to a list with each entry',
      '<p>Do not use with:</p><ul><li>Verapamil</li><li>Diltiazem, 500 mg</li></ul><p>Then a paragraph that stands alone.</p>',
      ['! Do not use with: Verapamil', '! Do not use with: Diltiazem, 500 mg', 'Then a paragraph that stands alone.'],
    ],
    [
      'entries within entries',
      '<p class="bulletIndent1"><span class="glyph">●</span>Children</p><p class="bulletIndent2"><span class="glyph">●</span>5 mg</p><p class="bulletIndent1">Adults</p><p class="bulletIndent2">10 mg</p>',
      ['Children: 5 mg', 'Adults: 10 mg'],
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
    [
      'every warning, however short, long or late',
      `<p>Never by vein.</p>${list('a', 'b', 'c', 'd', 'e')}<p>${'x'.repeat(500)} Contraindicated.</p>`,
      [
        '! Never by vein.',
        '! Never by vein. a',
        '! Never by vein. b',
        '! Never by vein. c',
        '! Never by vein. d',
        '! Never by vein. e',
      ].concat(`! ${'x'.repeat(500)} Contraindicated.`),
    ],
    [
      'a dose under its own drug',
      '<h2>Amoxicillin</h2><h3>Children</h3><p>30 mg/kg every 8 hours by mouth</p><h2>Gentamicin</h2><h3>Children</h3><p>2.5 mg/kg every 8 hours by vein</p>',
      ['[Amoxicillin › Children] 30 mg/kg every 8 hours by mouth', '[Gentamicin › Children] 2.5 mg/kg every 8 hours by vein'],
    ],
    [
      'headings that are only printed in bold',
      `<p><b>Indications</b></p>${list('Angina')}<p><strong>Contraindications</strong>:</p><div><b>Absolute</b></div>${list('Asthma')}`,
      ['[Indications] Angina', '! [Contraindications › Absolute] Asthma'],
    ],
    [
      'a bold warning that heads nothing, and one that leads to its list alone',
      `<p><b>Do not use with:</b></p>${list('Verapamil')}<p>Otherwise 5 mg once daily by mouth.</p><p><b>Never by vein</b></p>`,
      ['! Do not use with: Verapamil', 'Otherwise 5 mg once daily by mouth.', '! Never by vein'],
    ],
    [
      'leads of any markup, as far as an entry needs them',
      `<div>She cannot sleep. Do not combine with the following.</div><div>${list('Verapamil 80 mg')}</div>`,
      ['! She cannot sleep. Do not combine with the following.', '! Do not combine with the following. Verapamil 80 mg'],
    ],
    [
      'what is said before a list is led to',
      `<p>Use amoxicillin 500 mg first. In allergy use one of:</p>${list('Doxycycline 100 mg')}`,
      ['Use amoxicillin 500 mg first.', 'In allergy use one of: Doxycycline 100 mg'],
    ],
    [
      'paragraphs behind a colon, and text between blocks',
      'Do not use with:<p>Verapamil 80 mg</p><p>Diltiazem</p><p>Give all others 5 mg once daily.</p>',
      ['! Do not use with: Verapamil 80 mg', '! Do not use with: Diltiazem', 'Give all others 5 mg once daily.'],
    ],
    [
      'terms with what is said of them',
      '<dl><dt>Children</dt><dd>15 mg/kg</dd><dd>at most 1 g</dd></dl>',
      ['Children: 15 mg/kg', 'Children: at most 1 g'],
    ],
  ])('takes %s', (_, html, expected) => expect(texts(html)).toEqual(expected));

  // The entries say nothing by themselves; the section's heading makes each a warning, so all five
  // come through a limit of 4.
  it('takes all of a section that says what not to do', () =>
    expect(texts(list('a', 'b', 'c', 'd', 'e'), 'Contraindications')).toEqual(['! a', '! b', '! c', '! d', '! e']));
});

describe('a section at three minutes', () => {
  const heading = (text: string, level = 2) => `<p class="headingAnchor"><span class="h${level}">${text}</span></p>`;

  it('keeps what says whom its doses are for', () => {
    const entry = '<ul><li>Ceftriaxone 50 mg/kg by vein once a day</li></ul>';
    // "Newborns" and "At home" have no text of their own before the next heading of their level,
    // so they must not appear above the doses for children.
    const children = heading('Newborns') + heading('At home', 3) + heading('Children') + heading('In hospital', 3);
    const html = `${children}<p>Do not give with:</p>${entry}<p>Short</p><p>Doses:</p><table><tbody><tr><td>5 mg</td></tr></tbody></table>`;
    const above = heading('Children') + heading('In hospital', 3);
    // The lead stays with its entry and both headings stand above. The short paragraph is dropped,
    // and the table with its "Doses:" is left to collectRichMedia.
    expect(buildDepth3Snippet(html)).toBe(`${above}<p>Do not give with:</p>${entry}`);
    // With too little room nothing is returned, and not a dose cut off from the headings that say
    // whom it is for.
    expect(buildDepth3Snippet(html, 60)).toBe('');
    // The table takes along the same headings and its own lead, so it can be shown apart from the
    // section.
    expect(collectRichMedia(html).tables).toEqual([expect.stringContaining(`${above}<p>Doses:</p><table>`)]);
  });

  it('names each graphic once, by kind', () => {
    const link = (id: number, text: string, kind = 'graphic') =>
      `<a class="${kind}" onclick="viewGraphic({contentIds: [${id}]})">${text}</a>`;
    // Id 1 comes twice and is kept once, with the kind from its first text. The text decides and
    // not the class: 3 is classed as a graphic but reads "x" and is left out, while 4 has no class
    // and is kept for "figure 2".
    const { links } = collectRichMedia(
      link(1, 'table 1') + link(1, 'again') + link(2, 'algorithm 1') + link(3, 'x') + link(4, 'figure 2', ''),
    );
    expect(links.map(({ id, kind }) => `${id} ${kind}`)).toEqual(['1 table', '2 algorithm', '4 graphic']);
  });
});
