import type { AmmoId, Breed, BreedId, ItemId, ProjId, Text, WeaponId } from './records.ts';

export interface Weapon {
  name: Text;
  ammo: AmmoId | undefined;
  /** What a shot takes, and how many a found weapon holds. */
  use: number;
  holds: number;
  /** Seconds between shots. */
  rate: number;
  dmg: number;
  /** Several at once, and how far they spread, in radians. */
  pellets: number;
  spread: number;
  range: number;
  proj?: ProjId;
  /** How the view jumps, and how far whoever is hit. */
  kick: number;
  push: number;
  /** Seconds to load the revolvers again. */
  reload: number;
  clip: number;
}

const gun = (weapon: Pick<Weapon, 'name' | 'ammo' | 'rate' | 'dmg'> & Partial<Weapon>): Weapon => ({
  use: 1,
  holds: 0,
  pellets: 1,
  spread: 0,
  range: 120,
  kick: 1,
  push: 1,
  reload: 0,
  clip: 0,
  ...weapon,
});

/** None is made useless by the next: each has a crowd of its own. */
export const WEAPONS: Readonly<Record<WeaponId, Weapon>> = {
  shovel: gun({ name: ['Лопата', 'Shovel'], ammo: undefined, rate: 0.5, dmg: 45, range: 3.1, kick: 0.4, push: 9 }),
  colt: gun({
    name: ['Револьверы', 'Revolvers'],
    ammo: undefined,
    rate: 0.3,
    dmg: 12,
    spread: 0.006,
    kick: 1,
    push: 1.5,
    reload: 1.25,
    clip: 6,
  }),
  shotgun: gun({
    name: ['Дробовик «Громила»', 'The Bruiser'],
    ammo: 'shells',
    holds: 12,
    rate: 0.78,
    dmg: 8,
    pellets: 8,
    spread: 0.045,
    range: 60,
    kick: 2.2,
    push: 2,
  }),
  double: gun({
    name: ['Двустволка «Тёща»', 'Mother-in-Law'],
    ammo: 'shells',
    use: 2,
    holds: 16,
    rate: 1.2,
    dmg: 11,
    pellets: 16,
    spread: 0.11,
    range: 40,
    kick: 4,
    push: 3.2,
  }),
  tommy: gun({
    name: ['Автомат «Пулезон»', 'Pulsewind'],
    ammo: 'bullets',
    holds: 80,
    rate: 0.085,
    dmg: 10,
    spread: 0.022,
    kick: 0.6,
    push: 1.2,
  }),
  launcher: gun({
    name: ['Гранатомёт «На, лови!»', 'Catch This'],
    ammo: 'grenades',
    holds: 10,
    rate: 0.7,
    dmg: 90,
    proj: 'grenade',
    kick: 2,
    push: 8,
  }),
  rocket: gun({
    name: ['Ракетница «Конец фильма»', 'Roll Credits'],
    ammo: 'rockets',
    holds: 10,
    rate: 0.85,
    dmg: 110,
    proj: 'rocket',
    kick: 2.6,
    push: 10,
  }),
  flamer: gun({
    name: ['Огнемёт «Шашлык»', 'Barbecue'],
    ammo: 'fuel',
    holds: 80,
    rate: 0.06,
    dmg: 4,
    spread: 0.06,
    proj: 'flame',
    kick: 0.15,
    push: 0,
  }),
  laser: gun({
    name: ['Лазер «Софит»', 'Limelight'],
    ammo: 'cells',
    holds: 80,
    rate: 0.1,
    dmg: 19,
    range: 140,
    kick: 0.25,
    push: 0.6,
  }),
  cannon: gun({
    name: ['Пушка «Дядя Витя»', 'Uncle Vic'],
    ammo: 'balls',
    holds: 6,
    rate: 0.9,
    dmg: 420,
    proj: 'ball',
    kick: 5,
    push: 12,
  }),
};
export const WEAPON_ORDER = Object.keys(WEAPONS) as WeaponId[];

