// Numbers of everything that shoots, stands, falls or is picked up. The studio's laboratory has published some of them.
import type { Line } from '#kits/games/words.ts';
import type { Team } from './records.ts';

/**
 * Downward acceleration in units per second squared. stepVehicle takes GRAVITY * dt from vel.y
 * while a vehicle is not afloat, so half a second of free fall from rest gives a downward speed of
 * 7.
 */
export const GRAVITY = 14;
/** Radius of the player. */
export const PR = 0.32;
/**
 * Full heights from the feet up, not halves as in PROPS. Standing and ducked differ by 0.73, and
 * that is the room the player needs overhead to rise.
 */
export const bodyHeight = 1.78;
export const duckedHeight = 1.05;

// ── Weapons ──

export type WeaponId = 'gravgun' | 'crowbar' | 'pistol' | 'shotgun' | 'pulsar' | 'rpg' | 'grenade' | 'lurepod';
/**
 * These are the pools that rounds are counted in. The names differ from the weapon ids: the pulsar
 * draws on 'cells' and the rpg on 'rockets'. No weapon row names 'balls'; only the ammo_ball item
 * does. A new kind also needs a row in mostAmmo, or the Record type there will not compile.
 */
export type Ammo = 'pistol' | 'shells' | 'cells' | 'balls' | 'rockets' | 'grenades' | 'pods';

/**
 * One row of WEAPONS. The optional fields tell the kinds of weapon apart: without ammo it uses up
 * nothing, and with ammo but no clip, as with the grenade and the lure pod, there is nothing to
 * reload. Code that reads a row has to handle each missing field.
 */
export interface Weapon {
  id: WeaponId;
  title: Line;
  /** The key that chooses it. */
  slot: number;
  /**
   * Rounds in a full magazine. The crowbar, the grip, the grenade and the lure pod leave it out,
   * so undefined means there is no magazine, not an empty one.
   */
  clip?: number;
  ammo?: Ammo;
  reload?: number;
  /**
   * Only the shotgun sets this, and it has no reload in turn, so a reader of either field must
   * expect undefined. The rpg, with a clip of 1, uses the plain reload.
   */
  reloadShell?: number;
  /**
   * Compare it together with rate: the pulsar's 11 every 0.1 s comes to 110 a second, the pistol's
   * 8 every 0.16 s to 50. The lure pod has 0 and does no harm by itself.
   */
  damage: number;
  pellets?: number;
  /**
   * Zero means no scatter. It is a required field, so blows and thrown things state their 0
   * openly.
   */
  spread: number;
  /** Seconds between two shots. */
  rate: number;
  /** Goes on as long as the trigger is held. */
  auto?: boolean;
  /** How far an enemy hears it. */
  noise: number;
}

/**
 * The Record type demands a row for every WeaponId, so a weapon added to the union does not
 * compile until it stands here. Each id repeats its key, and the two must be kept equal. Slots 1
 * to 8 are used once each; give a new weapon a free one. Readonly guards only the outer table at
 * compile time, so the fields of a row could still be overwritten for the whole game.
 */
