export interface ReferenceSearchGroup {
  id: string;
  label: string;
  /** The group's code in server and package searches. */
  uptodateGroup: string;
}

/** Search groups of the clinical reference, in the order in which they are shown. */
export const referenceSearchGroups: readonly ReferenceSearchGroup[] = [
  { id: 'all', label: 'All', uptodateGroup: 'X' },
  { id: 'adult', label: 'Adult', uptodateGroup: 'A' },
  { id: 'pediatric', label: 'Pediatric', uptodateGroup: 'P' },
  { id: 'patient', label: 'Patient', uptodateGroup: 'I' },
  { id: 'graphic', label: 'Graphic', uptodateGroup: 'G' },
];

export function uptodateGroupFor(id?: string | null): string {
  return referenceSearchGroups.find((group) => group.id === id)?.uptodateGroup ?? 'X';
}
