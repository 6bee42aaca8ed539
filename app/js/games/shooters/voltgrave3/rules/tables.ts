/*
 * Holds the fixed numbers of weapons and items that the rules look up. WP gives each weapon a
 * number, and that number is also its place in WEAPONS, so the two must be kept in the same order.
 * Weapon items take their name and amount from WEAPONS while ITEMS is being built, which is why
 * WEAPONS stands above it. Going the other way, itemOfWeapon leads from a weapon number to an item
 * key; the gauntlet has no entry there, and the machine gun leaves bullets and not itself.
 */
import type { ItemDef, MissileKind } from './records.ts';

/** Weapons by their numbers. */
export const WP = {
  GAUNTLET: 1,
  MACHINEGUN: 2,
  SHOTGUN: 3,
  GRENADE: 4,
  ROCKET: 5,
  LIGHTNING: 6,
  RAILGUN: 7,
  PLASMA: 8,
  BFG: 9,
} as const;

/**
 * Optional fields tell the sorts of weapon apart: in the table below `speed`, `kind`, `splash` and
 * `radius` come together for what launches missiles, and the other weapons have none of them.
 */
export interface WeaponDef {
  key: string;
  name: readonly [ru: string, en: string];
  /**
   * The tag by which a kill is told: countFrag compares it with 'gauntlet' to give the humiliation
   * award, so renaming that one here alone would lose the award.
   */
  mod: string;
  /** Seconds from one shot to the next. */
  reload: number;
  dmg: number;
  /** How far shots stray at the end of their way. */
  spread?: number;
  pellets?: number;
  range?: number;
  /** Of what flies. */
  speed?: number;
  kind?: MissileKind;
  splash?: number;
  radius?: number;
  /** What somebody has who finds it. */
  found: number;
  /**
   * Three parts from 0 to 1, not from 0 to 255.
   */
  col: readonly [number, number, number];
}

/**
 * Fills place 0, since WP starts with 1. Without it each lookup by number would land one weapon
 * too far. Its reload is 1 and its damage 0.
 */
const none: WeaponDef = { key: '', name: ['', ''], mod: '', reload: 1, dmg: 0, found: 0, col: [0, 0, 0] };

/**
 * Found by WP number: WP.ROCKET is 5, and the rocket launcher is the sixth entry, after `none` and
 * four others. A new weapon goes to the end, together with its number in WP; put in the middle, it
 * would shift those behind it.
 */
export const WEAPONS: readonly WeaponDef[] = [
  none,
  {
    key: 'gauntlet',
    name: ['Циркулярка', 'Buzzsaw'],
    mod: 'gauntlet',
    reload: 0.4,
    dmg: 50,
    range: 34,
    found: 0,
    col: [0.5, 0.7, 1],
  },
  {
    key: 'machinegun',
    name: ['Автомат', 'Machine Gun'],
    mod: 'machinegun',
    reload: 0.1,
    dmg: 5,
    spread: 230,
    found: 40,
    col: [1, 0.95, 0.3],
  },
  {
    key: 'shotgun',
    name: ['Дробовик', 'Shotgun'],
    mod: 'shotgun',
    reload: 0.95,
    dmg: 10,
    pellets: 11,
    spread: 680,
    found: 10,
    col: [1, 0.55, 0.15],
  },
  {
    key: 'grenade',
    name: ['Гранатомёт', 'Grenade Launcher'],
    mod: 'grenade',
    reload: 0.8,
    dmg: 100,
    speed: 720,
    kind: 'grenade',
    splash: 100,
    radius: 150,
    found: 10,
    col: [0.3, 0.85, 0.3],
  },
  {
    key: 'rocket',
    name: ['Ракетница', 'Rocket Launcher'],
    mod: 'rocket',
    reload: 0.8,
    dmg: 100,
    speed: 920,
    kind: 'rocket',
    splash: 95,
    radius: 125,
    found: 10,
    col: [1, 0.2, 0.15],
  },
  {
    key: 'lightning',
    name: ['Разрядник', 'Lightning Gun'],
    mod: 'lightning',
    reload: 0.05,
    dmg: 7,
    range: 768,
    found: 100,
    col: [0.75, 0.85, 1],
  },
  {
    key: 'railgun',
    name: ['Рельса', 'Railgun'],
    mod: 'railgun',
    reload: 1.5,
    dmg: 100,
    range: 8192,
    found: 10,
    col: [0.3, 1, 0.5],
  },
  {
    key: 'plasma',
    name: ['Плазма', 'Plasma Gun'],
    mod: 'plasma',
    reload: 0.1,
    dmg: 19,
    speed: 1900,
    kind: 'plasma',
    splash: 14,
    radius: 24,
    found: 50,
    col: [0.75, 0.4, 1],
  },
  {
    key: 'bfg',
    name: ['Большой аргумент', 'The Big Argument'],
    mod: 'bfg',
    reload: 0.22,
    dmg: 100,
    speed: 1900,
    kind: 'bfg',
    splash: 95,
    radius: 125,
    found: 20,
    col: [0.4, 1, 0.35],
  },
];

/** As much of a kind as one can carry. */
export const MAX_AMMO = 200;

