/*
 * Lays out a picture with its map in the page and checks that fitImageMaps scales the areas with
 * the shown width, at first and after a resize.
 */
import { fitImageMaps } from './image-maps';

const picture = (width: number) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="100"/>`)}`;

it.each([
  ['as its file has it', 400, '', '100,0,200,50'],
  ['as its publisher showed it', 800, ' width="400"', '100,0,200,50'],
])('parts of a picture stay where they are seen, however large it is shown: %s', async (_, own, attributes, coords) => {
  document.body.innerHTML = `<div style="width: 200px"><img usemap="#m"${attributes} style="width: 100%" src="${picture(own)}">
    <map name="m"><area shape="rect" coords="${coords}" href="#a"></map><map name="n"><area coords="1,1,9" href="#b"></map></div>`;
  const box = document.querySelector('div')!;
  const read = () => [...box.querySelectorAll('area')].map((area) => area.coords);
  fitImageMaps(box);
  await vi.waitFor(() => expect(read()).toEqual(['50,0,100,25', '1,1,9']));
  // Now a quarter of the 400 pixels for which the coords count: 50 becomes 12.5, rounded to 13. No
  // picture uses map "n", so it stays.
  box.style.width = '100px';
  await vi.waitFor(() => expect(read()).toEqual(['25,0,50,13', '1,1,9']));
});