export const AMMO: Readonly<Record<AmmoId, { name: Text; max: number; box: number }>> = {
  shells: { name: ['Патроны для ружей', 'Shells'], max: 120, box: 20 },
  bullets: { name: ['Патроны', 'Bullets'], max: 500, box: 110 },
  grenades: { name: ['Гранаты', 'Grenades'], max: 50, box: 8 },
  rockets: { name: ['Ракеты', 'Rockets'], max: 50, box: 8 },
  fuel: { name: ['Горючее', 'Fuel'], max: 500, box: 120 },
  cells: { name: ['Батарейки', 'Batteries'], max: 400, box: 100 },
  balls: { name: ['Ядра', 'Cannonballs'], max: 30, box: 5 },
};
export const AMMO_ORDER = Object.keys(AMMO) as AmmoId[];

export interface ProjType {
  speed: number;
  gravity?: number;
  up?: number;
  homing?: boolean;
  r: number;
  dmg: number;
  /** Seconds that it lives, and how far it bursts. */
  life: number;
  blast?: number;
  /** The shovel and bullets can deal with it. */
  soft?: boolean;
}

export const PROJ: Readonly<Record<ProjId, ProjType>> = {
  stone: { speed: 17, r: 0.25, dmg: 9, life: 5, soft: true },
  coal: { speed: 12, homing: true, r: 0.35, dmg: 11, life: 5, soft: true },
  plate: { speed: 20, r: 0.35, dmg: 12, life: 5, soft: true },
  grenade: { speed: 24, gravity: 18, up: 4, r: 0.2, dmg: 90, life: 2.2, blast: 6 },
  rocket: { speed: 38, r: 0.25, dmg: 110, life: 5, blast: 5.2 },
  flame: { speed: 17, r: 0.55, dmg: 4, life: 0.75 },
  ball: { speed: 34, gravity: 14, r: 0.7, dmg: 420, life: 5 },
};

const breed = (one: Omit<Breed, 'calls'> & Partial<Breed>): Breed => ({ calls: 3, ...one });

export const BREEDS: Readonly<Record<BreedId, Breed>> = {
  runner: breed({ name: ['Гонец', 'Courier'], ai: 'rush', hp: 22, speed: 7.2, r: 0.45, h: 1.9, dmg: 7, score: 50 }),
  urn: breed({
    name: ['Кувшинник', 'Urnbearer'],
    ai: 'bomb',
    hp: 10,
    speed: 8,
    r: 0.45,
    h: 2,
    dmg: 34,
    score: 80,
    calls: 0.9,
  }),
  slinger: breed({ name: ['Пращник', 'Slinger'], ai: 'sling', hp: 30, speed: 5, r: 0.45, h: 1.9, dmg: 6, score: 90 }),
  hopper: breed({ name: ['Попрыгун', 'Hopper'], ai: 'leap', hp: 42, speed: 7.5, r: 0.55, h: 1.7, dmg: 12, score: 110 }),
  ram: breed({
    name: ['Баран', 'Ram'],
    ai: 'charge',
    hp: 150,
    speed: 5,
    r: 0.95,
    h: 1.9,
    dmg: 28,
    score: 250,
    calls: 4,
  }),
  scarab: breed({
    name: ['Скарабей', 'Scarab'],
    ai: 'flyer',
    hp: 16,
    speed: 8.5,
    r: 0.5,
    h: 0.8,
    dmg: 6,
    score: 70,
    calls: 1.4,
  }),
  brazier: breed({
    name: ['Жаровня', 'Brazier'],
    ai: 'brazier',
    hp: 240,
    speed: 3.4,
    r: 1,
    h: 3.2,
    dmg: 15,
    score: 400,
    calls: 2,
  }),
  herald: breed({
    name: ['Глашатай', 'Herald'],
    ai: 'herald',
    hp: 75,
    speed: 5,
    r: 0.5,
    h: 2.3,
    dmg: 6,
    score: 300,
    calls: 5,
  }),
  shield: breed({
    name: ['Щитник', 'Doorman'],
    ai: 'shield',
    hp: 90,
    speed: 4.6,
    r: 0.6,
    h: 2.1,
    dmg: 18,
    score: 200,
    calls: 2.2,
  }),
  hush: breed({
    name: ['Тихоня', 'Hush'],
    ai: 'hush',
    hp: 110,
    speed: 11,
    r: 0.55,
    h: 2.2,
    dmg: 24,
    score: 260,
    calls: 1,
  }),
  mason: breed({
    name: ['Каменщик', 'Mason'],
    ai: 'mason',
    hp: 620,
    speed: 3.6,
    r: 1.4,
    h: 4.4,
    dmg: 26,
    score: 900,
    calls: 2.4,
  }),
  bellwether: breed({
    name: ['Старший Баран', 'The Bellwether'],
    ai: 'charge',
    hp: 1500,
    speed: 6,
    r: 2,
    h: 4.6,
    dmg: 45,
    score: 5000,
    boss: true,
    calls: 3,
  }),
  steward: breed({
    name: ['Распорядитель', 'The Steward'],
    ai: 'steward',
    hp: 2000,
    speed: 5,
    r: 1.3,
    h: 5,
    dmg: 30,
    score: 8000,
    boss: true,
    calls: 4,
  }),
  host: breed({
    name: ['Хозяин', 'The Host'],
    ai: 'host',
    hp: 3600,
    speed: 4,
    r: 2.6,
    h: 10,
    dmg: 50,
    score: 20000,
    boss: true,
    calls: 4,
  }),
};

