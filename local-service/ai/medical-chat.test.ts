/*
 * Checks the prepared answers directly, then the chat, thread and file routes through a service
 * built in the process. The first group compares amounts in each answer with the records it names
 * and tries near misses of known questions. The second signs in two readers once and shares that
 * service between its tests, so threads and files stored by one test remain for the next. Requests
 * go through post, which adds the reader's credentials.
 */
import assert from 'node:assert/strict';
import { after, before, describe, it } from 'node:test';
import { unzipSync } from 'fflate';
import type { FastifyInstance } from 'fastify';
import { parseSseFrames } from '../../src/app/medical_ai/stream/sse-frames.ts';
import { buildService } from '../service.ts';
import { answerTo, knownAnswers, reminders } from './medical-answers.ts';

describe('prepared answers', () => {
  // Collects numbers as text, decimals whole: '2.5 mg' gives '2.5'. Only Latin digits match, which
  // is how the answers write their amounts.
  const amounts = (text: string) => text.match(/\d+(?:\.\d+)?/g) ?? [];

  it('name no dose and no limit that the library does not, and end with the reminder', () => {
    for (const { question, answer, from } of knownAnswers) {
      const isPersian = /[\u0600-\u06ff]/.test(question);
      assert.ok(answer.endsWith(isPersian ? reminders.fa : reminders.en), question);
      // Step numbers and the 6 in G6PD are digits but not amounts, so they go before the
      // comparison.
      const told = answer.replace(/^\d+\. /gm, '').replace(/G6PD/g, '');
      // A record that says 'once' also vouches for a 1 in the answer. An entry with an empty from
      // list has no known amounts, so a single digit in its text fails the test.
      const known = new Set(amounts(JSON.stringify(from).replace(/\bonce\b/g, '1')));
      assert.deepEqual(
        amounts(told).filter((amount) => !known.has(amount)),
        [],
        question,
      );
    }
  });

  it('are given to their own question only', () => {
    // Takes the first entry, whose question must contain 'apixaban' for the replacement below to
    // produce a different question.
    const [{ question, answer }] = knownAnswers;
    const persian = knownAnswers.find(({ question: one }) => one.startsWith('دوز آپیکسابان'))!;
    assert.equal(answerTo([` ${question.toLowerCase().replace('?', '')}`], false), answer);
    assert.equal(answerTo([persian.question, question], false), answer);
    // The first and last cases end a known question with a file or an unknown earlier turn and get
    // the notHere text; the three between change the wording and get the unknown text.
    const others: [string[], boolean][] = [
      [[question], true],
      [[question.replace('apixaban', 'rivaroxaban')], false],
      [[question.replace('?', ' in a child?')], false],
      [[persian.question.replace('چقدر', 'در بارداری چقدر')], false],
      [['بیمار من کودک ۴ ساله است', persian.question], false],
    ];
    // Both refusals contain this phrase, so it must stay in each of them.
    for (const [questions, hasFiles] of others) assert.match(answerTo(questions, hasFiles), /پاسخی ندارد/);
  });
});

