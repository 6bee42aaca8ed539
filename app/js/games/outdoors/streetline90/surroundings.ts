import type { SoundName } from './audio.ts';

/** What is heard near a place from time to time; whoever makes it has his reasons. */
export const heardNear: Readonly<Record<string, readonly SoundName[]>> = {
  station: ['train', 'whistle', 'crowd'],
  freight: ['train', 'hammer', 'whistle'],
  market: ['crowd', 'rooster', 'laugh', 'pour'],
  circus: ['elephant', 'drum', 'claps', 'laugh'],
  factory: ['hammer', 'drill', 'whistle'],
  park: ['crow', 'laugh', 'birds'],
  opera: ['gong', 'claps', 'sneeze'],
  university: ['school', 'typing', 'sneeze'],
  stadium: ['cheers', 'cheers', 'crow'],
  garden: ['birds', 'crow', 'rooster'],
  dump: ['crow', 'dog', 'hammer'],
  boxes: ['hammer', 'crank', 'dog'],
  pond: ['duck', 'duck', 'frog'],
};
export const heardByDay: readonly SoundName[] = [
  'dog',
  'crow',
  'carpet',
  'carpet',
  'laugh',
  'knock',
  'hammer',
  'cat',
  'birds',
];
export const heardByNight: readonly SoundName[] = ['dog', 'owl', 'crickets', 'cat', 'creak', 'crickets'];
