import { fromBase64 } from '../../core/transport/base64';
import { downloadBlob } from '../media/browser-download';
import { toSafeFileName } from '../media/file-name';

/** The new tab reads the file at its leisure. */
const releaseOpenedAfterMs = 120_000;

/** iPhones, iPods and iPads, also those that present themselves as a Mac. */
export function isAppleTouchBrowser(): boolean {
  const { userAgent, platform, maxTouchPoints } = navigator;
  return /ipad|iphone|ipod/i.test(userAgent) || (platform === 'MacIntel' && maxTouchPoints > 1);
}

function openInNewTab(pdf: Blob): boolean {
  const address = URL.createObjectURL(pdf);
  // "noopener" would hide whether the browser blocked the tab, so the way back is cut right after.
  const tab = window.open(address, '_blank');
  if (!tab) {
    URL.revokeObjectURL(address);
    return false;
  }
  tab.opener = null;
  setTimeout(() => URL.revokeObjectURL(address), releaseOpenedAfterMs);
  return true;
}

/** Downloads a PDF; Apple's touch browsers show it in a new tab instead, where it can be kept or shared. */
export function saveOrOpenPdf(base64: string, title: string, options: { preferDownload?: boolean } = {}): void {
  const pdf = new Blob([fromBase64(base64)], { type: 'application/pdf' });
  if (!options.preferDownload && isAppleTouchBrowser()) {
    try {
      if (openInNewTab(pdf)) return;
    } catch {
      // The download below serves as well.
    }
  }
  downloadBlob(pdf, `${toSafeFileName(title)}.pdf`);
}
