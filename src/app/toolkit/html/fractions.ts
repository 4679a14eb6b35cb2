import { isUnseen, stackedLines } from './own-style';

/** What stands above and below the bar of a fraction. */
export function partsOfFraction(element: Element): [Element, Element] | null {
  const lines = stackedLines(element);
  const [above, below, ...others] = lines?.filter((line) => line.textContent.trim() && !isUnseen(line)) ?? [];
  if (!below || others.length) return null;
  const between = lines!.slice(lines!.indexOf(above) + 1, lines!.indexOf(below));
  const hasBar =
    hasLine(above, 'bottom') ||
    hasLine(below, 'top') ||
    between.some((bar) => bar.nodeName === 'HR' || hasLine(bar, 'top') || hasLine(bar, 'bottom'));
  return hasBar ? [above, below] : null;
}

const hasLine = (element: Element, side: 'top' | 'bottom') =>
  !/^(?:none|hidden)?$/.test((element as HTMLElement).style.getPropertyValue(`border-${side}-style`));

/** What stands high and low behind the same letters, as in SO₄²⁻, in the order in which it is read. */
export function stackedScripts(element: Element): Element[] | null {
  const [above, below, ...others] = stackedLines(element)?.filter(({ nodeName }) => nodeName !== 'BR') ?? [];
  return !others.length && above?.nodeName === 'SUP' && below?.nodeName === 'SUB' ? [below, above] : null;
}
