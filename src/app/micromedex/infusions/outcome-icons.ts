import type { IvOutcome } from '../micromedex-records';

export const outcomeIcons: Readonly<Record<IvOutcome, string>> = {
  compatible: 'checkmark-circle',
  incompatible: 'close-circle',
  uncertain: 'help-circle',
  nodata: 'remove-outline',
};

/** A word that nobody expects says as little as no data. */
export const iconName = (outcome: string) => outcomeIcons[outcome as IvOutcome] ?? outcomeIcons.nodata;

/** Of a document, which names only its style. A style that stands for something uncertain must not look like no data. */
export function iconOfClass(className: string): string {
  if (className === 'iv-compatible') return outcomeIcons.compatible;
  if (className === 'iv-incompatible') return outcomeIcons.incompatible;
  return className === 'iv-unknown' || className === 'iv-variable' ? outcomeIcons.uncertain : outcomeIcons.nodata;
}