export const WEAPONS: Readonly<Record<WeaponId, Weapon>> = {
  crowbar: {
    id: 'crowbar',
    title: ['Монтировка', 'Crowbar'],
    slot: 1,
    damage: 25,
    spread: 0,
    rate: 0.42,
    auto: true,
    noise: 6,
  },
  gravgun: { id: 'gravgun', title: ['Захват', 'Gravity grip'], slot: 2, damage: 12, spread: 0, rate: 0.5, noise: 8 },
  pistol: {
    id: 'pistol',
    title: ['Пистолет', 'Pistol'],
    slot: 3,
    clip: 18,
    ammo: 'pistol',
    reload: 1.3,
    damage: 8,
    spread: 0.012,
    rate: 0.16,
    noise: 30,
  },
  shotgun: {
    id: 'shotgun',
    title: ['Дробовик', 'Shotgun'],
    slot: 4,
    clip: 6,
    ammo: 'shells',
    reloadShell: 0.45,
    damage: 8,
    pellets: 7,
    spread: 0.05,
    rate: 0.75,
    noise: 34,
  },
  pulsar: {
    id: 'pulsar',
    title: ['Пульсар', 'Pulsar'],
    slot: 5,
    clip: 30,
    ammo: 'cells',
    reload: 1.5,
    damage: 11,
    spread: 0.025,
    rate: 0.1,
    auto: true,
    noise: 32,
  },
  rpg: {
    id: 'rpg',
    title: ['Ракетница', 'Rocket launcher'],
    slot: 6,
    clip: 1,
    ammo: 'rockets',
    reload: 1.6,
    damage: 150,
    spread: 0,
    rate: 1.8,
    noise: 36,
  },
  grenade: {
    id: 'grenade',
    title: ['Граната', 'Grenade'],
    slot: 7,
    ammo: 'grenades',
    damage: 100,
    spread: 0,
    rate: 0.9,
    noise: 8,
  },
  lurepod: {
    id: 'lurepod',
    title: ['Манок', 'Lure pod'],
    slot: 8,
    ammo: 'pods',
    damage: 0,
    spread: 0,
    rate: 0.8,
    noise: 0,
  },
};
/**
 * Sorted by slot, so rows in WEAPONS can be moved about without changing this order. The cast is
 * needed because Object.keys returns plain strings. The array itself is shared and can be changed,
 * so copy it before reversing or sorting it elsewhere.
 */
export const weaponOrder = (Object.keys(WEAPONS) as WeaponId[]).sort((a, b) => WEAPONS[a].slot - WEAPONS[b].slot);

/**
 * Counted in single rounds, not magazines: 120 pistol rounds are six clips of 18 and 12 over, 30
 * shells are five full loads of the shotgun.
 */
export const mostAmmo: Readonly<Record<Ammo, number>> = {
  pistol: 120,
  shells: 30,
  cells: 120,
  balls: 3,
  rockets: 3,
  grenades: 5,
  pods: 99,
};

// ── Items ──

export type ItemType =
  | 'medkit'
  | 'vial'
  | 'soup'
  | 'cell'
  | 'suit'
  | 'ammo_pistol'
  | 'ammo_shells'
  | 'ammo_cells'
  | 'ammo_ball'
  | 'ammo_rocket'
  | 'ammo_grenade'
  | 'ammo_pods'
  | 'w_crowbar'
  | 'w_gravgun'
  | 'w_pistol'
  | 'w_shotgun'
  | 'w_pulsar'
  | 'w_rpg'
  | 'pass'
  | 'key'
  | 'book'
  | 'tape'
  | 'fuse';

/**
 * What picking the item up can give. An item may give several things at once, as w_pistol gives a
 * weapon and rounds for it, so the fields are to be checked one by one and not as alternatives.
 * The suit row holds only a title; its effect cannot be read from this table.
 */
export interface ItemRow {
  title: Line;
  health?: number;
  armour?: number;
  /**
   * Goes together with count: in ITEMS a row has both or neither.
   */
  ammo?: Ammo;
  count?: number;
  /**
   * The w_ items carry this. There is none for the grenade or the lure pod, which appear here only
   * as ammunition.
   */
  weapon?: WeaponId;
  /** Is kept, and opens or completes something. */
  isKey?: boolean;
}

/**
 * Take the pool from a row's ammo field and do not cut it out of the key: ammo_ball fills 'balls'
 * and ammo_rocket fills 'rockets', so the endings do not match. A weapon item brings its own first
 * rounds: the pistol 18, exactly one clip, the shotgun 8, two more than its clip of 6. The crowbar
 * and the grip bring none.
 */
