import { MF } from '../measures.ts';
import type { ThingType } from '../records.ts';
import { thing } from './make.ts';

const lying = (sprite: string, spawn = 'A -1', flags = 0): ThingType =>
  thing({ sprite, st: { spawn }, flags: MF.SPECIAL | flags });
const counted = (sprite: string, spawn = 'A -1') => lying(sprite, spawn, MF.COUNTITEM);
const twinkling = 'AB* 12; > spawn';

/** Everything to be picked up; what it does stands in `pickups.ts`. */
export const goods: Readonly<Record<string, ThingType>> = {
  clip: lying('MAGZ'),
  bulletbox: lying('BULB'),
  shells: lying('SHLS'),
  shellbox: lying('SHLB'),
  rocketone: lying('RKT1'),
  rocketbox: lying('RKTB'),
  cells: lying('BATT'),
  cellbox: lying('BATB'),
  backpack: lying('RUCK'),

  chainsaw: lying('GSAW'),
  shotgun: lying('GPMP'),
  ssg: lying('GTWN'),
  chaingun: lying('GCHN'),
  rocket_launcher: lying('GTUB'),
  plasma_rifle: lying('GCOI'),
  biggun: lying('GBIG'),

  bandage: lying('BAND'),
  medikit: lying('MEDK'),
  tea: counted('TEAS', 'AB 10; > spawn'),
  helmet: counted('HELT', twinkling),
  vest: lying('VEST', twinkling),
  armour: lying('ARMR', twinkling),
  samovar: counted('SAMO', 'A*B*C*B* 6; > spawn'),
  overalls: counted('OVAL'),
  vodka: counted('VODK'),
  lamp: counted('MLAM', 'A* 6; B 6; > spawn'),
  plan: counted('PLAN', 'A*B 6; > spawn'),
  blindfold: counted('BLIN', 'A*B*C*D* 6; > spawn'),
  icon: counted('ICON', 'A*B*C*D* 6; > spawn'),

  bluekey: lying('KEYB', twinkling),
  yellowkey: lying('KEYY', twinkling),
  redkey: lying('KEYR', twinkling),
};
