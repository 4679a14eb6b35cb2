import type { DrugLinkRef } from '../../library/drug-references/drug-links';
import type { QuenzariSourceMatch, QuenzariSourceMatches } from '../../library/drug-references/quenzari-records';
import type { RouteForm } from '../../library/drug-references/route-form';

/** The reference sends some counts as texts. */
export const productsOf = ({ productCount }: QuenzariSourceMatch) => Number(productCount) || 0;

/** A topic that leads to several forms of a drug is about them, not about one drug. */
const namesForms = (forms: readonly DrugLinkRef[]) => forms.length > 1;

/** The topics whose drugs stand over a topic with links to these drug forms. */
export function topicsToAskFor(topicId: string, forms: readonly DrugLinkRef[]): string[] {
  return namesForms(forms) ? [...new Set([topicId, ...forms.map(({ utdId }) => utdId)])] : [topicId];
}

/** The drugs that stand over a topic, each once in each form. */
export function matchesOfTopic(
  topicId: string,
  forms: readonly DrugLinkRef[],
  answers: QuenzariSourceMatches,
): QuenzariSourceMatch[] {
  if (!namesForms(forms)) {
    return (answers[topicId] ?? []).filter((match) => ['part', 'related'].includes(match.kind) || productsOf(match) > 0);
  }
  const rows = new Map<string, QuenzariSourceMatch>();
  for (const { utdId, routeForm: linked } of forms) {
    const sold = (answers[utdId] ?? []).filter((match) => match.kind !== 'part' && productsOf(match) > 0);
    const match = sold.find(({ kind }) => kind !== 'related') ?? sold.at(0);
    if (!match) continue;
    const routeForm = (match.routeForm?.trim() || linked) as RouteForm;
    const key = `${match.drugId}:${routeForm || utdId}`;
    if (!rows.has(key)) rows.set(key, { ...match, routeForm, utdId });
  }
  return [...rows.values()];
}
