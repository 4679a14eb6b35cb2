/*
 * Reads both times from the measurement that wardTimes keeps, so either figure may be asked for
 * first.
 */
import { wardTimes } from '../ward-line.mjs';

export default {
  name: 'the same chapter on the second visit',
  atMost: 0.3,
  unit: '× the first',
  async measure({ browser, address }) {
    const { first, second } = await wardTimes(browser, address);
    return second / first;
  },
};
