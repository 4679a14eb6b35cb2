let sheet: Promise<void> | undefined;

/**
 * Makes the reading fonts known to the page; each is fetched only once text is shown in it. Call it where
 * articles are shown, after their text. Without the sheet they are shown in the fonts of the device.
 */
export function loadReadingFonts(): Promise<void> {
  sheet ??= new Promise((resolve) => {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = 'reading-fonts.css';
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      sheet = undefined;
      resolve();
    };
    document.head.append(link);
  });
  return sheet;
}
