import type { Drug, Use } from '../medicine/drug.ts';

/** Rows of a table: what for, and how much. */
export const dosesOf = (uses: readonly Use[]) => uses.map(([use, dose]) => [use, dose]);

const ofChildren = /\bchild(ren)?\b/i;

/** For the heading over all doses: each line for children says so itself. */
export const dosedPeople = (uses: readonly Use[]) =>
  uses.some((use) => ofChildren.test(use.join())) ? 'adults and children' : 'adults';

/** What children are given, without what the same line says of adults. */
export const dosesInChildren = (uses: readonly Use[]) =>
  dosesOf(uses).flatMap(([use, dose]) => {
    const own = ofChildren.test(use)
      ? dose
      : dose
          .split('; ')
          .filter((part) => ofChildren.test(part))
          .join('; ');
    return own ? [[use, own]] : [];
  });

export const injectedUses = ({ uses }: Drug) => uses.filter(([, , injected]) => injected);
export const soldForInjection = ({ sold }: Drug) =>
  sold.filter(([, route]) => /intravenous|intramuscular|subcutaneous/i.test(route));

/** How weak kidneys and a weak liver change the dose, each under its heading. The amounts are those of adults. */
export const weakOrgans = (drug: Drug): (readonly [title: string, ...texts: string[]])[] => {
  const { uses, kidney, kidneyInjected, liver } = drug;
  const isForChildren = dosedPeople(uses) !== 'adults';
  const told = (text: string) => (isForChildren && /\d m?g\b/.test(text) ? `In adults: ${text}` : text);
  return [
    kidneyInjected
      ? ['Weak kidneys', `By mouth: ${told(kidney)}`, `By injection: ${told(kidneyInjected)}`]
      : ['Weak kidneys', told(kidney)],
    ...(liver ? [['Weak liver', told(liver)] as const] : []),
  ];
};