/**
 * A found shotgun brings 10 shells because `found` says so in WEAPONS; change the amount there and
 * the item follows. A number outside the table would throw at load, as `!` checks nothing at run
 * time.
 */
const weapon = (wp: number, worth: number): ItemDef => ({
  type: 'weapon',
  name: WEAPONS[wp]!.name,
  wp,
  amount: WEAPONS[wp]!.found,
  respawn: 8,
  worth,
});
/**
 * Takes its amount from the caller and not from `found`: a box of bullets holds 50, a found
 * machine gun 40. Rockets and slugs raise `worth` from 12 to 16.
 */
const ammo = (wp: number, amount: number, name: ItemDef['name'], worth = 12): ItemDef => ({
  type: 'ammo',
  name,
  wp,
  amount,
  worth,
  respawn: 35,
});

/**
 * Here `satisfies` checks each entry against ItemDef and still keeps the exact keys, from which
 * ItemKey is made. In `bfg` the respawn must follow the spread, or the 8 of weapon() would win
 * over 45.
 */
export const ITEMS = {
  shotgun: weapon(WP.SHOTGUN, 40),
  grenadelauncher: weapon(WP.GRENADE, 38),
  rocketlauncher: weapon(WP.ROCKET, 62),
  lightninggun: weapon(WP.LIGHTNING, 56),
  railgun: weapon(WP.RAILGUN, 60),
  plasmagun: weapon(WP.PLASMA, 52),
  bfg: { ...weapon(WP.BFG, 90), respawn: 45 },
  bullets: ammo(WP.MACHINEGUN, 50, ['Патроны', 'Bullets']),
  shells: ammo(WP.SHOTGUN, 10, ['Дробь', 'Shells']),
  grenades: ammo(WP.GRENADE, 5, ['Гранаты', 'Grenades']),
  rockets: ammo(WP.ROCKET, 5, ['Ракеты', 'Rockets'], 16),
  lightning: ammo(WP.LIGHTNING, 60, ['Батарейки', 'Batteries']),
  slugs: ammo(WP.RAILGUN, 10, ['Заряды для рельсы', 'Rail Slugs'], 16),
  cells: ammo(WP.PLASMA, 30, ['Плазма', 'Plasma']),
  bfgammo: ammo(WP.BFG, 15, ['Большие заряды', 'Big Charges']),
  shard: { type: 'armor', name: ['Осколок брони', 'Armour Shard'], amount: 5, respawn: 25, worth: 13 },
  jacket: { type: 'armor', name: ['Жилетка', 'Vest'], amount: 50, respawn: 25, worth: 44 },
  plate: { type: 'armor', name: ['Красная броня', 'Red Armour'], amount: 100, respawn: 25, worth: 78 },
  bandage: { type: 'health', name: ['Пластырь', 'Plaster'], amount: 5, max: 200, respawn: 30, worth: 13 },
  health: { type: 'health', name: ['Аптечка', 'First Aid'], amount: 25, respawn: 30, worth: 26 },
  bighealth: { type: 'health', name: ['Большая аптечка', 'Large First Aid'], amount: 50, respawn: 30, worth: 36 },
  compote: { type: 'health', name: ['Компот', 'Compote'], amount: 100, max: 200, respawn: 35, worth: 80 },
  quad: {
    type: 'powerup',
    name: ['Урон вчетверо', 'Quad Damage'],
    amount: 30,
    respawn: 120,
    power: 'quad',
    worth: 120,
  },
  battlesuit: {
    type: 'powerup',
    name: ['Скафандр', 'Battle Suit'],
    amount: 30,
    respawn: 120,
    power: 'battlesuit',
    worth: 85,
  },
  regen: {
    type: 'powerup',
    name: ['Второе дыхание', 'Second Wind'],
    amount: 30,
    respawn: 120,
    power: 'regen',
    worth: 85,
  },
  medkit: {
    type: 'holdable',
    name: ['Походная аптечка', 'Field Kit'],
    amount: 1,
    respawn: 60,
    hold: 'medkit',
    worth: 30,
  },
  teleporter: {
    type: 'holdable',
    name: ['Карманный телепорт', 'Pocket Teleporter'],
    amount: 1,
    respawn: 60,
    hold: 'teleporter',
    worth: 40,
  },
} as const satisfies Record<string, ItemDef>;

/**
 * Grows with the table, so a misspelt key in itemOfWeapon fails to compile.
 */
export type ItemKey = keyof typeof ITEMS;
/**
 * Gives the entry the broad type ItemDef, so callers need not deal with the narrow literal type of
 * each entry.
 */
export const itemOf = (key: ItemKey): ItemDef => ITEMS[key];

/** The item that a weapon leaves behind. */
export const itemOfWeapon: Readonly<Record<number, ItemKey>> = {
  [WP.MACHINEGUN]: 'bullets',
  [WP.SHOTGUN]: 'shotgun',
  [WP.GRENADE]: 'grenadelauncher',
  [WP.ROCKET]: 'rocketlauncher',
  [WP.LIGHTNING]: 'lightninggun',
  [WP.RAILGUN]: 'railgun',
  [WP.PLASMA]: 'plasmagun',
  [WP.BFG]: 'bfg',
};

/**
 * Half of MAX_AMMO, and more than the 40 that a found machine gun brings.
 */
export const FIRST_BULLETS = 100;
