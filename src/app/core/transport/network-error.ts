import { commonTexts, networkNoticeTexts } from '../texts';

/** Browsers, phones and the desktop's downloader each say "no connection" in their own words. */
const networkFailure = new RegExp(
  [
    'econnreset',
    'enotfound',
    'etimedout',
    'enetunreach',
    'econnrefused',
    'econnaborted',
    'socket hang up',
    'network request failed',
    'failed to fetch',
    'unable to resolve host',
    'no address associated with hostname',
    'connection (?:reset|closed|lost|abort)',
    'software caused connection abort',
    'broken pipe',
    'network is unreachable',
    'unexpected end of stream',
    'failed to connect',
    'recvfrom failed',
    'internet',
    'offline',
  ].join('|'),
  'i',
);

/** A path stands within marks of direction: a folder called "Offline books" says nothing of the network. */
const quoted = /\u2066[^\u2069]*\u2069/g;

/** Whether an error, or any text, tells of a lost connection rather than of a failure of its own. */
export function isNetworkErrorMessage(error: unknown): boolean {
  // Errors of the desktop bridge and the phones' plug-ins need not be instances of this page's Error.
  const { message = error, name = '' } = (error ?? {}) as Partial<Error>;
  return networkFailure.test(`${message ?? ''} ${name}`.replace(quoted, ''));
}

export interface NetworkNotice {
  header: string;
  message: string;
  buttonText: string;
}

/** "resume-blocked": somebody pressed resume without a connection; any other kind: it was lost on the way. */
export function downloadNetworkNotice(kind: string): NetworkNotice {
  const texts = kind === 'resume-blocked' ? networkNoticeTexts.resumeBlocked : networkNoticeTexts.disconnected;
  return { ...texts, buttonText: commonTexts.gotIt };
}
