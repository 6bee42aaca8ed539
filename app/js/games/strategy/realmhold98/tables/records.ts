import type {
  ArtRank,
  Branch,
  FactionId,
  MoonId,
  ResourceId,
  Resources,
  SchoolId,
  SkillRank,
  Stat,
} from '../rules/types.ts';

// What the entries of the tables look like.

/** What a creature can do beside walking and striking. A share of 0.5 is a half. */
export interface Traits {
  fly?: boolean;
  /** Covers two cells: the other one lies behind it. */
  wide?: boolean;
  /** Shoots twice. */
  double?: boolean;
  /** Strikes in close fight as well as from afar. */
  closeFire?: boolean;
  /** Nobody strikes back at it. */
  quiet?: boolean;
  /** Strikes back each time. */
  backs?: boolean;
  twice?: boolean;
  /** Strikes twice when it has not moved. */
  still?: boolean;
  /** More damage for each cell it ran, or flew. */
  charge?: number;
  dive?: number;
  /** Strikes whoever strikes a neighbour. */
  support?: boolean;
  alarm?: boolean;
  /** Pulls an enemy nearer, by so many cells. */
  drag?: number;
  saddle?: boolean;
  /** Pushes whom it strikes, by so many cells. */
  ram?: number;
  ramName?: string;
  splash?: boolean;
  line?: { cells: number; max: number };
  leap?: boolean;
  lastStand?: boolean;
  spellproof?: boolean;
  moonproof?: boolean;
  oath?: boolean;
  stone?: boolean;
  spirit?: boolean;
  mech?: boolean;
  noHeal?: boolean;
  noOverheat?: boolean;
  fireproof?: boolean;
  joy?: { range: number; heal: number; morale: number };
  /** Hostile spells of which it casts one, once. */
  charms?: readonly string[];
  spellOnce?: string;
  souls?: boolean;
  /** Heals itself by a share of the damage. */
  drain?: number;
  /** The wound goes on for three rounds, by a share of the damage. */
  poison?: number;
  curse?: boolean;
  /** The chance that a struck stack runs away. */
  dread?: number;
  /** Share of its health that the foremost creature regains each round. */
  regen?: number;
  /** Share of an arrow's damage that is kept off. */
  shield?: number;
  /** What neighbours, and it itself, gain. */
  aura?: { morale?: number; luck?: number };
  thorns?: number;
  /** The chance that a struck stack cannot move in its next turn. */
  root?: number;
  blinds?: number;
  /** Damage against walls. */
  breaks?: number;
  brush?: boolean;
  machine?: 'catapult' | 'tent' | 'ballista' | 'cart';
  /** Has no turn. */
  passive?: boolean;
  /** Stands behind the field. */
  fixed?: boolean;
  /** Lives in the sea. */
  sea?: boolean;
}

export interface Unit extends Traits {
  id: string;
  name: string;
  /** Several of them. */
  many: string;
  faction: FactionId | 'neutral' | 'machine';
  tier: number;
  /** 0 for the first form, 1 and 2 for its two better ones. */
  form: 0 | 1 | 2;
  /** The first form's key. */
  base: string;
  atk: number;
  def: number;
  dmg: readonly [lowest: number, highest: number];
  hp: number;
  speed: number;
  init: number;
  shots: number;
  growth: number;
  /** Worth of one creature in gold. */
  cost: number;
  about: string;
}

export interface Building {
  id: string;
  name: string;
  about: string;
  cost: Resources;
  needs: readonly string[];
  /** The tier whose creatures live in it, or whose creatures it makes better. */
  dwelling?: number;
  upgrade?: number;
  growthPct?: number;
  /** More creatures a week, by tier. */
  growth?: Readonly<Record<number, number>>;
  gold?: number;
  res?: Resources;
  barrow?: number;
  water?: boolean;
  heart?: boolean;
  capital?: boolean;
  seat?: boolean;
  heroRise?: number;
  /** What every hero and town of the owner gains. */
  gives?: 'volcano' | 'kings' | 'mirrorHall' | 'worldTree' | 'harbor' | 'beacon' | 'exchange';
  guard?: number;
  hp?: number;
  morale?: number;
  luck?: number;
}

export interface Faction {
  id: FactionId;
  name: string;
  about: string;
  /** What changes how it is led. */
  trait: string;
  color: string;
  ground: string;
  /** By tier, from 0 on: first form, and its two better ones. */
  units: readonly (readonly [string, string, string])[];
  ai: readonly string[];
  gift: { talents: Readonly<Record<number, readonly (readonly string[])[]>> };
  caravanMul?: number;
  towns: readonly string[];
}

export interface HeroClass {
  id: string;
  name: string;
  faction: FactionId;
  mage: boolean;
  spells: readonly string[];
  /** How likely each skill is offered. */
  cards: Readonly<Record<string, number>>;
  /** How likely each statistic is raised. */
  stats: Readonly<Record<Stat, number>>;
}

export type Speciality =
  | { kind: 'spell'; spell: string }
  | { kind: 'gold'; gold: number }
  | { kind: 'res'; res: ResourceId }
  | { kind: 'unit'; unit: string }
  | { kind: 'skill'; skill: string };

