import type { AmmoType, StateTable, WeaponId } from '../records.ts';
import { states } from '../states.ts';

interface Weapon {
  ammo?: AmmoType;
  /** What one shot takes. */
  uses: number;
  /** Prefixes of its pictures. */
  sprite: string;
  flash: string;
  st: StateTable;
}

/** `most` a player carries without the rucksack. */
export const AMMO: Readonly<Record<AmmoType, { clip: number; most: number }>> = {
  bullets: { clip: 10, most: 200 },
  shells: { clip: 4, most: 50 },
  rockets: { clip: 1, most: 50 },
  cells: { clip: 20, most: 300 },
};

interface Row {
  sprite: string;
  ammo?: AmmoType;
  uses?: number;
  /** What each state shows and does. */
  fire: string;
  flash?: string;
  ready?: string;
  lower?: string;
  raise?: string;
}
const weapon = ({ sprite, ammo, uses = ammo ? 1 : 0, ...table }: Row): Weapon => ({
  ammo,
  uses,
  sprite,
  flash: `${sprite}F`,
  st: states({ ready: 'A 1 ready; > ready', lower: 'A 1 lower; > lower', raise: 'A 1 raise; > raise', ...table }),
});

export const WEAPONS: Readonly<Record<WeaponId, Weapon>> = {
  fist: weapon({ sprite: 'HAND', fire: 'B 4; C 4 punch; D 5; C 4; B 5 refire; > ready' }),
  chainsaw: weapon({
    sprite: 'SAW',
    ready: 'CD 4 ready; > ready',
    lower: 'C 1 lower; > lower',
    raise: 'C 1 raise; > raise',
    fire: 'AB 4 saw; B 0 refire; > ready',
  }),
  pistol: weapon({
    sprite: 'PIST',
    ammo: 'bullets',
    fire: 'A 4; B 6 pistol; C 4; B 5 refire; > ready',
    flash: 'A* 7 light1; A 0 light0',
  }),
  shotgun: weapon({
    sprite: 'PUMP',
    ammo: 'shells',
    fire: 'A 3; A 7 shotgun; BC 5; D 4; CB 5; A 3; A 7 refire; > ready',
    flash: 'A* 4 light1; A* 3 light2; A 0 light0',
  }),
  ssg: weapon({
    sprite: 'TWIN',
    ammo: 'shells',
    uses: 2,
    fire: 'A 3; A 7 bothbarrels; BC 7; D 7 opengun; E 7; E 7 loadgun; F 6; G 6 closegun; A 5 refire; > ready',
    flash: 'A* 5 light1; A* 4 light2; A 0 light0',
  }),
  chaingun: weapon({
    sprite: 'CHAIN',
    ammo: 'bullets',
    fire: 'AB 4 chaingun; B 0 refire; > ready',
    flash: 'A* 5 light1; A 0 light0',
  }),
  rocket: weapon({
    sprite: 'TUBE',
    ammo: 'rockets',
    fire: 'B 8 flash; B 12 rocket; B 0 refire; > ready',
    flash: 'A* 9 light1; A 0 light0',
  }),
  plasma: weapon({
    sprite: 'COIL',
    ammo: 'cells',
    fire: 'A 3 plasma; B 18 refire; > ready',
    flash: 'A* 4 light1; A 0 light0',
  }),
  bfg: weapon({
    sprite: 'GREEN',
    ammo: 'cells',
    uses: 40,
    fire: 'A 14 hum; B 6; C 8 flash; C 10 bfg; D 16 refire; > ready',
    flash: 'A* 9 light1; A* 6 light2; A 0 light0',
  }),
};

/** Next and last weapon go through this list. */
export const WEAPON_ORDER: readonly WeaponId[] = [
  'fist',
  'chainsaw',
  'pistol',
  'shotgun',
  'ssg',
  'chaingun',
  'rocket',
  'plasma',
  'bfg',
];

/** What comes to hand when the weapon runs dry. */
export const CHOICE_ORDER: readonly WeaponId[] = [
  'plasma',
  'ssg',
  'chaingun',
  'shotgun',
  'pistol',
  'chainsaw',
  'rocket',
  'bfg',
  'fist',
];
