/*
 * Sets the first visit's time against that of fetching as many bytes alone, both from one shared
 * measurement.
 */
import { wardTimes } from '../ward-line.mjs';

export default {
  name: "a chapter of 50 kB opened by its address on a ward's network, first visit",
  atMost: 1.5,
  unit: '× fetching its bytes in one go',
  async measure({ browser, address }) {
    const { first, atOnce } = await wardTimes(browser, address);
    return first / atOnce;
  },
};
