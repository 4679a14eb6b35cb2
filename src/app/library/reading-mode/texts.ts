/** Why a field for a book is locked. */
export const lockTexts = {
  downloading: 'Download in progress…',
  goOnlineOrDownload: 'Go Online or download this book first.',
} as const;
