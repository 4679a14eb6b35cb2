/*
 * Builds a PowerPoint file in memory as a zip of XML parts. Each slide becomes two text boxes, and
 * writeSlides joins these with a fixed master, layout and theme. The parts find each other through
 * relationship ids that follow from the order of the arguments to `rels`, so that order and the
 * ids written into the XML must change together.
 */
import { strToU8, zipSync } from 'fflate';
import { withIsolatedIslands } from '../../src/app/toolkit/html/english-islands.ts';

export interface Slide {
  title: string;
  points: readonly string[];
}

const declaration = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>';
/**
 * The theme takes the first declaration by splitting at spaces, so `xmlns:a` has to stay first and
 * the spaces between them matter.
 */
const namespaces =
  'xmlns:a="http://schemas.openxmlformats.org/drawingml/2006/main" ' +
  'xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships" ' +
  'xmlns:p="http://schemas.openxmlformats.org/presentationml/2006/main"';
const relations = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const main = 'application/vnd.openxmlformats-officedocument.presentationml';

/**
 * The ampersand goes first; otherwise `<` would turn into `&lt;` and then `&amp;lt;`. Quotes stay
 * as they are, so the result fits element text, not attribute values.
 */
const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;');

/** The parts that a part names, as "kind target". */
const rels = (...targets: string[]) =>
  `${declaration}<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships">${targets
    .map((one) => one.split(' '))
    .map(([kind, target], place) => `<Relationship Id="rId${place + 1}" Type="${relations}/${kind}" Target="${target}"/>`)
    .join('')}</Relationships>`;

/**
 * The root group takes shape id 1, which is why the boxes on a slide start at 2.
 */
const emptyTree =
  '<p:nvGrpSpPr><p:cNvPr id="1" name=""/><p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr><a:xfrm><a:off x="0" y="0"/>' +
  '<a:ext cx="0" cy="0"/><a:chOff x="0" y="0"/><a:chExt cx="0" cy="0"/></a:xfrm></p:grpSpPr>';

/**
 * Positions are in EMU, 914400 to the inch, and `size` is in hundredths of a point, so 3600 is 36
 * pt. The left edge of 600000 plus the width of 10992000 leaves 600000 free on the right of a
 * slide 12192000 wide. `name` is not escaped.
 */
function box(id: number, name: string, top: number, height: number, size: number, lines: readonly string[]): string {
  const paragraphs = lines.map((line) => {
    // One letter of the Arabic block makes the whole line Persian, so direction is chosen line by
    // line and a box can mix both.
    const isPersian = /[\u0600-\u06ff]/.test(line);
    const side = isPersian ? ' algn="r" rtl="1"' : '';
    // Isolation works on the raw line and escaping comes last, so the isolating step never sees
    // entities such as `&amp;`.
    return `<a:p><a:pPr${side}/><a:r><a:rPr lang="${isPersian ? 'fa-IR' : 'en-GB'}" sz="${size}"/><a:t>${escape(isPersian ? withIsolatedIslands(line) : line)}</a:t></a:r></a:p>`;
  });
  // A text body must hold at least one paragraph, hence the bare `<a:p/>` when there are no lines.
  return (
    `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="${name}"/><p:cNvSpPr txBox="1"/><p:nvPr/></p:nvSpPr><p:spPr><a:xfrm>` +
    `<a:off x="600000" y="${top}"/><a:ext cx="10992000" cy="${height}"/></a:xfrm><a:prstGeom prst="rect"><a:avLst/></a:prstGeom>` +
    `</p:spPr><p:txBody><a:bodyPr wrap="square"/><a:lstStyle/>${paragraphs.join('') || '<a:p/>'}</p:txBody></p:sp>`
  );
}

/**
 * The title box ends at 1600000 and the points run from 1800000 to 6200000, inside the slide
 * height of 6858000. Nothing here shrinks or splits a long list.
 */
const slideXml = ({ title, points }: Slide) =>
  `${declaration}<p:sld ${namespaces}><p:cSld><p:spTree>${emptyTree}${box(2, 'Title', 500000, 1100000, 3600, [title])}` +
  `${box(3, 'Points', 1800000, 4400000, 2000, points)}</p:spTree></p:cSld><p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr></p:sld>`;

const colours = { dk1: '17211C', lt1: 'FFFFFF', dk2: '0F5C3A', lt2: 'F4F6F3', hlink: '1D5FA8', folHlink: '6B3BB0' };
const accents = ['1A7A50', 'C07F00', '1D5FA8', '6B3BB0', 'B3261E', '526059'].map((value, place) => [`accent${place + 1}`, value]);
const font = '<a:latin typeface="Arial"/><a:ea typeface=""/><a:cs typeface="Arial"/>';
/**
 * `phClr` stands for the colour of whichever shape uses the style, so one fill serves all of them.
 */
const fill = '<a:solidFill><a:schemeClr val="phClr"/></a:solidFill>';
const line = `<a:ln w="9525">${fill}</a:ln>`;
const effect = '<a:effectStyle><a:effectLst/></a:effectStyle>';
/**
 * The format asks for the colours in this order: dark and light pairs, six accents, then the two
 * link colours. It also wants at least three entries in each style list, which is why the same one
 * is repeated.
 */
