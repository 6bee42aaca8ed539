import type { AmmoType, StateTable, WeaponId } from '../records.ts';
import { states } from '../states.ts';

export interface Weapon {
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

const weapon = (
  sprite: string,
  table: Readonly<Record<string, string>>,
  ammo?: AmmoType,
  uses = ammo ? 1 : 0,
): Weapon => ({
  ammo,
  uses,
  sprite,
  flash: `${sprite}F`,
  st: states({ ready: 'A 1 ready; > ready', lower: 'A 1 lower; > lower', raise: 'A 1 raise; > raise', ...table }),
});

export const WEAPONS: Readonly<Record<WeaponId, Weapon>> = {
  fist: weapon('HAND', { fire: 'B 4; C 4 punch; D 5; C 4; B 5 refire; > ready' }),
  chainsaw: weapon('SAW', {
    ready: 'CD 4 ready; > ready',
    lower: 'C 1 lower; > lower',
    raise: 'C 1 raise; > raise',
    fire: 'AB 4 saw; B 0 refire; > ready',
  }),
  pistol: weapon(
    'PIST',
    { fire: 'A 4; B 6 pistol; C 4; B 5 refire; > ready', flash: 'A* 7 light1; A 0 light0' },
    'bullets',
  ),
  shotgun: weapon(
    'PUMP',
    {
      fire: 'A 3; A 7 shotgun; BC 5; D 4; CB 5; A 3; A 7 refire; > ready',
      flash: 'A* 4 light1; A* 3 light2; A 0 light0',
    },
    'shells',
  ),
  ssg: weapon(
    'TWIN',
    {
      fire: 'A 3; A 7 bothbarrels; BC 7; D 7 opengun; E 7; E 7 loadgun; F 6; G 6 closegun; A 5 refire; > ready',
      flash: 'A* 5 light1; A* 4 light2; A 0 light0',
    },
    'shells',
    2,
  ),
  chaingun: weapon(
    'CHAIN',
    { fire: 'AB 4 chaingun; B 0 refire; > ready', flash: 'A* 5 light1; A 0 light0' },
    'bullets',
  ),
  rocket: weapon(
    'TUBE',
    { fire: 'B 8 flash; B 12 rocket; B 0 refire; > ready', flash: 'A* 9 light1; A 0 light0' },
    'rockets',
  ),
  plasma: weapon('COIL', { fire: 'A 3 plasma; B 18 refire; > ready', flash: 'A* 4 light1; A 0 light0' }, 'cells'),
  bfg: weapon(
    'GREEN',
    { fire: 'A 14 hum; B 6; C 8 flash; C 10 bfg; D 16 refire; > ready', flash: 'A* 9 light1; A* 6 light2; A 0 light0' },
    'cells',
    40,
  ),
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
