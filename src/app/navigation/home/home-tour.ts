/*
 * Lists the steps of the home page's spotlight tour in order, each pairing a CSS selector with the
 * title and the content shown for that element.
 */
import type { SpotlightStep } from '../spotlight-tour/spotlight-tour';
import { homeTexts } from '../texts';

const { tour } = homeTexts;

export const homeTourId = 'home-v1';

export const homeTour: SpotlightStep[] = [
  { target: '.hub-card--featured', title: 'UpToDate', content: tour.reference },
  { target: '.hub-grid', title: tour.others, content: tour.othersContent },
  { target: '.top-nav__actions', title: tour.account, content: tour.accountContent },
  { target: '.site-footer__links', title: tour.support, content: tour.supportContent },
];
