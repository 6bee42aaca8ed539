/** How a weapon is swung and what its edge, its weight and its point do. Lengths are metres, times seconds. */
export interface Weapon {
  name: string;
  /** «мечом», for those who tell of a fight. */
  by: string;
  hands: 1 | 2;
  /** From the eye to the point, with an outstretched arm. */
  reach: number;
  /** What part of it hurts: from this share of its length on. */
  from: number;
  edge: number;
  blunt: number;
  stab: number;
  wind: number;
  swing: number;
  back: number;
  /** Of breath, for a blow. */
  cost: number;
  /** Hooks a shield away. */
  hooks?: boolean;
  /** Swings on around whatever stops its shaft. */
  chain?: boolean;
}

const arm = 0.72;
type Row = readonly [
  name: string,
  by: string,
  hands: 1 | 2,
  length: number,
  from: number,
  edge: number,
  blunt: number,
  stab: number,
  wind: number,
  swing: number,
  back: number,
  cost: number,
  hooks?: boolean,
];
const rows: Readonly<Record<string, Row>> = {
  knife: ['Нож', 'ножом', 1, 0.2, 0, 10, 1, 14, 0.21, 0.17, 0.23, 3],
  sickle: ['Серп', 'серпом', 1, 0.33, 0.2, 22, 2, 9, 0.26, 0.2, 0.22, 4],
  club: ['Дубина', 'дубиной', 1, 0.62, 0.35, 0, 45, 8, 0.33, 0.22, 0.27, 6],
  axe: ['Топор', 'топором', 1, 0.55, 0.62, 31, 10, 5, 0.42, 0.23, 0.36, 7, true],
  cleaver: ['Тесак', 'тесаком', 1, 0.5, 0.15, 28, 4, 13, 0.32, 0.21, 0.27, 5],
  sword: ['Меч', 'мечом', 1, 0.66, 0.2, 33, 4, 26, 0.32, 0.21, 0.25, 6],
  mace: ['Булава', 'булавой', 1, 0.55, 0.5, 0, 46, 6, 0.39, 0.23, 0.32, 8],
  flail: ['Кистень', 'кистенём', 1, 0.78, 0.5, 0, 37, 2, 0.42, 0.25, 0.38, 7],
  staff: ['Посох', 'посохом', 2, 1.15, 0.35, 0, 21, 15, 0.32, 0.22, 0.24, 5],
  spear: ['Копьё', 'копьём', 2, 1.55, 0.84, 12, 8, 30, 0.37, 0.22, 0.36, 6],
  fork: ['Вилы', 'вилами', 2, 1.25, 0.82, 8, 9, 29, 0.36, 0.23, 0.33, 6],
  longsword: ['Двуручный меч', 'двуручным мечом', 2, 1, 0.18, 36, 7, 25, 0.48, 0.26, 0.38, 9],
  poleaxe: ['Секира', 'секирой', 2, 1.15, 0.72, 43, 14, 16, 0.56, 0.27, 0.46, 11, true],
  bardiche: ['Бердыш', 'бердышом', 2, 1.4, 0.56, 41, 11, 17, 0.58, 0.28, 0.46, 11, true],
};

export const WEAPONS: Readonly<Record<string, Weapon>> = Object.fromEntries(
  Object.entries(rows).map(
    ([id, [name, by, hands, length, from, edge, blunt, stab, wind, swing, back, cost, hooks]]) => [
      id,
      {
        name,
        by,
        hands,
        reach: Math.round((length + arm) * 100) / 100,
        from,
        edge,
        blunt,
        stab,
        wind,
        swing,
        back,
        cost,
        ...(hooks && { hooks }),
        ...(id === 'flail' && { chain: true }),
      },
    ],
  ),
);
/** Empty hands. */
export const FIST: Weapon = {
  name: 'Кулаки',
  by: 'кулаком',
  hands: 1,
  reach: arm + 0.02,
  from: 0,
  edge: 0,
  blunt: 9,
  stab: 0,
  wind: 0.2,
  swing: 0.18,
  back: 0.2,
  cost: 3,
};
export const weaponOf = (id: string | null): Weapon => (id && WEAPONS[id]) || FIST;

