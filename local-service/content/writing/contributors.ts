/**
 * Picks the contributors of a topic by arithmetic on its id, so the same id gets the same people
 * and disclosures each time.
 */
const people = [
  ['Leila Rahimi, MD', 'Sample University Hospital', 'Department of Medicine'],
  ['Jonas Brandt, MD, PhD', 'Institute of Sample Medicine'],
  ['Sanjay Mehta, MD', 'Northlight Teaching Hospital'],
  ['Amaka Nwosu, MD, MPH', 'School of Public Health, Sample University'],
  ['Chiara Moreau, MD', 'Sample Children’s Hospital', 'Department of Emergency Care'],
  ['Kaveh Farhadi, MD', 'Saba Clinic'],
] as const;

const disclosures = [
  'Nothing to disclose.',
  'Speaker for a sample company. All relevant financial relationships have been ended.',
];

/** Who wrote and checked a topic; these people do not exist. */
export function contributorsOf(contentId: string) {
  // For id 2102, step 0 gives 2102 % 6 = 2, the third entry. The steps 0, 1, 3 and 4 differ modulo
  // 6, so nobody appears twice in a topic.
  const person = (step: number) => {
    const [name, ...associations] = people[(Number(contentId) + step) % people.length];
    return { name, associations, disclosure: disclosures[(Number(contentId) + step) % 5 ? 0 : 1] };
  };
  return [
    { typeName: 'Authors', contributors: [person(0), person(1)] },
    { typeName: 'Section editor', contributors: [person(3)] },
    { typeName: 'Deputy editor', contributors: [person(4)] },
  ];
}
