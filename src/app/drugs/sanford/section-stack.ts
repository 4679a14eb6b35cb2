import { NavigationEnd, type Router } from '@angular/router';
import { goesWithPages } from '../../core/back/ways-of-person';
import { sanfordNavStackKey } from '../../core/settings/storage-keys';
import { sanfordRoutePath } from '../../library/drug-references/drug-routes';
import { canonicalSanfordUrl, isGuideHome, namesSanfordSection, sanfordSectionKey } from './guide-address';

export interface SanfordSectionEntry {
  url: string;
  key: string;
}

const maxSections = 40;

/**
 * The sections and pages of the guide that somebody went through, the newest last. The app's own stack knows pages by
 * their address; here the same section counts once, however it was reached, and a reload loses nothing.
 */
let sections: SanfordSectionEntry[] = [];
let installed = false;

function save(): void {
  try {
    sessionStorage.setItem(sanfordNavStackKey, JSON.stringify(sections));
  } catch {
    // The way back then lasts until the next reload.
  }
}

function restore(): SanfordSectionEntry[] {
  try {
    const stored: unknown = JSON.parse(sessionStorage.getItem(sanfordNavStackKey) ?? '[]');
    const isEntry = (entry: SanfordSectionEntry | null) => typeof entry?.url === 'string' && typeof entry.key === 'string';
    // Whatever stands in the storage, Back may lead to pages of the guide only.
    return Array.isArray(stored) ? stored.filter((entry) => isEntry(entry) && namesSanfordSection(entry.url)) : [];
  } catch {
    return [];
  }
}

export function recordSanfordSection(given: string): void {
  const url = canonicalSanfordUrl(given);
  if (isGuideHome(url)) return clearSanfordSections();
  if (!namesSanfordSection(url)) return;
  const key = sanfordSectionKey(url);
  const known = sections.findLastIndex((entry) => entry.key === key);
  sections = [...(known < 0 ? sections : sections.slice(0, known)), { url, key }].slice(-maxSections);
  save();
}

/** Where Back leads inside the guide; null when only its home is left. */
export function popSanfordSection(): string | null {
  if (sections.length < 2) {
    clearSanfordSections();
    return null;
  }
  sections = sections.slice(0, -1);
  save();
  return sections.at(-1)!.url;
}

export function clearSanfordSections(): void {
  sections = [];
  save();
}

export function installSanfordSectionStack(router: Router): void {
  if (installed || typeof window === 'undefined') return;
  installed = true;
  sections = restore();
  recordSanfordSection(router.url);
  goesWithPages(() => {
    const left = sections;
    clearSanfordSections();
    return () => {
      sections = left;
      save();
    };
  });
  router.events.subscribe((event) => {
    if (!(event instanceof NavigationEnd)) return;
    const [path] = canonicalSanfordUrl(event.urlAfterRedirects).split('?', 1);
    if (path !== sanfordRoutePath && !path.startsWith(`${sanfordRoutePath}/`)) return;
    recordSanfordSection(event.urlAfterRedirects);
  });
}