export const ITEMS: Readonly<Record<ItemType, ItemRow>> = {
  medkit: { title: ['Аптечка', 'Medkit'], health: 25 },
  vial: { title: ['Пузырёк', 'Vial'], health: 10 },
  soup: { title: ['Суп', 'Soup'], health: 5 },
  cell: { title: ['Батарея костюма', 'Suit battery'], armour: 15 },
  suit: { title: ['Защитный костюм', 'Protective suit'] },
  ammo_pistol: { title: ['Патроны к пистолету', 'Pistol rounds'], ammo: 'pistol', count: 20 },
  ammo_shells: { title: ['Дробь', 'Shells'], ammo: 'shells', count: 8 },
  ammo_cells: { title: ['Заряды к пульсару', 'Pulsar charges'], ammo: 'cells', count: 30 },
  ammo_ball: { title: ['Энергетический шар', 'Energy ball'], ammo: 'balls', count: 1 },
  ammo_rocket: { title: ['Ракета', 'Rocket'], ammo: 'rockets', count: 1 },
  ammo_grenade: { title: ['Граната', 'Grenade'], ammo: 'grenades', count: 1 },
  ammo_pods: { title: ['Манки', 'Lure pods'], ammo: 'pods', count: 10 },
  w_crowbar: { title: ['Монтировка', 'Crowbar'], weapon: 'crowbar' },
  w_gravgun: { title: ['Гравитационный захват', 'Gravity grip'], weapon: 'gravgun' },
  w_pistol: { title: ['Пистолет', 'Pistol'], weapon: 'pistol', ammo: 'pistol', count: 18 },
  w_shotgun: { title: ['Дробовик', 'Shotgun'], weapon: 'shotgun', ammo: 'shells', count: 8 },
  w_pulsar: { title: ['Пульсар', 'Pulsar'], weapon: 'pulsar', ammo: 'cells', count: 30 },
  w_rpg: { title: ['Ракетница', 'Rocket launcher'], weapon: 'rpg', ammo: 'rockets', count: 2 },
  pass: { title: ['Пропуск', 'Pass'], isKey: true },
  key: { title: ['Ключ', 'Key'], isKey: true },
  book: { title: ['Книга «Тишина», том 2', 'The book "Silence", volume 2'], isKey: true },
  tape: { title: ['Кассета с прогнозом', 'The forecast tape'], isKey: true },
  fuse: { title: ['Предохранитель', 'Fuse'], isKey: true },
};

// ── Props ──

export type PropType =
  | 'stool'
  | 'crate'
  | 'box'
  | 'barrel'
  | 'canister'
  | 'fridge'
  | 'saw'
  | 'tv'
  | 'radiator'
  | 'bucket'
  | 'can'
  | 'bottle'
  | 'melon'
  | 'chair'
  | 'table'
  | 'plank'
  | 'block'
  | 'tire'
  | 'washer'
  | 'soda'
  | 'boards'
  | 'books'
  | 'mine'
  | 'dominion_ball'
  | 'pippet';

/**
 * One row of PROPS. Only title, half and mass are certain to be there; any other field may be
 * missing, and missing is not the same as zero.
 */
export interface PropRow {
  title: Line;
  /**
   * Half sizes along x, y and z, so the real thing is twice as large: the fridge with 0.82 in the
   * middle stands 1.64 high. The vehicles in SPEC differ here, since their height is the full one.
   */
  half: readonly [number, number, number];
  /**
   * Also decides what a vehicle can drive through: isLoose lets props under 90 give way at speed.
   * The fridge with 70 does, the soda machine with 240 stays a wall.
   */
  mass: number;
  hp?: number;
  /**
   * Only the canister and the mine have this, and both have hp as well.
   */
  explode?: { dmg: number; radius: number };
  /**
   * Names a material for the pieces, not a shape. The cinder block and the tyre use 'metal', as
   * the list has neither stone nor rubber. The energy ball and the pippet have none.
   */
  gibs?: 'wood' | 'glass' | 'metal' | 'paper' | 'melon';
  bounce?: number;
  /** Share of its height that lies under water; without it, it sinks. */
  floats?: number;
  /** Damage when it is thrown with the grip and hits somebody. */
  hit?: number;
}

/**
 * hit is set by hand and does not follow mass: the saw weighs 18 and does 300, the fridge weighs
 * 70 and does 120. The soda machine and the boards have no hit at all. For floats, take the crate:
 * it is 0.9 high with a share of 0.5, so 0.45 of it lies under water.
 */
