/*
 * Turns a printable document into a PDF by the first way that is there: the desktop bridge, the
 * Android plug-in or printing from a hidden frame. Bridge and plug-in answer with a base64 file,
 * which is then downloaded or shared, and their failures reject with the reason given or a general
 * one.
 */
import { Capacitor } from '@capacitor/core';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { toSafeFileName } from '../media/file-name';
import { shareFile, writeCacheFile } from '../media/phone-files';
import { printFromHiddenFrame } from './print-frame';
import { saveOrOpenPdf } from './save-pdf';

export interface PdfExportOptions {
  /** Folder of the downloaded package from which the document's images come. */
  folderName?: string;
  /** Ends when the reader no longer waits: nothing opens over the next page. */
  signal?: AbortSignal;
}

const failed = (reason?: string) => new Error(reason || 'PDF generation failed.');

/** Makes a PDF of a printable document by whatever the platform offers; settles when the user has it. */
export async function exportHtmlAsPdf(
  html: string,
  title: string,
  bookType = 'clinicalkey',
  options: PdfExportOptions = {},
): Promise<void> {
  if (options.signal?.aborted) return;
  if (talvoraDownload()?.['generatePdfFromHtml']) return exportThroughDesktop(html, title, bookType);
  if (Capacitor.getPlatform() === 'android') return exportThroughAndroid(html, title, bookType, options);
  return printFromHiddenFrame(html, title, options.signal);
}

async function exportThroughDesktop(html: string, title: string, bookType: string): Promise<void> {
  const answer = await talvoraDownload()?.['generatePdfFromHtml']?.({ html, title, bookType });
  if (!answer?.success || !answer.file) throw failed(answer?.error);
  saveOrOpenPdf(answer.file, title, { preferDownload: true });
}

async function exportThroughAndroid(html: string, title: string, bookType: string, options: PdfExportOptions): Promise<void> {
  const content = html.trim();
  if (!content) throw new Error('No content to export.');
  const htmlCacheFile = `pdf-export-${Date.now()}.html`;
  // The file must be complete before the plug-in is given its name. The document travels in it,
  // which is why `html` stays empty in the request.
  await writeCacheFile(htmlCacheFile, content, 'text');

  const request = { html: '', htmlCacheFile, title, bookType };
  const { folderName } = options;
  const answer = await TalvoraBooks.generatePdfFromHtml(folderName ? { ...request, folderName } : request);
  if (!answer?.success) throw failed(answer?.error);
  // Has to come before the check for a file: where the system prints by itself, an answer without
  // one is still a success.
  if (answer.systemPrint) return;
  if (!answer.file) throw failed(answer.error);

  const fileName = `${toSafeFileName(title)}.pdf`;
  // The inner call finishes first, since the share sheet needs the address of the written file.
  await shareFile(fileName, await writeCacheFile(fileName, answer.file), 'Save PDF');
}
