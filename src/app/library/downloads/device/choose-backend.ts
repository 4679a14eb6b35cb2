import { talvoraDownload } from '../../../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../../../core/platform/runtime';
import { DesktopDownloadBackend } from './desktop-download-backend';
import type { DownloadBackend } from './download-backend';
import { NativeDownloadBackend } from './native-download-backend';
import { WebDownloadBackend } from './web-download-backend';

export function chooseDownloadBackend(): DownloadBackend {
  if (isDesktopShell() && talvoraDownload()) return new DesktopDownloadBackend();
  return isNativeMobile() ? new NativeDownloadBackend() : new WebDownloadBackend();
}