export const PROPS: Readonly<Record<PropType, PropRow>> = {
  stool: { title: ['Табуретка', 'Stool'], half: [0.22, 0.24, 0.22], mass: 6, floats: 0.4, hit: 45, gibs: 'wood' },
  crate: { title: ['Ящик', 'Crate'], half: [0.45, 0.45, 0.45], mass: 30, hp: 25, floats: 0.5, hit: 60, gibs: 'wood' },
  box: { title: ['Коробка', 'Box'], half: [0.3, 0.25, 0.3], mass: 8, hp: 10, floats: 0.3, hit: 25, gibs: 'paper' },
  barrel: {
    title: ['Бочка', 'Barrel'],
    half: [0.3, 0.45, 0.3],
    mass: 35,
    floats: 0.35,
    hit: 75,
    bounce: 0.25,
    gibs: 'metal',
  },
  canister: {
    title: ['Баллон', 'Canister'],
    half: [0.26, 0.42, 0.26],
    mass: 24,
    hp: 20,
    explode: { dmg: 110, radius: 5 },
    floats: 0.5,
    hit: 60,
    gibs: 'metal',
  },
  fridge: {
    title: ['Холодильник', 'Refrigerator'],
    half: [0.36, 0.82, 0.36],
    mass: 70,
    floats: 0.6,
    hit: 120,
    gibs: 'metal',
  },
  saw: { title: ['Дисковая пила', 'Circular saw'], half: [0.35, 0.04, 0.35], mass: 18, hit: 300, gibs: 'metal' },
  tv: { title: ['Телевизор', 'Television'], half: [0.32, 0.27, 0.27], mass: 20, hp: 15, hit: 55, gibs: 'glass' },
  radiator: { title: ['Батарея', 'Radiator'], half: [0.4, 0.3, 0.12], mass: 45, hit: 95, gibs: 'metal' },
  bucket: {
    title: ['Ведро', 'Bucket'],
    half: [0.17, 0.17, 0.17],
    mass: 3,
    floats: 0.4,
    hit: 20,
    bounce: 0.3,
    gibs: 'metal',
  },
  can: {
    title: ['Банка газировки', 'Can of soda'],
    half: [0.07, 0.1, 0.07],
    mass: 0.5,
    floats: 0.7,
    hit: 5,
    bounce: 0.35,
    gibs: 'metal',
  },
  bottle: {
    title: ['Бутылка', 'Bottle'],
    half: [0.07, 0.16, 0.07],
    mass: 1,
    hp: 2,
    floats: 0.6,
    hit: 10,
    gibs: 'glass',
  },
  melon: {
    title: ['Арбуз', 'Melon'],
    half: [0.2, 0.2, 0.2],
    mass: 7,
    hp: 8,
    floats: 0.7,
    hit: 25,
    bounce: 0.2,
    gibs: 'melon',
  },
  chair: { title: ['Стул', 'Chair'], half: [0.24, 0.45, 0.24], mass: 8, hp: 25, floats: 0.4, hit: 35, gibs: 'wood' },
  table: { title: ['Стол', 'Table'], half: [0.6, 0.38, 0.4], mass: 26, hp: 60, floats: 0.4, hit: 60, gibs: 'wood' },
  plank: { title: ['Доска', 'Plank'], half: [1.1, 0.05, 0.3], mass: 14, floats: 0.5, hit: 40, gibs: 'wood' },
  block: { title: ['Шлакоблок', 'Cinder block'], half: [0.25, 0.15, 0.18], mass: 28, hit: 70, gibs: 'metal' },
  tire: {
    title: ['Покрышка', 'Tyre'],
    half: [0.34, 0.14, 0.34],
    mass: 12,
    floats: 0.5,
    hit: 35,
    bounce: 0.5,
    gibs: 'metal',
  },
  washer: {
    title: ['Стиральная машина', 'Washing machine'],
    half: [0.35, 0.45, 0.35],
    mass: 60,
    hit: 110,
    gibs: 'metal',
  },
  soda: { title: ['Автомат с газировкой', 'Soda machine'], half: [0.5, 0.95, 0.42], mass: 240, gibs: 'metal' },
  boards: { title: ['Забитый проход', 'Boarded passage'], half: [0.65, 1.1, 0.1], mass: 60, hp: 30, gibs: 'wood' },
  books: { title: ['Стопка книг', 'Pile of books'], half: [0.2, 0.18, 0.15], mass: 7, hp: 20, hit: 25, gibs: 'paper' },
  mine: {
    title: ['Прыгающая мина', 'Hopper mine'],
    half: [0.28, 0.14, 0.28],
    mass: 15,
    hp: 40,
    explode: { dmg: 120, radius: 4.5 },
    hit: 60,
    gibs: 'metal',
  },
  dominion_ball: {
    title: ['Энергетический шар', 'Energy ball'],
    half: [0.2, 0.2, 0.2],
    mass: 4,
    bounce: 0.95,
    hit: 200,
  },
  pippet: { title: ['Пиппет', 'Pippet'], half: [0.2, 0.19, 0.2], mass: 4, floats: 0.6, hit: 1, bounce: 0.5 },
};

