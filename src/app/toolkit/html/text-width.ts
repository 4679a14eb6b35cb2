let ruler: CanvasRenderingContext2D | null | undefined;

/** How wide a text is, measured by the height of its letters. */
export function widthOfText(text: string): number {
  if (ruler === undefined) {
    ruler = document.createElement('canvas').getContext('2d');
    if (ruler) ruler.font = '100px Arial';
  }
  if (!ruler) return text.length / 2;
  return ruler.measureText(text.trim()).width / 100;
}
