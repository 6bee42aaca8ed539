import { MF } from '../measures.ts';
import type { ThingType } from '../records.ts';
import { thing } from './make.ts';

const missile = (measures: Parameters<typeof thing>[0]): ThingType =>
  thing({ height: 8, radius: 6, ...measures, flags: MF.MISSILE | MF.NOGRAVITY | MF.DROPOFF });
const sight = (st: Readonly<Record<string, string>>, sprite: string): ThingType =>
  thing({ st, sprite, radius: 8, height: 8, flags: MF.NOCLIP | MF.NOGRAVITY });

export const missiles: Readonly<Record<string, ThingType>> = {
  slag: missile({
    sprite: 'SLAG',
    speed: 10,
    damage: 3,
    sounds: { see: 'hurl', death: 'burst' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C*D*E* 6' },
  }),
  steam: missile({
    sprite: 'STEA',
    speed: 10,
    damage: 5,
    sounds: { see: 'steam', death: 'burst' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C*D*E* 6' },
  }),
  dumpling: missile({
    sprite: 'DUMP',
    speed: 15,
    damage: 7,
    sounds: { see: 'dumpling', death: 'splat' },
    st: { spawn: 'AB 4; > spawn', death: 'CDE 6' },
  }),
  order: missile({
    sprite: 'ORDR',
    speed: 15,
    damage: 6,
    sounds: { see: 'hurl', death: 'burst' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C*D*E* 6' },
  }),
  // A memo: a sheet of paper that finds whom it concerns.
  memo: missile({
    sprite: 'MEMO',
    speed: 9,
    damage: 6,
    sounds: { see: 'paper', death: 'burst' },
    st: { spawn: 'A*B* 3 seek; > spawn', death: 'C*D*E* 6' },
  }),
  bead: missile({
    sprite: 'BEAD',
    speed: 20,
    damage: 3,
    sounds: { see: 'bead', death: 'beadx' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C*D*E* 4' },
  }),
  rocket: missile({
    sprite: 'RCKT',
    radius: 11,
    speed: 20,
    damage: 10,
    sounds: { see: 'launch', death: 'barexp' },
    st: { spawn: 'A* 1; > spawn', death: 'B* 8 blast; C* 6; D* 4' },
  }),
  plasma: missile({
    sprite: 'PLAS',
    radius: 10,
    speed: 25,
    damage: 5,
    sounds: { see: 'plasma', death: 'beadx' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C*D*E* 4' },
  }),
  bfgball: missile({
    sprite: 'BIGB',
    radius: 13,
    speed: 25,
    damage: 100,
    sounds: { death: 'bigburst' },
    st: { spawn: 'A*B* 4; > spawn', death: 'C* 8; C* 8; D* 8 rays; E* 8; F* 8' },
  }),

  // What one only sees.
  puff: sight({ spawn: 'A* 4; B 4; CD 4' }, 'PUFF'),
  blood: sight({ spawn: 'ABC 8' }, 'BLOD'),
  tfog: sight({ spawn: 'A*B*C*D*E*D*C*B* 5' }, 'WARP'),
  ray: sight({ spawn: 'A*B*C* 7' }, 'RAYS'),
};
