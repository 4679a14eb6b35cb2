/**
 * Gives the speech code its shared reading shape, pace and failure message.
 */
export interface Reading {
  text: string;
  language: 'fa-IR' | 'en-US';
}

export const speechPace = { rate: 0.95, pitch: 1 } as const;

export const speechFailedMessage = 'Could not read the selected text aloud.';
