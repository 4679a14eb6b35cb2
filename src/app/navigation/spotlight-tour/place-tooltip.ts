export interface Size {
  width: number;
  height: number;
}

export interface Box extends Size {
  top: number;
  left: number;
}

export interface TourPlaces {
  hole: Box;
  tooltip: Pick<Box, 'top' | 'left'>;
}

/** Room between the tooltip and the hole, and between the tooltip and the screen's edges. */
const margin = 12;

/** Where the lit hole and its tooltip stand. Without a target the whole screen is dim and the tooltip centred. */
export function placeTooltip(screen: Size, tooltip: Size, target: Box | null, padding: number): TourPlaces {
  if (!target) {
    return {
      hole: { top: screen.height / 2, left: screen.width / 2, width: 0, height: 0 },
      tooltip: {
        top: Math.max(margin, (screen.height - tooltip.height) / 2),
        left: Math.max(margin, (screen.width - tooltip.width) / 2),
      },
    };
  }
  const hole = {
    top: target.top - padding,
    left: target.left - padding,
    width: target.width + 2 * padding,
    height: target.height + 2 * padding,
  };
  const bottom = hole.top + hole.height;
  const roomBelow = screen.height - bottom;
  const isBelow = roomBelow >= tooltip.height + margin || roomBelow >= hole.top;
  const top = isBelow ? bottom + margin : hole.top - tooltip.height - margin;
  const left = hole.left + hole.width / 2 - tooltip.width / 2;
  return {
    hole,
    tooltip: {
      top: Math.min(Math.max(top, margin), screen.height - tooltip.height - margin),
      left: Math.min(Math.max(left, margin), screen.width - tooltip.width - margin),
    },
  };
}

export function samePlaces(one: TourPlaces | null, other: TourPlaces | null): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}