describe('the medical AI of the local service', () => {
  let service: FastifyInstance;
  const people: Record<string, object> = {};

  before(async () => {
    service = await buildService({ print: () => undefined });
    for (const name of ['reader-one', 'reader-two']) {
      const { user } = (await service.inject(`/local/session/${name}`)).json();
      people[name] = { username: user.username, token: user.token };
    }
  });
  after(() => service.close());

  // The payload is spread last, so its fields win over the credentials where names coincide.
  const post = async (path: string, payload: object, who = 'reader-one') =>
    service.inject({ method: 'POST', url: `/pwa/book/${path}`, payload: { ...people[who], ...payload } });

  // Reads the answer from the last event of the stream, which carries the message and any made
  // file under its field name.
  async function ask(content: string) {
    const { body } = await post('medicalAiChat/stream', { messages: [{ role: 'user', content }] });
    const { events } = parseSseFrames(body);
    return events.at(-1)?.data as Record<string, { base64: string; mimetype: string }> & { message: string };
  }

  // Thread a arrives with activity 5, then 4, and keeps 'new'. Thread b is deleted, then sent
  // again with activity 9, and must still be listed as deleted.
  it('keeps the newer copy of each conversation for its own person, and what was deleted stays so', async () => {
    const thread = (id: string, lastActivity: number, ...messages: string[]) => ({ id, lastActivity, messages });
    const sync = (...threads: object[]) => post('medicalAiThreads/sync', { threads });
    const load = async (who?: string) => (await post('medicalAiThreads', {}, who)).json().threads;
    await sync(thread('a', 5, 'new'), thread('b', 1));
    await sync(thread('a', 4, 'old'));
    assert.deepEqual((await load())[0].messages, ['new']);
    assert.deepEqual(await load('reader-two'), []);
    assert.equal((await post('deleteMedicalAiThread', { threadId: 'b' })).json().deleted, true);
    await sync(thread('b', 9));
    assert.deepEqual(
      (await load()).map(({ id, isDeleted }: { id: string; isDeleted?: boolean }) => [id, !!isDeleted]),
      [
        ['a', false],
        ['b', true],
      ],
    );
    // Calls the service directly, because post would add the credentials whose absence is tested
    // here.
    assert.equal(
      (await service.inject({ method: 'POST', url: '/pwa/book/medicalAiThreads', payload: {} })).json().error,
      'login',
    );
  });

  it('makes files that are what they say, keeps them, and serves them so that nothing in them runs', async () => {
    const requests: [question: string, field: string, beginning: string][] = [
      ['یک تصویر از چرخهٔ قلب بساز', 'imageArtifact', '<svg'],
      ['فیلم بساز', 'videoArtifact', 'ftyp'],
      ['صدا بساز', 'audioArtifact', 'RIFF'],
      ['PDF بساز', 'pdfArtifact', '%PDF'],
      ['html بساز', 'htmlArtifact', '<!doctype html>'],
    ];
    // The requests run together, but Promise.all keeps their order, so each place still matches
    // its row above.
    const made = await Promise.all(requests.map(([question]) => ask(question)));
    requests.forEach(([, field, beginning], place) => {
      // Searches the first 400 bytes instead of comparing the start, since an MP4 has a size field
      // before 'ftyp'. Latin1 maps each byte to one character, so binary data survives the
      // decoding.
      const head = Buffer.from(made[place][field].base64, 'base64').toString('latin1', 0, 400);
      assert.ok(head.includes(beginning), field);
    });
    // Place 4 is the HTML file, the kind that could carry scripts into a browser.
    const stored = await post('medicalAiChat/storeArtifacts', { conversationId: 'c', messageId: 'm', ...made[4] });
    const [{ publicUrl, kind }] = stored.json().artifacts;
    assert.equal(kind, 'html-generated');
    const page = await service.inject(publicUrl);
    // A bare sandbox policy grants no exceptions, so a browser runs no scripts in the page.
    assert.equal(page.headers['content-security-policy'], 'sandbox');
    assert.equal((await post('medicalAiChat/listArtifacts', { conversationId: 'c' })).json().artifacts.length, 1);
    // The same conversation id under another reader finds nothing, so files are kept by person as
    // well as by conversation.
    assert.equal((await post('medicalAiChat/listArtifacts', { conversationId: 'c' }, 'reader-two')).json().artifacts.length, 0);
  });

  it('builds the slides that an answer plans', async () => {
    const { message } = await ask('پاورپوینت بساز');
    // The message carries its plan in a pptx-json block, and sending it back is what builds the
    // deck.
    const { pptxArtifact } = (await post('medicalAiChat/pptx', { content: message })).json();
    const parts = unzipSync(Buffer.from(pptxArtifact.base64, 'base64'));
    assert.equal(pptxArtifact.slideCount, 2);
    // A pptx file is a zip archive. The plan's second title is expected in slide2.xml, which shows
    // that the slides keep their order.
    assert.match(Buffer.from(parts['ppt/slides/slide2.xml']).toString(), /یادآوری/);
  });
});