/** How much shorter a long weapon can be held. */
export const CHOKE: Readonly<Record<string, number>> = {
  spear: 0.75,
  fork: 0.55,
  staff: 0.4,
  bardiche: 0.5,
  poleaxe: 0.4,
};

// ── What flies ──

export interface MissileSpec {
  name: string;
  ammo: string;
  len: number;
  stick: boolean;
  speed: number;
  harm: number;
}
export const MISSILES: Readonly<Record<string, MissileSpec>> = {
  arrow: { name: 'стрела', ammo: 'arrow', len: 0.8, stick: true, speed: 46, harm: 34 },
  bolt: { name: 'болт', ammo: 'bolt', len: 0.4, stick: true, speed: 58, harm: 48 },
  javelin: { name: 'сулица', ammo: 'javelin', len: 1.3, stick: true, speed: 21, harm: 46 },
  taxe: { name: 'топорик', ammo: 'throwingAxe', len: 0.42, stick: false, speed: 16, harm: 36 },
};
export const LAUNCHERS: Readonly<
  Record<string, { item: string; missile: string; cost: number; draw: number; cool: number }>
> = {
  bow: { item: 'bow', missile: 'arrow', cost: 5, draw: 0.9, cool: 0.45 },
  crossbow: { item: 'crossbow', missile: 'bolt', cost: 3, draw: 0.2, cool: 0.5 },
  javelin: { item: 'javelin', missile: 'javelin', cost: 9, draw: 0.5, cool: 0.7 },
  taxe: { item: 'throwingAxe', missile: 'taxe', cost: 7, draw: 0.4, cool: 0.6 },
};

// ── What holds ──

export const ARMOR = {
  helm: {
    cap: false,
    hood: false,
    straw: false,
    kerchief: false,
    leaf: false,
    helm: true,
    kettle: true,
    horned: true,
    coif: true,
  } as Readonly<Record<string, boolean>>,
  guard: { bracers: 12, greaves: 12, collar: 16 } as Readonly<Record<string, number>>,
  name: {
    mail: 'Кольчуга',
    plate: 'Нагрудник',
    bracers: 'Наручи',
    greaves: 'Поножи',
    collar: 'Горжет',
    pads: 'Стёганка',
  } as Readonly<Record<string, string>>,
};
/** A blow at least as strong takes it off. */
export const CUT: Readonly<Record<string, number>> = { fore: 27, arm: 36, shin: 31, thigh: 46, neck: 34 };

// ── Who holds it ──

/** Ranks differ in habits, not in life. */
export interface Exp {
  name: string;
  /** Seconds until he answers a blow that he sees coming. */
  react: number;
  /** How often he guards the right side. */
  reads: number;
  /** How often he strikes from a side that he has not struck from. */
  varies: number;
  /** How often he begins a blow only to turn it. */
  feints: number;
  /** Seconds of rest between two attacks. */
  pause: number;
  /** How far wound up he lets go. */
  power: number;
  /** Whether he looks for his weapon's best distance. */
  keeps: number;
  /** How often he guards so late that the blow turns on whoever struck it. */
  parries: number;
}
export const EXP: Readonly<Record<string, Exp>> = {
  recruit: {
    name: 'Новобранец',
    react: 0.34,
    reads: 0.34,
    varies: 0.25,
    feints: 0,
    pause: 1.35,
    power: 1,
    keeps: 0.35,
    parries: 0.04,
  },
  soldier: {
    name: 'Солдат',
    react: 0.24,
    reads: 0.58,
    varies: 0.55,
    feints: 0.04,
    pause: 0.95,
    power: 0.92,
    keeps: 0.65,
    parries: 0.14,
  },
  veteran: {
    name: 'Бывалый',
    react: 0.18,
    reads: 0.74,
    varies: 0.8,
    feints: 0.14,
    pause: 0.75,
    power: 0.86,
    keeps: 0.85,
    parries: 0.32,
  },
  master: {
    name: 'Мастер',
    react: 0.13,
    reads: 0.86,
    varies: 1,
    feints: 0.26,
    pause: 0.6,
    power: 0.8,
    keeps: 1,
    parries: 0.55,
  },
};
export const EXP_SHARE: readonly (readonly [string, number])[] = [
  ['recruit', 4],
  ['soldier', 6],
  ['veteran', 2.4],
  ['master', 0.5],
];
