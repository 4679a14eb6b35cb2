import { hiddenFrame, imagesSettled, loadFrame } from '../frames/hidden-frame';
import { imageScale, imageStyles, imageWidth } from './table-image-layout';
import { copyWithoutControls, countColumns, releaseWidths } from './table-markup';

const imagesAtMostMs = 4000;
const spaceBelow = 20;
const smallestSide = 8;
const noFrame = 'Could not prepare table export frame.';

/** Waits for the next frame and lets the browser finish what it holds for it. */
const settle = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** A copy without the publisher's widths, so that it lays itself out anew in the width of its picture. */
function tableForImage(element: Element): HTMLElement {
  // The table may be the element itself; inside a box of ours it looks the same as one in its panel.
  const root = document.createElement('div');
  root.className = 'table-export-root';
  const copy = copyWithoutControls(element);
  root.append(copy);
  root.querySelectorAll('table').forEach(releaseWidths);
  return root;
}

/** Draws a table, whole and legible however little of it the screen shows, and answers with a PNG data URL. */
export async function exportTableAsPng(element: HTMLElement): Promise<string> {
  await settle();
  const columns = countColumns(element);
  const shownWidth = Math.max(element.scrollWidth, element.offsetWidth, element.getBoundingClientRect().width);
  const width = imageWidth(columns, shownWidth);

  const frame = hiddenFrame();
  frame.tabIndex = -1;
  frame.style.cssText = `position:fixed;left:-100000px;top:0;width:${width}px;height:600px;border:0;z-index:-1;pointer-events:none;background:#fff`;
  try {
    const styles = `<meta charset="utf-8"><style>${imageStyles(width, columns)}</style>`;
    await loadFrame(frame, styles, noFrame);
    const page = frame.contentDocument;
    if (!page) throw new Error(noFrame);
    page.body.append(page.importNode(tableForImage(element), true));
    const target = page.body.firstElementChild as HTMLElement | null;
    if (!target) throw new Error('Could not prepare table export content.');

    await settle();
    await imagesSettled(page, imagesAtMostMs);
    const height = Math.ceil(Math.max(target.scrollHeight, target.offsetHeight, page.body.scrollHeight, 1) + spaceBelow);
    frame.style.height = `${height}px`;
    await settle();
    return await encodePng(await draw(target, width, height));
  } finally {
    frame.remove();
  }
}

async function draw(target: HTMLElement, width: number, height: number): Promise<HTMLCanvasElement> {
  const { domToCanvas } = await import('modern-screenshot');
  const canvas = await domToCanvas(target, {
    width,
    height,
    scale: imageScale(width, height),
    backgroundColor: '#ffffff',
    timeout: imagesAtMostMs,
    font: false,
  });
  if (canvas.width < smallestSide || canvas.height < smallestSide) throw new Error('Captured image is empty.');
  await settle();
  return canvas;
}

async function encodePng(canvas: HTMLCanvasElement): Promise<string> {
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  if (file) return readAsDataUrl(file);
  const address = canvas.toDataURL('image/png');
  // A canvas beyond the browser's limits encodes to "data:,".
  if (!address.startsWith('data:image/png')) throw new Error('Could not encode image.');
  return address;
}

function readAsDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error ?? new Error('Could not read image.'));
    reader.readAsDataURL(file);
  });
}
