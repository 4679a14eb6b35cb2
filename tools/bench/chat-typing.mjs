/**
 * Compares the work that typing costs the page in a conversation of 500 messages with the same
 * typing in an empty one. openConversation stores a thread for a reader on the service, opens the
 * chat page and hands back a function that types once and returns the time worked. measure calls
 * both functions in turn in each round, then divides the least long time by the least empty one.
 */
const words = 'Is the dose lower with weak kidneys? ';
const rounds = 8;
const answer =
  '## Treatment\n\nFirst **measure** the pressure.\n\n1. Lie down\n2. Drink\n\n| drug | dose |\n|---|---|\n| one | 5 mg |';

/**
 * Even places are questions, odd ones answers in Markdown: a count of 500 gives 250 of each, 0 an
 * empty thread.
 */
const messages = (count) =>
  Array.from({ length: count }, (_, place) => ({
    id: `m${place}`,
    role: place % 2 ? 'assistant' : 'user',
    content: place % 2 ? answer : `Question ${place}`,
    createdAt: place + 1,
  }));

/** A page with one conversation; answers with how long it works, painting included, when a few words are typed there. */
async function openConversation(browser, address, who, count) {
  const page = await browser.newPage({ baseURL: address });
  const session = await (await page.request.get(`/local/session/${who}`)).json();
  const { username, token } = session.user;
  const threads = [{ id: 'long', title: 'long', lastActivity: 1, updatedAt: 1, messages: messages(count) }];
  await page.request.post('/pwa/book/medicalAiThreads/sync', { data: { username, token, threads } });
  await page.addInitScript((value) => localStorage.setItem('talvora:session', value), JSON.stringify(session));
  await page.goto('/ai');
  const box = page.locator('app-composer textarea');
  await box.waitFor();
  if (count) await page.locator('app-answer').last().waitFor();
  // Later parts of the app are loaded a few seconds after the page.
  await page.waitForTimeout(5000);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable');
  // TaskDuration is a running total in seconds, so one typing is the difference of two readings.
  const worked = async () =>
    (await devtools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration').value;
  return async () => {
    await page.bringToFront();
    await box.fill('');
    const before = await worked();
    await page.keyboard.type(words);
    const time = (await worked()) - before;
    // Lost keys would make the time look too short.
    if ((await box.inputValue()) !== words) throw new Error('not everything was typed');
    return time;
  };
}

export default {
  name: 'a key press in a conversation of 500 messages',
  atMost: 2,
  unit: '× one in an empty conversation',
  async measure({ browser, address }) {
    const typeInEmpty = await openConversation(browser, address, '09120000500', 0);
    const typeInLong = await openConversation(browser, address, '09120000501', 500);
    const times = { empty: [], long: [] };
    for (let round = 0; round < rounds; round++) {
      times.empty.push(await typeInEmpty());
      times.long.push(await typeInLong());
    }
    // Whatever else the machine does only adds to a time.
    return Math.min(...times.long) / Math.min(...times.empty);
  },
};
