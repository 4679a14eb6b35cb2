/** Screen texts of the readers. The article and its tools speak English. */
export const selectionTexts = {
  copied: 'Copied to clipboard',
  copyFailed: 'Could not copy',
  speechFailed: 'Could not read the selected text aloud.',
  highlightFailed: 'Could not save highlight.',
} as const;

export const notesTexts = {
  loadFailed: 'Could not load notes.',
  saveFailed: 'Could not save notes.',
} as const;


