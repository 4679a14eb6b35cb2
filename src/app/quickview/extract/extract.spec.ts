/*
 * Pins down how loosely shaped server replies become complete extracts, and how a topic is
 * shortened to a digest without cutting through a number or a dose. The inputs are small literals,
 * and the expected texts are spelled out, separators included.
 */
import { normalizeExtract, normalizeTreatment, readExtract } from './extract';
import { buildTopicDigest, digestPriority } from './topic-digest';
import { cutAtWholeLine } from './whole-lines';

describe('normalizeExtract', () => {
  it('has every list, whatever came', () => {
    const empty = normalizeExtract({});
    // Wrong kinds of value count as absent: a text where the list of drugs belongs gives no drugs,
    // and a null branch has neither condition nor action and is dropped.
    expect(normalizeExtract({ quick: null, drugs: 'none', exam: { traps: null }, algorithm: [null], treatment: 5 })).toEqual(
      empty,
    );
    expect(empty).toMatchObject({ quick: { sec30: [], min3: [] }, drugs: [], algorithm: [], exam: { flashcards: [] } });
    expect(empty.treatment).toEqual({ firstLine: '', whenToAdmit: '', monitoring: '', steps: [], medications: [] });
  });

  it('reads lists and parts as text where texts are meant, and texts where records are', () => {
    const { quick, treatment, drugs } = normalizeExtract({
      quick: { sec30: ['Call for help'] },
      drugs: [{ name: 'A', caution: ['Not in asthma', { Pregnancy: 'avoid' }] }],
      treatment: { steps: ['Fluids', 'Insulin'], medications: ['Insulin'] },
    });
    expect(quick.sec30).toEqual([{ key: '', value: 'Call for help', flag: false }]);
    // List entries are joined with a semicolon, and an object inside the list is written as name
    // and value.
    expect(drugs[0].caution).toBe('Not in asthma; Pregnancy: avoid');
    expect(treatment.steps.map(({ step, title }) => `${step} ${title}`)).toEqual(['1 Fluids', '2 Insulin']);
    expect(treatment.medications[0].name).toBe('Insulin');
  });

  // Flags, tags and role hints do not count as content, so a reply with nothing else is no
  // extract.
  it.each([{}, null, 'none', { quick: { sec30: [{ key: '', flag: true }] }, tags: ['Adult'], roleHints: { GP: 'Read on' } }])(
    'takes %j for no extract',
    (reply) => expect(readExtract(reply)).toBeNull(),
  );

  it('takes a bare list for the steps of a treatment, and counts those that it drops', () => {
    const { steps, medications } = normalizeTreatment([{}, { detail: 'Fluids', dose: 500 }]);
    // The empty first entry is dropped but keeps its place in the count, so the second is step 2
    // and takes its title from that. The numeric dose becomes text.
    expect(steps).toEqual([{ step: 2, title: 'Step 2', detail: 'Fluids', dose: '500', route: '', duration: '' }]);
    expect(medications).toEqual([]);
    // Steps nested in another steps object are unwrapped, a step number that was sent is kept, and
    // a medication with a blank name is left out.
    expect(
      normalizeTreatment({ steps: { steps: [{ title: 'A', step: 7 }] }, medications: [{ name: ' ' }, { name: 'B' }] }),
    ).toMatchObject({
      steps: [{ step: 7, title: 'A' }],
      medications: [{ name: 'B', caution: '' }],
    });
  });
});

describe('buildTopicDigest', () => {
  const section = (title: string, text: string) => `<p class="headingAnchor"><span class="h1">${title}</span></p><p>${text}</p>`;
  const sentence = 'Give 50 mg twice daily. ';

  it.each([
    ['Recommendations and summary', 0],
    ['Diagnosis', 1],
    ['Management', 2],
    ['Approach to fever', 3],
    ['Pharmacology', 4],
    ['History', 5],
  ])('ranks %s as %i', (title, priority) => expect(digestPriority(title)).toBe(priority));

  it('begins with what matters most and parts numbers', () => {
    const html =
      section('History', 'Old') +
      section('Treatment', '10<sup>9</sup>') +
      '<table><tr><td>1</td><td>500 mg</td></tr></table>' +
      section('Summary', 'Short');
    // Sections come by priority and not in their order in the HTML: Summary 0, Treatment 2,
    // History 5. The superscript and the table cells stay apart, so 10^9 does not read as 109.
    expect(buildTopicDigest(html, 'Topic')).toBe(
      '# Topic\n\n## Summary\nShort\n\n## Treatment\n10^9\n1 | 500 mg\n\n## History\nOld',
    );
  });

  it('cuts a treatment at a whole sentence and leaves out what follows', () => {
    const html = section('Summary', 'x') + section('Treatment', sentence.repeat(100)) + section('History', 'y');
    // Title and summary use 17 characters, so the treatment has 1000 - 17 - 2 = 981 left, enough
    // for a cut part. History would be short, but nothing follows a cut section.
    const digest = buildTopicDigest(html, 'T', 1000);
    expect(digest.length).toBeLessThanOrEqual(1000);
    expect(digest).toMatch(/Give 50 mg twice daily\.\n\n\[Section truncated\.\]$/);
    // Here the room is 419 - 17 - 2 = 400, which is not more than the least room, so the treatment
    // is left out whole.
    expect(buildTopicDigest(html, 'T', 419)).toBe('# T\n\n## Summary\nx');
  });

  it('gives a topic without a name whole', () => expect(buildTopicDigest('<p>5 mg</p>', '')).toBe('## Topic\n5 mg'));

  it('never ends within a number', () => {
    // One sentence has 23 characters without its closing space, so limits below 23 give an empty
    // text and not a piece of the sentence.
    for (let limit = 1; limit < 80; limit++) expect(cutAtWholeLine(sentence.repeat(3), limit)).toMatch(/^$|daily\.$/);
    // The point in 2.5 has no space after it and is no sentence end; the line break is the last
    // place to cut.
    expect(cutAtWholeLine('Give 2.5 mg\nthen 5 mg', 20)).toBe('Give 2.5 mg');
  });
});