export interface Skill {
  name: Text;
  about: Text;
  /** Multiplies damage to the player, and the pace of those who come. */
  dmg: number;
  pace: number;
  /** Every so manieth guest brings a friend. */
  friends: number;
}

export const skills: readonly Skill[] = [
  {
    name: ['Зритель', 'The Audience'],
    about: ['Попкорн не прольётся.', 'You will not spill your popcorn.'],
    dmg: 0.25,
    pace: 0.86,
    friends: 0,
  },
  {
    name: ['Дублёр', 'The Stuntman'],
    about: ['Падать больно, но на матрас.', 'Falling hurts. There is a mattress.'],
    dmg: 0.5,
    pace: 0.94,
    friends: 0,
  },
  { name: ['Герой', 'The Hero'], about: ['КАК НА АФИШЕ!', 'AS SEEN ON THE POSTER!'], dmg: 0.8, pace: 1, friends: 0 },
  {
    name: ['СУПЕРГЕРОЙ', 'THE SUPERHERO'],
    about: ['ГОСТЕЙ НА ЧЕТВЕРТЬ БОЛЬШЕ!', 'A QUARTER MORE GUESTS!'],
    dmg: 1.1,
    pace: 1.05,
    friends: 4,
  },
  {
    name: ['ДЖЕК СТАУТ', 'JACK STOUT'],
    about: ['В ПОЛТОРА РАЗА БОЛЬШЕ! Другие не играйте!', 'HALF AS MANY AGAIN! Nobody else try this!'],
    dmg: 1.3,
    pace: 1.08,
    friends: 2,
  },
];

/** What lies about gives health up to 100, or over it up to 200; armour likewise. */
export const FOOD: Readonly<Partial<Record<ItemId, { name: Text; hp?: number; armor?: number; most: number }>>> = {
  bread: { name: ['Лепёшка', 'Flatbread'], hp: 12, most: 100 },
  melon: { name: ['Дыня', 'Melon'], hp: 40, most: 100 },
  feast: { name: ['Пир чемпиона', 'Champion’s feast'], hp: 100, most: 200 },
  vest: { name: ['Жилет', 'Waistcoat'], armor: 40, most: 100 },
  plate: { name: ['Золотой поднос', 'Golden tray'], armor: 100, most: 200 },
  power: { name: ['ДВОЙНОЙ КОФЕ! УРОН ×4!', 'DOUBLE ESPRESSO! DAMAGE ×4!'], most: 0 },
};

export const itemName = (kind: ItemId): Text =>
  kind.startsWith('w_')
    ? WEAPONS[kind.slice(2) as WeaponId].name
    : kind.startsWith('a_')
      ? AMMO[kind.slice(2) as AmmoId].name
      : FOOD[kind]!.name;
