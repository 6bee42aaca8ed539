import type { Ability, Character, ElementId, FoeRow, StatId, Trigger } from './types.ts';

/** How strong a level is, against the first. */
export const growth = (level: number): number => 1 + 0.11 * (level - 1);
/** Foes gain more, for crews gain cones and relics as well. */
export const foeGrowth = (level: number): number => growth(level) * (1 + 0.011 * (level - 1));

export interface Stats extends Record<Exclude<StatId, 'hp'>, number> {}

/** Somebody of the crew, as the game sends them into a fight. */
export interface HeroSpec {
  id: string;
  lvl: number;
  kit: Character;
  maxHp: number;
  /** Share of the health that is left. */
  hp: number;
  energy: number;
  stats: Stats;
  /** More damage with an element. */
  elemental: Partial<Record<ElementId, number>>;
  /** What the levels of basic attack, skill, ultimate and talent multiply. */
  power: readonly [number, number, number, number];
  passives: readonly Trigger[];
}

export interface Buff {
  stat: StatId;
  by: number;
  left: number;
}
interface Burn {
  damage: number;
  elem: ElementId;
  left: number;
  from: Unit;
}

export interface Unit {
  /** Unique within the fight. */
  n: number;
  id: string;
  name: string;
  isFoe: boolean;
  lvl: number;
  elem: ElementId;
  hp: number;
  maxHp: number;
  stats: Stats;
  elemental: Partial<Record<ElementId, number>>;
  buffs: Buff[];
  burns: Burn[];
  shield: number;
  shieldLeft: number;
  energy: number;
  energyMax: number;
  /** What is left of the way to the next turn. */
  av: number;
  tough: number;
  maxTough: number;
  isBroken: boolean;
  weak: ElementId[];
  resist: readonly ElementId[];
  /** Elements that it fears for some turns only. */
  feared: { elem: ElementId; left: number }[];
  taunt: number;
  stunned: boolean;
  isGone: boolean;
  /** The next turn is this one's, too. */
  isAgain: boolean;
  turns: number;
  mood: number;
  understood: number;
  acts: readonly Ability[];
  kit?: Character;
  power: readonly [number, number, number, number];
  triggers: (Trigger & { count: number; power: number })[];
}

export const readRow = (entry: string | FoeRow): FoeRow => {
  if (typeof entry !== 'string') return entry;
  const [id = '', lvl] = entry.split(':');
  return { id, lvl: Number(lvl) || 1 };
};

export const freshStats = (): Stats => ({
  atk: 0,
  def: 0,
  spd: 100,
  cr: 0.05,
  cd: 0.5,
  brk: 0,
  heal: 0,
  ehr: 0,
  res: 0,
  ener: 0,
  dmg: 0,
  vuln: 0,
  shred: 0,
});

export const isHere = ({ hp, isGone }: Unit): boolean => hp > 0 && !isGone;

export function fears({ weak, feared }: Unit, elem: ElementId): boolean {
  return weak.includes(elem) || (feared.length > 0 && feared.some((fear) => fear.elem === elem));
}

export function addTo(stats: Stats, stat: StatId, by: number): void {
  if (stat === 'hp') return;
  stats[stat] += stat === 'atk' || stat === 'def' || stat === 'spd' ? stats[stat] * by : by;
}

export const blank = (n: number, id: string, name: string, lvl: number, elem: ElementId): Unit => ({
  n,
  id,
  name,
  lvl,
  elem,
  isFoe: false,
  hp: 1,
  maxHp: 1,
  stats: freshStats(),
  elemental: {},
  buffs: [],
  burns: [],
  shield: 0,
  shieldLeft: 0,
  energy: 0,
  energyMax: 100,
  av: 0,
  tough: 0,
  maxTough: 0,
  isBroken: false,
  weak: [],
  resist: [],
  feared: [],
  taunt: 0,
  stunned: false,
  isGone: false,
  isAgain: false,
  turns: 0,
  mood: 0,
  understood: 0,
  acts: [],
  power: [1, 1, 1, 1],
  triggers: [],
});
