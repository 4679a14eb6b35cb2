/*
 * Checks what one opened section shows for a given depth and role: its card texts, the line on
 * what is left out, and the heading. A small topic of three sections is built into a model and
 * given to the real TopicView, while a few plain signals stand in for ShownTopic. Each row of the
 * table names a section, a depth and perhaps a role, and the three strings that must come back.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ZelvaneRole } from '../cards/roles';
import { normalizeExtract } from '../extract/extract';
import { buildTopicModel } from '../topic/topic-model';
import { ShownTopic } from './shown-topic';
import { TopicView } from './topic-view';

const section = (title: string, html: string) => `<p class="headingAnchor"><span class="h1">${title}</span></p>${html}`;
const table = '<table><tr><td>First week</td><td>2.5 mg/kg</td></tr></table>';
const list = (...texts: string[]) => `<ul>${texts.map((text) => `<li>${text}</li>`).join('')}</ul>`;
/**
 * Five tables are one more than the four that TopicView shows, so the three-minute row leaves out
 * exactly one. Of the six contraindications a GP gets two at 30 seconds, and the other four are
 * counted.
 */
const html =
  section('SUMMARY', `<p>Never by vein.</p>${table}`) +
  section('DIFFERENTIAL DIAGNOSIS', '<p>Do not puncture.</p><p>Look at the fluid within an hour, on ice.</p>') +
  section('CONTRAINDICATIONS', list('Asthma', 'Heart block', 'Pregnancy', 'Gout', 'Epilepsy', 'Porphyria') + table.repeat(5));

describe('an open section', () => {
  const extract = normalizeExtract({ diagnosis: { criteria: ['Cells in the fluid'] }, quick: { sec30: ['Call for help'] } });

  /** Its own texts, what it says is left out, and the heading over them. */
  function open(id: string, depth: '30' | '3' | 'full', role: ZelvaneRole = 'Resident') {
    const topic = { model: signal(buildTopicModel('T', html)), extract: signal(extract), aiStatus: signal('ready') };
    TestBed.configureTestingModule({ providers: [TopicView, { provide: ShownTopic, useValue: topic }] });
    const view = TestBed.inject(TopicView);
    // The role goes first: setRole puts depth and section back to the role's defaults and would
    // undo what was set before it.
    view.setRole(role);
    view.depth.set(depth);
    view.setTab(id);
    // At most one of the two lists holds anything, as the first is filled for the quick section
    // and the second for the others.
    const cards = [...view.visibleAiCards(), ...view.visibleParserBullets()].map(({ value }) => value);
    return [cards.join(', '), view.leftOut(), view.heading()];
  }

  it.each<[what: string, of: Parameters<typeof open>, shown: string[]]>([
    ['has its warnings beside what the extract says', ['diagnosis', '30'], ['Do not puncture.', '', 'Differential Diagnosis']],
    [
      'counts the warnings and tables that are left out',
      ['extra-contraindications', '30', 'GP'],
      ['Asthma, Heart block', 'Not shown here: 4 more warnings and 5 tables.', ''],
    ],
    [
      'counts the tables for which there is no room',
      ['extra-contraindications', '3'],
      ['Asthma, Heart block, Pregnancy, Gout, Epilepsy, Porphyria', 'Not shown here: 1 table.', ''],
    ],
    ['tells of a table in the summary', ['quick', '30'], ['Call for help, Never by vein.', 'Not shown here: 1 table.', '']],
    ['shows that table with more time', ['quick', '3'], ['Call for help, Never by vein.', '', '']],
    ['leaves out nothing in full', ['extra-contraindications', 'full'], ['', '', '']],
  ])('%s', (_, of, shown) => expect(open(...of)).toEqual(shown));
});
