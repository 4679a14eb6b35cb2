/*
 * Checks that grouping counts what a script needs as well as its own size.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { groupScripts } from './pack-scripts.mjs';

test('no page gets a large script by way of a small one that it does not use', () => {
  const pages = { home: 20, reader: 5, search: 1, list: 30 };
  const usedBy = (...names) => Object.keys(pages).map((page) => names.includes(page));
  const scripts = [
    { name: 'icons', size: 60_000, needs: [], users: usedBy('home', 'reader', 'search') },
    { name: 'marks', size: 500, needs: ['books'], users: usedBy('reader', 'search') },
    { name: 'books', size: 200_000, needs: [], users: usedBy('reader', 'search', 'list') },
  ];
  // With icons, marks would bring home 200,500 bytes: 20 × 200,500 far outweighs the 6 × 20,000
  // saved for reader and search. With books it saves 120,000 − 30 × 500 = 105,000.
  assert.deepEqual(groupScripts(scripts, Object.values(pages)), [['icons'], ['marks', 'books']]);
});
