/** Puts a text on the clipboard; fails when the browser lets nobody do so. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    // Plain http pages have no clipboard, and some web views refuse it.
    copyBySelection(text);
  }
}

function copyBySelection(text: string): void {
  const focused = document.activeElement as HTMLElement | null;
  const area = document.createElement('textarea');
  area.value = text;
  area.readOnly = true;
  area.className = 't-hidden';
  // Beside the pressed button: an open overlay takes the focus back from everything outside it.
  (focused?.parentElement ?? document.body).append(area);
  area.select();
  const copied = document.execCommand('copy');
  area.remove();
  focused?.focus();
  if (!copied) throw new Error('The browser did not copy the text.');
}
