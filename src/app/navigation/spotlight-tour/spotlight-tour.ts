export interface SpotlightStep {
  /** Selector of the element to light; without one, or when it is not shown, the whole screen is dim. */
  target?: string;
  title: string;
  content: string;
  /** Pixels between the element and the edge of the hole. */
  padding?: number;
}

export interface SpotlightTourOptions {
  /** A tour with an id is offered once on this device, however it ended. */
  id?: string;
  /** Starts it even so. */
  force?: boolean;
  skipLabel?: string;
  prevLabel?: string;
  nextLabel?: string;
  doneLabel?: string;
}
