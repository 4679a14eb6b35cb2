/** Some browsers start reading a little after the click. */
const releaseAfterMs = 1000;

/** Has the browser download what stands at an address under the given name. */
export function downloadAddress(address: string, fileName: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.rel = 'noopener noreferrer';
  link.style.display = 'none';
  document.body.append(link);
  link.click();
  link.remove();
}

export function downloadBlob(blob: Blob, fileName: string): void {
  const address = URL.createObjectURL(blob);
  downloadAddress(address, fileName);
  setTimeout(() => URL.revokeObjectURL(address), releaseAfterMs);
}
