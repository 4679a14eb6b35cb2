const ownCoords = 'data-coords';

/**
 * The parts of a picture that lead somewhere count in pixels of its full size, and browsers leave them there however small
 * it is shown: a tap would follow the link beside. Here they move with the picture, also when the screen is turned.
 */
export function fitImageMaps(root: Element): void {
  for (const image of root.querySelectorAll<HTMLImageElement>('img[usemap]')) {
    const name = image.useMap.replace(/^.*#/, '');
    const areas = [...root.querySelectorAll<HTMLAreaElement>('map area')].filter((area) => nameOfMap(area) === name);
    if (!areas.length) continue;
    // The size for which the publisher wrote them. Readers take it away once they have the picture.
    const width = Number(image.getAttribute('width'));
    const fit = () => {
      const scale = image.clientWidth / (width || image.naturalWidth);
      if (scale > 0 && scale < Infinity) for (const area of areas) scaleArea(area, scale);
    };
    new ResizeObserver(fit).observe(image);
    // A new picture of another size may take the same room.
    image.addEventListener('load', fit);
  }
}

const nameOfMap = (area: Element) => area.closest('map')!.name;

function scaleArea(area: HTMLAreaElement, scale: number): void {
  const own = area.getAttribute(ownCoords) ?? area.coords;
  area.setAttribute(ownCoords, own);
  area.coords = own.replace(/\d+(\.\d+)?/g, (length) => String(Math.round(Number(length) * scale)));
}
