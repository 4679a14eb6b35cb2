/** The decoded text; when it is no valid percent-encoding, the fallback or the text as it is. */
export function decodePart(text: string, fallback = text): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return fallback;
  }
}
