/*
 * Checks that case and outer blanks do not matter, and that inherited names such as "constructor"
 * are no publishers.
 */
import { isPublisherBookType } from './publishers';

it('knows publishers’ books however their type is written', () => {
  const types = [' Access-Medicine ', 'uptodate2', 'not yet known', 'constructor', ''];
  expect(types.map(isPublisherBookType)).toEqual([true, false, false, false, false]);
});