// ── People, animals and machines ──

export type NpcType =
  | 'patrolhelm'
  | 'soldier'
  | 'sniper'
  | 'whirlpin'
  | 'scanner'
  | 'roller'
  | 'turret'
  | 'apc'
  | 'dropship'
  | 'gunship'
  | 'zombie'
  | 'fastzombie'
  | 'leapmite'
  | 'sandmite'
  | 'sandguard'
  | 'barnacle'
  | 'rebel'
  | 'medic'
  | 'person';

/**
 * One row of NPCS: the fixed numbers of a kind, shared by everyone of that kind. What changes for
 * a single one, such as being alive or knocked back, belongs to its own record.
 */
export interface NpcRow {
  title: Line;
  /**
   * Groups kinds across teams: patrolman, soldier, rebel and medic are all 'soldier', and both
   * zombies share 'zombie'. It says nothing about whose side somebody is on; ask team for that.
   * The type is a plain string, so the compiler will not catch a misspelt one.
   */
  cat: string;
  team: Team;
  /**
   * Ordinary health, except with rocketOnly, where it counts rockets: the apc falls to 3 and the
   * gunship to 5. Do not weigh those numbers against the damage in WEAPONS.
   */
  hp: number;
  /**
   * Zero for those that stay in place: the sniper, the turret and the barnacle.
   */
  speed: number;
  /**
   * Left out by exactly those rows that have a model, the figures of human build, so the reader
   * must supply a usual width for them. A new kind without a model should state its own.
   */
  radius?: number;
  /**
   * Full height measured up from pos.y; runOver uses it that way to see whether a vehicle's box
   * reaches the body.
   */
  height: number;
  sight: number;
  /**
   * The sniper has neither this nor melee, so its shot is not described by any row of WEAPONS.
   */
  weapon?: WeaponId;
  /**
   * The barnacle has it too, although its speed is 0. runOver passes over everything marked so,
   * and no vehicle can run these down.
   */
  flying?: boolean;
  /**
   * Set for the rebel and the medic, but not for the person, who is on the same team. Being of
   * team 'rebel' is therefore not enough to belong to the squad.
   */
  squad?: boolean;
  turret?: boolean;
  boss?: boolean;
  invulnerable?: boolean;
  /** Only rockets count, one each. */
  rocketOnly?: boolean;
  /**
   * Factor on bullet damage. The sand guard's 0.35 turns a pistol's 8 into 2.8, so its 500 hp take
   * 179 hits instead of 63.
   */
  bulletMult?: number;
  /**
   * Borrowed freely: both zombies wear 'person', the sniper 'soldier' and the medic 'rebel'. Never
   * tell kinds apart by it.
   */
  model?: 'patrolhelm' | 'soldier' | 'rebel' | 'person';
  /** Damage of a blow or bite. */
  melee?: number;
  blood?: 'red' | 'yellow' | 'sparks';
  /** Too heavy for the grip. */
  heavy?: boolean;
}

