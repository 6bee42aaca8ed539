import type { FamilyId } from '../../kit/lumeway/places.ts';
import type { PathId } from '../rules/types.ts';

/** The highest level of each phase of ascension. */
const caps = [20, 30, 40, 50, 60, 70, 80] as const;
export const ascCap = (phase: number): number => caps[Math.max(0, Math.min(6, phase))]!;
/** The lowest phase that allows a level. */
export const ascPhase = (level: number): number => {
  const phase = caps.findIndex((cap) => level <= cap);
  return phase < 0 ? 6 : phase;
};

export interface AscRow {
  cr: number;
  foe: readonly [suffix: string, count: number];
  boss?: number;
  path?: readonly [suffix: string, count: number];
  /** The trail level that the next phase needs. */
  tl: number;
}

const usual: readonly AscRow[] = [
  { cr: 400, foe: ['1', 3], tl: 2 },
  { cr: 900, foe: ['1', 6], boss: 1, tl: 5 },
  { cr: 1800, foe: ['2', 4], boss: 1, tl: 9 },
  { cr: 3500, foe: ['2', 8], boss: 2, tl: 13 },
  { cr: 6500, foe: ['3', 4], boss: 3, tl: 17 },
  { cr: 12000, foe: ['3', 8], boss: 4, tl: 21 },
];

/** Rows by class: the passenger pays no bosses, for nobody would give him anything. */
export const CHAR_ASC: Readonly<Record<'usual' | 'trail', readonly AscRow[]>> = {
  usual,
  trail: usual.map(({ boss: _, ...row }) => row),
};

const coneRows = (share: number): readonly AscRow[] =>
  usual.map(({ cr, foe: [suffix, count], tl }) => ({
    cr: cr * share,
    foe: [suffix, Math.max(1, Math.round(count * share))],
    path: [suffix, Math.max(1, Math.round(count * share * 0.7))],
    tl,
  }));
export const CONE_ASC: Readonly<Record<3 | 4 | 5, readonly AscRow[]>> = {
  3: coneRows(0.4),
  4: coneRows(0.7),
  5: coneRows(1),
};

/** Whose leavings somebody needs to rise, and which boss. */
const families: readonly FamilyId[] = ['dashkin', 'clerk', 'coat', 'kettle', 'spider', 'guard', 'paper', 'sleeper'];
const bosses = ['elder', 'revizor', 'furcoat', 'samovar', 'captain', 'window7', 'schedule', 'lastone'] as const;
const mixed = (id: string): number => [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7);
export const familyOf = (id: string): FamilyId => families[mixed(id) % families.length]!;
export const bossThingOf = (id: string): string => `b_${bosses[mixed(`${id}!`) % 4]}`;

/** Experience from a level to the next. */
export const expFor = (level: number): number => Math.round(60 + 26 * level + 2.2 * level * level);
/** What learning from books costs, for each point of experience. */
export const expPrice = 0.15;

export const mostTrace = 8;
/** The price of an ability's next level. */
export const TRACES = {
  cost: (level: number): number => 100 * level * level,
  mats: (path: PathId, level: number): Readonly<Record<string, number>> => ({
    [`${path}${level < 3 ? 1 : level < 6 ? 2 : 3}`]: 1 + (level % 3),
  }),
};

/** What the conductor writes into the travel book at each level of the trail. */
export const TL_ASC_ITEMS: Readonly<Record<number, Readonly<Record<string, number>>>> = Object.fromEntries(
  Array.from({ length: 25 }, (_, at) => {
    const level = at + 1;
    const suffix = level < 8 ? 1 : level < 16 ? 2 : 3;
    return [
      level,
      {
        [`${families[level % families.length]}${suffix}`]: 4,
        [`b_${bosses[level % 4]}`]: level % 2,
        [level < 10 ? 'book1' : level < 18 ? 'book2' : 'book3']: 3,
        pass: level % 2 === 0 ? 2 : 1,
      },
    ];
  }),
);
export const trailExp = (level: number): number => 80 + 40 * level;

export const TUNING = {
  upCredit: 1,
  sigFeatured: 0.5,
  coneFeatured: 0.75,
  forgeFeatured: 1,
  convFeatured: 0.6,
  guildFeatured: 0.5,
  midFeatured: 0.55,
  conFeatured: 0.8,
  guildParty: 0.25,
  /** After how many seconds at rest a pet falls asleep; lazy ones with whom they are lazy. */
  lazySleep: 12,
  petSleep: 40,
} as const;
