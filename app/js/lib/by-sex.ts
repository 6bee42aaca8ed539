/** Games note it in either way. */
type Person = { gender: 'm' | 'f' } | { fem?: boolean };

/** The form of a Russian word that goes with a person: «опоздал», «опоздала». */
export const bySex = (person: Person, his: string, hers: string): string =>
  ('gender' in person ? person.gender === 'f' : person.fem) ? hers : his;
