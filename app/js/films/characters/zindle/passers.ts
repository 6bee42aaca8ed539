import { Play, type Role } from '#kits/films/acting/actor.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { stranger } from '#kits/films/person/strangers.ts';
import { STATION } from './acting.ts';

/** People who can read: they look up, and are on their way to the train. */
export const passerLooks = {
  traveller: { ...stranger(3), hat: ['bowler', 0x2a2a30], over: { kind: 'coat', colour: 0x4a5468 } },
  late: stranger(12),
  later: stranger(9),
} as const satisfies Record<string, PersonLook>;
export type Passer = keyof typeof passerLooks;
export const passerNames = Object.keys(passerLooks) as Passer[];

const walks = (who: Passer, from: number, to: number, x0: number, x1: number, z: number): Role => {
  const underSign = from + ((to - from) * (STATION[0] - 1.2 - x0)) / (x1 - x0);
  return {
    size: sizeOf(passerLooks[who].size),
    there: [from, to],
    marks: [
      [from, x0, z],
      [to, x1, z],
    ],
    looks: [
      [0, 'ahead'],
      [underSign - 0.4, STATION],
      [underSign + 1, 'ahead'],
    ],
    moods: [
      [0, 'calm'],
      [underSign, 'happy'],
    ],
  };
};
export const passers = new Play<Passer>({
  traveller: walks('traveller', 5.4, 18.9, -10, 9, 1.05),
  // One goes before he speaks, one after it: nobody stands behind a pensioner's head.
  late: walks('late', 63, 70.5, -7.6, 3.1, 1.35),
  later: walks('later', 63, 70.5, -16.1, -0.5, 1.95),
});
