/*
 * Holds the hub's cards as plain data, one featured card and a list of secondary ones, together
 * with the check whether a card is open in this build. The check looks up the card's id in a small
 * table of switches filled from the environment, so closing a card needs no change to the card
 * itself.
 */
import { environment } from '../../../environments/environment';

export interface HubCard {
  /**
   * Also the key of the switches below and of the special cases in the home page, so renaming an
   * id means changing those places too.
   */
  id: 'uptodate' | 'books' | 'pharmasuite' | 'calculators' | 'journals' | 'whats-new' | 'medical-ai';
  title: string;
  subtitle: string;
  icon: string;
  /** Shown in place of the icon. */
  image?: string;
  /** Names the tint of the icon's tile. */
  iconClass?: string;
  route: string;
}

export const featuredCard: HubCard = {
  id: 'uptodate',
  title: 'UpToDate',
  subtitle: 'Clinical Guidelines',
  icon: 'pulse-outline',
  image: 'assets/icons/uptodate.png',
  route: '/reference',
};

/** In reading order, which here is from right to left. */
export const secondaryCards: HubCard[] = [
  { id: 'books', title: 'Books', subtitle: 'Specialty Books', icon: 'library-outline', iconClass: 'books', route: '/books' },
  {
    id: 'pharmasuite',
    title: 'Clinical Tools',
    subtitle: 'Drug Tools & Apps',
    icon: 'medkit-outline',
    iconClass: 'tools',
    route: '/pharmasuite',
  },
  {
    id: 'calculators',
    title: 'Calculators',
    subtitle: 'Clinical Formulas',
    icon: 'calculator-outline',
    iconClass: 'calculators',
    route: '/calculators',
  },
  {
    id: 'journals',
    title: 'Journals',
    subtitle: 'Articles & Research',
    icon: 'newspaper-outline',
    iconClass: 'journals',
    route: '/journals',
  },
  {
    id: 'whats-new',
    title: "What's New",
    subtitle: 'UpToDate Clinical Updates',
    icon: 'flash-outline',
    iconClass: 'news',
    route: '/whats-new',
  },
  { id: 'medical-ai', title: 'AI', subtitle: 'Medical AI Assistant', icon: 'sparkles-outline', iconClass: 'ai', route: '/ai' },
];

/**
 * Partial on purpose: a card without an entry here cannot be switched off.
 */
const switches: Partial<Record<HubCard['id'], boolean>> = {
  journals: environment.enableHubJournals,
  'whats-new': environment.enableHubWhatsNew,
  'medical-ai': environment.enableHubAi,
};

/** A card that this build keeps closed stays in its place, dimmed. */
export function isHubCardEnabled({ id }: HubCard): boolean {
  // Only a missing entry falls back to true. 'books' has none and is open, while 'journals' set to
  // false stays false, because ?? replaces null and undefined but not false.
  return switches[id] ?? true;
}