export interface HeroEntry {
  id: string;
  name: string;
  isWoman: boolean;
  cls: string;
  spec: Speciality;
  skills: Readonly<Record<string, SkillRank>>;
  army: readonly (readonly [unit: string, lowest: number, highest: number])[];
  life: string;
  /** Kept out of taverns. */
  story?: boolean;
}

export interface Skill {
  id: string;
  name: string;
  /** By rank, from 1 on. */
  values: readonly [number, number, number];
  /** With `%` for the value of the rank. */
  about: string;
  perks: readonly string[];
}
/** What a hero has learnt for good. Without bonuses, a rule asks for its key. */
export interface Talent {
  id: string;
  name: string;
  about: string;
  fx?: Gear;
}
export interface Perk extends Talent {
  skill: string;
}

export type Aim = 'none' | 'foes' | 'owns' | 'foe' | 'own' | 'stack' | 'push' | 'swap' | 'road' | 'cell' | 'free';
export interface SpellFx {
  morale?: number;
  luck?: number;
  speed?: number;
  initPct?: number;
  atkPct?: number;
  defPct?: number;
  dmgPct?: number;
  shotPct?: number;
  hitMode?: 0 | 1;
  ward?: number;
  sleep?: boolean;
  blind?: boolean;
  curse?: boolean;
  wild?: boolean;
  betray?: boolean;
  fear?: boolean;
  root?: boolean;
  burn?: number;
  regen?: number;
  thorns?: number;
}
export interface Spell {
  id: string;
  name: string;
  school: SchoolId;
  circle: 1 | 2 | 3 | 4;
  mana: number;
  aim: Aim;
  area?: 'ring' | 'hex1' | 'hex2' | 'cone' | 'column';
  /** What does not depend on the caster, and what each point of power adds. */
  dmg?: readonly [number, number];
  strikes?: number;
  fx?: SpellFx;
  /** Health of the largest stack that it reaches. */
  limit?: readonly [number, number];
  raise?: boolean;
  heal?: readonly [number, number];
  rewind?: boolean;
  poison?: boolean;
  noSpirit?: boolean;
  control?: boolean;
  push?: number;
  swap?: boolean;
  bush?: boolean;
  wall?: boolean;
  zone?: readonly [number, number];
  dispel?: boolean;
  order?: boolean;
  phantom?: boolean;
  about: string;
}

/** Bonuses of artifacts, added up over all that a hero wears. */
export type Gear = Partial<
  Record<
    | Stat
    | 'steps'
    | 'boatSteps'
    | 'water'
    | 'water2'
    | 'sight'
    | 'morale'
    | 'luck'
    | 'mana'
    | 'manaDay'
    | 'manaCut'
    | 'sorcery'
    | 'xp'
    | 'offence'
    | 'init'
    | 'speed'
    | 'hp'
    | 'shotPct'
    | 'armour'
    | 'machinePct'
    | 'spellBack'
    | 'tactics'
    | 'growth'
    | 'plant'
    | 'mirror'
    | 'heat'
    | 'dayGold'
    | 'dayWood'
    | 'dayOre'
    | 'dayMoonsilver'
    | 'dayAmber'
    | 'daySalt'
    | 'dayEmber'
    | SchoolId,
    number
  >
>;
export interface Artifact {
  id: string;
  name: string;
  about: string;
  slot: string;
  rank: ArtRank;
  cost: number;
  fx: Gear;
  set?: string;
  /** The spell of a scroll. */
  scroll?: string;
}
export interface ArtSet {
  id: string;
  name: string;
  items: readonly string[];
  two: Gear;
  twoAbout: string;
  full: Gear;
  fullAbout: string;
}

export interface Moon {
  id: MoonId;
  name: string;
  icon: string;
  color: string;
  school: SchoolId | null;
  /** Percent of the weekly growth. */
  growth: number;
  about: string;
}

export interface Terrain {
  id: string;
  name: string;
  /** Cost of a step; 0 where nobody walks. */
  cost: number;
  color: string;
}
export interface Field {
  id: string;
  name: string;
  color: string;
  about: string;
}
export interface Road {
  id: string;
  name: string;
  cost: number;
  color: string;
}

export interface ObjectType {
  id: string;
  name: string;
  /** Which visit handler it has; what nobody visits is `scenery`. */
  kind: string;
  foot: readonly [columns: number, rows: number];
  /** The cell that a hero steps on, from the top left one; without it nobody enters. */
  entry?: readonly [column: number, row: number];
  /** One walks over it. */
  flat?: boolean;
  /** Stands on water. */
  wet?: boolean;
  worth?: number;
  /** Has a garrison. */
  held?: boolean;
  /** Belongs to whoever visited it last. */
  flagged?: boolean;
  res?: ResourceId;
  span?: readonly [lowest: number, highest: number];
  gold?: readonly [number, number];
  unit?: string;
  circle?: number;
  gains?: Partial<Record<Stat, number>> & { xp?: number };
  fresh?: { morale?: number; luck?: number };
  week?: { morale?: number; luck?: number; steps?: number };
  loot?: readonly { share: number; rank?: ArtRank; gold?: number; res?: Resources; xp?: number }[];
  sight?: number;
  branch?: Branch;
  about: string;
}
