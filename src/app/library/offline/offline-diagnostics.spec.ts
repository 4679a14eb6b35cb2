/*
 * Checks that a second report joins the open dialog and that one made after closing opens its own,
 * with a hand-made dialog whose closing the test controls.
 */
import { showOfflineContentDebugAlert } from './offline-diagnostics';

it('tells in one dialog of an outline and its topic, and in another of what fails once that is closed', async () => {
  const opened: { header: string; message: string; close: () => void }[] = [];
  const alert = (texts: { header: string; message: string }) => {
    // The promise executor runs at once, so the dialog below already carries the real resolver.
    let close = () => {};
    const closed = new Promise<void>((resolve) => (close = resolve));
    const dialog = { ...texts, close, onWillDismiss: () => closed, onDidDismiss: () => closed };
    opened.push(dialog);
    return Promise.resolve(dialog);
  };
  vi.spyOn(console, 'error').mockReturnValue();
  const tell = (header: string, stage: string) =>
    showOfflineContentDebugAlert({ alert } as never, header, { stage }, { force: true });

  const both = [tell('No outline', 'outline'), tell('No topic', 'topic')];
  // The second call appends only after awaiting the first dialog, so its text arrives a few
  // microtasks later.
  await vi.waitUntil(() => opened[0].message.includes('topic'));
  expect(opened).toMatchObject([{ header: 'No outline', message: 'stage: outline\n\nNo topic\nstage: topic' }]);
  opened[0].close();
  await Promise.all(both);
  void tell('No topic', 'topic');
  expect(opened).toMatchObject([{}, { header: 'No topic', message: 'stage: topic' }]);
});
