/** Store games that earlier releases gave away; a state from that time returns them to the store. */
export const preGrantedIds: readonly string[] = [
  'wastrel2',
  'duskmire',
  'gravemark',
  'stoutjack',
  'blightrun98',
  'spirelane',
  'lanewar',
  'skysong98',
  'gallantry98',
  'fenmark98',
  'cubeloam98',
  'lumeway98',
  'orbalis98',
  'emberlore98',
  'streetline90',
];

/** From the id that an earlier release gave a demo to its id of today. */
export const demoRenames: Readonly<Record<string, string>> = {
  woolrun: 'fleecy',
  purrkin: 'purrlet',
  keepraid: 'keepraid3d',
};
