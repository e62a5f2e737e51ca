/** A row of the sample list. */
export interface SampleRecord {
  /** the number of its profile */
  id: string;
  /** its running number */
  firstName: string;
  lastName: string;
  /** a file of the folder "pics" */
  picture: string;
  title: string;
}

export type Profile = Omit<SampleRecord, 'firstName'>;

export const profiles: [Profile, Profile, Profile] = [
  { id: '1', lastName: 'AB', picture: 'circle.svg', title: 'Round' },
  { id: '2', lastName: 'PQ', picture: 'square.svg', title: 'Square' },
  { id: '3', lastName: 'XYZ', picture: 'triangle.svg', title: 'Pointed' },
];

/** Profiles take turns. The first 30 records begin with the first one, each 29 after them with the second. */
function profileOf(position: number): Profile {
  const turn = position <= 30 ? position - 1 : ((position - 31) % 29) + 1;
  return profiles[turn % 3] ?? profiles[0];
}

/** Two runs of a hundred records, both the same. */
export function sampleRecords(): SampleRecord[] {
  const run = Array.from({ length: 100 }, (_, index) => ({
    ...profileOf(index + 1),
    firstName: String(index + 1),
  }));
  return [...run, ...run];
}
