/**
 * Holds the fixed traits of each creature, and of the boat, which is treated as one. A Mob looks
 * its entry up by key when it is made, takes size and health from it, and reads the rest while it
 * lives: gait chooses how it moves, hostile whether it hunts. Entries start from a shared base,
 * and what they write after it wins.
 */
export type Gait = 'four' | 'two' | 'bird' | 'spider' | 'hop' | 'boat';
/**
 * With a least of 0 the thing may be missing altogether.
 */
export type Drops = readonly (readonly [key: string, least: number, most: number])[];

export interface MobKind {
  name: string;
  /**
   * Hostile ones hunt the player, and they neither shy from a drop nor turn back at a fence as the
   * others do.
   */
  hostile: boolean;
  /** Its three voices are this, and this with "_hurt" and "_death". */
  sound: string;
  drops: Drops;
  hp: number;
  /**
   * Multiplied by the pace of the moment: a sheep at 1.3 strolls with 0.7 of that, 0.91, and flees
   * with 2.2 times as much, 2.86.
   */
  speed: number;
  /**
   * Dealt by touch. The hisskin has 0 because its harm comes from its explosion.
   */
  damage: number;
  /**
   * Half its width, measured from the middle: two sheep of 0.45 begin to push each other apart
   * when closer than 0.9.
   */
  half: number;
  height: number;
  gait: Gait;
  /** Where it is met, with how many others; hostile ones come everywhere when it is dark. */
  lives?: readonly string[];
  herd?: number;
  /** Daylight is too much for it. */
  isNightly?: boolean;
  isRideable?: boolean;
}

/**
 * Has to be spread first in an entry, so that the goose can replace the gait with its own.
 */
const beast = { hostile: false, damage: 0, gait: 'four' } as const;
/**
 * The weaver takes this too but sets isNightly back to false, so the sun does not burn it.
 */
const night = { hostile: true, isNightly: true } as const;

/**
 * The keys matter beyond lookup: mobs.ts compares the type with names such as goose, hedgehog,
 * weaver and archer to give them their special ways.
 */
export const MOBS: Readonly<Record<string, MobKind>> = {
  sheep: {
    ...beast,
    name: 'Овца',
    sound: 'sheep',
    drops: [
      ['wool', 1, 1],
      ['meat', 1, 2],
    ],
    hp: 8,
    speed: 1.3,
    half: 0.45,
    height: 1.25,
    lives: ['plains', 'mountain', 'snow'],
    herd: 4,
  },
  cow: {
    ...beast,
    name: 'Корова',
    sound: 'cow',
    drops: [
      ['leather', 1, 2],
      ['meat', 1, 3],
    ],
    hp: 10,
    speed: 1.1,
    half: 0.45,
    height: 1.4,
    lives: ['plains', 'forest'],
    herd: 3,
  },
  goose: {
    ...beast,
    name: 'Гусь',
    sound: 'goose',
    drops: [
      ['feather', 1, 2],
      ['poultry', 1, 1],
    ],
    hp: 4,
    speed: 1.4,
    half: 0.25,
    height: 0.85,
    gait: 'bird',
    lives: ['plains', 'swamp', 'forest'],
    herd: 4,
  },
  boar: {
    ...beast,
    name: 'Кабан',
    sound: 'boar',
    drops: [['meat', 1, 3]],
    hp: 10,
    speed: 1.5,
    half: 0.42,
    height: 0.95,
    lives: ['forest', 'swamp'],
    herd: 3,
  },
  hare: {
    ...beast,
    name: 'Заяц',
    sound: 'hare',
    drops: [
      ['leather', 0, 1],
      ['poultry', 0, 1],
    ],
    hp: 3,
    speed: 2.4,
    half: 0.2,
    height: 0.5,
    gait: 'hop',
    lives: ['desert', 'snow', 'plains'],
    herd: 2,
  },
  donkey: {
    ...beast,
    name: 'Осёл',
    sound: 'donkey',
    drops: [['leather', 0, 2]],
    hp: 16,
    speed: 1.2,
    half: 0.45,
    height: 1.4,
    lives: ['plains', 'mountain', 'desert'],
    herd: 1,
    isRideable: true,
  },
  hedgehog: {
    ...beast,
    name: 'Ёж',
    sound: 'hedgehog',
    drops: [['apple', 1, 1]],
    hp: 5,
    speed: 1.2,
    half: 0.25,
    height: 0.45,
    lives: ['forest', 'plains'],
    herd: 1,
  },
  walker: {
    ...night,
    name: 'Полуночник',
    sound: 'walker',
    drops: [
      ['bone', 0, 2],
      ['string', 0, 1],
    ],
    hp: 18,
    speed: 1.9,
    damage: 3,
    half: 0.3,
    height: 1.85,
    gait: 'two',
  },
  archer: {
    ...night,
    name: 'Стрелок',
    sound: 'archer',
    drops: [
      ['arrow', 0, 3],
      ['bone', 0, 2],
    ],
    hp: 14,
    speed: 1.8,
    damage: 2,
    half: 0.3,
    height: 1.85,
    gait: 'two',
  },
  weaver: {
    ...night,
    isNightly: false,
    name: 'Ткач',
    sound: 'weaver',
    drops: [['string', 1, 3]],
    hp: 12,
    speed: 2.6,
    damage: 2,
    half: 0.6,
    height: 0.8,
    gait: 'spider',
  },
  mire: {
    ...night,
    name: 'Топляк',
    sound: 'mire',
    drops: [
      ['peat', 1, 2],
      ['clay_ball', 0, 3],
    ],
    hp: 30,
    speed: 1.2,
    damage: 5,
    half: 0.4,
    height: 1.9,
    gait: 'two',
    lives: ['swamp'],
  },
  hisskin: {
    hostile: true,
    name: 'Шипун',
    sound: 'hisskin',
    drops: [['powder', 1, 2]],
    hp: 16,
    speed: 1.7,
    damage: 0,
    half: 0.3,
    height: 1.6,
    gait: 'four',
  },
  boat: {
    ...beast,
    name: 'Лодка',
    sound: 'boat',
    drops: [['boat', 1, 1]],
    hp: 3,
    speed: 0,
    half: 0.6,
    height: 0.5,
    gait: 'boat',
    isRideable: true,
  },
};