/**
 * Without as const the value would widen to string and no longer fit the blood field of NpcRow.
 * Rows spread this last, so it would win over a blood written earlier in the same row.
 */
const fleshy = { blood: 'red' } as const;
const steel = { blood: 'sparks' } as const;

/**
 * Every row gives a blood, directly or through the two shared pieces above. Boss and heavy go
 * together in these rows, except that the barnacle is heavy and no boss.
 */
export const NPCS: Readonly<Record<NpcType, NpcRow>> = {
  patrolhelm: {
    title: ['Патрульный', 'Patrolman'],
    cat: 'soldier',
    team: 'dominion',
    hp: 40,
    speed: 3.6,
    height: 1.8,
    sight: 32,
    weapon: 'pistol',
    model: 'patrolhelm',
    ...fleshy,
  },
  soldier: {
    title: ['Солдат Согласия', 'Soldier of the Concord'],
    cat: 'soldier',
    team: 'dominion',
    hp: 70,
    speed: 4.4,
    height: 1.85,
    sight: 40,
    weapon: 'pulsar',
    model: 'soldier',
    ...fleshy,
  },
  sniper: {
    title: ['Стрелок', 'Marksman'],
    cat: 'sniper',
    team: 'dominion',
    hp: 60,
    speed: 0,
    height: 1.8,
    sight: 90,
    model: 'soldier',
    ...fleshy,
  },
  whirlpin: {
    title: ['Вертушка', 'Whirlpin'],
    cat: 'whirlpin',
    team: 'dominion',
    hp: 25,
    speed: 7,
    radius: 0.3,
    height: 0.4,
    sight: 28,
    flying: true,
    melee: 12,
    ...steel,
  },
  scanner: {
    title: ['Наблюдатель', 'Scanner'],
    cat: 'scanner',
    team: 'dominion',
    hp: 30,
    speed: 5,
    radius: 0.3,
    height: 0.5,
    sight: 24,
    flying: true,
    ...steel,
  },
  roller: {
    title: ['Катящаяся мина', 'Rolling mine'],
    cat: 'roller',
    team: 'dominion',
    hp: 60,
    speed: 7.5,
    radius: 0.32,
    height: 0.64,
    sight: 22,
    melee: 15,
    ...steel,
  },
  turret: {
    title: ['Турель', 'Turret'],
    cat: 'turret',
    team: 'dominion',
    hp: 100,
    speed: 0,
    radius: 0.3,
    height: 1.1,
    sight: 26,
    turret: true,
    invulnerable: true,
    ...steel,
  },
  apc: {
    title: ['Броневик', 'Armoured carrier'],
    cat: 'apc',
    team: 'dominion',
    hp: 3,
    speed: 6,
    radius: 1.6,
    height: 2.6,
    sight: 60,
    boss: true,
    rocketOnly: true,
    heavy: true,
    ...steel,
  },
  dropship: {
    title: ['Десантный корабль', 'Troop ship'],
    cat: 'dropship',
    team: 'dominion',
    hp: 1000,
    speed: 14,
    radius: 2,
    height: 2.5,
    sight: 1,
    flying: true,
    boss: true,
    invulnerable: true,
    heavy: true,
    ...steel,
  },
  gunship: {
    title: ['Летающая канонерка', 'Gunship'],
    cat: 'gunship',
    team: 'dominion',
    hp: 5,
    speed: 13,
    radius: 1.8,
    height: 1.8,
    sight: 110,
    flying: true,
    boss: true,
    rocketOnly: true,
    heavy: true,
    ...steel,
  },
  zombie: {
    title: ['Зомби обыкновенный', 'Common zombie'],
    cat: 'zombie',
    team: 'zombie',
    hp: 100,
    speed: 1.4,
    height: 1.8,
    sight: 22,
    melee: 15,
    model: 'person',
    ...fleshy,
  },
  fastzombie: {
    title: ['Быстрый зомби', 'Fast zombie'],
    cat: 'zombie',
    team: 'zombie',
    hp: 50,
    speed: 6.4,
    height: 1.6,
    sight: 34,
    melee: 9,
    model: 'person',
    ...fleshy,
  },
  leapmite: {
    title: ['Прыгун', 'Leapmite'],
    cat: 'leapmite',
    team: 'zombie',
    hp: 15,
    speed: 1.8,
    radius: 0.22,
    height: 0.35,
    sight: 16,
    melee: 8,
    blood: 'yellow',
  },
  sandmite: {
    title: ['Песочник', 'Sandmite'],
    cat: 'sandmite',
    team: 'insect',
    hp: 30,
    speed: 5.6,
    radius: 0.36,
    height: 0.9,
    sight: 30,
    melee: 8,
    blood: 'yellow',
  },
  sandguard: {
    title: ['Песчаный сторож', 'Sand guard'],
    cat: 'sandguard',
    team: 'insect',
    hp: 500,
    speed: 6.5,
    radius: 0.75,
    height: 2,
    sight: 36,
    melee: 25,
    boss: true,
    heavy: true,
    bulletMult: 0.35,
    blood: 'yellow',
  },
  barnacle: {
    title: ['Потолочник', 'Barnacle'],
    cat: 'barnacle',
    team: 'wild',
    hp: 35,
    speed: 0,
    radius: 0.35,
    height: 0.6,
    sight: 12,
    flying: true,
    heavy: true,
    melee: 20,
    blood: 'yellow',
  },
  rebel: {
    title: ['Повстанец', 'Rebel'],
    cat: 'soldier',
    team: 'rebel',
    hp: 90,
    speed: 4.6,
    height: 1.78,
    sight: 38,
    weapon: 'pulsar',
    squad: true,
    model: 'rebel',
    ...fleshy,
  },
  medic: {
    title: ['Санитар', 'Medic'],
    cat: 'soldier',
    team: 'rebel',
    hp: 100,
    speed: 4.6,
    height: 1.74,
    sight: 34,
    weapon: 'pistol',
    squad: true,
    model: 'rebel',
    ...fleshy,
  },
  person: {
    title: ['Сотрудник', 'Member of staff'],
    cat: 'person',
    team: 'rebel',
    hp: 100,
    speed: 2.6,
    height: 1.74,
    sight: 20,
    model: 'person',
    invulnerable: true,
    ...fleshy,
  },
};