const theme =
  `${declaration}<a:theme ${namespaces.split(' ')[0]} name="Talvora"><a:themeElements><a:clrScheme name="Talvora">` +
  ['dk1', 'lt1', 'dk2', 'lt2']
    .map((name) => [name, colours[name as keyof typeof colours]])
    .concat(accents, [
      ['hlink', colours.hlink],
      ['folHlink', colours.folHlink],
    ])
    .map(([name, value]) => `<a:${name}><a:srgbClr val="${value}"/></a:${name}>`)
    .join('') +
  `</a:clrScheme><a:fontScheme name="Talvora"><a:majorFont>${font}</a:majorFont><a:minorFont>${font}</a:minorFont></a:fontScheme>` +
  `<a:fmtScheme name="Talvora"><a:fillStyleLst>${fill.repeat(3)}</a:fillStyleLst><a:lnStyleLst>${line.repeat(3)}</a:lnStyleLst>` +
  `<a:effectStyleLst>${effect.repeat(3)}</a:effectStyleLst><a:bgFillStyleLst>${fill.repeat(3)}</a:bgFillStyleLst></a:fmtScheme>` +
  '</a:themeElements></a:theme>';

const colourMap =
  '<p:clrMap bg1="lt1" tx1="dk1" bg2="lt2" tx2="dk2" accent1="accent1" accent2="accent2" accent3="accent3" ' +
  'accent4="accent4" accent5="accent5" accent6="accent6" hlink="hlink" folHlink="folHlink"/>';

/** A presentation that the usual programs open: one plain layout, a title and its points on each slide. */
export function writeSlides(slides: readonly Slide[]): Buffer {
  const numbers = slides.map((_, place) => place + 1);
  const tree = `<p:cSld><p:spTree>${emptyTree}</p:spTree></p:cSld>`;
  // Keys are paths inside the zip, without the leading slash that the content types use. In the
  // presentation rId1 is the master, so slide 1 has rId2, slide 2 has rId3. Slide ids may not be
  // below 256, hence 255 + 1 for the first. Master and layout ids start at 2147483648 and must
  // differ from each other.
  const parts: Record<string, string> = {
    '[Content_Types].xml':
      `${declaration}<Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types">` +
      '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>' +
      '<Default Extension="xml" ContentType="application/xml"/>' +
      [
        ['presentation', 'presentation.main'],
        ['slideMasters/slideMaster1', 'slideMaster'],
        ['slideLayouts/slideLayout1', 'slideLayout'],
        ...numbers.map((number) => [`slides/slide${number}`, 'slide']),
      ]
        .map(([name, type]) => `<Override PartName="/ppt/${name}.xml" ContentType="${main}.${type}+xml"/>`)
        .join('') +
      '<Override PartName="/ppt/theme/theme1.xml" ContentType="application/vnd.openxmlformats-officedocument.theme+xml"/></Types>',
    '_rels/.rels': rels('officeDocument ppt/presentation.xml'),
    'ppt/presentation.xml':
      `${declaration}<p:presentation ${namespaces}><p:sldMasterIdLst><p:sldMasterId id="2147483648" r:id="rId1"/></p:sldMasterIdLst>` +
      `<p:sldIdLst>${numbers.map((number) => `<p:sldId id="${255 + number}" r:id="rId${number + 1}"/>`).join('')}</p:sldIdLst>` +
      '<p:sldSz cx="12192000" cy="6858000"/><p:notesSz cx="6858000" cy="9144000"/></p:presentation>',
    'ppt/_rels/presentation.xml.rels': rels(
      'slideMaster slideMasters/slideMaster1.xml',
      ...numbers.map((number) => `slide slides/slide${number}.xml`),
    ),
    'ppt/slideMasters/slideMaster1.xml':
      `${declaration}<p:sldMaster ${namespaces}>${tree}${colourMap}` +
      '<p:sldLayoutIdLst><p:sldLayoutId id="2147483649" r:id="rId1"/></p:sldLayoutIdLst></p:sldMaster>',
    'ppt/slideMasters/_rels/slideMaster1.xml.rels': rels(
      'slideLayout ../slideLayouts/slideLayout1.xml',
      'theme ../theme/theme1.xml',
    ),
    'ppt/slideLayouts/slideLayout1.xml': `${declaration}<p:sldLayout ${namespaces} type="blank">${tree}</p:sldLayout>`,
    'ppt/slideLayouts/_rels/slideLayout1.xml.rels': rels('slideMaster ../slideMasters/slideMaster1.xml'),
    'ppt/theme/theme1.xml': theme,
  };
  // File numbers have to match `numbers` above, which has already announced each slide in the
  // content types and the presentation.
  slides.forEach((slide, place) => {
    parts[`ppt/slides/slide${place + 1}.xml`] = slideXml(slide);
    parts[`ppt/slides/_rels/slide${place + 1}.xml.rels`] = rels('slideLayout ../slideLayouts/slideLayout1.xml');
  });
  return Buffer.from(zipSync(Object.fromEntries(Object.entries(parts).map(([name, text]) => [name, strToU8(text)]))));
}
