import assert from 'node:assert/strict';
import { it } from 'node:test';
import { Library } from '../library.ts';
import { pathways } from '../shelf/pathways.ts';
import { manifestOf } from './manifest.ts';

interface Linked {
  id: string;
  to?: string;
  childrenIds?: string[];
  extensionIds?: string[];
}

it('lead nowhere but to steps, notes and topics that exist', () => {
  const reference = new Library().edition('', 'uptodate_202512')!;
  for (const pathway of pathways) {
    const { nodes, resources } = manifestOf(pathway);
    const named = (Object.values(nodes) as Linked[]).flatMap(({ to, childrenIds = [], extensionIds = [] }) => [
      to,
      ...childrenIds,
      ...extensionIds,
    ]);
    assert.deepEqual(
      named.filter((id) => id && !(id in nodes)),
      [],
      pathway.title,
    );
    const notes = new Set(resources.map(({ id }) => id));
    const links = Array.from(JSON.stringify({ nodes, resources }).matchAll(/tf-resource-id=\\"([^\\]+)/g), ([, id]) => id);
    assert.deepEqual(
      links.filter((id) => !notes.has(id)),
      [],
      pathway.title,
    );
    const topics = Object.keys({ ...pathway.seeAlso?.topics, ...pathway.seeAlso?.leaflets });
    assert.deepEqual(
      topics.filter((id) => !reference.contents.article(id)),
      [],
      pathway.title,
    );
  }
});