/** Who fights whom; each pair stands once. */
const feuds: readonly (readonly [Team, Team])[] = [
  ['dominion', 'player'],
  ['dominion', 'rebel'],
  ['dominion', 'zombie'],
  ['dominion', 'insect'],
  ['dominion', 'pet'],
  ['zombie', 'player'],
  ['zombie', 'rebel'],
  ['zombie', 'pet'],
  ['insect', 'player'],
  ['insect', 'rebel'],
  ['wild', 'player'],
  ['wild', 'rebel'],
  ['wild', 'dominion'],
  ['wild', 'zombie'],
];
/**
 * Works both ways round: areFoes('player', 'wild') finds the pair written as wild and player.
 * Whatever is not listed is peace, so zombies and insects leave each other alone, and a team is
 * never its own foe. A new team fights nobody until it gets pairs here.
 */
export const areFoes = (a: Team, b: Team): boolean =>
  feuds.some(([one, other]) => (one === a && other === b) || (one === b && other === a));

/** What a floor sounds like underfoot. */
export const TEX_MAT: Readonly<Record<string, string>> = {
  concrete: 'concrete',
  cobble: 'concrete',
  tile: 'tile',
  tile_green: 'tile',
  wood: 'wood',
  parquet: 'wood',
  carpet: 'carpet',
  metal: 'metal',
  metal_rust: 'metal',
  grate: 'metal',
  dominion: 'metal',
  dominion_floor: 'metal',
  synth_dark: 'metal',
  sand: 'sand',
  dirt: 'dirt',
  grass: 'grass',
  sawdust: 'sand',
  rock: 'concrete',
  asphalt: 'concrete',
};
