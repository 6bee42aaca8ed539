import { MF } from '../measures.ts';
import type { ThingType } from '../records.ts';
import { thing } from './make.ts';

const solid = (sprite: string, radius = 16, height = 56, spawn = 'A -1'): ThingType =>
  thing({ sprite, radius, height, st: { spawn }, flags: MF.SOLID });
const flat = (sprite: string, spawn = 'A -1', flags = 0): ThingType =>
  thing({ sprite, radius: 16, height: 16, st: { spawn }, flags });

export const furniture: Readonly<Record<string, ThingType>> = {
  barrel: thing({
    sprite: 'BARL',
    radius: 12,
    height: 40,
    health: 20,
    flags: MF.SOLID | MF.SHOOTABLE | MF.NOBLOOD,
    sounds: { death: 'barexp' },
    st: { spawn: 'AB 8; > spawn', death: 'C* 5; D* 5 scream; E* 5 blast; F* 8; G* 10' },
  }),
  lamppost: solid('LPST', 8, 72, 'A* -1'),
  floorlamp: solid('FLMP', 8, 44, 'A* -1'),
  fire: solid('FIRE', 12, 40, 'A*B*C* 5; > spawn'),
  statue: solid('STAT', 20, 96),
  column: solid('COLU', 14, 96),
  ficus: solid('FICU', 14, 52),
  palm: solid('PALM', 12, 80),
  stool: solid('STOO', 10, 24),
  table: solid('TABL', 24, 30),
  phone: solid('PHON', 12, 40),
  kettle: flat('KETL'),
  bench: solid('BENC', 18, 24),
  stove: solid('STOV', 20, 44),
  trolley: solid('TROL', 22, 40),
  deckchair: solid('DECK', 18, 32),
  bones: flat('BONS'),
  helmets: flat('HLMS'),
  overcoat: flat('COAT', 'A -1', MF.HANGING | MF.NOGRAVITY),
  hanglamp: flat('HLAM', 'A* -1', MF.HANGING | MF.NOGRAVITY),
  chain: flat('CHAN', 'A -1', MF.HANGING | MF.NOGRAVITY),

  /** It beats time for a whole hall, until somebody lets it rest. */
  compressor: thing({
    sprite: 'CMPR',
    radius: 28,
    height: 72,
    flags: MF.SOLID,
    sounds: { active: 'stroke' },
    st: { spawn: 'A 20 throb; B 6; C 8; B 6; > spawn', rest: 'A -1' },
  }),
  steamjet: thing({ sprite: 'STJT', flags: MF.NOCLIP | MF.NOGRAVITY, st: { spawn: 'A*B*C*D* 5; > spawn' } }),

  /** Where a teleporter leads. */
  landing: thing({ st: { spawn: 'A -1' }, flags: MF.NOCLIP | MF.NOGRAVITY }),
  player: thing({
    sprite: 'PLAY',
    radius: 16,
    height: 56,
    health: 100,
    pain: 255,
    flags: MF.SOLID | MF.SHOOTABLE | MF.DROPOFF,
    sounds: { pain: 'mypain', death: 'mydeath' },
    st: { spawn: 'A -1', pain: 'A 4; > spawn', death: 'A -1' },
  }),
};
